using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Makes a ship of a level's grid: floors, walls, shadows and decor follow from the tiles. Each grid gets one by itself;
/// an author who places one in the scene only writes what should be otherwise.
/// </summary>
public sealed class ShipDressing : Component
{
    /// <summary>Another word gives other decor; left empty, the name of the level decides.</summary>
    public string Seed = "";

    public List<DressedRoom> Rooms = [];

    public List<DressedSpot> Decor = [];

    private ShipPlan mPlan = null!;
    private WallDecor mDecor = null!;

    protected override void OnCreated()
    {
        if (World.FindFirst<TileMapGame>() is not { TileList.Length: > 0 } map
            || SpriteAtlas.Load("ship/plates") is not { } plates || SpriteAtlas.Load("ship/floors") is not { } floors
            || SpriteAtlas.Load("ship/faces") is not { } faces || SpriteAtlas.Load("ship/walls") is not { } walls)
            return;
        mPlan = new(map, TileDice.For(Seed == "" ? Scenes.ActiveName : Seed));
        ObeyAuthor();
        LookAtObjects();
        mDecor = new(mPlan);
        HangForAuthor(walls);
        HangAlongWalls();

        if (map.TileList.Any(tile => tile.CanBeWater()))
            (map.Flood = map.Owner.AddComponent<FloodMap>()).Cover(mPlan);
        var materials = new ShipMaterials(map);
        // The floor first: the void expects it as the first child of the graphics.
        var cells = new CellSheet(plates, mPlan, 0, materials.Dry, materials.Floodable);
        new FloorDressing(mPlan, cells, new(floors, map, materials.Floodable)).Lay(mDecor.Lamps);
        map.Owner.AddComponent<TornEdges>().Watch(mPlan, () => new(floors, map, materials.Dry));
        new WallDressing(mPlan, faces, walls, materials).Raise(mDecor);
        new PropDressing(mPlan, map).Place(Decor);
        new SpaceDressing(mPlan, map).Open();
    }

    // The decor keeps away from what the author placed, and from walls that may go.
    private void LookAtObjects()
    {
        foreach (var (x, y) in World.FindAll<LogicInGame>(includeInactive: true).Select(mPlan.TileOf))
            mPlan.Take(x, y);
        foreach (var (x, y) in mPlan.Tiles.Where(tile => mPlan.IsAtBreakable(tile.x, tile.y)))
            mPlan.Take(x, y);
        foreach (var changer in World.FindAll<NodeTileTypeChanger>(includeInactive: true))
        {
            if (changer is { Change_On_Regular: true, SpecialTileOptionsRegular: SpecialTileOptions.CanBeTurnedIntoVoid }
                or { Change_On_Challenge: true, SpecialTileOptionsChallenge: SpecialTileOptions.CanBeTurnedIntoVoid })
                mPlan.MakeTearable(mPlan.TileOf(changer));
        }
    }

    private void ObeyAuthor()
    {
        foreach (var wish in Rooms)
        {
            if (mPlan.RoomAt((int)wish.At.X, (int)wish.At.Y) is { } room)
                room.Theme = wish.Theme;
            else
                Log.Warning($"{Name}: there is no room at {wish.At.X},{wish.At.Y} to dress");
        }
    }

    private void HangForAuthor(SpriteAtlas walls)
    {
        foreach (var wish in Decor)
        {
            var (x, y) = ((int)wish.At.X, (int)wish.At.Y);
            if (wish.Piece != "" && mPlan.IsWall(x, y) && walls.Find(wish.Piece) is not null)
                mDecor.Hang(wish.Piece, x + 0.5f, y);
            else
                mPlan.Take(x, y);
        }
    }

    private void HangAlongWalls()
    {
        for (var y = 1; y < mPlan.Rows; y++)
        {
            for (var x = 0; x < mPlan.Columns; x++)
            {
                if (RoomBelow(x, y) is not { } room)
                    continue;
                var from = x;
                while (RoomBelow(x + 1, y) == room)
                    x++;
                mDecor.Decorate(from, x, y);
            }
        }
    }

    private ShipRoom? RoomBelow(int x, int y) => mPlan.IsWall(x, y) && mPlan.IsFloor(x, y - 1) ? mPlan.RoomAt(x, y - 1) : null;
}
