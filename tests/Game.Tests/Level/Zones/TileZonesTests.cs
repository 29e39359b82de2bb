using NightShift.Engine;

namespace NightShift.Game.Tests;

public class TileZonesTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    private static TileZonesController Zones => TileZonesController.GetInstance();

    private static Tile TileAt(int x, int y) => TilemapModule.GetInstance().GetTile(new TilePos(x, y))!;

    /// <summary>Two rooms with a door between them, and a breach in the hull.</summary>
    private void Play(bool startsOpen, string more = "")
    {
        mGame.AddLevel("Level", $"""
            <tilemap>
            #######
            #..#..#
            #.....#
            #######
            </tilemap>
            <object name="Door" tile="3,1"><LogicDoor mType="Door" mDefaultNotActivated="{!startsOpen}"/></object>
            <object name="Breach" tile="5,2"><LogicVoidStartPoint/></object>{more}
            """);
        TestGame.Play("Level");
    }

    [Fact]
    public void A_closed_door_parts_two_rooms()
    {
        Play(startsOpen: false);
        Assert.Equal(3, Zones.mNumberOfZones);
        Assert.False(Zones.AreSameZonesOrLinked(TileAt(1, 1), TileAt(5, 1)));
        Assert.True(Zones.AreSameZonesOrLinked(TileAt(1, 1), TileAt(2, 2)));
    }

    [Fact]
    public void An_open_door_links_them_until_it_closes_and_opening_alone_links_nothing()
    {
        Play(startsOpen: true);
        Assert.True(Zones.AreSameZonesOrLinked(TileAt(1, 1), TileAt(5, 1)));

        Zones.OnDoorChange(TileAt(3, 1), false, InGameType.Door, false);
        Assert.False(Zones.AreSameZonesOrLinked(TileAt(1, 1), TileAt(5, 1)));
        Zones.OnDoorChange(TileAt(3, 1), true, InGameType.Door, false);
        Assert.False(Zones.AreSameZonesOrLinked(TileAt(1, 1), TileAt(5, 1)));
        Zones.ForceOpenDoorChange(TileAt(3, 1));
        Assert.True(Zones.AreSameZonesOrLinked(TileAt(1, 1), TileAt(5, 1)));
    }

    [Fact]
    public void A_breach_reaches_every_zone_it_is_linked_to()
    {
        Play(startsOpen: true);
        var breach = World.FindFirst<LogicVoidStartPoint>()!;
        Zones.AddConnectedVoidStartPoint(breach, TileAt(5, 2), true);
        Zones.AddConnectedVoidStartPoint(breach, TileAt(1, 1), true);
        var reached = new List<LogicVoidStartPoint>();
        Zones.FillConnectedOpenVoidStartPoints(TileAt(1, 2), reached);
        Assert.Equal([breach], reached);

        Zones.RemoveConnectedVoidStartPoint(breach, TileAt(1, 1), true);
        Zones.OnDoorChange(TileAt(3, 1), false, InGameType.Door, false);
        Assert.False(Zones.IsConnectedToOpenVoidStartPoint(TileAt(1, 1)));
        Assert.True(Zones.IsConnectedToOpenVoidStartPoint(TileAt(5, 1)));
    }

    [Fact]
    public void A_room_stays_warm_for_a_while_after_its_last_visitor()
    {
        Play(startsOpen: true, LevelParts.Character("Visitor", "1,1", """<Visitor mCountsForZoneCharacters="true"/>"""));
        TestGame.Run(2);
        Assert.True(Zones.TileZoneHasCharacter(TileAt(5, 1)));

        Zones.OnDoorChange(TileAt(3, 1), false, InGameType.Door, false);
        TestGame.RunSeconds(TestGame.Manager.mMaxTimeAraneaCanDetectAfterCharactersLeaveRoom - 0.5f);
        Assert.True(Zones.TileZoneHasCharacter(TileAt(5, 1)));
        TestGame.RunSeconds(1);
        Assert.False(Zones.TileZoneHasCharacter(TileAt(5, 1)));
        Assert.True(Zones.TileZoneHasCharacter(TileAt(1, 1)));
    }

    [Fact]
    public void Of_two_doors_on_one_tile_the_first_counts()
    {
        Play(startsOpen: false, """<object name="Twin" tile="3,1"><LogicDoor mType="Door"/></object>""");
        Assert.Equal("Door", Zones.GetDoor(TileAt(3, 1))!.Name);
        Assert.Contains("[ TileZonesController ] Error two doors are on the same tile: 3 1 Twin", mGame.Lines);
        Assert.True(Zones.IsClosedDoorTile(TileAt(3, 1)));
        Assert.True(Zones.IsNearDoorTile(TileAt(2, 1)));
        Assert.False(Zones.IsNearDoorTile(TileAt(3, 1)));
        Assert.Null(Zones.GetDoor(TileAt(1, 1)));
    }
}
