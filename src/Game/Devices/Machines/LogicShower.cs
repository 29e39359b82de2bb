namespace NightShift.Game;

/// <summary>A shower.</summary>
[Placeholder]
public partial class LogicShower : LogicConnectable
{
    public static readonly List<LogicShower> AllShowers = [];
}
