namespace NightShift.Game;

/// <summary>A device that sends pulses.</summary>
[Placeholder]
public partial class LogicPulsar : LogicConnectable
{
}
