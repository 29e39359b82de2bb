using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Shows that a scene plays by itself. It gives way to all that covers the screen or asks for attention.</summary>
public class HudCutsceneSign : HudControlSign
{
    /// <summary>One script may hand control back just before the next takes it again.</summary>
    private const int FramesToStay = 6;

    private const float Scale = 0.75f;

    private float mCurrentTime;
    private int mWaitFrameToDeactivate;
    private bool mIgnoreVavoveDead;

    private bool IsCantControlShown => mHudManager.mHudCantControl is { IsDestroyed: false } sign && sign.IsActive();

    public override void Initialize()
    {
        base.Initialize();
        Transform.LocalScale = new(Scale, Scale, 1);
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        Transform.LocalScale = new(Scale, Scale, 1);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIgnoreVavoveDead = false;
        mCurrentTime = 0;
    }

    public override void Pause()
    {
        base.Pause();
        // It gets no update in which to notice.
        Withdraw();
    }

    /// <summary>Makes room for another sign.</summary>
    public void Hide(float aTime)
    {
        mCurrentTime = aTime;
        mWaitFrameToDeactivate = 0;
        SetRendererEnabled(false);
    }

    public void IgnoreVavoveDead() => mIgnoreVavoveDead = true;

    public void EndIgnoreVavoveDead() => mIgnoreVavoveDead = false;

    public void UpdateRenderer()
    {
        var mayShow = IsEnabled() && !IsCovered() && IsInternInTheScene();
        UpdateSignOrder();
        if (!mayShow)
            Withdraw();
        else if (!mGameManager.mCanControlMainPlayer)
            SetRendererEnabled(true);
        else if (mWaitFrameToDeactivate == 0)
            mWaitFrameToDeactivate = FramesToStay;

        if (mHudManager.IsFocusModeSignActive() || mGameManager.GetHudPause() is { isHidden: true })
            Hide(mCurrentTime);
        if (mGameManager.mCursor != null && mGameManager.mCursor.mHideHud)
            SetRendererEnabled(false);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mWaitFrameToDeactivate > 0 && --mWaitFrameToDeactivate == 0)
            Withdraw();
        UpdateRenderer();
        mCurrentTime = IsCantControlShown ? MathF.Max(0, mCurrentTime - Time.Delta) : 0;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateRenderer();
    }

    private void Withdraw()
    {
        if (IsActive())
            mHudManager.mHudCantControl?.SetTimeToZero();
        SetRendererEnabled(false);
    }

    private bool IsCovered() => mHudManager.IsFocusModeSignActive() || IsCantControlShown
        || (mHudManager.IsHudElementDrawn("HudVideoPlayer") && !mGameManager.IsChromaVideo())
        || mGameManager.IsBlackForVideosActive() || mGameManager.mHudLoadingSign.IsActive() || mGameManager.IsGamePausedAndInMenu()
        || mHudManager.IsHudElementActive("HudCutsceneBackgroundImage") || mGameManager.mScreenFade.IsWhite();

    // He counts as dead while he rides a lift.
    private bool IsInternInTheScene() => mGameManager.mVavove is not { IsDestroyed: false } intern || !intern.IsDead()
        || mIgnoreVavoveDead || intern.IsInsideElevator() || mHudManager.IsHudElementActive("HudCutsceneAchievementUnlockedText");
}
