/*
 * Reads the shape of the level once and files what it finds by tile.
 * PreCalculateAllLevelBasicCircuitsCruillasAndTunnels goes over the inner walkable tiles and tests
 * each for a circuit, a tunnel and a crossroads; AddLevelCircuit, SortCircuits and the three
 * shared tables keep the results. Circuits use IsVermisWalkable, which minds doors, while tunnels
 * and crossroads use plain IsWalkable. SortCircuits has to run after the circuits are added, as
 * adding puts a new one at the end.
 */
namespace NightShift.Game;

// Finds the loops, tunnels and crossroads of a level, looking at each tile with the eight around it.
public partial class CircuitVermis
{
    /// <summary>A block of open tiles in the window, from its lower left to its upper right; the rest must be closed.</summary>
    private readonly record struct Block(int Left, int Bottom, int Right, int Top)
    {
        /// <summary>
        /// Corners are inclusive, so a difference of 2 means three columns.
        /// </summary>
        public bool IsWide => Right - Left == 2;

        public bool IsTall => Top - Bottom == 2;

        public bool Holds(int x, int y) => x >= Left && x <= Right && y >= Bottom && y <= Top;
    }

    /// <summary>
    /// Four blocks of six tiles, two lying and two standing, then four of two by two. All of them
    /// hold the centre (0, 0), so a centre that the worm can't walk matches none.
    /// </summary>
    private static readonly Block[] sBlocks =
    [
        new(-1, 0, 1, 1), new(-1, -1, 1, 0), new(0, -1, 1, 1), new(-1, -1, 0, 1),
        new(-1, 0, 0, 1), new(-1, -1, 0, 0), new(0, 0, 1, 1), new(0, -1, 1, 0),
    ];

    /// <summary>
    /// Offsets from the centre, top row first. FindAll keeps this order, so it is also the order in
    /// which tiles join a circuit.
    /// </summary>
    private static readonly TilePos[] sWindow =
        [new(-1, 1), new(0, 1), new(1, 1), new(-1, 0), new(0, 0), new(1, 0), new(-1, -1), new(0, -1), new(1, -1)];

    /// <summary>
    /// The tables should not hold these tiles yet: a tunnel or crossroads found twice makes
    /// Dictionary.Add throw, and a circuit would be listed twice.
    /// </summary>
    public static void PreCalculateAllLevelBasicCircuitsCruillasAndTunnels()
    {
        if (TilemapModule.GetInstance().GetTileMapGame() is not { } grid)
            return;
        // The outermost rows and columns are left out as centres, so the window of nine stays
        // inside the map.
        for (var x = 1; x < grid.tileMapSizeX - 1; x++)
        {
            for (var y = 1; y < grid.tileMapSizeY - 1; y++)
            {
                if (grid.GetTile(x, y) is not { } centre || !centre.IsWalkable())
                    continue;
                PreCalculateLevelCircuits(centre);
                PreCalculateLevelTunnel(centre, TileZonesController.GetInstance());
                PreCalculateLevelCruilla(centre);
            }
        }
    }

    public static void SortCircuits()
    {
        // Highest priority first, so 6 comes before 5. List.Sort doesn't keep the order of equals.
        foreach (var circuits in sLevelCircuits.Values)
            circuits.Sort(static (a, b) => b.Priority.CompareTo(a.Priority));
    }

    public static void AddLevelCircuit(Tile t, CircuitVermis aCircuit)
    {
        if (!sLevelCircuits.TryGetValue(t, out var circuits))
            sLevelCircuits[t] = circuits = [];
        circuits.Add(aCircuit);
    }

    /// <summary>Doors count as the level starts them: the scan runs before they are reset.</summary>
    public static bool IsVermisWalkable(Tile? t) => IsWalkable(t)
        && TileZonesController.GetInstance().GetDoor(t) is not { mDefaultNotActivated: true, mType: not InGameType.EnergyDoor };

    private static void PreCalculateLevelCircuits(Tile centre)
    {
        foreach (var block in sBlocks)
        {
            // All nine tiles must agree, the open ones and the closed ones, so at most one block
            // can match and the order of sBlocks doesn't matter. A door closes its tile here only
            // if it starts not activated and isn't an energy door.
            if (!Array.TrueForAll(sWindow, at => IsVermisWalkable(Beside(centre, at.x, at.y)) == block.Holds(at.x, at.y)))
                continue;
            AddLevelCircuit(centre, CreateBasicCircuit(centre, block));
            return;
        }
    }

    // A block of six is a stretch of a double corridor: it goes on at both ends, and only a target abreast holds the worm.
    private static CircuitVermis CreateBasicCircuit(Tile centre, Block block)
    {
        var circuit = new CircuitVermis();
        circuit.Initialize();
        // Only a block of six gets a line to check the target against: the centre's column if it
        // lies, its row if it stands.
        if (block.IsWide)
            circuit.SetTileToCheckTargetX(centre.mPosX);
        if (block.IsTall)
            circuit.SetTileToCheckTargetY(centre.mPosY);
        var open = Array.FindAll(sWindow, at => block.Holds(at.x, at.y));
        foreach (var (x, y) in open)
            circuit.AddCircuitTile(Beside(centre, x, y)!);
        // Runs after all tiles have joined. In a lying block only the left and right columns get a
        // way out: (-1, 1) raises the first flag, (1, 1) the second, (0, 1) none. In a two by two
        // block all flags are false.
        foreach (var (x, y) in open)
        {
            circuit.AddCircuitEscapeTile(
                Beside(centre, x, y)!, block.IsWide && x < 0, block.IsWide && x > 0, block.IsTall && y > 0, block.IsTall && y < 0);
        }
        // A block of six gets length 8 and priority 6, a two by two length 4 and priority 5, so
        // SortCircuits puts the corridor first.
        circuit.SetIsBasicCircuit(true);
        (circuit.mCircuitLength, circuit.Priority) = block.IsWide || block.IsTall ? (8, 6) : (4, 5);
        return circuit;
    }

    private static void PreCalculateLevelTunnel(Tile centre, TileZonesController aTileZoneController)
    {
        if (!HasClosedCorners(centre))
            return;
        Tile?[] sides = [Beside(centre, 0, 1), Beside(centre, -1, 0), Beside(centre, 1, 0), Beside(centre, 0, -1)];
        // Doors don't matter to this test, so a side behind a shut door still counts as an opening
        // if its tile is walkable.
        var openings = Array.FindAll(sides, IsWalkable);
        if (openings.Length < 2)
            return;
        // This many doors must be shut to leave two ways through: 2 openings need 0, 3 need 1 and
        // 4 need 2.
        var tunnel = new TileWithDoorsToCheckClosed { mMinimumDoorsClosed = openings.Length - 2 };
        foreach (var opening in openings)
        {
            // With two openings nothing has to be shut, so no doors are collected.
            if (tunnel.mMinimumDoorsClosed > 0 && aTileZoneController.GetDoor(opening) is { } door)
                tunnel.AddDoorToCheckClosed(door);
        }
        sLevelTunnels.Add(centre, tunnel);
    }

    // A side closed and both corners across from it: a T. Or all four corners.
    private static void PreCalculateLevelCruilla(Tile centre)
    {
        // The first four tests are the T turned four ways. Four closed corners are enough whatever
        // the sides are, so each tunnel that the scan finds is listed here too.
        if (AreClosed(centre, (1, 1), (1, -1), (-1, 0)) || AreClosed(centre, (-1, 1), (-1, -1), (1, 0))
            || AreClosed(centre, (1, 1), (-1, 1), (0, -1)) || AreClosed(centre, (0, 1), (-1, -1), (1, -1))
            || HasClosedCorners(centre))
        {
            sLevelCruilles.Add(centre, true);
        }
    }

    private static bool HasClosedCorners(Tile centre) => AreClosed(centre, (-1, 1), (1, 1), (-1, -1), (1, -1));

    private static bool AreClosed(Tile centre, params ReadOnlySpan<(int X, int Y)> places)
    {
        // A place without a tile counts as closed, since IsWalkable is false for null.
        foreach (var (x, y) in places)
        {
            if (IsWalkable(Beside(centre, x, y)))
                return false;
        }
        return true;
    }

    private static Tile? Beside(Tile centre, int x, int y) => TilemapModule.GetInstance().GetTile(centre, x, y);

    private static bool IsWalkable(Tile? t) => t is not null && t.IsWalkable();
}
