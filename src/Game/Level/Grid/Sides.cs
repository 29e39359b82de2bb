namespace NightShift.Game;

/// <summary>The steps to a tile's four neighbours. Where the first that fits wins, their order is a rule of play.</summary>
public static class Sides
{
    public static readonly TilePos[] UpDownRightLeft = [new(0, 1), new(0, -1), new(1, 0), new(-1, 0)];
    public static readonly TilePos[] RightLeftUpDown = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];
    public static readonly TilePos[] Clockwise = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    /// <summary>No step for a diagonal.</summary>
    public static TilePos StepTo(Orientation8 side) =>
        side is Orientation8.Up or Orientation8.Right or Orientation8.Down or Orientation8.Left ? Clockwise[(int)side / 2] : default;
}
