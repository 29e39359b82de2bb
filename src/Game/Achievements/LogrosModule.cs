namespace NightShift.Game;

/// <summary>
/// The achievements: up to three a level. One that is earned is pending, a checkpoint secures it, a reset takes back what is
/// pending, and only the exit puts it into the profile.
/// </summary>
public partial class LogrosModule
{
    public record struct SLogro
    {
        /// <summary>In the profile, or earned in this play.</summary>
        public bool unlocked;

        /// <summary>Earned in this play, and not in the profile yet.</summary>
        public bool justUnlocked;

        /// <summary>Earned in this play, perhaps not for the first time.</summary>
        public bool localUnlocked;

        public bool titleHidden;
        public bool descriptionHidden;

        /// <summary>The name of an <see cref="ELogroIcon"/>.</summary>
        public string icon;
    }

    /// <summary>It comes and goes all the time, and sounds only once.</summary>
    private const string RestlessKey = "NivellPossibilitat1_A";

    private static LogrosModule? mInstance;

    private readonly OrderedDictionary<string, OrderedDictionary<string, SLogro>> mLogrosInfo = [];
    private readonly List<string> mLogrosEventsNotSecured = [];
    private readonly List<string> mLogrosEventsSecured = [];
    private GameManager mGameManager = null!;
    private DataSaveManager mDataSaveManager = null!;
    private TextModule mTextModule = null!;
    private AudioManager mAudioManager = null!;
    private HudManager mHudManager = null!;
    private bool mCuloInquietoFxPlayed;
    private bool mIgnoreNextLogrosFX;

    public static LogrosModule GetInstance() => mInstance ??= new LogrosModule();

    /// <summary>Both halves of the fight share their achievements.</summary>
    public static string CleanLevelName(string level) => level == "NivellBoss1" ? "NivellBoss2" : level;

    /// <summary>Its game event, its flag in the profile, and the beginning of the ids of its texts.</summary>
    public static string GetKey(string level, string id) => $"{CleanLevelName(level)}_{id}";

    private string CurrentLevel => CleanLevelName(mGameManager.mCurrentLevelName);

    public void Initialize()
    {
        mGameManager = GameManager.GetInstance();
        mDataSaveManager = DataSaveManager.GetInstance();
        mTextModule = TextModule.GetInstance();
        mAudioManager = AudioManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        LoadLogros();
    }

    /// <summary>Only what the profile holds counts: what was earned in a level that was left unfinished is forgotten.</summary>
    public void LoadLogrosSaveStatus()
    {
        foreach (var (level, logros) in mLogrosInfo)
            TakeFromProfile(level, logros);
    }

    public void OnStartLevel()
    {
        LoadLogrosSaveStatus();
        ResetCurrentLevelLogros();
        mCuloInquietoFxPlayed = mIgnoreNextLogrosFX = false;
        mLogrosEventsNotSecured.Clear();
        mLogrosEventsSecured.Clear();
        mLogrosActive.Clear();
    }

    /// <summary>The checkpoints are forgotten, and with them what they secured.</summary>
    public void ResetToInitialLevelState() => mLogrosEventsSecured.Clear();

    public void ResetLevel()
    {
        ResetCurrentLevelLogros();
        mIgnoreNextLogrosFX = false;
    }

    public void OnReloadState() => ResetCurrentLevelLogros();

    /// <summary>Until the next reset achievements come without a sound.</summary>
    public void IgnoreNextLogrosFX() => mIgnoreNextLogrosFX = true;

    /// <summary>Earns one of this level. For an id that the level lacks there is just the event.</summary>
    public void SetLogro(string id)
    {
        var key = GetKey(CurrentLevel, id);
        mGameManager.SetGameEventHappened(key);
        if (!mLogrosEventsSecured.Contains(key))
            mLogrosEventsNotSecured.Add(key);
        if (Find(CurrentLevel, id) is not { } logro)
            return;
        var isNew = !logro.unlocked;
        if (isNew)
        {
            // Items make their own sound.
            if (!logro.icon.Contains("Item"))
                PlayUnlockFx(key);
            logro.unlocked = logro.justUnlocked = true;
        }
        mLogrosInfo[CurrentLevel][id] = logro with { localUnlocked = true };
        ShowSlot(id, GetShownIcon(logro.icon));
        if (isNew && mGameManager.mIsLeavingLevel)
            mGameManager.SaveWin();
    }

    /// <summary>Takes one of this level back. What the profile holds stays there.</summary>
    public void UnsetLogro(string id)
    {
        var key = GetKey(CurrentLevel, id);
        mDataSaveManager.RemoveGameEventHappened(key);
        mLogrosEventsNotSecured.Remove(key);
        if (Find(CurrentLevel, id) is { } logro)
        {
            if (logro.justUnlocked)
                logro.unlocked = mDataSaveManager.IsLogroUnlock(key);
            mLogrosInfo[CurrentLevel][id] = logro with { justUnlocked = false, localUnlocked = false };
            HideSlot(id);
        }
        UpdateLogrosPositions();
    }

    public void SecureLogros()
    {
        mLogrosEventsSecured.AddRange(mLogrosEventsNotSecured);
        mLogrosEventsNotSecured.Clear();
    }

    /// <summary>All that was earned goes into the profile, though the player is told of it only now, one after the other.</summary>
    public void KeepLogros()
    {
        foreach (var id in GetLevelLogrosIDs(CurrentLevel))
        {
            if (Find(CurrentLevel, id) is { unlocked: true })
                mDataSaveManager.UnlockLogro(GetKey(CurrentLevel, id));
        }
    }

    /// <summary>The player has been told.</summary>
    public void SaveLogro(string id)
    {
        Commit(id);
        mGameManager.UpdateLogros();
    }

    public void SaveLogros() => GetLevelLogrosIDs(CurrentLevel).ForEach(Commit);

    private void Commit(string id)
    {
        if (Find(CurrentLevel, id) is not { unlocked: true } logro)
            return;
        mDataSaveManager.UnlockLogro(GetKey(CurrentLevel, id));
        mLogrosInfo[CurrentLevel][id] = logro with { justUnlocked = false };
    }

    private void PlayUnlockFx(string key)
    {
        if (key == RestlessKey)
        {
            if (mCuloInquietoFxPlayed)
                return;
            mCuloInquietoFxPlayed = true;
        }
        if (!mIgnoreNextLogrosFX && mGameManager.IsNotResetingOrLoadingNextLevel())
            mAudioManager.PlayFx("FxSetLogro");
    }

    private void ResetCurrentLevelLogros()
    {
        if (!mLogrosInfo.TryGetValue(CurrentLevel, out var logros))
            return;
        TakeFromProfile(CurrentLevel, logros);
        // Over a copy: whoever hears of the event may earn or lose another one.
        foreach (var key in mLogrosEventsNotSecured.ToArray())
        {
            mGameManager.RemoveGameEventHappened(key);
            mLogrosActive.Remove(key[(key.LastIndexOf('_') + 1)..]);
        }
        mLogrosEventsNotSecured.Clear();
        foreach (var id in GetLevelLogrosIDs(CurrentLevel))
        {
            if (mDataSaveManager.GameEventHappened(GetKey(CurrentLevel, id)))
                SetLogro(id);
            else
                UnsetLogro(id);
        }
    }

    private void TakeFromProfile(string level, OrderedDictionary<string, SLogro> logros)
    {
        for (var i = 0; i < logros.Count; i++)
        {
            var (id, logro) = logros.GetAt(i);
            logro.unlocked = mDataSaveManager.IsLogroUnlock(GetKey(level, id));
            logros.SetAt(i, logro with { justUnlocked = false, localUnlocked = false });
        }
    }

    private SLogro? Find(string level, string id) =>
        mLogrosInfo.TryGetValue(CleanLevelName(level), out var logros) && logros.TryGetValue(id, out var logro) ? logro : null;
}
