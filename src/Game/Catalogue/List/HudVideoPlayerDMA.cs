/*
 * Shows a film inside the catalogue's list and switches it between list size and full screen.
 * SetIsInDMA marks the shared player as borrowed; position, scale and clipping then reach it
 * through BorrowedPlayer until Disable gives it back. A press runs through UpdateWaiting and
 * UpdatePressed to CloseBig, and DoButtonAction picks the view: large if the catalogue is not
 * blocked, small if it is. SetView blocks or unblocks the catalogue, so that block doubles as the
 * record of the view.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>
/// The screen of a film in the catalogue; a tap makes the film large and small again. It borrows the game's one
/// <see cref="HudVideoPlayer"/>, unless that holds a film of the level.
/// </summary>
public class HudVideoPlayerDMA : HudSpriteButton
{
    /// <summary>So that the tap that changes the view does not change it back.</summary>
    private const int FramesBetweenTaps = 3;

    private const float ReachWhenLarge = 1000;

    /// <summary>Its click priority in the list, and over the whole screen.</summary>
    public int SmallClickPriority, LargeClickPriority = 102;

    private readonly DMAController mDMA = DMAController.GetInstance();
    /// <summary>
    /// Touch-free frames that must still pass before a new press counts; at 0 a press is taken at
    /// once.
    /// </summary>
    private int mNeedsPressUp;

    private HudVideoPlayer? Player => mGameManager.GetVideoPlayer();

    /// <summary>At any other time the player is none of its business: the film of a death runs across a reset.</summary>
    private HudVideoPlayer? BorrowedPlayer => Player is { mIsInDMA: true } player ? player : null;

    /// <summary>
    /// True also when there is no player, so its callers deal with a null Player themselves.
    /// </summary>
    public bool CanWork() => Player is not { mWasPlayingBeforePause: true };

    public bool IsFullScreen() => BorrowedPlayer is { mDMAFullscreen: true };

    public float GetHudHeight() => graphicDimensions.Y;

    public string GetVideoName() => Player?.mVideoName ?? "";

    public override void Enable()
    {
        if (!CanWork())
            return;
        base.Enable();
        Player?.SetIsInDMA(true);
        Player?.Enable();
    }

    public override void Disable()
    {
        base.Disable();
        if (!CanWork() || BorrowedPlayer is not { } player)
            return;
        // Read before the flags are cleared below. Clearing mIsInDMA also makes BorrowedPlayer
        // null, which is why the rest works on the local variable.
        if (player.mDMAFullscreen)
            mGameManager.mCursor.Show();
        player.StopVideo();
        player.mIsChroma = player.mIsInDMA = player.mDMAFullscreen = player.mHidden = false;
        player.GetRenderer()!.Cut = null;
        Center(player, GraphicsZ.HUD_1);
        player.Disable();
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        if (CanWork())
            SetSmall();
        // SetSmall has just started the wait between taps; clearing it afterwards lets the first
        // tap on a newly shown screen count.
        mNeedsPressUp = 0;
    }

    public void LoadVideo(string name, float startTime, bool loop)
    {
        if (Player is not { } player)
            return;
        player.SetIsInDMA(true);
        player.LoadVideo(name, startTime, loop);
        player.Order = GraphicsZ.MENU_0;
    }

    public void StopVideo() => Player?.StopVideo();

    public void Show()
    {
        if (!CanWork())
            return;
        SetRendererEnabled(true);
        if (Player is not { } player)
            return;
        player.SetHidden(false);
        player.SetIsInDMA(true);
        player.Order = GraphicsZ.MENU_0;
    }

    public void Hide()
    {
        if (!CanWork())
            return;
        SetRendererEnabled(false);
        if (Player is not { } player)
            return;
        // The player is hidden and centred but not given back: clearing mIsInDMA is left to
        // Disable, so moves and scaling still reach it.
        Center(player, GraphicsZ.HUD_1);
        player.SetHidden(true);
    }

    public void SetTransform(float x, float y, float w, float h)
    {
        positionOffset = new Vector2(x, y);
        if (BorrowedPlayer is { } player)
        {
            player.Transform.Position = Vector3.UnitZ;
            player.positionOffset = positionOffset;
            player.Transform.LocalScale = new Vector3(w, h, 1);
            player.RecalculateInitialTransforms();
            player.RecalculateTransforms();
        }
        RecalculateTransforms();
    }

    public override void SetScale()
    {
        base.SetScale();
        BorrowedPlayer?.ForceSetScale();
    }

    public override void SetPosition()
    {
        base.SetPosition();
        myRenderer!.Cut = mDMA.Frame;
        if (BorrowedPlayer is not { } player)
            return;
        player.ForceSetPosition();
        // The large film reaches beyond the list, so the list's frame must not clip it.
        player.GetRenderer()!.Cut = player.mDMAFullscreen ? null : mDMA.Frame;
    }

    public override void SetRotation() { }

    public override void SetButtonAnimation(string aAnimation, Orientation8 aOrientation) { }

    /// <summary>
    /// In the list, a touch outside the frame is refused, even where the clipped part of the film
    /// would lie.
    /// </summary>
    public override bool DoClick(ETouchId touchId, EClickPhase phase, Vector2 position) =>
        (IsFullScreen() || mDMA.IsInFrame(position)) && base.DoClick(touchId, phase, position);

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        Normal or Over => UpdateWaiting(),
        Clicked => UpdatePressed(),
        _ => currentState,
    };

    private StatePair UpdateWaiting()
    {
        // Only frames without a touch count down: from 3 it takes three of them, and a finger that
        // stays down holds the wait where it is.
        if (!mHasTouch)
            mNeedsPressUp = Math.Max(0, mNeedsPressUp - 1);
        else if (mNeedsPressUp == 0)
            return ToSub(Clicked);
        return ToSub(IsUnderPointer || (SubState == Over && HasFocus) ? Over : Normal);
    }

    private StatePair UpdatePressed()
    {
        // DoButtonAction starts the wait, which makes this condition false, so a press that stays
        // in Clicked does not switch the view again.
        if (mNeedsPressUp == 0 && !HasLockedTouch() && (IsFullScreen() ? mHasTouchUp : ClickConditions()))
            CloseBig();
        return mHasTouch ? currentState : ToSub(HasFocus ? Over : Normal);
    }

    /// <summary>To the other view, perhaps after a question.</summary>
    public void CloseBig() => ActOrAsk();

    public void OnEscAction() => DoButtonAction();

    public override void DoButtonAction()
    {
        if (mGameManager.IsSwitchState())
            return;
        mNeedsPressUp = FramesBetweenTaps;
        if (Player is null)
            return;
        if (mDMA.IsBlocked())
            ForceSetSmall();
        else
            SetView(isLarge: true);
    }

    public void SetSmall()
    {
        SetView(isLarge: false);
        mNeedsPressUp = FramesBetweenTaps;
    }

    public void ForceSetSmall()
    {
        // SetSmall leaves the player centred with a zero offset, so the list is updated after it
        // and not before.
        SetSmall();
        mDMA.UpdateDMAList(false, false);
    }

    private void SetView(bool isLarge)
    {
        if (isLarge)
        {
            mDMA.Block();
            mGameManager.mCursor.Hide();
        }
        else
        {
            mDMA.UnBlock();
            mGameManager.mCursor.Show();
        }
        if (BorrowedPlayer is { } player)
        {
            player.mDMAFullscreen = isLarge;
            Center(player, isLarge ? GraphicsZ.MENU_13 : GraphicsZ.MENU_0);
        }
        clickQuadOffsetLeft = clickQuadOffsetRight = clickQuadOffsetTop = clickQuadOffsetBottom = isLarge ? ReachWhenLarge : 0;
        clickPriority = isLarge ? LargeClickPriority : SmallClickPriority;
        // Priority and reach have just changed, so the order of the elements and this one's click
        // area must be worked out anew.
        mHudManager.ForceSortHudElements();
        RecalculateHudQuad();
    }

    private static void Center(HudVideoPlayer player, GraphicsZ order)
    {
        (player.Order, player.positionOffset) = (order, Vector2.Zero);
        player.ForceVideoCenterAlignment();
    }
}
