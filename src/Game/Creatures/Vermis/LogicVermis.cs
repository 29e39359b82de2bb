namespace NightShift.Game;

/// <summary>The worm's head.</summary>
[Placeholder]
public partial class LogicVermis : LogicInGame
{
    public static int sCurrentInt;

    public int mPrecreatedBabasInstances;
    public Orientation8[] mVermisTailsAndOrientations = [];

    public static void InitAnimationsDurationDictionary() { }

    /// <summary>Its body lies there.</summary>
    public bool CantGoToTileVermis(Tile aTile) => false;
}
