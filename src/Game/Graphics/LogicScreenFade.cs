using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Covers the screen and uncovers it again.</summary>
public partial class LogicScreenFade : LogicScreenEffect
{
    public enum EFadeMode
    {
        FADE_TO_BLACK, FADE_TO_GAME, FADE_TO_BLACK_AND_FADE_TO_GAME, VIDEO_FADE_TO_BLACK, VIDEO_FADE_TO_GAME, NONE,
    }

    public EFadeMode mFadeMode = EFadeMode.NONE;
    public string mVideoName = "";

    /// <summary>Seconds until what waits for the picture may begin.</summary>
    public float mSkipTime;

    private Action? mDelegateFullBlack;
    private Action? mDelegateFullGame;
    private float mTimeLeft;

    public void StartNewTransition() { }

    public void SetTransition(
        EFadeMode aFadeMode, float aDuration, Action? aDelegateFullBlack, Action? aDelegateOnFullGame, Color aColor, string aVideoName)
    {
        mFadeMode = aFadeMode;
        mVideoName = aVideoName;
        mDelegateFullBlack = aDelegateFullBlack;
        mDelegateFullGame = aDelegateOnFullGame;
        mTimeLeft = aDuration;
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        mSkipTime = MathF.Max(0, mSkipTime - Time.Delta);
        if (mDelegateFullBlack is null && mDelegateFullGame is null)
            return;
        mTimeLeft -= Time.Delta;
        if (mTimeLeft > 0)
            return;
        // Told last: it may start the next fade.
        var told = mDelegateFullBlack ?? mDelegateFullGame;
        if (mDelegateFullBlack is null)
            mDelegateFullGame = null;
        mDelegateFullBlack = null;
        told!();
    }

    public void HideBlackFade() => Disable();

    public void SetZOrderDialogs() { }
}
