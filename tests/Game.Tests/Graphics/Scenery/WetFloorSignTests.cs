namespace NightShift.Game.Tests;

public sealed class WetFloorSignTests
{
    [Theory]
    [InlineData("4,3", true)]
    [InlineData("4,2", true)]
    [InlineData("4,4", false)]
    public void It_covers_only_who_stands_behind_it(string place, bool isBeforeIt)
    {
        using var room = RoomStage.Build("""
            #########
            #.......#
            #.......#
            #.......#
            #.......#
            #########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="2,2"/>
            <object template="PathBlockers/InternPathBlocker" name="Sign" tile="4,3"/>
            """);
        room.Do($"walk {place}");
        room.Wait(0.5f);
        var sign = room.Get<LogicVavovePathBlocker>("Sign");
        Assert.Equal(isBeforeIt, DepthOf(room.Intern) < DepthOf(sign));

        static float DepthOf(LogicInGame thing) => thing.Owner.FindChild("GraphicsParent/GraphicsScaler")!.Transform.Position.Z;
    }
}
