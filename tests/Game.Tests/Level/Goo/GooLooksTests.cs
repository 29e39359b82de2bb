using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class GooLooksTests
{
    private const string Room = """
        #########
        #########
        #########
        #~~~~~~~#
        #########
        """;

    private const string Intern = "<object template='Characters/Vavove' name='Vavove' tile='2,1'/>";

    [Fact]
    public void Goo_is_warm_in_infrared_until_it_has_faded()
    {
        using var room = RoomStage.Build(Room, Intern + "<object template='Devices/Infrared' name='Eye' tile='4,1'/>");
        var goo = LogicBabas.CreateNewBaba(room.PlaceOf(6, 1))!;
        goo.SetAsFuraxFloorBabas();
        room.Do("press Eye");
        var looks = new HashSet<string>();
        while (goo.IsEnabled())
        {
            room.Frames.Step();
            looks.UnionWith(LooksOf(goo));
        }
        Assert.Equal(["Infrared/Hot"], looks);
    }

    [Fact]
    public void In_the_flood_goo_is_under_water()
    {
        using var room = RoomStage.Build(Room, Intern + "<object template='Devices/SeaGate' tile='4,2'><LogicSeaGate InitialOrientation='Down'/></object>");
        var goo = LogicBabas.CreateNewBaba(room.PlaceOf(6, 1))!;
        goo.SetAsFuraxFloorBabas();
        goo.SetUnderWater();
        room.Frames.Step(2);
        Assert.Equal(["Water/Under"], LooksOf(goo));
    }

    private static IEnumerable<string> LooksOf(LogicBabas goo) => goo.GetComponentsInChildren<AtlasSprite>()
        .Where(static sprite => sprite.Enabled).Select(static sprite => sprite.SharedMaterial!.Shader.Name).Distinct();
}
