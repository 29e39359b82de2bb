namespace NightShift.Game;

// Nobody is hunted while somebody talks to him: with the control a script may take the level, and all other scripts.
public partial class LuaModule
{
    private Cutscene? mCutsceneHoldingLevel;

    /// <summary>The level stands still for a script, and no menu lies over it.</summary>
    public bool IsHoldingLevel => mCutsceneHoldingLevel is not null && !mGameManager.IsGamePausedAndInMenu();

    /// <summary>He is dead, or the picture is about to go: nobody may stand in the way of the restart.</summary>
    private bool IsRestartDue => mGameManager.mVavove is { } intern && intern.IsDead() ||
        (mGameManager.mIsResetingLevel && !mGameManager.mIsDoingFadeToGame);

    // Again and again: a fade has to end first, and the way back from the far view ends a pause.
    private void KeepLevelStill()
    {
        if (mCutsceneHoldingLevel is not { } cutscene)
            return;
        if (IsRestartDue)
            LetLevelGo(cutscene);
        else if (!mGameManager.mGamePaused && mGameManager.IsNotResetingOrLoadingNextLevel())
            mGameManager.PauseWithoutMenu(false);
    }

    private void LetLevelGo(Cutscene cutscene)
    {
        if (mCutsceneHoldingLevel != cutscene)
            return;
        mCutsceneHoldingLevel = null;
        mGameManager.UnPauseWithoutMenu();
    }

    private bool HasToStandStill(Cutscene cutscene) => mCutsceneHoldingLevel is not null && mCutsceneHoldingLevel != cutscene;
}
