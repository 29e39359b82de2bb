namespace NightShift.Game;

/// <summary>Spikes in the floor.</summary>
public partial class LogicPincho : LogicInGame
{
    /// <summary>They no longer harm anyone.</summary>
    public bool isBroken;
}
