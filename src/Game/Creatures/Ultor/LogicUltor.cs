namespace NightShift.Game;

/// <summary>The hunter that smells.</summary>
[Placeholder]
public partial class LogicUltor : LogicInGame
{
    public int mPrecreatedBabasInstances;
    public int mPrecreatedTrailInstances = 20;
}
