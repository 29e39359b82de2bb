using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>A tap on the open doors of a lift means the lift, and one on an exit's sign the exit.</summary>
public sealed class ExitTapTests
{
    [Theory]
    [InlineData("Up", "4,3", "4,4")]
    [InlineData("Right", "8,2", "9,2")]
    public void A_tap_on_the_open_doors_takes_him_into_the_lift(string orientation, string door, string exit)
    {
        using var room = RoomStage.Build("""
            ###########
            ####.######
            ####.######
            #.........#
            #.......###
            ###########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="2,1"/>
            <object template="Devices/Door" name="Doors" tile="{door}"><LogicDoor mConnectableColor="RED" InitialOrientation="{orientation}"/></object>
            <object template="Triggers/LevelExitLift" tile="{exit}"/>
            """);
        var doorway = door.Split(',').Select(int.Parse).ToArray();
        room.Do("press Doors; until Doors is open");
        room.Frames.Tap(room.PixelOf(doorway[0], doorway[1]));
        room.Until(() => WalkingWords.HasLeft(room.Stage), "the lift takes him", 10);
    }

    [Fact]
    public void A_tap_on_the_cabin_takes_him_to_the_exit_and_not_to_the_room_behind_the_wall()
    {
        using var room = RoomStage.Build("""
            #########
            #.......#
            #.#####.#
            #.......#
            #########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="4,3"/>
            <object template="Triggers/LevelExitLift" tile="4,1"/>
            """);
        room.Frames.Tap(Vector2.Lerp(room.PixelOf(4, 2), room.PixelOf(4, 3), 0.2f));
        room.Until(() => WalkingWords.HasLeft(room.Stage), "he leaves", 10);
    }

    [Fact]
    public void Floor_that_a_lift_hides_is_floor()
    {
        using var room = RoomStage.Build("#########\n#.......#\n#.......#\n#.......#\n#########", """
            <object template="Characters/Vavove" name="Vavove" tile="1,3"/>
            <object template="Triggers/LevelExitLift" tile="4,1"/>
            """);
        Assert.True(room.Get<LogicLevelExit>("LevelExitLift").HasSignOrCabinAt(room.PlaceOf(4, 2).ToVector2()));
        room.Frames.Tap(room.PixelOf(4, 2));
        room.Do("until he is at 4,2; expect he is at 4,2 for 1");
    }
}
