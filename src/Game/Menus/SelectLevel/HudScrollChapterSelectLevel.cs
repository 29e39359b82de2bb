using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Turns the pages of the levels: they follow a finger that swipes over the screen, slide out and come back as those of the
/// next chapter. The arrows start the same slide.
/// </summary>
public class HudScrollChapterSelectLevel : HudElement
{
    public class LogicStateHudScrollChapterSelectLevel : LogicState
    {
        /// <summary>A finger is down and has hardly moved.</summary>
        public const int Over = 2;

        /// <summary>The levels follow the finger, or glide back.</summary>
        public const int Scroll = 3;

        public const int ScrollChange = 4;
        public const int ScrollFinish = 5;
    }

    private const float WayToTurn = 280;
    private const float GlideSpeed = 2500;
    private const float LeaveSpeed = 5500;
    private const float ArriveSpeed = 4800;

    private IReadOnlyList<HudSelectLevelButton> mButtons = [];
    private float mInitXPos;

    /// <summary>How far the levels are from their place, on a screen 1080 high.</summary>
    private float mActualDisplacement;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(
            LogicStateHudScrollChapterSelectLevel.Over, LogicStateHudScrollChapterSelectLevel.Scroll,
            LogicStateHudScrollChapterSelectLevel.ScrollChange, LogicStateHudScrollChapterSelectLevel.ScrollFinish);
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        mButtons = mHudManager.GetHudElement<HudSelectLevelList>("HudSelectLevelList")?.Buttons ?? [];
    }

    public bool IsChangingChapter() => SubState is not (LogicState.Idle or LogicStateHudScrollChapterSelectLevel.Over);

    /// <summary>Slides to the next chapter with 1, to the previous one with -1.</summary>
    public void ChangeChapter(int aDir)
    {
        mActualDisplacement = -aDir;
        SetNewState(ToSub(LogicStateHudScrollChapterSelectLevel.ScrollChange));
    }

    private GameStateSelectLevel? Screen => mGameManager.GetGameStateSelectLevel();

    /// <summary>A finger moves a little whenever it taps.</summary>
    private float MinDisplacement => mGameManager.GetScreenDPI() / Engine.Screen.Height / 0.08888889f * 10;

    private bool HasTVTouch() => mClicksInfo[0].mTouchId is ETouchId.Touch_Click or ETouchId.Touch_Drag;

    private bool IsTouched => mHasTouch && !HasTVTouch();

    private float Way => (mClicksInfo[0].mClickPosition.X - mInitXPos) / mCameraManager.mZoom;

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        LogicState.Idle => Wait(),
        LogicStateHudScrollChapterSelectLevel.Over => UpdateOver(),
        LogicStateHudScrollChapterSelectLevel.Scroll => IsTouched ? FollowFinger() : GlideBack(),
        LogicStateHudScrollChapterSelectLevel.ScrollChange => Leave(),
        LogicStateHudScrollChapterSelectLevel.ScrollFinish => Arrive(),
        _ => currentState,
    };

    private StatePair Wait()
    {
        if (!IsTouched)
            return To(LogicState.Idle);
        mInitXPos = mClicksInfo[0].mClickPosition.X;
        return ToSub(LogicStateHudScrollChapterSelectLevel.Over);
    }

    private StatePair UpdateOver()
    {
        if (!IsTouched)
            return To(LogicState.Idle);
        return MathF.Abs(Way) > MinDisplacement ? ToSub(LogicStateHudScrollChapterSelectLevel.Scroll) : currentState;
    }

    private StatePair FollowFinger()
    {
        mActualDisplacement = Way;
        foreach (var button in mButtons)
            button.MoveButton(mActualDisplacement);
        var canTurn = mActualDisplacement > 0 ? Screen?.IsMinChapter() == false : Screen?.IsMaxChapter() == false;
        return MathF.Abs(mActualDisplacement) > WayToTurn && canTurn && mGameManager.IsNotResetingOrLoadingNextLevel()
            ? ToSub(LogicStateHudScrollChapterSelectLevel.ScrollChange)
            : currentState;
    }

    private StatePair GlideBack()
    {
        var most = mButtons.Count > 0 ? mButtons[0].mMaxDisplacement : 0;
        var distance = MathF.Min(MathF.Abs(mActualDisplacement), most) - GlideSpeed * Time.Delta;
        if (distance <= 0)
            return To(LogicState.Idle);
        mActualDisplacement = MathF.CopySign(distance, mActualDisplacement);
        MoveButtons();
        return currentState;
    }

    private StatePair Leave()
    {
        var side = MathF.Sign(mActualDisplacement);
        mActualDisplacement += side * LeaveSpeed * Time.Delta;
        MoveButtons();
        if (MathF.Abs(mActualDisplacement) < WayOut)
            return currentState;
        Screen?.ChangeChapter(-side);
        mActualDisplacement = -side * WayOut;
        MoveButtons();
        return ToSub(LogicStateHudScrollChapterSelectLevel.ScrollFinish);
    }

    /// <summary>Until the last button has left the screen.</summary>
    private float WayOut
    {
        get
        {
            var outermost = 0f;
            foreach (var button in mButtons)
                outermost = MathF.Max(outermost, button.IsUsed ? MathF.Abs(button.InitialOffset.X) + button.GetGraphicDimensions().X / 2 : 0);
            return outermost + mHudManager.GetHudHalfSize().X / mCameraManager.mZoom;
        }
    }

    private StatePair Arrive()
    {
        var distance = MathF.Abs(mActualDisplacement) - ArriveSpeed * Time.Delta;
        if (distance <= 0)
            return To(LogicState.Idle);
        mActualDisplacement = MathF.CopySign(distance, mActualDisplacement);
        MoveButtons();
        return ToSub(LogicStateHudScrollChapterSelectLevel.ScrollFinish);
    }

    private void MoveButtons()
    {
        foreach (var button in mButtons)
            button.ForceMoveButton(mActualDisplacement);
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState == Deactivated)
            return;
        var isTurning = newState.subState is not (LogicState.Idle or LogicStateHudScrollChapterSelectLevel.Over);
        lockTouchId = isTurning;
        canClickThrough = !isTurning;
        if (newState.subState == LogicState.Idle)
        {
            foreach (var button in mButtons)
                button.ResetOffset();
        }
        foreach (var button in mButtons)
            button.SetActive(!isTurning);
        mHudManager.GetHudElement<HudChangeChapterButton>("NextChapterButton")?.SetActive(!isTurning);
        mHudManager.GetHudElement<HudChangeChapterButton>("PrevChapterButton")?.SetActive(!isTurning);
        if (newState.subState == LogicStateHudScrollChapterSelectLevel.Scroll)
            TakeTouch();
        else if (newState.subState == LogicStateHudScrollChapterSelectLevel.ScrollFinish)
            FocusNewChapter();
    }

    /// <summary>From the button on which the finger came down.</summary>
    private void TakeTouch()
    {
        var touch = mClicksInfo[0].mTouchId;
        mHudManager.UnlockTouchId(touch);
        mHudManager.LockTouchId(touch, this);
    }

    /// <summary>The focus stays in its row and starts on the side from which it came.</summary>
    private void FocusNewChapter()
    {
        var row = RowOf(mHudManager.GetLastFocusedElement());
        var open = mButtons.Where(static button => button.IsUnlocked() && button.CanBeFocused);
        if (mActualDisplacement < 0)
            open = open.Reverse();
        HudElement? target = open.FirstOrDefault(button => RowOf(button) == row) ?? open.FirstOrDefault();
        if ((target ?? BackButton) is { } element)
            mHudManager.SetFocus(element, true);
    }

    private HudElement? BackButton => mHudManager.GetHudElement("ButtonBackLevelBig") is { } back && back.CanBeFocusedNow() ? back : null;

    private static int RowOf(HudElement? element) =>
        element is HudSelectLevelButton button ? (button.mLevelNumber - 1) / GameStateSelectLevel.Columns : 0;
}
