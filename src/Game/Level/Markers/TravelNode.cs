using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Marks a point to travel to, and the facing there.</summary>
public class TravelNode : Component
{
    public Orientation8 InitialOrientation = Orientation8.DownLeft;
}
