using System.Numerics;

namespace NightShift.Game;

/// <summary>The icon of an achievement. It shows once the achievement has been reached in this play of the level.</summary>
public class HudLogroSprite : HudSprite
{
    /// <summary>From the edge of the screen to the lower end of the pause button, where the first ribbon begins.</summary>
    public const float RoomOfPause = 140;

    /// <summary>Which one.</summary>
    public string id = "";

    private string mIcon = "";
    private string mAnimation = "";
    private bool mWasEnabled;

    public override void Initialize()
    {
        base.Initialize();
        mWasEnabled = false;
        mAnimation = mIcon = "";
    }

    public void SetIcon(string aIcon)
    {
        mIcon = aIcon;
        mAnimation = aIcon + "Unlocked";
    }

    public override void Enable()
    {
        base.Enable();
        mWasEnabled = mIcon != "" && LogrosModule.GetInstance().IsLogroLocalUnlocked(mGameManager.mCurrentLevelName, id);
        Show(mWasEnabled);
    }

    // Without the pause button the ribbons hang from the edge of the screen, not from nothing.
    public override void SetPosition()
    {
        base.SetPosition();
        if (mGameManager.mHudPause != null && !mGameManager.mHudPause.IsInPlace)
            Transform.Position += new Vector3(0, RoomOfPause * mCameraManager.mZoom, 0);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mWasEnabled && mSprite.IsEnabled() == IsVideoInTheWay())
            Show(!mSprite.IsEnabled());
    }

    private void Show(bool isShown)
    {
        if (!isShown)
        {
            mSprite.Disable();
            return;
        }
        mSprite.Enable();
        mSprite.ForceEndAnimation();
        mSprite.SetAnimation(mAnimation);
    }

    // Films that are laid over the running game leave room for it.
    private bool IsVideoInTheWay() => mGameManager.IsBlackForVideosActive()
        || (mHudManager.IsHudElementActive("HudVideoPlayer") && mHudManager.GetHudElement("HudVideoPlayer")?.GetRenderer() is { Enabled: true }
            && !mGameManager.IsChromaVideo() && !mGameManager.mIsMenuLevel && !mGameManager.IsGamePausedAndInMenu());
}
