/*
 * Turns a press on the track into a scroll position and serves as the way in for the focus. A hold
 * keeps it in Over, where UpdateHeld sends the list to the touched place each frame; release
 * returns it to Normal. When it gains the focus or lies under the pointer, PassFocusOn hands the
 * focus to the last list row, or keeps it here if that row cannot take it. UpdateComponent shows
 * the focus of the whole list by a light and a blinking thumb.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The track beside the list of the catalogue. The list goes to where it is held; keys use it as the way into the list.</summary>
public class HudDMAScrollBar : HudSprite
{
    private readonly DMAController mDMAController = DMAController.GetInstance();
    private GraphicsSprite mHoverSprite = null!;
    private bool mFocused;

    private HudSprite? Thumb => mHudManager.GetHudElement<HudSprite>(DMAController.ScrollBarSelector);

    private bool IsListFocused => mHudManager.GetFocusedElement() is { } focused && (focused == this || focused.IsDMAElement());

    public override void Initialize()
    {
        // Fetched before the base runs, because SetScale and UpdateResolution both size this
        // sprite and need it set.
        mHoverSprite = SpritePart("Hover");
        base.Initialize();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(Over);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mFocused = false;
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetHoverSize();
    }

    public override void SetScale()
    {
        base.SetScale();
        SetHoverSize();
    }

    private void SetHoverSize() => mHoverSprite.SetSize(new Vector2(660, 50) * mCameraManager.mZoom);

    public override void OnFocus()
    {
        base.OnFocus();
        if (!mFocused)
            PassFocusOn();
        mFocused = true;
    }

    public override void OnUnFocus() => mFocused = false;

    private void PassFocusOn()
    {
        if (mHudManager.GetLastDMAElement() is { } row && row.CanBeFocusedNow())
        {
            mHudManager.SetFocus(row, true);
            return;
        }
        mHudManager.SetFocus(this, false);
        mDMAController.KeepFocusInFrame();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        // PassFocusOn may have moved the focus to a row before OnFocus raised the flag, so the
        // flag is checked against the real owner each frame.
        mFocused &= mHudManager.GetFocusedElement() == this;
        // A finger takes the focus too, but the thumb must not blink under it.
        var blinks = IsListFocused && mGameManager.mCursor.IsFocusModeActive;
        ShowFocus(blinks);
    }

    private void ShowFocus(bool isFocused)
    {
        ShowLight(mHoverSprite, isFocused);
        if (Thumb?.GetRenderer() is { } thumb)
            thumb.Enabled = !isFocused || IsBlinkOn;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        Normal => UpdateIdle(),
        Over => UpdateHeld(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState == Deactivated)
            return;
        mGameManager.SetIsMovementAllowedEvenWhenClickingCursor(newState.subState == Over, this);
        if (newState.subState == Normal)
            mGameManager.mForcedScrollAmount = 0;
        ShowFocus(false);
    }

    private StatePair UpdateIdle()
    {
        if (mClicksInfo[0].mHasClickInfo)
            return ToSub(Over);
        if (IsUnderPointer)
            PassFocusOn();
        return currentState;
    }

    private StatePair UpdateHeld()
    {
        var way = mSprite.GetHeight() - (Thumb?.GetSprite().GetHeight() ?? 0);
        // The thumb's centre can travel the track less the thumb's own height, measured from the
        // middle. With a track of 500 and a thumb of 100, a touch 100 higher in Y than the middle
        // gives 0.5 - 100 / 400 = 0.25, and one 300 lower gives 1.25, clamped to 1.
        var part = 0.5f - (mHudManager.HudToWorld(mClicksInfo[0].mClickPosition).Y - Transform.Position.Y) / MathF.Abs(way);
        mDMAController.ScrollToPercentage(Math.Clamp(part, 0, 1));
        if (!Maths.Approximately(part, 0) && (!GameManager.IsTVMode || IsListFocused))
            mDMAController.KeepFocusInFrame();
        mGameManager.mForcedScrollAmount = 0;
        return mClicksInfo[0].mHasClickInfo ? currentState : ToSub(Normal);
    }
}
