/*
 * Switches a group of sprites between a walking and a standing animation together. Instances add
 * themselves to a static list on reset. When the HUD element of one is clicked and released, its
 * UpdateState works out the next state, sets it on the others and returns it for itself;
 * ChangeState then plays the matching animation.
 */
namespace NightShift.Game;

/// <summary>Shows how a character's art looks in a level. Tapping one has all of them walk, or stand again.</summary>
public class LogicPruebaTexturaPersonaje : LogicInGame
{
    private const int Walk = 3;

    private static readonly List<LogicPruebaTexturaPersonaje> sAllPruebaPersonajes = [];

    private GraphicsSprite? mSprite;
    private HudElement? mHudElement;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = GetComponentInChildren<GraphicsSprite>(includeInactive: true);
        mHudElement = GetComponentInChildren<HudElement>(includeInactive: true);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // The list is static and can outlive the objects in it, so dead entries go first. The
        // check below keeps an instance from being listed twice after repeated resets.
        sAllPruebaPersonajes.RemoveAll(static other => other == null);
        if (!sAllPruebaPersonajes.Contains(this))
            sAllPruebaPersonajes.Add(this);
    }

    public void SetWalk() => SetNewState(To(Walk));

    public void SetIdle() => SetNewState(To(LogicState.Idle));

    public override void TempDisableHudElements()
    {
        if (mHudElement is not null)
            mHudManager.HudTempDisableElement(mHudElement.Name);
    }

    public override void EndTempDisableHudElements()
    {
        if (mHudElement is not null)
            mHudManager.HudEndTempDisableElement(mHudElement.Name);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(Walk);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mHudElement is null || !mHudElement.HasBeenClickedAndReleased())
            return currentState;
        // The clicked one decides for the whole list: if it walks they go to Idle, otherwise to
        // Walk, even those that were out of step.
        var next = To(State == Walk ? LogicState.Idle : Walk);
        foreach (var other in sAllPruebaPersonajes)
        {
            if (other != this)
                other.SetNewState(next);
        }
        return next;
    }

    protected override void ChangeState(StatePair newState)
    {
        mSprite?.SetSize(250, 344);
        if (newState.mainState != LogicState.Deactivated)
            mSprite?.SetAnimation(newState.mainState == Walk ? "Walk" : "Idle");
    }
}
