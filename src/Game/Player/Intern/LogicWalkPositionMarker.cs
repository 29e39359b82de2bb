using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The sign where the intern is walking to. It goes when the intern gets there. Another one says for a moment that there
/// is no way.
/// </summary>
public class LogicWalkPositionMarker : LogicInGame
{
    public class LogicWalkPositionMarkerState : LogicState
    {
        public const int MarkPosition = 2;
        public const int Refuse = 3;
    }

    private static readonly StatePair sHidden = new(LogicState.Idle, LogicState.Idle);
    private static readonly StatePair sShown =
        new(LogicWalkPositionMarkerState.MarkPosition, LogicWalkPositionMarkerState.MarkPosition);
    private static readonly StatePair sRefusing = new(LogicWalkPositionMarkerState.Refuse);

    private GraphicsSprite? mSprite;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = GetComponentInChildren<GraphicsSprite>(includeInactive: true);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(sShown);
        validStates.Add(sRefusing);
    }

    public void Show(Vector3 aPosition)
    {
        MoveToPosition(aPosition.ToVector2(), true, true);
        SetNewState(sShown);
    }

    /// <summary>Nobody can walk there.</summary>
    public void Refuse(Vector3 aPosition)
    {
        // Also on top of a wall.
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        MoveToPosition(aPosition.ToVector2(), true, true);
        mSprite?.ForceEndAnimation();
        SetNewState(sRefusing);
        AudioManager.GetInstance().PlayFx("FxCantWalk");
    }

    public void Hide() => SetNewState(sHidden);

    public bool IsHidden() => currentState != sShown;

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        switch (currentState.mainState)
        {
            case LogicWalkPositionMarkerState.MarkPosition:
                return HasCollidedWith(InGameType.Vavove) && mGameManager.mVavove is not { mIsInsideWaterTongue: true }
                    ? sHidden
                    : currentState;
            case LogicWalkPositionMarkerState.Refuse:
                return mSprite is { animationDone: false } ? currentState : sHidden;
            case LogicState.Idle:
                return currentState;
            default:
                LogUnknownState("UpdateState", currentState);
                return currentState;
        }
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicWalkPositionMarkerState.MarkPosition:
                mSprite?.Enable();
                mSprite?.SetAnimation("WalkHere");
                break;
            case LogicWalkPositionMarkerState.Refuse:
                mSprite?.Enable();
                mSprite?.SetAnimation("CantWalk");
                break;
            case LogicState.Idle:
                mSprite?.Disable();
                break;
            case LogicState.Deactivated:
                break;
            default:
                LogUnknownState("ChangeState", newState);
                break;
        }
    }

    private void LogUnknownState(string aMethod, StatePair aState) => Log.Warning(
        $"[ LOGIC WALKPOSITIONINDICATOR ] : {Name} - {aMethod}_Automatic() - Este estado no esta! - {aState.mainState}");
}
