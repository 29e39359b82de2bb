namespace NightShift.Game;

/// <summary>A device that sends pulses.</summary>
public partial class LogicPulsar : LogicConnectable
{
}
