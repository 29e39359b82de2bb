/*
 * Times frames of a generated level in which forty doors and ten terminals are linked by colour.
 * Run sets up a fresh game with a temporary data folder, supplies the text from Level as a scene,
 * loads it and hands the frame to Measure. Afterwards it resets the game and deletes the folder.
 */
using System.Text;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A level full of machines and their buttons, with the intern at one of its terminals.</summary>
internal static class DeviceBench
{
    private const int Doors = 40;
    private const int Terminals = 10;

    private static readonly string[] sColors = ["RED", "YELLOW", "GREEN", "BLUE", "PURPLE", "ORANGE", "WHITE"];
    private static readonly string[] sDoors = ["Door", "TimerDoor", "MemoryDoor"];

    public static void Run()
    {
        GameSetup.Forget();
        var saves = Directory.CreateTempSubdirectory("bench");
        App.DataFolder = saves.FullName;
        Resources.Supply("scenes/Bench.xml", Level());
        BenchContent.LoadLevel("Bench");
        Measure.Print($"frame of {Doors} doors and {Terminals} terminals", 0.5, 2000, static () => GameLoop.RunFrame(0.01f));
        GameSetup.Forget();
        saves.Delete(recursive: true);
    }

    // Two corridors with the doors between them. The terminals share five of the colours; two carry a puzzle.
    private static string Level()
    {
        // Both strings are 81 wide for 40 doors, as is the door row between the corridors: a wall,
        // then 40 pairs of gap and wall.
        var (wall, corridor) = (new string('#', 2 * Doors + 1), $"#{new string('.', 2 * Doors - 1)}#");
        var text = new StringBuilder($"""
            <scene><object template="Roots/Level"/><tilemap>
            {wall}
            {corridor}
            #{string.Concat(Enumerable.Repeat(".#", Doors))}
            {corridor}
            {wall}
            </tilemap><object template="Characters/Vavove" name="Vavove" tile="2,3"/>
            """);
        for (var i = 0; i < Doors; i++)
        {
            // The colour also picks the template, so doors of one colour are alike: colours 0, 3
            // and 6 get a Door. Door 9 has colour 2, a MemoryDoor, at tile 19.
            var color = i % sColors.Length;
            text.AppendLine($"""
                <object template="Devices/{sDoors[color % sDoors.Length]}" tile="{2 * i + 1},2"><LogicDoor mConnectableColor="{sColors[color]}"/></object>
                """);
        }
        for (var i = 0; i < Terminals; i++)
        {
            // Terminals stand in the wall at 2, 10 and so on up to 74, the first right beside the
            // intern. Each of their five colours has two terminals and six doors.
            text.AppendLine($"""
                <object template="Devices/{(i < Terminals - 2 ? "" : "Puzzle")}Terminal" tile="{8 * i + 2},4">
                  <LogicTerminal mConnectableColor="{sColors[i % 5]}"/>
                </object>
                """);
        }
        return text.Append("</scene>").ToString();
    }
}
