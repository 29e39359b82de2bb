using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The full-screen element that turns a tap on the level into a walk of the intern. It gets the same touches as the
/// map controller, and gives way as soon as that one drags or pinches.
/// </summary>
public partial class HudVavoveController : HudElement
{
    public sealed class LogicHudVavoveControllerState : LogicState
    {
        public const int MoveVavove = 2;
        public const int NotAllowedToMoveVavove = 3;
    }

    /// <summary>Where nothing can be dragged, a touch that slips further than this many small slips orders no walk either.</summary>
    private const float SlipsOfDrag = 4;

    private HudMapController? mHudMapController;
    private HudCantControl? mHudCantControl;
    private LogicCursor? mLogicCursor;
    private float mLastZoomFactor;
    private Vector2 mPressedAt;
    private bool mHasPressedNonClickable;

    /// <summary>The finger has come down here, and not in a scene that has ended meanwhile.</summary>
    private bool mHasSeenPress;

    /// <summary>A tap has sent the intern to that tile.</summary>
    public event Action<Tile>? Ordered;

    public override void Initialize()
    {
        base.Initialize();
        mTilesBlockedForWalking.Clear();
        mTilemapModule = TilemapModule.GetInstance();
        mAllBlockedUnlessThisTile = null;
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mTilesBlockedForWalking.Clear();
        FindBlockers();
    }

    public override void PreResetLevel()
    {
        mAllBlockedUnlessThisTile = null;
        mHasPressedNonClickable = false;
        mLogicCursor = World.FindFirst<LogicCursor>();
        mHudMapController = World.FindFirst<HudMapController>();
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        if (mHudCantControl == null)
            mHudCantControl = mHudManager.GetHudElement<HudCantControl>("HudCantControl");
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicHudVavoveControllerState.MoveVavove, LogicHudVavoveControllerState.NotAllowedToMoveVavove);
    }

    /// <summary>A refused touch is told so.</summary>
    public override bool CanClick(ETouchId touchId)
    {
        if (touchId == ETouchId.Touch_Click)
            MakeRoomForPointer();
        if (mTemporariliyDisabled)
        {
            if (mHudCantControl != null && !mHudCantControl.IsDoNotShowDueToTempDisable())
                ShowCantControl(touchId);
            return false;
        }
        return base.CanClick(touchId);
    }

    /// <summary>True once after a pointer has clicked where nobody can walk.</summary>
    public bool HasPressedNonClickable()
    {
        var hasPressed = mHasPressedNonClickable;
        mHasPressedNonClickable = false;
        return hasPressed;
    }

    public void CancelPressedNonClickable() => mHasPressedNonClickable = false;

    /// <summary>A pointer is pressed on it, not a finger.</summary>
    public bool HasTVTouch() => IsPointerSlot(0) || IsPointerSlot(1);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mHasSeenPress = mHasTouch && (mHasSeenPress || HasBeenTouchDownReal());
        if (GameManager.IsTVMode)
            UpdatePointer();
        return SubState switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicHudVavoveControllerState.MoveVavove => UpdatePress(),
            LogicHudVavoveControllerState.NotAllowedToMoveVavove => UpdateRefusal(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState.subState == LogicHudVavoveControllerState.MoveVavove)
            mLastZoomFactor = mCameraManager.GetCameraZoom();
    }

    private StatePair UpdateIdle()
    {
        if (!mHasSeenPress || HasTVTouch())
            return currentState;
        // Only the place of the release counts, but a press on forbidden ground is refused at once.
        mPressedAt = mClicksInfo[0].mClickPosition;
        GetTargetTile(mPressedAt, mClicksInfo[0].mTouchId);
        return To(LogicHudVavoveControllerState.MoveVavove);
    }

    private StatePair UpdatePress()
    {
        if (IsMapMoving() || mTouchCount >= 2)
            return To(LogicHudVavoveControllerState.NotAllowedToMoveVavove);
        if (mHasTouchUp && !HasTVTouch())
        {
            if (!IsDragInFarView())
                SearchPathToTile(mClicksInfo[0]);
            return To(LogicState.Idle);
        }
        return mHasTouch ? currentState : To(LogicState.Idle);
    }

    // Until the map has come to rest: no drag and no pinch ends in a walk.
    private StatePair UpdateRefusal()
    {
        var zoom = mCameraManager.GetCameraZoom();
        if (mHudMapController == null || mHudMapController.EndMoveMapConditions() ||
            (mTouchCount == 0 && (zoom != mLastZoomFactor || mHudMapController.IsFarViewModeOn())))
            return To(LogicState.Idle);
        mLastZoomFactor = zoom;
        return currentState;
    }

    // A pointer walks on the press; it has another button to drag with.
    private void UpdatePointer()
    {
        for (var slot = 0; slot < 2; slot++)
        {
            if (mClicksInfo[slot] is { mHasClickInfo: true, mTouchId: ETouchId.Touch_Click, mClickPhase: EClickPhase.DOWN })
                SearchPathToTile(mClicksInfo[slot]);
        }
    }

    private void SearchPathToTile(in HudClickInfo click)
    {
        if (mGameManager.mVavove is not { IsDestroyed: false } intern)
            return;
        var target = GetTargetTile(click.mClickPosition, click.mTouchId);
        mHasPressedNonClickable = false;
        if (target is not null && target.mIsClickable && HasFloor(target))
        {
            var place = target.GetTileCenterWorldPosition().ToVector3();
            intern.SearchPathfindHUD(place, false);
            intern.ShowWalkPositionMarker(place);
            Ordered?.Invoke(target);
            return;
        }
        mHasPressedNonClickable = click.mTouchId == ETouchId.Touch_Click;
        if (mLogicCursor != null)
            mLogicCursor.ForceCantClick();
        if (mAllBlockedUnlessThisTile is null)
            intern.RefuseWalk(mHudManager.TouchToWorld(click.mClickPosition, click.mTouchId).ToVector3());
    }

    private bool IsDragInFarView() => mCameraManager.IsFarViewActive() && mHudMapController != null &&
        Vector2.Distance(mClicksInfo[0].mClickPosition, mPressedAt) > SlipsOfDrag * mHudMapController.mMaxDisplacementForClick;

    private bool IsMapMoving() => mHudMapController != null && mHudMapController.MoveMapConditionsTouch();

    private void MakeRoomForPointer()
    {
        if (HasLockedId(ETouchId.Touch_Click) || !CanClick() || !IsFull)
            return;
        foreach (var click in mClicksInfo)
        {
            if (click.mHasClickInfo && click.mTouchId is not (ETouchId.AButton or ETouchId.Touch_Drag))
                mHudManager.UnlockTouchId(click.mTouchId);
        }
    }

    private void ShowCantControl(ETouchId touchId)
    {
        if (mHudCantControl != null)
            mHudCantControl.Show(!IsPointer(touchId));
    }

    private bool IsPointerSlot(int slot) => mClicksInfo[slot].mHasClickInfo && IsPointer(mClicksInfo[slot].mTouchId);

    private static bool IsPointer(ETouchId touchId) => touchId is ETouchId.Touch_Click or ETouchId.Touch_Drag;
}
