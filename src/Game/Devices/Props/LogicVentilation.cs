namespace NightShift.Game;

/// <summary>A ventilation grate.</summary>
[Placeholder]
public partial class LogicVentilation : LogicConnectable
{
    public static readonly List<LogicVentilation> AllVentilation = [];
}
