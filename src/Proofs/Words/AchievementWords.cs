using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The achievements of the level that the way began in.</summary>
public static class AchievementWords
{
    /// <summary>In this play: its icon stands at the edge of the screen.</summary>
    [Sight("achievement {} is earned")]
    public static bool IsEarned(Stage stage, string id) =>
        LogrosModule.GetInstance().IsLogroLocalUnlocked(LevelWith(stage, id), id);

    [Sight("achievement {} is saved")]
    public static bool IsSaved(Stage stage, string id) =>
        DataSaveManager.GetInstance().IsLogroUnlock(LogrosModule.GetKey(LevelWith(stage, id), id));

    // Or "not earned" would hold for any misspelling.
    private static string LevelWith(Stage stage, string id) => LogrosModule.GetInstance().ExistLogro(stage.Scene, id)
        ? stage.Scene
        : throw new ProofFailure(GameManager.GetLevelChapter(stage.Scene) < 0
            ? $"{stage.Scene} has no row in XML/levelinfo.xml, and only levels of the story have achievements"
            : $"{LogrosModule.File} has no achievement {id} for {stage.Scene}");
}
