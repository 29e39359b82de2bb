using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A flood, a cloud, a line of flames and two worms, each in a hall of its own.</summary>
internal static class HazardBench
{
    private const int Segments = 12;

    public static void Run() => BenchContent.InLevel(Level(), static () =>
    {
        for (var frame = 0; frame < 300; frame++)
            GameLoop.RunFrame(0.01f);
        Measure.Print(
            $"frame of {LogicWater.sWaterInstances.Count} water, {LogicGas.sGasInstances.Count} gas, " +
            $"{LogicFlame.sFlameInstances.Count} flames, 2 worms", 1.5, 1000, static () => GameLoop.RunFrame(0.01f));
    });

    // The worms circle the intern's cell, and never get at him.
    private static string Level()
    {
        var (wall, floor) = (new string('#', 43), $"#{new string('.', 41)}#");
        var halls = string.Join('\n', Enumerable.Repeat($"#{new string('~', 30)}#{new string('.', 10)}#", 10));
        var (ring, cell) = ($"#.{new string('#', 39)}.#", $"#.{new string('#', 19)}.{new string('#', 19)}.#");
        return $"""
            <scene><object template="Roots/Level"/><tilemap>
            {string.Join('\n', wall, halls, wall, floor, wall, floor, ring, cell, ring, floor, wall)}
            </tilemap><object template="Characters/Vavove" name="Vavove" tile="21,3"/>
            <object template="Devices/SeaGate" tile="5,19"><LogicSeaGate mDefaultNotActivated="false"/></object>
            <object template="Hazards/GasFountain" tile="35,19"><LogicGasFountain mStartsRemote="true" mInstaExpandAtReset="true"/></object>
            <object template="Hazards/FlameThrower" tile="0,7">
              <LogicFlameThrower InitialOrientation="Right" mStartsRemote="true" mInitMaxFlames="30"/>
            </object>
            {Worm("15,1", "Right")}{Worm("27,5", "Left")}
            </scene>
            """;
    }

    private static string Worm(string tile, string facing) => $"""
        <object template="Characters/Creatures/Vermis" tile="{tile}">
          <LogicVermis InitialOrientation="{facing}" mVermisTailsAndOrientations="{string.Join("; ", Enumerable.Repeat(facing, Segments))}"/>
        </object>
        """;
}
