using NightShift.Engine;

namespace NightShift.Game;

// What screens and scripts ask. Of an achievement that does not exist, nothing is true.
public partial class LogrosModule
{
    private const string TextPack = "Logros";

    /// <summary>Levels with all their achievements that each tier takes.</summary>
    private static readonly int[] sTiers = [7, 30, 70, 99];

    public bool ExistLogro(string level, string id) => Find(level, id) is not null;

    /// <summary>Also those of chapters that are not played, which have none.</summary>
    public List<string> GetAllLevels() => [.. mLogrosInfo.Keys];

    /// <summary>"A", "B" and "C", as far as the level has them.</summary>
    public List<string> GetLevelLogrosIDs(string level) =>
        mLogrosInfo.TryGetValue(CleanLevelName(level), out var logros) ? [.. logros.Keys] : [];

    public int GetNumLogros() => mNumLogros;

    public bool IsTitleHidden(string level, string id) => Find(level, id) is { titleHidden: true };

    public bool IsDescriptionHidden(string level, string id) => Find(level, id) is { descriptionHidden: true };

    /// <summary>Nobody is told of it before he has it.</summary>
    public bool IsLogroHidden(string level, string id) => IsTitleHidden(level, id);

    public bool IsLogroUnlocked(string id) => IsLogroUnlocked(CurrentLevel, id);

    public bool IsLogroUnlocked(string level, string id) =>
        Find(level, id) is { } logro && (logro.unlocked || mDataSaveManager.GameEventHappened(GetKey(level, id)));

    /// <summary>In the profile for good.</summary>
    public bool IsLogroUnlockedFull(string level, string id) =>
        DataSaveManager.IsAllUnlocked || Find(level, id) is { unlocked: true, justUnlocked: false };

    public bool IsLogroJustUnlocked(string level, string id) => Find(level, id) is { justUnlocked: true };

    public bool IsLogroLocalUnlocked(string level, string id) => Find(level, id) is { localUnlocked: true };

    public string GetTextLogro(string level, string id)
    {
        FindOrLog(level, id);
        return mTextModule.GetTranslatedText(TextPack, GetKey(level, id) + "_Title");
    }

    /// <summary>Items share theirs.</summary>
    public string GetDescriptionLogro(string level, string id)
    {
        var icon = GetIconLogro(level, id);
        var subject = !IsItem(icon) ? $"{level}_{id}"
            : GameManager.IsDLC ? nameof(ELogroIcon.ItemInfluencer)
            : mGameManager.HasDMAItems ? $"{level}_{id}"
            : icon;
        return mTextModule.GetTranslatedText(TextPack, subject + "_Description");
    }

    /// <summary>How the names of its pictures begin.</summary>
    public string GetIconLogro(string level, string id) => GetShownIcon(FindOrLog(level, id)?.icon ?? "");

    /// <summary>How the texts of one that is not saved yet are written.</summary>
    public static string InBlockedColor(string text) => $"{{color={GameManager.GetInstance().BlockedLogroColor}}}{text}{{/color}}";

    public static bool IsItem(string icon) => icon.StartsWith("Item", StringComparison.Ordinal);

    /// <summary>Enough levels have all their achievements for that tier, from 1 to 4.</summary>
    public bool TotalLogros(int aLevel) => aLevel >= 1 && aLevel <= sTiers.Length &&
        sTiers[aLevel - 1] <= mLogrosInfo.Values.Count(static logros =>
            logros.Count > 0 && logros.Values.All(static logro => logro.unlocked));

    public bool AllWarlordsAreUnlocked() => AllAreUnlocked(ELogroIcon.SaveWarlord);

    public bool AllDocumentsAreUnlocked() => AllAreUnlocked(ELogroIcon.ItemInfluencer);

    public bool AllBooksAreUnlocked() => AllAreUnlocked(ELogroIcon.ItemBook);

    public bool AllFilmsAreUnlocked() => AllAreUnlocked(ELogroIcon.ItemFilm);

    public bool AllSongsAreUnlocked() => AllAreUnlocked(ELogroIcon.ItemMusic);

    public bool AllSaveAliensAreUnlocked() => AllAreUnlocked(ELogroIcon.SaveAliens);

    public bool AllKillAliensAreUnlocked() => AllAreUnlocked(ELogroIcon.KillAliens);

    public bool AllGamesAreUnlocked() => AllAreUnlocked(ELogroIcon.ItemGame);

    public bool AllHardLevelsAreUnlocked() => AllAreUnlocked(ELogroIcon.Hard);

    public bool AllAlienZonesAreUnlocked() => AllAreUnlocked(ELogroIcon.AlienZone);

    private bool AllAreUnlocked(ELogroIcon kind) => mGameManager is not null && mLogrosInfo.Values
        .SelectMany(static logros => logros.Values)
        .All(logro => logro.icon != kind.ToString() || logro is { unlocked: true, justUnlocked: false });

    /// <summary>Letters look like books.</summary>
    internal static string GetShownIcon(string icon) => icon == nameof(ELogroIcon.ItemInfluencer) ? nameof(ELogroIcon.ItemBook) : icon;

    private SLogro? FindOrLog(string level, string id)
    {
        level = CleanLevelName(level);
        var logro = Find(level, id);
        if (logro is null)
            Log.Warning(mLogrosInfo.ContainsKey(level) ? $"Id not found: {id}. Of level: {level}" : $"Level not found: {level}");
        return logro;
    }
}
