using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Skips what a scene is doing: a wait, a page of text, a move of the camera. During a video it asks first.
/// </summary>
public class HudSkipCutscene : HudSprite
{
    /// <summary>Seconds after a skip in which another one counts as meant.</summary>
    private const float TimeOfDoubleSkip = 2;

    /// <summary>Seconds in which a skip brings the next text. One that comes later comes unexpected.</summary>
    private const float TimeOfNextText = 0.5f;

    /// <summary>Seconds after a speech has gone. The second half of a double click would cut what comes next.</summary>
    private const float TimeAfterSpeech = 0.35f;

    private const string ConfirmationBackground = "HudMainBackgroundConfirmation";

    private static readonly ETouchId[] sAllTouches =
    [
        ETouchId.AButton, ETouchId.Touch_Click, ETouchId.Touch_Drag, ETouchId.Touch_1, ETouchId.Touch_2, ETouchId.Touch_3,
        ETouchId.Touch_4, ETouchId.Touch_5,
    ];

    /// <summary>Seconds in which a press is lost after it has come up, or after a new text.</summary>
    public float mBlockSkipTime = 0.3f;

    private LuaModule mLuaModule = null!;
    private HudSkipCutsceneClickMapBlocker? mHudSkipBlocker;
    private bool mCursorWasHidden;
    private bool mHasBeenClicked;
    private bool mNeedsKeyUp;
    private bool mIsOverSpeech;
    private float mBlockTime;
    private float mTimeSinceLastSkip;

    public override void Initialize()
    {
        mLuaModule = LuaModule.GetInstance();
        mGameManager = GameManager.GetInstance();
        InitializeSprite();
        mSprite.SetSize(HudSkipCutsceneClickMapBlocker.Size);
        base.Initialize();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasBeenClicked = mNeedsKeyUp = mIsOverSpeech = false;
        isTouchable = true;
        mBlockTime = mTimeSinceLastSkip = 0;
        if (mHudSkipBlocker == null)
            mHudSkipBlocker = mHudManager.GetHudElement<HudSkipCutsceneClickMapBlocker>("HudSkipCutsceneClickMapBlocker");
    }

    /// <summary>The next press will be lost.</summary>
    public bool IsBlocked => mBlockTime > 0 || mNeedsKeyUp;

    /// <summary>The finger that rests on it now does not count.</summary>
    public void NeedsKeyUp() => mNeedsKeyUp = true;

    /// <summary>The player may have meant what was there before; not if he has just asked for what is there now.</summary>
    public void BlockSkip()
    {
        if (mTimeSinceLastSkip >= TimeOfNextText)
            ForceBlockSkip();
    }

    public void ForceBlockSkip() => mBlockTime = mBlockSkipTime;

    public bool TimeSinceLastSkipIsOver() => mTimeSinceLastSkip >= TimeOfDoubleSkip;

    /// <summary>True once after a press while a text showed.</summary>
    public bool HasBeenClicked()
    {
        var hasBeenClicked = mHasBeenClicked;
        mHasBeenClicked = false;
        return hasBeenClicked;
    }

    public Vector2 GetSpriteBaseSize() => mSpriteInitialSize;

    /// <summary>From the button to the left edge.</summary>
    public float WidthOfSpeech => (mHudManager.GetHudSize().X - graphicDimensions.X) / mCameraManager.mZoom;

    /// <summary>It can also be pressed on the speech, while there is one.</summary>
    public override void SetClickQuad()
    {
        clickQuadOffsetRight = mIsOverSpeech ? WidthOfSpeech : 0;
        base.SetClickQuad();
    }

    /// <summary>Whoever was busy with something else does not mean it yet.</summary>
    public override void DoShowAnimation()
    {
        if (mGameManager.mCanControlMainPlayer || mLuaModule.mSkipUntilVideoEnd)
            return;
        base.DoShowAnimation();
        isTouchable = true;
        ForceBlockSkip();
        NeedsKeyUp();
    }

    /// <summary>For a moment its place takes touches that were meant for it.</summary>
    public override void DoHideAnimation()
    {
        isTouchable = false;
        if (mHudSkipBlocker != null)
        {
            mHudManager.ActivateHudElement(mHudSkipBlocker);
            mHudSkipBlocker.SetSkipCutscene(this);
        }
        base.DoHideAnimation();
    }

    public override void CancelHide()
    {
        base.CancelHide();
        isTouchable = true;
    }

    /// <summary>The speech box makes room first.</summary>
    public override bool HasToWaitShowAnimation() => mLuaModule.mHudCutsceneDialogsText is { } box && box != null && box.IsDoingSizesAnimation();

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        FollowSpeech();
        UpdateShowAnimation();
        mTimeSinceLastSkip = MathF.Min(mTimeSinceLastSkip + Time.Delta, 3);
        // A finger that has only slid here, as to look around, presses nothing.
        mNeedsKeyUp |= mTouchCount > 0 && !WasTouched() && !HasBeenTouchDownReal();
        if (mBlockTime > 0)
        {
            mHasBeenClicked = false;
            mBlockTime = mHasTouchUp ? 0 : MathF.Max(0, mBlockTime - Time.Delta);
        }
        else if ((mHasTouchUp && !mNeedsKeyUp) || mGameManager.Debugging.DebuggingGeneral.AutoSkipCutscenes)
            Press();
        if (!mHasTouch && mBlockTime == 0)
            mNeedsKeyUp = false;
        mSprite.SetAnimation(mHasTouch && !mNeedsKeyUp ? "Hover" : "Idle");
        return currentState;
    }

    private void FollowSpeech()
    {
        var wasOverSpeech = mIsOverSpeech;
        mIsOverSpeech = mLuaModule.IsDialogStaying();
        if (wasOverSpeech && !mIsOverSpeech)
            mBlockTime = MathF.Max(mBlockTime, TimeAfterSpeech);
    }

    private void Press()
    {
        if (mGameManager.IsVideoPlaying() && !mLuaModule.mIgnoreSkipUntilVideoEnd && !IsCreditsVideo())
            ShowConfirmation();
        else
            Skip();
    }

    private bool IsCreditsVideo() => mGameManager.mHudVideoPlayer is { } player && player.IsDontStopVideoAtEnd() &&
        player.mVideoName.Contains("FIN_Y_CREDITOS");

    private void Skip()
    {
        mTimeSinceLastSkip = 0;
        mHasBeenClicked = mLuaModule.IsHudTextActive();
        mLuaModule.SkipTime();
        if (!mLuaModule.IsHudTextActive() && mLuaModule.IsWaitingCondition())
        {
            mLuaModule.SkipCameraMovement();
            mGameManager.SendSkipToSubscribers();
        }
        mGameManager.DeleteAllCameraMessages();
        mGameManager.mScreenFade.ForceSkip();
    }

    /// <summary>Asks whether the video should be skipped to its end.</summary>
    public void ShowConfirmation()
    {
        if (mLuaModule.mSkipUntilVideoEnd || mGameManager.GetCurrentGameState() == GameState.SkipVideo)
            return;
        mAudioManager.PauseSong();
        mHudManager.SaveControlEnabledAndEnableHud();
        mGameManager.PauseWithoutMenuHard(false);
        mGameManager.StartGameStateConfirmation(
            SkipUntilVideoEnd, "Confirmation", "SkipVideo", true, () => CancelSkipUntilVideoEnd(true), true);
        mCursorWasHidden = mGameManager.mHudPause is { } pause && pause != null && pause.isHidden;
        if (mCursorWasHidden)
            mGameManager.mCursor.IgnorePauseHiddenForCursor();
        if (mHudManager.GetHudElement(ConfirmationBackground) is { } background)
        {
            background.lockTouchId = true;
            foreach (var touch in sAllTouches)
                mHudManager.LockTouchId(touch, background);
        }
        InputManager.GetInstance().ForcePressUp();
    }

    private void SkipUntilVideoEnd()
    {
        CancelSkipUntilVideoEnd(true);
        mLuaModule.SkipUntilVideoEnd();
        mHudManager.ActivateHudElement(ConfirmationBackground);
    }

    /// <summary>The player wants to go on watching.</summary>
    public void CancelSkipUntilVideoEnd(bool aUnpause)
    {
        mAudioManager.ContinueSong();
        if (aUnpause)
            mGameManager.DoGameAction(EGameAction.Unpause);
        if (mCursorWasHidden)
            mGameManager.mCursor.CancelIgnorePauseHiddenForCursor();
    }
}
