namespace NightShift.Game.Tests;

/// <summary>
/// Small levels with gas and fire. A plan is a grid with "/" between its rows, in which "g" is floor with gas and "f" floor
/// that burns; so one text says both where the walls are and what is expected between them. What is expected may also
/// have "s" for a stream, "w" for a flood and "v" for floor that is torn out.
/// </summary>
internal static class Gasworks
{
    public const string Running = "mStartsRemote='true'";
    public const string Filling = $"{Running} mInstaExpandAtReset='true'";

    /// <summary>The intern looks on from a cell of his own below the plan, unless he is given a place in it.</summary>
    public static RoomStage Build(string plan, string objects, string? intern = null)
    {
        var rows = plan.Replace('g', '.').Replace('f', '.').Split('/');
        var width = rows[0].Length;
        // Fire does not turn at a wall in the grid's last row.
        string[] grid = [new('#', width), new('#', width), .. rows, new('#', width), "#.".PadRight(width, '#'), new('#', width)];
        return RoomStage.Build(string.Join('\n', grid), Waterworks.Intern(intern ?? "1,1") + objects);
    }

    public static string Fountain(string tile, string facing = "Right", string more = "", string name = "Fountain") =>
        $"<object template='Hazards/GasFountain' name='{name}' tile='{tile}'>" +
        $"<LogicGasFountain InitialOrientation='{facing}' {more}/></object>";

    public static string Thrower(string tile, string facing = "Right", int flames = 7, string more = "", string name = "Thrower") =>
        $"<object template='Hazards/FlameThrower' name='{name}' tile='{tile}'>" +
        $"<LogicFlameThrower InitialOrientation='{facing}' mInitMaxFlames='{flames}' {more}/></object>";

    /// <summary>A plan's lowest row is row 3 of the level.</summary>
    public static void AssertIs(this RoomStage room, string plan)
    {
        var rows = plan.Split('/');
        var seen = rows.Select((row, down) =>
            string.Concat(row.Select((sign, x) => SignOf(room.Tile(x, rows.Length + 2 - down), sign))));
        Assert.Equal(plan, string.Join('/', seen));
    }

    public static LogicGas Gas(this RoomStage room, int column, int row) => LogicGas.sGasInstances[room.Tile(column, row)];

    public static LogicFlame Flame(this RoomStage room, int column, int row) => LogicFlame.sFlameInstances[room.Tile(column, row)];

    private static char SignOf(Tile tile, char planned) =>
        LogicFlame.sFlameInstances.Has(tile) ? 'f'
        : LogicGas.sGasInstances.Has(tile) ? 'g'
        : tile.HaveWaterTongue() ? 's'
        : tile.mIsTemporaryVoid ? 'v'
        : planned != '#' && tile.IsFlooded(false) ? 'w'
        : "fgswv".Contains(planned) ? '.' : planned;
}
