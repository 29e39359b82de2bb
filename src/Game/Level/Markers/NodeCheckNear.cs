namespace NightShift.Game;

/// <summary>A point with a surrounding.</summary>
public class NodeCheckNear : Node
{
    public float NearCheckSize = 100;
}
