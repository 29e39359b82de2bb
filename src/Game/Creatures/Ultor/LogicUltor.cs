namespace NightShift.Game;

/// <summary>The hunter that smells.</summary>
public partial class LogicUltor : LogicInGame
{
    public int mPrecreatedBabasInstances;
    public int mPrecreatedTrailInstances = 20;
}
