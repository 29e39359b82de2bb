using NightShift.Engine;

namespace NightShift.Game;

// What covers the whole screen. Each is put back to its first state before it starts.
public partial class GameManager
{
    public LogicScreenFade mScreenFade = null!;
    public LogicScreenFlash mScreenFlash = null!;
    public LogicScreenAlarm mScreenAlarm = null!;
    public LogicBlackForVideos mBlackForVideos = null!;
    public HudLoadingSign mHudLoadingSign = null!;

    public LogicScreenFade GetScreenFade() => mScreenFade;

    public HudLoadingSign GetLoadingSign() => mHudLoadingSign;

    public LogicScreenFlash GetScreenFlash() => mScreenFlash;

    /// <summary>
    /// Fades for a script or a device: tells when the screen is covered, and when the game is all to be seen again.
    /// A reset or a level change on its way into the dark goes first, and the request is dropped.
    /// </summary>
    public void StartScreenFade(
        LogicScreenFade.EFadeMode aFadeMode, float aDuration, Action? aDelegateFullBlack, Action? aDelegateFullGame, Color aColor, string aVideoName)
    {
        if (TakeOverScreenFade())
            StartOwnScreenFade(aFadeMode, aDuration, aDelegateFullBlack, aDelegateFullGame, aColor, aVideoName);
    }

    public void StartScreenFlash(
        float aFlashBeginDuration, float aFlashDuration, float aFlashEndDuration, Action? aDelegateOnFinish, Color aColor)
    {
        ResetGameObject(mScreenFlash);
        mScreenFlash.Enable();
        mScreenFlash.SetTransition(aFlashBeginDuration, aFlashDuration, aFlashEndDuration, aDelegateOnFinish, aColor);
    }

    public void StartScreenAlarmEffect()
    {
        if (IsAlarmEffectActive())
            return;
        ResetGameObject(mScreenAlarm);
        mScreenAlarm.StartScreenAlarmEffect();
    }

    public void EndScreenAlarmEffect()
    {
        mScreenAlarm.EndScreenAlarmEffect();
        DeactivateGameObject(mScreenAlarm);
    }

    public void ResetAlarmFx() => mScreenAlarm.ResetFx();

    public bool IsAlarmEffectActive() => mScreenAlarm.IsActivated();

    public bool IsScreenAlarmEffectActive() => mScreenAlarm != null && mScreenAlarm.IsActivated();

    public void StartScreenBlack()
    {
        ResetGameObject(mBlackForVideos);
        mBlackForVideos.StartScreenBlack();
    }

    public void EndScreenBlack()
    {
        mBlackForVideos.EndScreenBlack();
        DeactivateGameObject(mBlackForVideos);
    }

    public bool IsBlackForVideosActive() => mBlackForVideos.IsActive();

    public void SetZOrderDialogs() => mScreenFade.SetZOrderDialogs();

    public void HideBlackFade()
    {
        if (TakeOverScreenFade())
            mScreenFade.HideBlackFade();
    }

    public void UpdateScreenFadeWhenEndLevel() => mScreenFade.LateUpdateComponent();

    public void LateUpdateScreenFadeWhenEndLevel() => mScreenFade.LateUpdateComponent();

    public void UpdateLoadingSign() => mHudManager.GetHudElement<HudLoadingSign>("HudLoadingSign")?.UpdateComponent();

    public void LateUpdateLoadingSign() => mHudManager.GetHudElement<HudLoadingSign>("HudLoadingSign")?.LateUpdateComponent();

    public void ForceHudEffect() => mGraphicsManager.ForceHudEffect();

    public bool IsInfraredActive() => mGraphicsManager.IsInfraredActive();

    private void StartOwnScreenFade(
        LogicScreenFade.EFadeMode mode, float duration, Action? onFullBlack, Action? onFullGame, Color color, string video)
    {
        ResetGameObject(mScreenFade);
        mScreenFade.StartNewTransition();
        mScreenFade.SetTransition(mode, duration, onFullBlack, onFullGame, color, video);
    }

    // The fade that ends a reset would never report back to the game: what it would have done happens now.
    private bool TakeOverScreenFade()
    {
        if (mDoingResetFadeOut || mDoingChangeLevelFadeOut)
            return false;
        if (mIsDoingFadeToGame)
            HasFinishedResetLevel();
        return true;
    }
}
