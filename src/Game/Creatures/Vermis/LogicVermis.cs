namespace NightShift.Game;

/// <summary>The worm's head.</summary>
public partial class LogicVermis : LogicInGame
{
    public static int sCurrentInt;

    public int mPrecreatedBabasInstances;
    public Orientation8[] mVermisTailsAndOrientations = [];

    public static void InitAnimationsDurationDictionary() { }
}
