using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>A tap on the open doors of a lift means the lift.</summary>
public sealed class LiftDoorTests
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
}
