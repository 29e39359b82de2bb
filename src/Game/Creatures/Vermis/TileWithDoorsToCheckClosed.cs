namespace NightShift.Game;

/// <summary>A tunnel tile with the doors that can close it.</summary>
public partial class TileWithDoorsToCheckClosed
{
}
