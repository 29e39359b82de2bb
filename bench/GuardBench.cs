using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>Ten guards and four swarms in 40 x 30 tiles. All are within sight and earshot of what they never get at.</summary>
internal static class GuardBench
{
    public static void Run()
    {
        BenchContent.InLevel(Level(), static () =>
        {
            for (var frame = 0; frame < 300; frame++)
                GameLoop.RunFrame(1f / 60);
            var (guards, swarms) = (LogicSoldier.sAllSoldiers.Count(LogicCreature.IsLiving), LogicParvus.AllBugs.Count(LogicCreature.IsLiving));
            Measure.Print($"frame of {guards} guards, {swarms} swarms", 1, 3000, static () => GameLoop.RunFrame(1f / 60));
        });
    }

    // A hall, parted by a wall with four doors. The intern and the swarms sit in cells inside that wall.
    private static string Level()
    {
        int[] doors = [4, 14, 24, 34], cells = [9, 12, 20, 28, 31];
        var hall = Enumerable.Repeat($"#{new string('.', 38)}#", 12).ToArray();
        var (wall, thick, hollow) = (Row([]), Row(doors), Row([.. doors, .. cells]));
        var objects = doors.Select(static x => $"""
                <object template="Devices/Door" tile="{x},14"><LogicDoor mDefaultNotActivated="{(x == 14 ? "true" : "false")}"/></object>
                <object template="Rooms/Room" tile="{x},6"/><object template="Rooms/Room" tile="{x},22"/>
                """)
            .Concat(cells.Select(static x => x == 20
                ? """<object template="Characters/Vavove" name="Vavove" tile="20,14"/>"""
                : $"""<object template="Characters/Creatures/Parvus" tile="{x},14"/>"""))
            .Concat(Enumerable.Range(0, 10).Select(Guard));
        return $"""
            <scene><object template="Roots/Level"/><tilemap>
            {string.Join('\n', [wall, wall, .. hall, thick, hollow, thick, .. hall, wall])}
            </tilemap>{string.Concat(objects)}</scene>
            """;
    }

    private static string Row(int[] open) => string.Concat(Enumerable.Range(0, 40).Select(x => open.Contains(x) ? '.' : '#'));

    /// <summary>Three at posts, three on rounds through a door, four between the rooms.</summary>
    private static string Guard(int number)
    {
        var x = 6 + 3 * number;
        var duty = number switch
        {
            < 3 => """mIsDefaultGuardMode="true" InitialOrientation="Up" """,
            < 6 => $"""mCentinelModeNodes="North{x}; South{x}" """,
            _ => "",
        };
        return $"""
            <object template="Utils/Node" name="North{x}" tile="{x},20"/><object template="Utils/Node" name="South{x}" tile="{x},8"/>
            <object template="Characters/Creatures/Soldier" name="Guard{x}" tile="{x},10"><LogicSoldier {duty}/></object>
            """;
    }
}
