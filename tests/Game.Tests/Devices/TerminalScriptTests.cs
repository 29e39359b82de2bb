using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What a level can hang on a terminal: scripts, a place for the view, a sound.</summary>
public class TerminalScriptTests
{
    private const string Scripts =
        "LuaToExecuteOnStartPuzzleInsteadZoom='scripts/Start_LUA.txt' LuaToExecuteOnEndPuzzleInsteadZoom='scripts/End_LUA.txt'";

    [Theory]
    [InlineData("solve the puzzle; until Door is open")]
    [InlineData("leave the puzzle")]
    public void The_scripts_of_a_puzzle_move_the_view_in_its_stead(string end)
    {
        using var room = Open(Scripts);
        Assert.InRange(DistanceOfView(room, "Lookout"), 0, 5);
        room.Do($"expect script Before:IsOpen() and script After:IsClosed(); {end}; wait 2; expect script After:IsOpen()");
        Assert.InRange(DistanceOfView(room, "Vavove"), 0, 200);
        room.Do("walk 9,6");
    }

    [Fact]
    public void A_reset_takes_the_board_away_without_its_end_script()
    {
        using var room = Open(Scripts);
        room.AssertResetRestoresAll();
        room.Do("expect not the puzzle shows and script After:IsClosed() for 1; walk 9,6");
    }

    [Fact]
    public void A_puzzle_can_have_its_own_view_and_sound()
    {
        using var room = Open("mPuzzleCameraPositionNode='Lookout' mPuzzleFinishFx='Sounds/FxDoorCrash'");
        Assert.InRange(DistanceOfView(room, "Lookout"), 0, 5);
        room.Do("solve the puzzle; until FxDoorCrash sounds within 0.5");
    }

    [Fact]
    public void The_terminal_to_the_hard_level_starts_its_script_with_its_signal()
    {
        using var room = Open("mIsHardLevelTerminal='true' HardLevelLUA='scripts/End_LUA.txt'");
        room.Do("expect script After:IsClosed(); solve the puzzle; until Door is open; wait 0.1; expect script After:IsOpen()");
    }

    private static float DistanceOfView(RoomStage room, string name) =>
        Vector2.Distance(Camera.Main!.Transform.Position.ToVector2(), room.Get<LogicInGame>(name).GetPosition().ToVector2());

    private static RoomStage Open(string fields)
    {
        var wall = string.Concat(Enumerable.Repeat(new string('#', 21) + "\n", 5));
        // In a larger window the whole room would show, and the view could not move.
        var room = RoomStage.Play("Office", width: 1024, height: 576, supply: () =>
        {
            Resources.Supply("scripts/Start_LUA.txt", "Before:ForceOpen()\nCameraSetPosition(Lookout)\nEnd()");
            Resources.Supply("scripts/End_LUA.txt", "After:ForceOpen()\nReturnToVavoveDefaultCamera()\nEnd()");
            Resources.Supply("scenes/Office.xml", $"""
                <scene><object template="Roots/Level"><ManagerController DefaultLevelCamera="Closest"/></object><tilemap>
                {wall}#######.......#######
                ########.#.#.########
                #######.......#######
                {wall[..^22]}</tilemap>
                <object template="Characters/Vavove" name="Vavove" tile="11,6"/>
                <object name="Lookout" tile="11,7"><Node/></object>
                <object template="Devices/PuzzleTerminal" name="Desk" tile="10,7">
                  <LogicTerminal mConnectableColor="RED" mPuzzleSize="3" {fields}/>
                </object>
                <object template="Devices/Door" name="Door" tile="10,5"><LogicDoor mConnectableColor="RED"/></object>
                <object template="Devices/Door" name="Before" tile="8,5"/>
                <object template="Devices/Door" name="After" tile="12,5"/>
                </scene>
                """);
        });
        room.Do("press Desk; until the puzzle shows; wait 2");
        return room;
    }
}
