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
    private TileMapGame mMap = null!;
    private SceneObject? mFloor;

    protected override void OnCreated()
    {
        if (World.FindFirst<TileMapGame>() is not { TileList.Length: > 0 } map || SpriteAtlas.Load("ship/walls") is not { } walls)
            return;
        mMap = map;
        mPlan = new(map, TileDice.For(Seed == "" ? Scenes.ActiveName : Seed));
        ObeyAuthor();
        mPlan.TakeWhereObjectsAre(World.FindAll<LogicInGame>(includeInactive: true).Select(l => l.Owner));

        mDecor = new(mPlan);
        HangForAuthor(walls);
        HangAlongWalls();
        new WallDressing(mPlan, walls, map).Raise(mDecor);
        LayFloor();
        new PropDressing(mPlan, map).Place(Decor);
        new SpaceDressing(mPlan, map).Open();
    }

    /// <summary>Lays the floor anew, after tiles were lost to space or came back.</summary>
    public void LayFloor()
    {
        if (SpriteAtlas.Load("ship/floors") is not { } atlas)
            return;
        var mesh = new PieceMesh(atlas, mMap);
        new FloorDressing(mPlan, mesh).Lay(mDecor.Lamps);
        mFloor?.Destroy();
        mFloor = mesh.Show("Floor", GetFloorDepth());
    }

    // Behind everything that lies on the ground.
    private float GetFloorDepth() =>
        mMap.Transform.Position.Z + mMap.tileHeight * (mMap.tileMapSize.Y + mMap.numberOfHeightLayers - 1) - 4.5f;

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
