/*
 * Times how long a level of 60 by 40 floor tiles with 1,000 objects takes to load, to reset in two
 * ways and to run a frame. Level writes the scene as text, and BenchContent.InLevel gets it
 * together with the measurements. Their order matters: the resets and the frame work on the level
 * that the last timed load left behind.
 */
using System.Text;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A large level with a thousand things in it: how long until play begins, and how long a reset holds it up.</summary>
internal static class LevelBench
{
    private const int Columns = 60;
    private const int Rows = 40;

    public static void Run() => BenchContent.InLevel(Level(), static () =>
    {
        Measure.Print("60 x 40 tiles and 1,000 objects, from the call to play", 1000, 5, static () => BenchContent.LoadLevel("Bench"));
        // Fetched only after the loads, since both resets below are bound to this one controller.
        var root = GameManager.GetInstance().GetManagerController();
        Measure.Print("reset of these 1,000 objects", 50, 50, root.ResetLevel);
        Measure.Print("reset of them to the level's start", 50, 50, root.ResetToInitialLevelState);
        Measure.Print("frame of them", 2, 200, static () => GameLoop.RunFrame(0.01f));
    });

    private static string Level()
    {
        var text = new StringBuilder("""<scene><object template="Roots/Level"/><tilemap>""").AppendLine();
        for (var row = 0; row < Rows; row++)
            text.Append('.', Columns).AppendLine();
        text.AppendLine("""</tilemap><object template="Characters/Vavove" name="Vavove" tile="30,30"/>""");
        for (var i = 0; i < 1000; i++)
        {
            // Things fill columns 1 to 58, row by row from row 1: Thing58 starts row 2, and
            // Thing999 lands on 14,18, clear of Vavove on 30,30.
            text.AppendLine($"""
                <object name="Thing{i}" tile="{1 + i % (Columns - 2)},{1 + i / (Columns - 2)}"><LogicInGame/>
                <object name="GraphicsParent"/>
                <object name="PhysicsParent" layer="Character"><PhysicsComponent/><PhysicsTileSync/><SphereCollider Radius="40"/></object>
                </object>
                """);
        }
        return text.Append("</scene>").ToString();
    }
}
