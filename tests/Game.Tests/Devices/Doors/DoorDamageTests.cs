using System.Numerics;
using static NightShift.Game.Tests.DoorRoom;
using DoorState = NightShift.Game.LogicDoor.LogicDoorState;

namespace NightShift.Game.Tests;

public class DoorDamageTests
{
    [Theory]
    [InlineData("crash", DoorState.CrashIdle)]
    [InlineData("forced crash", DoorState.CrashIdle)]
    [InlineData("explosion", DoorState.DestroyIdle)]
    [InlineData("forced", DoorState.DestroyIdle)]
    [InlineData("space", DoorState.DestroyIdle)]
    public void A_wreck_is_open_for_good_and_whole_again_after_a_reset(string cause, int state)
    {
        using var room = Build(Red("A", "mHudMode='OnlyColor'"), Red("B"), Door("C"));
        var door = room.Get<LogicDoor>("B");
        room.Manager.StartActivateDoor();
        switch (cause)
        {
            case "crash": door.Crash(); break;
            case "forced crash": door.ForceCrash(); break;
            case "explosion": door.OnBestiolaExplosion(null); break;
            case "forced": door.ForceOpenVoidDestroy(); break;
            case "space":
                room.Tile(4, 3).SetSpecialTileOptions(SpecialTileOptions.VoidTile);
                door.ActivateFunction();
                room.Do("until FxVoidTile sounds within 0.2");
                room.Tile(4, 3).SetSpecialTileOptions(SpecialTileOptions.None);
                break;
        }
        room.UntilState("B", state, 1);
        room.Do("refused press B");
        Assert.True(room.Manager.HasActivatedDoor());
        door.PowerOff();
        room.Do("walk 4,3; press A; wait 1; press A; wait 1; expect B is open and script B:IsPowered()");
        room.AssertResetRestoresAll();
        room.Do("expect B shows ClosedConnected and not B shows Smoke and not B shows Sparks; refused press A; press B; until B is open");
    }

    // The plate resets first, and takes its power away before it is whole.
    [Fact]
    public void After_a_reset_the_wreck_of_a_door_with_a_plate_is_without_power_as_at_the_start()
    {
        using var room = Build(
            """<object template="Devices/SensorHumanOpens" tile="6,1"><LogicDetectorSwitchSensor mConnectableColor="RED"/></object>""", Red("A"));
        room.Get<LogicDoor>("A").Destroy();
        room.Wait(1);
        room.Reset();
        room.Do("expect A shows ClosedDisconnected; walk 6,1; until A is open");
    }

    [Fact]
    public void A_dented_door_stays_shut_and_bursts_ten_seconds_after_the_last_hit_unless_that_is_blocked()
    {
        using var room = Build(Door("A"), Door("B"));
        foreach (var door in LogicDoor.AllDoors)
        {
            door.SetDestroyClosedFrame(0.5f);
            door.SetDestroyedByUltor();
        }
        room.Get<LogicDoor>("B").BlockDestruction();
        room.Do("refused press A; refused tap A; wait 4");
        room.Get<LogicDoor>("A").SetDestroyedByUltor();
        room.Do("expect A is shut and A shows UltorDestroy for 9.8; until A shows DestroyOpen within 1; expect B is shut; walk A");
    }

    [Fact]
    public void The_black_hunter_needs_three_hits_and_water_on_one_side()
    {
        using var room = Build(Door("A"), Door("B"));
        room.Tile(4, 3).SetFloodedGraphics(1);
        for (var hits = 1; hits <= 3; hits++)
        {
            room.Do("expect B is shut");
            LogicDoor.AllDoors.ForEach(static door => door.HitBlackFurax());
            room.Wait(0.6f);
        }
        room.Do("expect A shows ClosedConnected and B shows DestroyOpen");
    }

    [Fact]
    public void Pieces_fly_away_from_the_black_hunter_and_a_reset_catches_them()
    {
        using var room = Build(Door("B"), """<object template="Characters/Creatures/BlackFurax" tile="1,3"><LogicBlackFurax mSpeed="0"/></object>""");
        var pieces = room.Get<LogicDoor>("B").mPiezasRotasPuerta!;
        var piece = pieces.Owner.FindDescendant("Pieza3")!;
        Assert.False(room.Shows("Pieza"));
        pieces.ThrowPiezasRotas(-Vector3.UnitY);
        var start = piece.Transform.Position;
        room.Wait(0.25f);
        Assert.True(room.Shows("Pieza"));
        Assert.InRange(start.Y - piece.Transform.Position.Y, 70, 90);
        room.Do("until not the screen shows Pieza within 0.3");
        pieces.ThrowPiezasRotas(Vector3.UnitX);
        room.Manager.ResetGameObject(pieces);
        room.Do("wait 0.1; expect not the screen shows Pieza");
    }
}
