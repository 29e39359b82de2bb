using System.Globalization;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Everything the game keeps between runs: the settings and three players' profiles. The records in memory are
/// the truth; the files change only in <see cref="SaveGame"/> and <see cref="DeleteProfile"/>.
/// </summary>
public sealed partial class DataSaveManager
{
    /// <summary>The save slots. Their names are those of the files; as the selected slot, Global means no profile.</summary>
    public enum ESave
    {
        Global,
        Profile1,
        Profile2,
        Profile3,
    }

    private const int ProfileCount = 3;
    private const int HighestLevelNumber = 20;

    private static DataSaveManager? sInstance;

    private readonly Dictionary<int, SProfileData> mData = [];

    /// <summary>By slot: a copy of the profile could not be read at the start.</summary>
    private readonly bool[] mErrors = new bool[ProfileCount + 1];

    private string mFirstLevelName = "NivellPossibilitat1";
    private float mLevelPercInc;
    private float mChapterPercInc;
    private ESave mCurrentProfile;
    private bool mHaveSave;
    private bool mFinishedLoading;
    private bool mHasLanguage;
    private bool HasAskedRateAppVar;

    public Language mLanguage;

    public static DataSaveManager GetInstance() => sInstance ??= new DataSaveManager();

    public void Initialize()
    {
        mCurrentProfile = ESave.Profile1;
        HasAskedRateAppVar = mHasLanguage = false;
        mLanguage = TextModule.GetInstance().GetSelectedLanguage();
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        SetPath();
        mFirstLevelName = GameManager.IsDLC ? "NivellAigua7Simple" : "NivellPossibilitat1";
        mCurrentLevelEvents.Clear();
        mOptions.Clear();
        mSoundFiles.Clear();
        mUnsaved.Clear();
        InitializeData();
        mHaveSave = mFinishedLoading = false;
        Array.Clear(mErrors);
        InitializeChapters();
        LoadGame();
        if (!Screen.IsGiven)
            GraphicsManager.GetInstance()?.ApplyFullScreen();
        RepairProfiles();
    }

    /// <summary>How much of the story a level and a chapter are, in percent.</summary>
    public void InitializeChapters() => (mLevelPercInc, mChapterPercInc) = GameManager.IsDLC ? (2.5f, 45) : (1, 20);

    public void InitializeData()
    {
        for (var slot = 1; slot <= ProfileCount; slot++)
            mData[slot] = GetInitProfile();
    }

    public SProfileData GetInitProfile() => new()
    {
        LastLevelPlayed = mFirstLevelName,
        MaxChapter = GameManager.IsDLC ? 6 : 1,
        Options = DefaultOptions(),
    };

    private static SOptionsData DefaultOptions()
    {
        var options = new SOptionsData();
        if (AudioManager.GetInstance() is { } audio)
            (options.Music, options.Effects, options.Voices) = (audio.DefaultMusicVolume, audio.DefaultFxVolume, audio.DefaultVoiceVolume);
        if (InputManager.GetInstance() is { } input)
            options.TVDistance = input.DefaultTVDistance;
        return options;
    }

    public void LoadGame()
    {
        mFinishedLoading = false;
        mHaveSave = PerformLoadGlobalWithBackup();
        HasLostSettings |= !mHaveSave
            && (File.Exists(PathOf(ESave.Global, isBackup: false)) || File.Exists(PathOf(ESave.Global, isBackup: true)));
        for (var slot = 1; slot <= ProfileCount; slot++)
        {
            HasLostProfile |= !PerformLoadProfileWithBackup((ESave)slot, ref mErrors[slot]) && mErrors[slot];
            KeepToTable(mData[slot]);
        }
        ApplyOptionsCurrentProfile();
        mFinishedLoading = true;
    }

    public void SaveGame()
    {
        if (IsShowCase)
            return;
        PerformSaveGlobalWithBackup();
        for (var slot = ESave.Profile1; slot <= ESave.Profile3; slot++)
        {
            // Somebody else may have played while his could not be written.
            if (slot == mCurrentProfile || mUnsaved.Contains(slot))
                PerformSaveProfileWithBackup(slot);
        }
    }

    // At an exhibition each visitor finds the game as the one before him did.
    private static bool IsShowCase => GameManager.GetInstance()?.mIsOnShowCaseMode == true;

    public void CreateInitialSave()
    {
        mCurrentProfile = ESave.Profile1;
        SaveGame();
        mData[1].Valid = true;
    }

    /// <summary>
    /// Both copies of a profile are written anew when one of them could not be read: from the other one, or as a
    /// fresh profile. The player keeps the slot he was in.
    /// </summary>
    private void RepairProfiles()
    {
        for (var slot = 1; slot <= ProfileCount; slot++)
        {
            if (!mErrors[slot])
                continue;
            Log.Error($" ERROR LOADING PROFILE {slot} ");
            mData[slot].Valid = true;
            if (IsShowCase)
                continue;
            PerformSaveGlobalWithBackup();
            PerformSaveProfileWithBackup((ESave)slot);
        }
    }

    public bool HaveSave() => mHaveSave;

    public bool HasFinishedLoadingGame() => mFinishedLoading;

    public static int ToInt(ESave slot) => (int)slot < 4 ? (int)slot : -1;

    /// <summary>False when there is no such slot, or when it is the selected one and nothing forces it.</summary>
    public bool SetCurrentProfile(int aProfileNum, bool aForce)
    {
        if (aProfileNum is < 1 or > ProfileCount || (IsProfileSelected(aProfileNum) && !aForce))
            return false;
        // What the menu has noted for the last player would be lost with the program.
        if (!IsProfileSelected(aProfileNum) && Current is { Valid: true })
            SaveGame();
        mCurrentProfile = (ESave)aProfileNum;
        mData[aProfileNum].Valid = true;
        // The next start asks the settings who plays.
        SaveGame();
        LogrosModule.GetInstance().LoadLogrosSaveStatus();
        ApplyOptionsCurrentProfile();
        return true;
    }

    public bool IsProfileSelected(int aProfileNum) => (int)mCurrentProfile == aProfileNum;

    public bool IsSelectedProfile(int aProfileNum) => IsProfileSelected(aProfileNum);

    /// <summary>Every slot can be selected and deleted.</summary>
    public bool IsProfileValid(int aProfileNum) => true;

    /// <summary>Whose files the system keeps would be back at the next start: he stays.</summary>
    public void DeleteProfile(int aProfileNum)
    {
        if (!DeleteFile(PathOf((ESave)aProfileNum, isBackup: true)) || !DeleteFile(PathOf((ESave)aProfileNum, isBackup: false)))
            return;
        mData[aProfileNum] = GetInitProfile();
        mUnsaved.Remove((ESave)aProfileNum);
    }

    /// <summary>Gives the selected profile's volumes and pointer speed to those who use them.</summary>
    public void ApplyOptionsCurrentProfile()
    {
        if (Current is not { Options: var options })
            return;
        // A file edited by hand may hold any number.
        AudioManager.GetInstance()?.SetVolumes(
            Math.Clamp(options.Music, 0, 1), Math.Clamp(options.Effects, 0, 1), Math.Clamp(options.Voices, 0, 1));
        InputManager.GetInstance()?.SetTVDistance(Math.Clamp(options.TVDistance, 0, 1));
    }

    /// <summary>A level of the table is about to be loaded. The end of the scene that is still on will save it.</summary>
    public void OnLevelStartLoad(string aLevel, int aChapter, int aLevelNumber)
    {
        if (Current is not { } profile)
            return;
        profile.LastLevelPlayed = aLevel is "NivellFinal3" or "NivellFinal4" or "NivellFinal5" ? "NivellFinal2" : aLevel;
        if (aChapter > profile.MaxChapter)
            (profile.MaxChapter, profile.MaxLevel) = (aChapter, aLevelNumber);
        else if (aChapter == profile.MaxChapter)
            profile.MaxLevel = Math.Min(Math.Max(profile.MaxLevel, aLevelNumber), HighestLevelNumber);
    }

    public void SetLanguage(Language language)
    {
        mLanguage = language;
        mHasLanguage = true;
    }

    /// <summary>The player has chosen a language.</summary>
    public bool GetHasLanguage() => mHasLanguage;

    /// <summary>The player has been asked to rate the game.</summary>
    public bool HasAskedRateApp() => HasAskedRateAppVar;

    public void SetHasAskedRateApp(bool asked) => HasAskedRateAppVar = asked;

    /// <summary>The selected profile, or none.</summary>
    private SProfileData? Current => mCurrentProfile == ESave.Global ? null : mData[(int)mCurrentProfile];
}
