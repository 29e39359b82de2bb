using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Keeps its object and all below it to one mode of the level.</summary>
public class ChallengeFlags : Component
{
    public ChallengeFlag Flag;
}
