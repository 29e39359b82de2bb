namespace NightShift.Game;

/// <summary>A switch.</summary>
[Placeholder]
public partial class LogicSwitch : LogicConnectable
{
}
