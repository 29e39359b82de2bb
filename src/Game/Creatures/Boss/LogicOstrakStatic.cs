/*
 * Shows a motionless figure whose sprite follows its state: Idle turns it on facing left,
 * Deactivated turns it off, and other states go to UnknownState.
 */
namespace NightShift.Game;

/// <summary>The chief as a figure that only stands there, looking left.</summary>
public class LogicOstrakStatic : LogicInGame
{
    private GraphicsSprite mSprite = null!;

    protected override string LogPrefix => "[ LOGIC BOSS ]";

    public override void Initialize()
    {
        SetIdleInitialState();
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        State == LogicState.Idle ? currentState : UnknownState();

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: mSprite.Disable(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        // Needed on each entry, since Deactivated turns the sprite off and setting the animation
        // is a separate step.
        mSprite.Enable();
        mSprite.SetAnimation("Idle", Orientation8.Left);
    }
}
