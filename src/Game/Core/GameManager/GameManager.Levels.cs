using NightShift.Engine;

namespace NightShift.Game;

// Which level is on, which one follows, and the change from one to the other.
public partial class GameManager
{
    private const string MenuLevel = "Menu";

    public string mCurrentLevelName = "";
    public string levelToLoad = "";
    private string mLevelToShowWhenLoading = "";
    public bool mIsMenuLevel;

    /// <summary>The level is won: nothing touches or kills him any more, and no death restarts it.</summary>
    public bool mIsLeavingLevel;

    public bool mDoingChangeLevelFadeOut;
    public bool mIsReturningFromGame;
    public bool mLastLevelWasAlternative;
    public bool mComesFromNivellSalaNucli;
    public bool mComesFromNivellBoss1;
    private bool mComesFromChangeLevel;
    public bool mHasToActivateCountdownHudElementOnInitPlayingState;
    private double mTime;

    public string GetCurrentLevelName() => mCurrentLevelName;

    public void SetCurrentLevelName(string aName) => mCurrentLevelName = aName;

    public static int GetLevelNumber(string aLevel) => GetLevelInfo(aLevel)?.mLevelNumber ?? -1;

    public static int GetLevelNumber() => GetLevelNumber(Scenes.ActiveName);

    public static int GetLevelChapter(string aLevel) => GetLevelInfo(aLevel)?.mChapter ?? -1;

    public static int GetLevelChapter() => GetLevelChapter(Scenes.ActiveName);

    public static int GetLevelAlternativeNumber(string aLevel) => GetLevelInfo(aLevel)?.mAlternativeNumber ?? -1;

    public static int GetLevelAlternativeNumber() => GetLevelAlternativeNumber(Scenes.ActiveName);

    public static bool GetLevelIsAlternative(string aLevel) => GetLevelAlternativeNumber(aLevel) != -1;

    public static bool IsCurrentLevelAlternative() => GetLevelIsAlternative(Scenes.ActiveName);

    public static bool IsCurrentLevelAlternative(string aLevel) => GetLevelIsAlternative(aLevel);

    public int GetMaxChapter() => Math.Max(GetLevelChapter(), mDataSaveManager.GetMaxChapter());

    public int GetMaxLevel() => Math.Max(GetLevelNumber(), mDataSaveManager.GetMaxLevel());

    public static string GetLevelName(int aChapter, int aLevel, int aAlternativeNumber)
    {
        foreach (var (name, info) in GameDataLoaderModule.GetInstance().GetLevelInfoData())
        {
            if ((info.mChapter, info.mLevelNumber, info.mAlternativeNumber) == (aChapter, aLevel, aAlternativeNumber))
                return name;
        }
        return MenuLevel;
    }

    public static string GetNextLevel() => GetLevelInfo(Scenes.ActiveName)?.mNextLevel ?? MenuLevel;

    public static bool HasNextLevelAlternative() => GetNextLevelAlternative().Length > 0;

    public static string GetNextLevelAlternative() => GetLevelInfo(Scenes.ActiveName)?.mNextLevelAlternative ?? "";

    /// <summary>"01-05-REGULAR-Name", for the player to tell where a fault showed.</summary>
    public string GetCurrentLevelFullString() => GetLevelInfo(Scenes.ActiveName) is { } info
        ? $"{info.mChapter:00}-{info.mLevelNumber:00}-{mLevelStateFlags}-{Scenes.ActiveName}"
        : Scenes.ActiveName;

    public string GetLastLevelPlayed() => mDataSaveManager.GetLastLevelPlayed();

    public bool IsReturningFromGame() => mIsReturningFromGame;

    public bool LastLevelWasAlternative() => mLastLevelWasAlternative;

    public bool GetComesFromChangeLevel() => mComesFromChangeLevel;

    public bool ComesFromNivellSalaNucli() => mComesFromNivellSalaNucli;

    public bool ComesFromNivellBoss1() => mComesFromNivellBoss1;

    public bool IsDoingChangeLevelFadeOut() => mDoingChangeLevelFadeOut;

    public bool IsLevelLoaded() => mManagerController != null && mManagerController.IsLevelLoaded();

    public bool IsMenuLevel() => mIsMenuLevel;

    public string GetLevelLoading() => levelToLoad;

    public string GetLevelToShowInHUDWhenLoading() => mLevelToShowWhenLoading;

    public void SetKilledAllClones() => mComesFromNivellSalaNucli = true;

    public void DebugTime() => mTime = Time.Real;

    public void LoadDefaultLevel() { }

    public void LoadLevelLUA(string aLevel) => LoadLevel(aLevel, LevelMode.REGULAR, LoadLevelFadeOutTimeFromGame);

    public void LoadNextLevel()
    {
        WinLevel();
        if (FindNextLevel() is { } next)
            LoadLevelLUA(next);
    }

    /// <summary>He has got out, and the profile has it from this moment: whatever ends the level now takes nothing back.</summary>
    public void WinLevel()
    {
        if (mIsLeavingLevel || !IsNotResetingOrLoadingNextLevel())
            return;
        mStatsModule.Book();
        mAlienZoneModule.OnEndLevel();
        mIsLeavingLevel = true;
        // Whoever runs after him comes too late.
        if (mVavove != null)
            mVavove.DisablePhysics();
        SaveWin();
    }

    /// <summary>Again for each achievement that the exit's own script adds.</summary>
    public void SaveWin()
    {
        mLogrosModule.KeepLogros();
        SetPersistentEventHappened(LogicTriggerLoadLevel.GetExitEvent(Scenes.ActiveName));
        RememberEnd();
        if (FindNextLevel() is { } next && GetLevelInfo(next) is { } info)
            mDataSaveManager.OnLevelStartLoad(next, info.mChapter, info.mLevelNumber);
        mDataSaveManager.SaveGame();
    }

    /// <summary>Whoever starts over from within the exit goes on here next time.</summary>
    private void StayInWonLevel()
    {
        if (mIsLeavingLevel && GetLevelInfo(Scenes.ActiveName) is { } info)
            mDataSaveManager.OnLevelStartLoad(Scenes.ActiveName, info.mChapter, info.mLevelNumber);
        mIsLeavingLevel = false;
    }

    public void LoadNextLevelAlternative()
    {
        if (GetLevelInfo(Scenes.ActiveName) is { } info)
            LoadLevelLUA(info.mNextLevelAlternative);
    }

    /// <summary>
    /// Ends this level and goes to another. Ignored while a reset or another change runs; a level that
    /// does not exist leads to the menu.
    /// </summary>
    public void LoadLevel(string aLevel, LevelMode aLevelMode, float aFadeOutTime)
    {
        var current = Scenes.ActiveName;
        DebugTime();
        if (current != "Init" && !IsNotResetingOrLoadingNextLevel())
            return;
        if (aLevel.Length == 0)
        {
            Log.Warning($"[ GAME MANAGER ] : no level follows {current}");
            return;
        }
        if (!Scenes.Exists(aLevel))
        {
            Log.Error($"[ GAME MANAGER ] : Level DOES NOT EXIST, loading menu : {aLevel}");
            aLevel = MenuLevel;
            aLevelMode = LevelMode.REGULAR;
        }

        mIsReturningFromGame = current is not ("Init" or "InitLanguage");
        RememberStory(current, aLevel);
        mHasToActivateCountdownHudElementOnInitPlayingState = false;
        var info = GetLevelInfo(aLevel);
        if (info is not null)
            mDataSaveManager.OnLevelStartLoad(aLevel, info.mChapter, info.mLevelNumber);
        mHudManager.HudTempDisableAll();
        DoGameAction(EGameAction.ControlDisable);
        mLastLevelWasAlternative = GetLevelIsAlternative(current);
        mLevelStateFlags = aLevelMode;
        levelToLoad = aLevel;
        mLevelToShowWhenLoading = aLevel is MenuLevel or "InitLanguage" || info is null ? aLevel
            : $"{info.mChapter:00}-{info.mLevelNumber:00}{(info.mAlternativeNumber != -1 ? "a" : "")}-{aLevel}";
        mDoingChangeLevelFadeOut = mIsLoadingLevel = true;
        EndSounds(aLevel);
        StartOwnScreenFade(LogicScreenFade.EFadeMode.FADE_TO_BLACK, aFadeOutTime, OnFinishLoadLevelFadeToBlack, null, Color.Black, "");
    }

    public void OnFinishLoadLevelFadeToBlack()
    {
        EndLevel();
        Scenes.Load(levelToLoad);
    }

    /// <summary>Closes the menus and clears away what would outlive the scene.</summary>
    public void EndLevel()
    {
        mGameStateModule.SetGameState(GameState.Reset);
        DoGameAction(EGameAction.Unpause);
        mDoingChangeLevelFadeOut = false;
        mHudLoadingSign.UpdateComponent();
        mManagerController.OnEndLevel();
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        mResetMode = ResetMode.FadeBlack;
        mCutSceneToExecuteWhenResetLevel = "";
        mDataSaveManager.ClearAllGameData();
        mSpriteFacesToUpdate.Clear();
        mTileTypeChangers.Clear();
        EndLevelStaticStuff();
        mLuaModule.OnEndLevel();
        mSubscribedToSkip.Clear();
        mSubscribedOnGameEventChanged.Clear();
        mGameDataLoaderModule.OnEndLevel();
        mPathfindingModule.OnEndLevel();
        mComesFromChangeLevel = true;
        mGameStateModule.OnEndLevel();
        mStatsModule.OnEndLevel();
        mDataSaveManager.SaveGame();
        ClearLastDMAUnlockList();
        ForgetDeactivatedByGameEvents();
        DeactivatePersistentAssets();
        mManagerController.Pause(BasicComponent.ELayer.GAME);
    }

    /// <summary>After all managers have ended the level.</summary>
    public void LateEndLevel()
    {
        mGameObjectModule.OnEndLevel();
        CollectGarbage();
    }

    /// <summary>The short tour of levels that mIsOnShowCaseMode plays instead of the story.</summary>
    public string FindNextShowCaseLevel() => Scenes.ActiveName switch
    {
        "NivellGas3" => "Nivell5",
        "Nivell5" => "NivellCarnivor4",
        "NivellCarnivor4" => "NivellCarnivor2",
        "NivellCarnivor2" => "NivellEquip5PAINT",
        "NivellEquip5PAINT" => "NivellEquip",
        "NivellEquip" => "NivellEquip3A",
        "NivellEquip3A" => "NivellVeloz1PAINT",
        "NivellVeloz1PAINT" => "NivellVeloz4PAINT",
        "NivellVeloz4PAINT" => "NivellRebota1",
        "NivellRebota1" => "NivellEspacial6",
        "NivellEspacial6" => "NivellEspacial9",
        "NivellEspacial9" => "NivellBoss2",
        "NivellBoss2" or "NivellBoss1" => "NivellPossibilitat1",
        _ => GetNextLevel() is { Length: > 0 } next ? next : MenuLevel,
    };

    private static LevelInfo? GetLevelInfo(string level) => GameDataLoaderModule.GetInstance().GetLevelInfoData().GetValueOrDefault(level);

    /// <summary>The next level of the table, unless the story goes another way.</summary>
    private string? FindNextLevel()
    {
        if (mIsOnShowCaseMode)
            return FindNextShowCaseLevel();
        var current = Scenes.ActiveName;
        if (GetLevelInfo(current) is not { } info)
            return null;
        return current switch
        {
            "NivellObstacles4" when mStatsModule.IsPercentageDone(100) => "NivellSalaNucli",
            "NivellSalaNucli" => "NivellFinal2",
            "NivellFinal5" or "NivellRun2" => MenuLevel,
            _ => info.mNextLevel.Length == 0 || Scenes.Exists(info.mNextLevel) ? info.mNextLevel : MenuLevel,
        };
    }

    /// <summary>Two levels end the story. Its real end is for those who have done it all.</summary>
    private void RememberEnd()
    {
        switch (Scenes.ActiveName)
        {
            case "NivellFinal5":
                SetPersistentEventHappened(mComesFromNivellSalaNucli ? "RealEnd" : "NormalEnd");
                break;
            case "NivellRun2":
                if (!mStatsModule.IsPercentageDone(100))
                    SetPersistentEventHappened("NormalEnd");
                // Getting out may have been all that was missing, and then the real end is what he sees.
                if (mStatsModule.IsPercentageDone(100))
                    SetPersistentEventHappened("RealEnd");
                break;
        }
    }

    /// <summary>The last chapter depends on where the player comes from.</summary>
    private void RememberStory(string current, string next)
    {
        if (current == "NivellSalaNucli")
        {
            mComesFromNivellSalaNucli = true;
            SetPersistentEventHappened("ENDEDSALANUCLI");
        }
        mComesFromNivellBoss1 = current == "NivellBoss1";
        if (next is "NivellFinal2" or "NivellFinal3" or "NivellFinal4" or "NivellFinal5")
            mLuaModule.SaveCountdown();
        else
            mComesFromNivellSalaNucli = false;
    }

    private void EndSounds(string nextLevel)
    {
        if (mGamePaused || GetCurrentGameState() != GameState.Playing)
            mAudioManager.DoAllFxStop();
        else
            mAudioManager.DoAllFxFadeOut();
        mHudLoadingSign.SetLoadingHudOrder();
        if (IsGamePausedAndInMenu())
        {
            mAudioManager.StopSong();
            mAudioManager.CancelPauseAndCutscenePerc();
        }
        else
            mAudioManager.DoFadeOutIfSongChangesNextLevel(nextLevel);
        mAudioManager.StopVoice();
    }
}
