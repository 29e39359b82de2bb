/*
 * Switches a reflection on and off with the water on its own tile. UpdateState looks at the tile
 * anew each time and picks InWater or OutWater, and ChangeState shows or hides the sprite to
 * match. Neither state has to be requested from outside.
 */
namespace NightShift.Game;

/// <summary>A reflection that shows while its tile is flooded.</summary>
public class LogicWaterReflex : LogicInGame
{
    public sealed class LogicWaterReflexState : LogicState
    {
        public const int OutWater = 2;
        public const int InWater = 3;
    }

    private GraphicsSprite mSprite = null!;

    protected override string LogPrefix => "[ LOGIC Water Reflex ]";

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicWaterReflexState.OutWater, LogicWaterReflexState.InWater);
    }

    /// <summary>
    /// Idle is only a starting point: the first update leaves it for one of the two water states.
    /// Having no tile counts as being out of the water.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicWaterReflexState.OutWater or LogicWaterReflexState.InWater =>
            To(GetCurrentTile() is { } tile && tile.IsFlooded(true) ? LogicWaterReflexState.InWater : LogicWaterReflexState.OutWater),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            // The sprite stays as it is here, since the next update decides whether it shows.
            case LogicState.Idle: break;
            case LogicState.Deactivated or LogicWaterReflexState.OutWater: mSprite.Disable(); break;
            case LogicWaterReflexState.InWater: EnterInWater(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterInWater()
    {
        mSprite.Enable();
        mSprite.SetAnimation("Idle");
    }
}
