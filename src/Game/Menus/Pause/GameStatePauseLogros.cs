namespace NightShift.Game;

/// <summary>The page of the pause window that lists the level's achievements: saved, still open, or secret.</summary>
public class GameStatePauseLogros : GameStateClass
{
    /// <summary>Tells of an open achievement only by its title.</summary>
    private const string TerseLevel = "NivellEstret2";

    /// <summary>Keeps its secrets also when it has been completed.</summary>
    private const string SecretiveLevel = "NivellDuel4";

    private readonly LogrosModule mLogrosModule = LogrosModule.GetInstance();
    private readonly TextModule mTextModule = TextModule.GetInstance();
    private readonly List<AchievementRow> mRows = [];

    /// <summary>Which are in the profile. What was earned in this play counts only once it is saved.</summary>
    private readonly Dictionary<string, bool> mLogroStatus = [];
    private HudPauseLogrosButton? mLogrosButton;

    private string Level => mGameManager.mCurrentLevelName;

    public override void OnLoadState()
    {
        mLogrosButton = mHudManager.GetHudElement<HudPauseLogrosButton>(nameof(HudPauseLogrosButton));
        mRows.AddRange(LogrosModule.Ids.Select(AchievementRow.Find).OfType<AchievementRow>());
    }

    /// <summary>Also whenever an achievement has been saved.</summary>
    public override void OnStartLevel()
    {
        mLogroStatus.Clear();
        foreach (var id in mLogrosModule.GetLevelLogrosIDs(Level))
            mLogroStatus[id] = mLogrosModule.IsLogroUnlockedFull(Level, id);
    }

    public override void OnEndLevel() => mRows.ForEach(static row => row.MoveBack());

    public override void StartState()
    {
        base.StartState();
        ConfigureElements();
    }

    public override void FinishState()
    {
        base.FinishState();
        DMAController.GetInstance().DeactivateDMA();
    }

    public override void UpdateResolution() => ConfigureElements();

    public void ConfigureElements()
    {
        mLogrosButton?.Select();
        var place = 0;
        foreach (var row in mRows)
        {
            if (!mLogrosModule.ExistLogro(Level, row.Id))
            {
                row.Hide();
                continue;
            }
            row.MoveTo(place++);
            Fill(row, row.Id);
        }
    }

    private void Fill(AchievementRow row, string id)
    {
        var level = LogrosModule.CleanLevelName(Level);
        var isSaved = mLogroStatus.TryGetValue(id, out var status) ? status : mLogrosModule.IsLogroUnlocked(level, id);
        var icon = mLogrosModule.GetIconLogro(level, id);
        if (isSaved)
            row.ShowSaved(icon, mLogrosModule.GetTextLogro(level, id), mLogrosModule.GetDescriptionLogro(level, id));
        else if (IsSecret(id))
            row.ShowSecret(Blocked(MenuText("LockedAchievementTitle")), Blocked(MenuText("LockedAchievement")));
        else
        {
            var description = Level == TerseLevel ? MenuText("LockedAchievement") : mLogrosModule.GetDescriptionLogro(level, id);
            row.ShowOpen(icon, Blocked(mLogrosModule.GetTextLogro(level, id)), Blocked(description.Replace("{color=red}", "{color=brown}")));
        }
        row.OfferEntry(isSaved && LogrosModule.IsItem(icon) && mGameManager.HasDMAItems, Level);

        static string Blocked(string text) => LogrosModule.InBlockedColor(text);
    }

    private bool IsSecret(string id) => mLogrosModule.IsLogroHidden(Level, id) && !mLogrosModule.IsLogroLocalUnlocked(Level, id) &&
        (Level == SecretiveLevel ||
            !DataSaveManager.GetInstance().IsLevelCompleted(GameManager.GetLevelChapter(), GameManager.GetLevelNumber()));

    private string MenuText(string id) => mTextModule.GetTranslatedText("Menu", id);
}
