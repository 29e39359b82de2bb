using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The grid as a decorator sees it: walls, floor and open space, rooms and doorways, and where things stand already.</summary>
public sealed class ShipPlan
{
    private readonly TileMapGame mMap;
    private readonly ShipRoom?[] mRooms;
    private readonly HashSet<TilePos> mTaken = [];

    public ShipPlan(TileMapGame map, TileDice dice)
    {
        mMap = map;
        Dice = dice;
        Columns = (int)map.tileMapSize.X;
        Rows = (int)map.tileMapSize.Y;
        mRooms = new ShipRoom?[Columns * Rows];
        FindRooms();
    }

    public TileDice Dice { get; }

    public int Columns { get; }

    public int Rows { get; }

    public List<ShipRoom> Rooms { get; } = [];

    /// <summary>The outer ring of a grid is wall whatever its tiles say, and so is all around it.</summary>
    public bool IsWall(int x, int y) =>
        x <= 0 || y <= 0 || x >= Columns - 1 || y >= Rows - 1 || TileAt(x, y).mTileInformation == ETileInformation.WALL;

    public bool IsSpace(int x, int y) => !IsWall(x, y) && TileAt(x, y) is var tile &&
        (tile.IsVoid(false) || tile.mTileInformation is ETileInformation.SKY or ETileInformation.HOLE or ETileInformation.NULL);

    public bool IsFloor(int x, int y) => !IsWall(x, y) && !IsSpace(x, y);

    /// <summary>Space shows there, or may break in. It always does around the ship.</summary>
    public bool MayShowSpace(int x, int y) =>
        x < 0 || y < 0 || x >= Columns || y >= Rows || TileAt(x, y).CanBeTurnedIntoVoid() || IsSpace(x, y);

    public bool IsDuct(int x, int y) => TileAt(x, y).mSpecialTileOptions == SpecialTileOptions.VentilationTile;

    /// <summary>None in doorways.</summary>
    public ShipRoom? RoomAt(int x, int y) => x >= 0 && y >= 0 && x < Columns && y < Rows ? mRooms[x + y * Columns] : null;

    public ShipTheme ThemeAt(int x, int y) => RoomAt(x, y)?.Theme ?? ShipTheme.Corridor;

    public bool IsDoorway(int x, int y) => IsFloor(x, y) && (
        IsGap(x, y, 0, 1) && !IsGap(x, y + 1, 0, 1) && !IsGap(x, y - 1, 0, 1) ||
        IsGap(x, y, 1, 0) && !IsGap(x + 1, y, 1, 0) && !IsGap(x - 1, y, 1, 0));

    public bool IsTaken(int x, int y) => mTaken.Contains(new(x, y));

    /// <summary>Something stands or hangs there: nothing else should.</summary>
    public void Take(int x, int y) => mTaken.Add(new(x, y));

    /// <summary>Keeps the decor away from what the author placed.</summary>
    public void TakeWhereObjectsAre(IEnumerable<SceneObject> objects)
    {
        var origin = mMap.Transform.Position;
        foreach (var thing in objects)
        {
            var place = thing.Transform.Position - origin;
            Take((int)MathF.Floor(place.X / mMap.tileSize.X), (int)MathF.Floor(place.Y / mMap.tileSize.Y));
        }
    }

    private Tile TileAt(int x, int y) => mMap.TileList[x + y * Columns];

    // Open towards one axis, walled on both sides of it.
    private bool IsGap(int x, int y, int dx, int dy) =>
        !IsWall(x, y) && !IsWall(x + dx, y + dy) && !IsWall(x - dx, y - dy) && IsWall(x + dy, y + dx) && IsWall(x - dy, y - dx);

    private void FindRooms()
    {
        for (var y = 0; y < Rows; y++)
        {
            for (var x = 0; x < Columns; x++)
            {
                if (RoomAt(x, y) is null && IsFloor(x, y) && !IsDoorway(x, y))
                    Rooms.Add(Fill(x, y));
            }
        }
    }

    private ShipRoom Fill(int startX, int startY)
    {
        var room = new ShipRoom();
        var open = new Stack<TilePos>([new(startX, startY)]);
        while (open.TryPop(out var tile))
        {
            var (x, y) = (tile.x, tile.y);
            if (!IsFloor(x, y) || RoomAt(x, y) is not null || IsDoorway(x, y))
                continue;
            mRooms[x + y * Columns] = room;
            room.Add(tile);
            open.Push(new(x + 1, y));
            open.Push(new(x - 1, y));
            open.Push(new(x, y + 1));
            open.Push(new(x, y - 1));
        }
        room.Theme = GuessTheme(room);
        return room;
    }

    private ShipTheme GuessTheme(ShipRoom room)
    {
        if (room.Tiles.Count(t => TileAt(t.x, t.y).CanBeWater()) * 2 > room.Tiles.Count)
            return ShipTheme.Wet;
        var isPassage = Math.Min(room.Width, room.Height) <= 2 || Math.Max(room.Width, room.Height) >= 3 * Math.Min(room.Width, room.Height);
        return isPassage || Dice.Chance(room.Left, room.Bottom, 1, 0.2f) ? ShipTheme.Corridor : ShipTheme.Lab;
    }
}
