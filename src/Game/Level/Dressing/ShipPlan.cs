using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The grid as a decorator sees it: walls, floor and open space, rooms and doorways, and where things stand already.</summary>
public sealed class ShipPlan
{
    private readonly ShipRoom?[] mRooms;
    private readonly HashSet<TilePos> mTaken = [];
    private readonly HashSet<TilePos> mMadeTearable = [];

    /// <summary>As the author drew it: the game turns the ring into wall.</summary>
    private readonly HashSet<TilePos> mSpaceOnRing;

    public ShipPlan(TileMapGame map, TileDice dice, ShipMood mood = ShipMood.Service)
    {
        Mood = mood;
        Map = map;
        Dice = dice;
        Columns = (int)map.tileMapSize.X;
        Rows = (int)map.tileMapSize.Y;
        mRooms = new ShipRoom?[Columns * Rows];
        mSpaceOnRing = [.. Tiles.Where(tile => !IsInsideRing(tile.x, tile.y) && IsOpen(GridTile(tile.x, tile.y)))];
        FindRooms();
    }

    public TileMapGame Map { get; }

    public TileDice Dice { get; }

    public ShipMood Mood { get; }

    /// <summary>Where something stands that the player works or must beware of.</summary>
    public HashSet<TilePos> Devices { get; } = [];

    /// <summary>Those of the devices that are doors.</summary>
    public List<TilePos> Doors { get; } = [];

    /// <summary>Where the button of a device covers part of what hangs on a wall.</summary>
    public HashSet<TilePos> BehindButtons { get; } = [];

    public int Columns { get; }

    public int Rows { get; }

    public List<ShipRoom> Rooms { get; } = [];

    /// <summary>Row by row from the bottom.</summary>
    public IEnumerable<TilePos> Tiles => new TileArea(0, 0, Columns, Rows).Tiles();

    public IEnumerable<TilePos> Floor => Tiles.Where(tile => IsFloor(tile.x, tile.y));

    public static TilePos TileAt(Vector2 place) => new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));

    public static Vector2 MiddleOf(TilePos tile) => new(tile.x + 0.5f, tile.y + 0.5f);

    public static TilePos[] Beside(TilePos tile) =>
        [new(tile.x + 1, tile.y), new(tile.x - 1, tile.y), new(tile.x, tile.y + 1), new(tile.x, tile.y - 1)];

    /// <summary>All around the grid is wall, and so is its outer ring, unless space is drawn there.</summary>
    public bool IsWall(int x, int y) => IsInsideRing(x, y)
        ? GridTile(x, y).mTileInformation == ETileInformation.WALL
        : !mSpaceOnRing.Contains(new(x, y));

    public bool IsSpace(int x, int y) => IsInsideRing(x, y) ? IsOpen(GridTile(x, y)) : mSpaceOnRing.Contains(new(x, y));

    public bool IsFloor(int x, int y) => !IsWall(x, y) && !IsSpace(x, y);

    /// <summary>Space shows there, or may break in. It always does around the ship.</summary>
    public bool MayShowSpace(int x, int y) => !IsOnGrid(x, y) || CanTear(x, y) || CanBreak(x, y) || IsSpace(x, y);

    public bool CanFlood(int x, int y) => IsOnGrid(x, y) && GridTile(x, y).CanBeWater();

    public bool CanTear(int x, int y) => IsOnGrid(x, y) && (GridTile(x, y).CanBeTurnedIntoVoid() || mMadeTearable.Contains(new(x, y)));

    public bool CanBreak(int x, int y) => IsOnGrid(x, y) && GridTile(x, y).CanBeBreaked();

    /// <summary>A wall whose picture goes when it breaks, or when the one beside it does.</summary>
    public bool IsAtBreakable(int x, int y) =>
        CanBreak(x, y) || IsOnGrid(x, y) && GridTile(x, y).mSpecialTileOptions == SpecialTileOptions.NearBreakableWall;

    /// <summary>Floor that something solid stands on.</summary>
    public bool IsBlocked(int x, int y) => GridTile(x, y).mSpecialTileOptions == SpecialTileOptions.NotWalkableNotClickable;

    public bool IsDuct(int x, int y) => GridTile(x, y).mSpecialTileOptions == SpecialTileOptions.VentilationTile;

    /// <summary>Floor that can flood meets floor that cannot, on its side towards dx, dy.</summary>
    public bool HasKerb(int x, int y, int dx, int dy) =>
        CanFlood(x, y) && !CanFlood(x + dx, y + dy) && CanBearKerb(x, y) && CanBearKerb(x + dx, y + dy);

    /// <summary>None in doorways.</summary>
    public ShipRoom? RoomAt(int x, int y) => IsOnGrid(x, y) ? mRooms[x + y * Columns] : null;

    /// <summary>A doorway looks like a room that it leads to.</summary>
    public ShipTheme ThemeAt(int x, int y) =>
        (RoomAt(x, y) ?? RoomAt(x, y - 1) ?? RoomAt(x - 1, y) ?? RoomAt(x + 1, y) ?? RoomAt(x, y + 1))?.Theme ?? ShipTheme.Corridor;

    public bool IsDoorway(int x, int y) => IsFloor(x, y) && (
        IsGap(x, y, 0, 1) && !IsGap(x, y + 1, 0, 1) && !IsGap(x, y - 1, 0, 1) ||
        IsGap(x, y, 1, 0) && !IsGap(x + 1, y, 1, 0) && !IsGap(x - 1, y, 1, 0));

    public bool IsTaken(int x, int y) => mTaken.Contains(new(x, y));

    /// <summary>Something stands or hangs there: nothing else should.</summary>
    public void Take(int x, int y) => mTaken.Add(new(x, y));

    /// <summary>The tile can be torn out in one mode of the level, whatever its sign says.</summary>
    public void MakeTearable(TilePos tile) => mMadeTearable.Add(tile);

    /// <summary>In tiles.</summary>
    public Vector2 PlaceOf(Component thing) => (thing.Transform.Position - Map.Transform.Position).ToVector2() / Map.tileSize;

    public TilePos TileOf(Component thing) => TileAt(PlaceOf(thing));

    /// <summary>Something of the kind is at most two tiles away.</summary>
    public static bool IsNear(ICollection<TilePos> things, int x, int y) =>
        new TileArea(x - 2, y - 2, x + 3, y + 3).Tiles().Any(things.Contains);

    private static bool IsOpen(Tile tile) => tile.mTileInformation switch
    {
        ETileInformation.WALL => false,
        ETileInformation.SKY or ETileInformation.HOLE or ETileInformation.NULL => true,
        _ => tile.IsVoid(false),
    };

    private bool IsInsideRing(int x, int y) => x > 0 && y > 0 && x < Columns - 1 && y < Rows - 1;

    private bool IsOnGrid(int x, int y) => x >= 0 && y >= 0 && x < Columns && y < Rows;

    private Tile GridTile(int x, int y) => Map.TileList[x + y * Columns];

    // Open towards one axis, walled on both sides of it.
    private bool IsGap(int x, int y, int dx, int dy) =>
        !IsWall(x, y) && !IsWall(x + dx, y + dy) && !IsWall(x - dx, y - dy) && IsWall(x + dy, y + dx) && IsWall(x - dy, y - dx);

    private bool CanBearKerb(int x, int y) => IsFloor(x, y) && !IsDuct(x, y) && !CanTear(x, y);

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
            foreach (var near in Beside(tile))
                open.Push(near);
        }
        room.Theme = GuessTheme(room);
        return room;
    }

    private ShipTheme GuessTheme(ShipRoom room)
    {
        var floods = room.Tiles.Count(t => CanFlood(t.x, t.y)) * 2 > room.Tiles.Count;
        var (narrow, wide) = (Math.Min(room.Width, room.Height), Math.Max(room.Width, room.Height));
        var isPassage = narrow <= 2 || wide >= 3 * narrow || Dice.Chance(room.Left, room.Bottom, 1, 0.15f);
        return Mood switch
        {
            ShipMood.Garden => ShipTheme.Garden,
            ShipMood.Alarm => ShipTheme.Shaft,
            ShipMood.Cold => floods ? ShipTheme.Wet : isPassage ? ShipTheme.Corridor : ShipTheme.Lab,
            _ when floods => ShipTheme.Laundry,
            _ when isPassage => ShipTheme.Corridor,
            // In turns, so that two rooms side by side differ.
            _ => (Rooms.Count + Dice.Between(0, 0, 2, 0, 1)) % 2 == 0 ? ShipTheme.Kitchen : ShipTheme.Post,
        };
    }
}
