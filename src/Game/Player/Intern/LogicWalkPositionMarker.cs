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

    private GraphicsSprite mSprite = null!;

    protected override string LogPrefix => "[ LOGIC WALKPOSITIONINDICATOR ]";

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicWalkPositionMarkerState.MarkPosition, LogicWalkPositionMarkerState.Refuse);
    }

    public void Show(Vector3 aPosition)
    {
        MoveToPosition(aPosition.ToVector2(), true, true);
        SetNewState(To(LogicWalkPositionMarkerState.MarkPosition));
    }

    /// <summary>Nobody can walk there.</summary>
    public void Refuse(Vector3 aPosition)
    {
        // Also on top of a wall.
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        MoveToPosition(aPosition.ToVector2(), true, true);
        mSprite.ForceEndAnimation();
        SetNewState(To(LogicWalkPositionMarkerState.Refuse));
        AudioManager.GetInstance().PlayFx("FxCantWalk");
    }

    public void Hide() => SetNewState(To(LogicState.Idle));

    public bool IsHidden() => State != LogicWalkPositionMarkerState.MarkPosition;

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => currentState,
        LogicWalkPositionMarkerState.MarkPosition => IsReached() ? To(LogicState.Idle) : currentState,
        LogicWalkPositionMarkerState.Refuse => mSprite.animationDone ? To(LogicState.Idle) : currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: mSprite.Disable(); break;
            case LogicState.Deactivated: break;
            case LogicWalkPositionMarkerState.MarkPosition: Play("WalkHere"); break;
            case LogicWalkPositionMarkerState.Refuse: Play("CantWalk"); break;
            default: UnknownState(newState); break;
        }
    }

    private bool IsReached() => HasCollidedWith(InGameType.Vavove) && mGameManager.mVavove is not { mIsInsideWaterTongue: true };

    private void Play(string animation)
    {
        mSprite.Enable();
        mSprite.SetAnimation(animation);
    }
}
