namespace NightShift.Game;

/// <summary>A screen about the controller. It stops the level below it until the player has answered.</summary>
public abstract class GameStateHelp : GameStateClass
{
    private static readonly string[] sSides = ["HudBackgroundSideLeftMainMenu", "HudBackgroundSideRightMainMenu"];

    /// <summary>Or needs no pause. The screen starts anew when another controller is used: its own pause must not count then.</summary>
    private bool mGameWasPausedBefore = true;

    protected static GraphicsManager Graphics => GraphicsManager.GetInstance();

    public override void StartState()
    {
        base.StartState();
        mGameManager.ForceHudEffect();
        if (!mGameManager.IsGamePaused() && !mGameManager.mUpdateCameraWhenPaused && !mGameManager.mIsMenuLevel)
        {
            mGameManager.mDontStartPauseStateOnPause = true;
            mGameManager.DoGameAction(EGameAction.Pause);
            mGameWasPausedBefore = false;
        }
        if (!mGameWasPausedBefore)
            Array.ForEach(sSides, mHudManager.ActivateHudElement);
    }

    public override void FinishState()
    {
        base.FinishState();
        if (!mGameWasPausedBefore)
        {
            Array.ForEach(sSides, mHudManager.DeactivateHudElement);
            mGameManager.DoGameAction(EGameAction.Unpause);
        }
        mGameWasPausedBefore = true;
        mGameManager.mDontStartPauseStateOnPause = false;
    }

    /// <summary>Back to where the player was.</summary>
    protected void Return()
    {
        if (IsStacked())
            mGameManager.UnstackGameState();
        else
            mGameManager.mGameStateModule.LeaveSwitchState();
    }

    protected T? FindActive<T>(string name) where T : HudElement =>
        mHudManager.IsHudElementActive(name) ? mHudManager.GetHudElement<T>(name) : null;

    /// <summary>A text of the element's own pack; without an id, its own text.</summary>
    protected void Write(string name, string? textId = null)
    {
        if (FindActive<HudText>(name) is { } text)
            text.ForceText(TextModule.GetInstance().GetTranslatedText(text.textPack, textId ?? text.textID), aProcessTags: true);
    }
}
