namespace NightShift.Game;

/// <summary>Spikes in the floor.</summary>
public partial class LogicPincho : LogicInGame
{
}
