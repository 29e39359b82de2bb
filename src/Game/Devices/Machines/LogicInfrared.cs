namespace NightShift.Game;

/// <summary>An infrared barrier.</summary>
public partial class LogicInfrared : LogicConnectable
{
}
