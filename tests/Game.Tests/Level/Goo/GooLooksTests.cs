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
        Assert.Equal(["Infrared/Hot"], LooksUntilGone(room, goo));
    }

    [Fact]
    public void In_the_flood_goo_is_under_water_until_it_has_faded()
    {
        using var room = RoomStage.Build(Room, Intern + "<object template='Devices/SeaGate' tile='4,2'><LogicSeaGate InitialOrientation='Down'/></object>");
        var goo = LogicBabas.CreateNewBaba(room.PlaceOf(6, 1))!;
        goo.SetAsFuraxFloorBabas();
        goo.SetUnderWater();
        Assert.Equal(["Water/Under"], LooksUntilGone(room, goo));
    }

    [Fact]
    public void A_pause_holds_the_splash_on_the_wall_behind_a_victim()
    {
        using var room = RoomStage.Build(
            """
            #######
            #...#.#
            #...#.#
            #######
            """,
            Intern + "<object template='Characters/Creatures/Furax' name='Victim' tile='5,2'/>");
        var goo = LogicBabas.CreateDieBaba(null, room.Get<LogicFurax>("Victim"))!;
        room.Do("wait 0.1; press HudPause; wait 2; press HudPauseButtonContinue");
        Assert.False(goo.HasDoneKillEnd());
    }

    private static HashSet<string> LooksUntilGone(RoomStage room, LogicBabas goo)
    {
        var looks = new HashSet<string>();
        while (goo.IsEnabled())
        {
            room.Frames.Step();
            looks.UnionWith(goo.GetComponentsInChildren<AtlasSprite>()
                .Where(static sprite => sprite.Enabled).Select(static sprite => sprite.SharedMaterial!.Shader.Name));
        }
        return looks;
    }
}
