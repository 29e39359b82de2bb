namespace NightShift.Game;

/// <summary>An infrared barrier.</summary>
[Placeholder]
public partial class LogicInfrared : LogicConnectable
{
}
