namespace NightShift.Game;

/// <summary>Where a tile of water or gas must not be seen: over a closed door below it, and inside a duct.</summary>
/// <param name="isOpen">Whether a door lets this hazard through.</param>
public sealed class DoorCut(GraphicsSprite sprite, Predicate<LogicDoorBase> isOpen)
{
    private LogicDoorBase? mDoor;

    /// <summary>A grate that faces the player stands on the tile, so the duct can be looked into.</summary>
    public bool IsBehindGrate { get; set; }

    /// <summary>Cleared, the cut is made anew.</summary>
    public bool IsCut { get; set; }

    public void Reset()
    {
        mDoor = null;
        IsBehindGrate = IsCut = false;
        sprite.UnTruncate();
    }

    public void LookAround(Tile? tile)
    {
        foreach (var grate in LogicVentilation.AllVentilation)
            IsBehindGrate |= grate.GetCurrentTile() == tile && grate.InitialOrientation == Orientation8.Down;
        mDoor = FrontDoorBelow(tile, 0) ?? FrontDoorBelow(tile, 1) ?? FrontDoorBelow(tile, -1);
        IsCut = false;
    }

    public bool IsHiddenInDuct(Tile? tile) => tile is { mSpecialTileOptions: SpecialTileOptions.VentilationTile } && !IsBehindGrate;

    /// <param name="isStarting">The sprite is then turned the way it came, and so is the cut.</param>
    public void Update(bool isStarting, Orientation8 startOrientation)
    {
        if (mDoor == null || IsCut != isOpen(mDoor))
            return;
        if (IsCut)
        {
            sprite.UnTruncate();
            IsCut = false;
            return;
        }
        IsCut = true;
        if (!isStarting)
        {
            sprite.UnTruncate();
            sprite.Truncate(0.17f, OrientationBasic.Down);
            return;
        }
        switch (startOrientation)
        {
            case Orientation8.Up: break;
            case Orientation8.Right: sprite.Truncate(0.37f, OrientationBasic.Down); break;
            case Orientation8.Down: sprite.Truncate(0.32f, OrientationBasic.Right); break;
            case Orientation8.Left: sprite.Truncate(0.37f, OrientationBasic.Up); break;
            default: IsCut = false; break;
        }
    }

    private static LogicDoorBase? FrontDoorBelow(Tile? tile, int side) =>
        TileZonesController.GetInstance().GetDoor(TilemapModule.GetInstance().GetTile(tile, side, -1))
            is { InitialOrientation: Orientation8.Up or Orientation8.Down } door ? door : null;
}
