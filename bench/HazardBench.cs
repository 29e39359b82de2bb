/*
 * Times two generated scenes: Halls, with water, gas, flames and two worms, and Airlock, whose
 * floor tears out once a door is forced open. Run steps the game without a window, and RunInWindow
 * plays the same scenes in a BenchWindow, one after the other. In both, the halls get time to fill
 * before the measurement starts. Census and TornOut read the game's live lists, so their text
 * holds for the moment at which they are asked.
 */
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>
/// A flood, a cloud, a line of flames and two worms, each in a hall of its own; and a floor that leaves through an airlock.
/// </summary>
internal static class HazardBench
{
    private const int Segments = 12;

    private static string Census =>
        $"{LogicWater.sWaterInstances.Count} water, {LogicGas.sGasInstances.Count} gas, {LogicFlame.sFlameInstances.Count} flames, 2 worms";

    private static int TornOut => LogicVoidTile.sAllVoidTiles.Count(static tile => tile.TileHasTurnedIntoVoid());

    public static void Run()
    {
        BenchContent.InLevel(Halls(), static () =>
        {
            // Three seconds of game time let the hazards spread, so that the census and the
            // measured frames show them at work.
            for (var frame = 0; frame < 300; frame++)
                GameLoop.RunFrame(0.01f);
            Measure.Print($"frame of {Census}", 1.5, 1000, static () => GameLoop.RunFrame(0.01f));
        });
        BenchContent.InLevel(Airlock(), static () =>
        {
            // Opened right before measuring, so that the tearing falls within the 600 frames,
            // which are six seconds of the game.
            OpenAirlock();
            Measure.PrintLongest("longest frame while 100 tiles are torn out", 33, 600, static () => GameLoop.RunFrame(0.01f));
        });
    }

    public static void RunInWindow()
    {
        using (var window = Show(Halls()))
        {
            window.Seconds(10);
            window.Print(Census);
        }
        using (var window = Show(Airlock()))
        {
            OpenAirlock();
            window.Seconds(6);
            window.Print($"{TornOut} tiles torn out");
        }
    }

    private static BenchWindow Show(string scene)
    {
        var window = new BenchWindow();
        // BenchWindow resets the game when it is made, so the scene is supplied after that and
        // before Load asks for it.
        Resources.Supply("scenes/Bench.xml", scene);
        window.Load("Bench");
        window.Seconds(3);
        // The three seconds of settling are dropped from the figures.
        window.StartOver();
        return window;
    }

    private static void OpenAirlock() => World.FindFirst<LogicDoor>()!.ForceOpen();

    // The intern watches from an island.
    private static string Airlock()
    {
        // Wall and hall are both 21 wide.
        var (wall, hall) = ($"{new string('#', 15)}******", $"#{new string('?', 11)}###******");
        var half = string.Join('\n', Enumerable.Repeat(hall, 4));
        // The middle row is the one gap in the wall three tiles thick, and the door stands at its
        // outer end, 14. The intern's tile, 8, is the sole dot; 101 question marks surround it.
        return $"""
            <scene><object template="Roots/Level"><ManagerController DefaultLevelCamera="Far"/></object><tilemap>
            {string.Join('\n', wall, wall, half, "#???????.??????******", half, wall, wall)}
            </tilemap><object template="Characters/Vavove" name="Vavove" tile="8,6"/>
            <object template="Devices/Door" tile="14,6"><LogicDoor InitialOrientation="Right"/></object>
            </scene>
            """;
    }

    // The worms circle the intern's cell, and never get at him.
    private static string Halls()
    {
        // Rows are written from the top, while tiles count from the bottom: the intern at 29,3 is
        // in the fourth row from below, where cell has its lone gap at 29.
        var (wall, floor) = (new string('#', 43), $"#{new string('.', 41)}#");
        var halls = string.Join('\n', Enumerable.Repeat($"#{new string('~', 30)}#{new string('.', 10)}#", 10));
        // With the floor rows above and below, the open ends at 1 and 41 close a loop around the
        // cell. The lower worm starts to the right and the upper one to the left, so both go round
        // the same way.
        var (ring, cell) = ($"#.{new string('#', 39)}.#", $"#.{new string('#', 27)}.{new string('#', 11)}.#");
        return $"""
            <scene><object template="Roots/Level"><ManagerController DefaultLevelCamera="Far"/></object><tilemap>
            {string.Join('\n', wall, halls, wall, floor, wall, floor, ring, cell, ring, floor, wall)}
            </tilemap><object template="Characters/Vavove" name="Vavove" tile="29,3"/>
            <object template="Devices/SeaGate" tile="5,19"><LogicSeaGate mDefaultNotActivated="false"/></object>
            <object template="Hazards/GasFountain" tile="35,19"><LogicGasFountain mStartsRemote="true" mInstaExpandAtReset="true"/></object>
            <object template="Hazards/FlameThrower" tile="0,7">
              <LogicFlameThrower InitialOrientation="Right" mStartsRemote="true" mInitMaxFlames="30"/>
            </object>
            {Worm("15,1", "Right")}{Worm("27,5", "Left")}
            </scene>
            """;
    }

    /// <summary>
    /// The twelve segments share the head's direction. From 15 or 27 there are at least 14 tiles to
    /// either end of the corridor, so a straight worm fits.
    /// </summary>
    private static string Worm(string tile, string facing) => $"""
        <object template="Characters/Creatures/Vermis" tile="{tile}">
          <LogicVermis InitialOrientation="{facing}" mVermisTailsAndOrientations="{string.Join("; ", Enumerable.Repeat(facing, Segments))}"/>
        </object>
        """;
}
