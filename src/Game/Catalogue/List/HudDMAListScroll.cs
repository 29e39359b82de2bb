/*
 * Scrolls the catalogue's list by finger through three states: a touch moves Idle to ScrollStart,
 * a fast enough move goes on to Scroll, and letting go returns to Idle. Scroll moves the list by
 * what GetMoveDifference measures, then averages the latest samples into mAcceleration. Idle
 * spends that run-out frame by frame until it is zero. GetMoveDifference also stores the position
 * and the sample, so it must not run twice in a frame.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Lies unseen over the list of the catalogue: a finger drags the list, and it runs on when let go.</summary>
public class HudDMAListScroll : HudElement
{
    public class HudDMAListScrollState : LogicState
    {
        public const int ScrollStart = 3;
        public const int Scroll = 4;
    }

    /// <summary>A finger that moves further than this in one frame drags.</summary>
    public float mMinScrollDifference = 15;

    /// <summary>The run-out is the mean of so many frames of the drag.</summary>
    public int mAccelerationListSamples = 5;

    /// <summary>Fastest run-out towards the end, in units a frame.</summary>
    public float maxAccelerationDistance = 50;

    /// <summary>What it loses of that in a second.</summary>
    public float mAccelerationDecreaseSpeed = 50;

    private readonly DMAController mDMAController = DMAController.GetInstance();

    /// <summary>The newest first.</summary>
    private float[] mAccelerationList = [];
    private Vector2 mLastClickPosition;
    private float mAcceleration;

    private bool HasFinger => mHasTouch && !HasTVTouch();

    public override void Initialize()
    {
        base.Initialize();
        mAccelerationList = new float[mAccelerationListSamples];
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(HudDMAListScrollState.ScrollStart, HudDMAListScrollState.Scroll);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetAcceleration();
        mGameManager.mForcedScrollAmount = 0;
    }

    // Or the list would run on when it is opened next, away from the entry it was opened at.
    public override void OnDeactivateHudElement() => mGameManager.mForcedScrollAmount = mAcceleration = 0;

    public void ResetAcceleration() => Array.Clear(mAccelerationList);

    public bool HasTVTouch() => mClicksInfo[0].mTouchId is ETouchId.Touch_Click or ETouchId.Touch_Drag;

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => UpdateIdle(),
        HudDMAListScrollState.ScrollStart => UpdateScrollStart(),
        HudDMAListScrollState.Scroll => UpdateScroll(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        canClickThrough = newState.mainState != HudDMAListScrollState.Scroll;
        if (!canClickThrough && mHudManager.IsHudElementActive(DMAController.ScrollBar))
            mHudManager.SetFocus(mHudManager.GetHudElement(DMAController.ScrollBar), false);
    }

    private StatePair UpdateIdle()
    {
        if (!HasFinger)
        {
            UpdateAcceleration();
            return currentState;
        }
        mLastClickPosition = mClicksInfo[0].mClickPosition;
        return To(HudDMAListScrollState.ScrollStart);
    }

    private StatePair UpdateScrollStart()
    {
        // Tested before the finger, so a flick that ends in this very frame still reaches Scroll
        // and gets its run-out. The distance is that of one frame, so a slow drag stays in
        // ScrollStart, however far it goes.
        if (MathF.Abs(GetMoveDifference()) > mMinScrollDifference)
            return To(HudDMAListScrollState.Scroll);
        if (HasFinger)
            return currentState;
        // A touch that never became a drag stops a list that was still running on.
        mAcceleration = 0;
        return To(LogicState.Idle);
    }

    private StatePair UpdateScroll()
    {
        Move(GetMoveDifference());
        if (HasFinger)
            return currentState;
        CalculateAcceleration();
        return To(LogicState.Idle);
    }

    private void Move(float way)
    {
        mDMAController.SetHasShownHint();
        mDMAController.ForceScroll(way);
        if (!Maths.Approximately(way, 0))
            mDMAController.KeepFocusInFrame();
    }

    private float GetMoveDifference()
    {
        var position = mClicksInfo[0].mClickPosition;
        // Dividing by the zoom gives list units: with a zoom of 2, a move of 30 counts as 15,
        // which is not yet more than mMinScrollDifference.
        var way = (position.Y - mLastClickPosition.Y) / mCameraManager.mZoom;
        mLastClickPosition = position;
        // With a sample count of zero, Array.Copy would get a length of -1 and
        // CalculateAcceleration an average over nothing; both throw.
        if (mAccelerationList.Length > 0)
        {
            Array.Copy(mAccelerationList, 0, mAccelerationList, 1, mAccelerationList.Length - 1);
            mAccelerationList[0] = way;
        }
        return way;
    }

    private void CalculateAcceleration()
    {
        // Only the positive side is capped: a mean of 80 becomes 50, a mean of -80 stays.
        if (mAccelerationList.Length > 0)
            mAcceleration = MathF.Min(mAccelerationList.Average(), maxAccelerationDistance);
    }

    private void UpdateAcceleration()
    {
        if (mAcceleration == 0)
            return;
        Move(mAcceleration);
        // Shrinks the size and keeps the sign: -10 becomes -9 after a frame of 0.02 seconds. Max
        // stops it at zero, so the run-out does not turn back.
        mAcceleration = MathF.CopySign(MathF.Max(0, MathF.Abs(mAcceleration) - mAccelerationDecreaseSpeed * Time.Delta), mAcceleration);
    }
}
