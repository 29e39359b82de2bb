namespace NightShift.Game;

/// <summary>How a spider clings to the hull: the tile under its middle, the side of its wall, and its way along that wall.</summary>
public readonly record struct HullStance(Tile? Tile, Orientation8 Wall, Orientation8 Way)
{
    /// <summary>For what is the same in both directions.</summary>
    public HullStance(Tile? tile, Orientation8 wall)
        : this(tile, wall, LogicAranea.GetNextOrientation(wall, LogicAranea.AraneaDirection.Clockwise))
    {
    }

    /// <summary>The tile so many steps along its way and so many towards its wall. Its body is (-1, 0) to (1, 0).</summary>
    public Tile? this[int ahead, int inward]
    {
        get
        {
            var (way, wall) = (Sides.StepTo(Way), Sides.StepTo(Wall));
            return TilemapModule.GetInstance().GetTile(Tile, ahead * way.x + inward * wall.x, ahead * way.y + inward * wall.y);
        }
    }

    /// <summary>The tile is under its body, or in the wall beside it.</summary>
    public bool Covers(Tile tile)
    {
        for (var ahead = -1; ahead <= 1; ahead++)
        {
            if (this[ahead, 0] == tile || this[ahead, 1] == tile)
                return true;
        }
        return false;
    }
}
