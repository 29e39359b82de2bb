namespace NightShift.Game;

/// <summary>A row of the level table, which is kept by scene name.</summary>
public class LevelInfo
{
    public string mPath = "";
    public int mChapter = -1;
    public int mLevelNumber = -1;

    /// <summary>-1 for a regular level.</summary>
    public int mAlternativeNumber = -1;
    public string mNextLevel = "";

    /// <summary>Where the other exit leads; empty when there is none.</summary>
    public string mNextLevelAlternative = "";
}
