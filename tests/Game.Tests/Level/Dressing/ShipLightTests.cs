using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class ShipLightTests
{
    private const string TwoRooms = """
        ###########
        #....#....#
        #.........#
        #xx..#....#
        ###########
        """;

    [Theory]
    [InlineData("NivellCafe", "", "Service")]
    [InlineData("NivellPool", "", "Cold")]
    [InlineData("NivellRun1", "", "Garden")]
    [InlineData("NivellRun2", "", "Alarm")]
    [InlineData("NivellRun2", "<object><ShipDressing Mood='Cold'/></object>", "Cold")]
    public void The_chapter_chooses_the_mood_unless_the_level_does(string level, string dressing, string mood)
    {
        using var ship = new DressedShip(TwoRooms, dressing, level);
        var (shade, inWall) = (MoodColours.Of(Enum.Parse<ShipMood>(mood)).Shade, Floor(ship).At(default));
        Assert.True(Math.Abs(shade.R - inWall.R) + Math.Abs(shade.G - inWall.G) + Math.Abs(shade.B - inWall.B) < 0.02f, $"{inWall}");
    }

    [Theory]
    [InlineData(1, false, false)]
    [InlineData(2, false, true)]
    [InlineData(2, true, false)]
    public void Light_passes_a_doorway_but_no_wall_and_no_shut_door(int row, bool hasDoor, bool passes)
    {
        using var game = new ShippedGame();
        var plan = new ShipPlan(Grids.Make(TwoRooms.Split('\n')), new(1));
        if (hasDoor)
            plan.Doors.Add(new(5, 2));
        var behind = new Vector2(6.7f, row == 1 ? 1.2f : 2.5f);
        var (dark, lit) = (new LightPicture(plan, [], false), new LightPicture(plan, [new(behind with { X = 4.5f }, Color.White, 4, 1)], false));
        Assert.Equal(passes, lit.At(behind).G > dark.At(behind).G + 0.02f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Light_falls_through_a_door_while_it_is_open(bool isLive)
    {
        using var room = RoomStage.Build(TwoRooms, $"""
            <object template='Characters/Vavove' name='Vavove' tile='2,3'/>
            <object template='Devices/Door' name='Red' tile='5,2'><LogicDoor mConnectableColor='RED' InitialOrientation='Right'/></object>
            <object tile='4,2'><LightSource IsLive='{(isLive ? "true" : "false")}' Colour='#00ff00' Reach='6' Strength='1'/></object>
            """);
        var (floor, behind) = (World.FindFirst<ShipLight>()!.OnFloor, new Vector2(7.2f, 2.5f));
        var shut = floor.At(behind);
        room.Do("press Red; until Red is open; wait 1");
        Assert.True(floor.At(behind).G > shut.G + 0.1f, $"{shut} became {floor.At(behind)}");
        room.Do("press Red; until Red is shut; wait 1");
        Assert.Equal(shut, floor.At(behind));
    }

    [Fact]
    public void Spikes_in_a_doorway_lie_in_white_light_also_in_an_alarm()
    {
        using var ship = new DressedShip(TwoRooms, "<object><ShipDressing Mood='Alarm'/></object><object template='Hazards/Spikes' tile='5,2'/>");
        Assert.True(Floor(ship).At(new(5.5f, 2.5f)).G > 0.6f);
    }

    [Fact]
    public void A_live_light_goes_with_its_object_and_leaves_nothing_behind()
    {
        using var ship = new DressedShip(TwoRooms, "<object name='Torch' tile='7,1' active='false'><LightSource IsLive='true'/></object>");
        var (torch, place) = (World.FindFirst<LightSource>(includeInactive: true)!.Owner, new Vector2(7.5f, 1.5f));
        var before = Floor(ship).At(place);
        torch.SetActive(true);
        ship.Wait(0.1f);
        Assert.True(Floor(ship).At(place).B > before.B + 0.1f);
        Allocations.AssertNone(() => GameLoop.RunFrame(0.01f));
        torch.Transform.Position = ship.Tile(2, 2).GetTileCenterWorldPosition().ToVector3();
        ship.Wait(0.1f);
        Assert.Equal(before, Floor(ship).At(place));
    }

    [Fact]
    public void A_landmark_takes_the_tiles_under_it_and_brings_its_glow()
    {
        using var ship = new DressedShip(TwoRooms, Wish("1.5,1", "Copier"));
        Assert.Single(ship.Map.Owner.GetComponentsInChildren<AtlasSprite>(),
            sprite => sprite.Atlas!.Name != "space/space" && sprite.Transform.Position.Y < ship.Tile(1, 2).mCenterWorldPositon.Y);
        Assert.True(Floor(ship).At(new(2, 1.3f)) is var glow && glow.B > glow.R + 0.1f && glow.G > 0.5f, $"{glow}");
    }

    [Theory]
    [InlineData("2,2", "Unicorn", "there is no 'Unicorn' for the floor at 2,2")]
    [InlineData("2,4", "Crate", "there is no 'Crate' for the wall at 2,4")]
    [InlineData("0,2", "Clock", "'Clock' cannot show at 0,2")]
    [InlineData("40,2", "Fridge", "'Fridge' cannot show at 40,2")]
    public void A_wish_that_cannot_be_granted_is_reported(string at, string piece, string fault)
    {
        using var ship = new DressedShip(TwoRooms, Wish(at, piece));
        Assert.Contains(fault, Assert.Single(ship.Game.TakeFaults()));
    }

    private static string Wish(string at, string piece) =>
        $"<object><ShipDressing><Decor><item At='{at}' Piece='{piece}'/></Decor></ShipDressing></object>";

    private static LightPicture Floor(DressedShip ship) => ship.Map.Owner.GetComponent<ShipLight>()!.OnFloor;
}
