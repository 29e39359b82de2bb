namespace NightShift.Game;

/// <summary>A tunnel tile with the doors that can close it.</summary>
[Placeholder]
public partial class TileWithDoorsToCheckClosed
{
}
