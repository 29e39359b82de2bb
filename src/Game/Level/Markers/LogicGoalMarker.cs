using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A sign that shows where to go: on a tile, riding on an object, or travelling between two nodes.
/// It vanishes once the intern touches it.
/// </summary>
public class LogicGoalMarker : LogicInGame
{
    public class LogicWalkPositionMarkerState : LogicState
    {
        public const int MarkGoal = 2;
        public const int GoalReached = 3;
    }

    /// <summary>Shows after each reset.</summary>
    public bool mDefaultShow = true;

    public bool mDeactivateWhenReached = true;

    /// <summary>Nobody but the intern can reach it.</summary>
    public bool mOnlyVavove;

    /// <summary>Glides from <see cref="PingPongStart"/> to <see cref="PingPongEnd"/>, again and again.</summary>
    public bool mDoPingPong;

    public Node? PingPongStart;
    public Node? PingPongEnd;

    /// <summary>Share of the way per second.</summary>
    public float PingPongSpeed = 1;

    /// <summary>Stays where it was placed instead of in the middle of its tile.</summary>
    public bool mIgnoreCenterPosition;

    protected GraphicsSprite mSprite = null!;
    protected bool mHasToShow;
    private LogicInGame? mLogicInGameToFollow;
    private bool mPingPongUp;
    private float mPingPongPerc;

    protected override string LogPrefix => "[ LOGIC GOALINDICATOR ]";

    public override void Initialize()
    {
        mSprite = Part<GraphicsSprite>();
        var place = Transform.LocalPosition;
        Transform.LocalPosition = new Vector3(place.X, place.Y, 0);
        base.Initialize();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicWalkPositionMarkerState.MarkGoal, LogicWalkPositionMarkerState.GoalReached);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        if (!mIgnoreCenterPosition && GetCurrentTile() is { } tile)
            SetInitialPosition(tile.GetTileCenterWorldPosition());
    }

    public override void PreResetLevel()
    {
        mHasToShow = mDefaultShow;
        base.PreResetLevel();
        SetSpriteAnimation();
    }

    public void Show()
    {
        WakeUp();
        SetNewState(To(LogicWalkPositionMarkerState.MarkGoal));
    }

    /// <summary>Rides on the object until hidden.</summary>
    public void ShowAtPosition(LogicInGame aLogicInGame)
    {
        // Waking up starts hidden, which would forget the object.
        WakeUp();
        mLogicInGameToFollow = aLogicInGame;
        SetNewState(To(LogicWalkPositionMarkerState.MarkGoal));
    }

    private void WakeUp()
    {
        if (IsEnabled())
            return;
        Enable();
        SetSpriteAnimation();
    }

    public void Hide() => SetNewState(To(LogicState.Idle));

    public void MoveToHudElementPosition(string aName)
    {
        if (!mHudManager.IsHudElementActive(aName) || mHudManager.GetHudElement(aName) is not { } element)
            return;
        var position = element.Transform.Position;
        MoveToPosition(position.ToVector2(), true, false);
        // Just in front of the element, until the next move.
        mGraphicsParent.Position += new Vector3(0, 0, position.Z - 0.01f - mSprite.Transform.Position.Z);
    }

    public virtual bool HasBeenActivated() => mDeactivateWhenReached
        && (HasCollidedWith(InGameType.Vavove)
            || (!mOnlyVavove && (HasCollidedWith(InGameType.Fire) || HasCollidedWith(InGameType.RandomGuy))));

    public virtual void SetSpriteAnimation()
    {
        if (mSprite.HasAnimation("WalkHere"))
            mSprite.SetAnimation("WalkHere");
        else if (mSprite.HasAnimation("PositionHelp"))
            mSprite.SetAnimation("PositionHelp");
    }

    public virtual void OnGoalReached() { }

    /// <summary>False holds the marker back for a last animation.</summary>
    public virtual bool HasToGoToIdle() => true;

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => mHasToShow ? To(LogicWalkPositionMarkerState.MarkGoal) : currentState,
        LogicWalkPositionMarkerState.MarkGoal => UpdateMarkGoal(),
        LogicWalkPositionMarkerState.GoalReached => HasToGoToIdle() ? To(LogicState.Idle) : currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: break;
            case LogicWalkPositionMarkerState.MarkGoal: EnterMarkGoal(); break;
            case LogicWalkPositionMarkerState.GoalReached: OnGoalReached(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        mLogicInGameToFollow = null;
        mSprite.ForceEndAnimation();
        mSprite.Disable();
    }

    private void EnterMarkGoal()
    {
        Follow();
        mHasToShow = false;
        mSprite.Enable();
        SetSpriteAnimation();
        mPingPongPerc = 0;
        mPingPongUp = true;
    }

    private StatePair UpdateMarkGoal()
    {
        Follow();
        if (HasBeenActivated())
            return To(LogicWalkPositionMarkerState.GoalReached);
        if (mDoPingPong)
            UpdatePingPong();
        return currentState;
    }

    private void Follow()
    {
        if (mLogicInGameToFollow != null)
            MoveToPosition(mLogicInGameToFollow.GetHelperPosition().ToVector2(), true, true);
    }

    /// <summary>Glides to the end, stays hidden for as long as that took, and starts again.</summary>
    private void UpdatePingPong()
    {
        if (PingPongStart == null || PingPongEnd == null)
            return;
        var start = PingPongStart.GetPosition().ToVector2();
        var step = Time.Delta * PingPongSpeed;
        if (mPingPongUp)
        {
            mPingPongPerc += step;
            if (mPingPongPerc >= 1)
            {
                mPingPongPerc = 1;
                mPingPongUp = false;
                mSprite.Disable();
            }
            MoveToPosition(Vector2.Lerp(start, PingPongEnd.GetPosition().ToVector2(), mPingPongPerc), true, true);
            return;
        }
        mPingPongPerc -= step;
        if (mPingPongPerc > 0)
            return;
        mPingPongPerc = 0;
        mPingPongUp = true;
        MoveToPosition(start, true, true);
        mSprite.Enable();
        mSprite.ForceEndAnimation();
        SetSpriteAnimation();
    }
}
