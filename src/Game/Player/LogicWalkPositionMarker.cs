using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The sign where the intern is walking to. It goes when the intern gets there.</summary>
public class LogicWalkPositionMarker : LogicInGame
{
    public class LogicWalkPositionMarkerState : LogicState
    {
        public const int MarkPosition = 2;
    }

    private static readonly StatePair sHidden = new(LogicState.Idle, LogicState.Idle);
    private static readonly StatePair sShown =
        new(LogicWalkPositionMarkerState.MarkPosition, LogicWalkPositionMarkerState.MarkPosition);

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
    }

    public void Show(Vector3 aPosition)
    {
        MoveToPosition(aPosition.ToVector2(), true, true);
        SetNewState(sShown);
        AudioManager.GetInstance().PlayFx("FxTap");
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
