namespace NightShift.Game;

/// <summary>A switch.</summary>
public partial class LogicSwitch : LogicConnectable
{
}
