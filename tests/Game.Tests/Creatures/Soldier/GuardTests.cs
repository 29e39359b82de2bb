using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.LogicSoldier.LogicSoldierState;
using static NightShift.Game.Tests.GuardRoom;

namespace NightShift.Game.Tests;

public sealed class GuardTests
{
    private const string Deaf = "mHeardDistanceVavove='0' mHeardDistanceParvus='0'";

    [Theory]
    [InlineData("Right", "12,6", true)]
    [InlineData("Right", "13,6", false)]
    [InlineData("Right", "3,9", true)]
    [InlineData("Right", "2,9", false)]
    [InlineData("Up", "11,7", true)]
    [InlineData("Down", "5,6", false)]
    [InlineData("Left", "1,5", true)]
    public void He_sees_all_that_is_in_front_of_him_for_ten_tiles(string facing, string intern, bool isSeen)
    {
        using var room = InHall(Post("2,6", facing, Deaf + " DontFollowVavove='true'"), intern);
        room.Wait(1.2f);
        Assert.Equal(isSeen, room.Intern.IsDead());
        Assert.Equal(room.Tile(2, 6), room.Guard().GetCurrentTile());
    }

    [Fact]
    public void Another_body_hides_the_intern()
    {
        using var room = InHall(Post("2,6", "Right") + Post("5,6", "Down", name: "Shield"), "9,6");
        room.Wait(2);
        Assert.False(room.Intern.IsDead());
        room.Get<LogicSoldier>("Shield").Disable();
        room.Until(room.Guard().IsChasingVavove, "he chases him", 0.2f);
    }

    [Theory]
    [InlineData("12,6", false)] // behind the clerk
    [InlineData("12,8", true)]
    [InlineData("8,9", true)]
    [InlineData("7,9", false)]
    [InlineData("5,6", true)] // heard
    [InlineData("6,5", true)]
    [InlineData("5,5", false)]
    [InlineData("4,6", false)]
    public void The_floor_is_marked_just_where_he_notices_the_intern(string intern, bool isNoticed)
    {
        using var room = InHall(Post("7,6", "Right") + Thing("Characters/Bystanders/Clerk", "Clerk", "9,6"), intern);
        Assert.Equal(isNoticed, World.FindFirst<WatchedFloor>()!.IsWatched(room.Intern.GetCurrentTile()!));
        room.Wait(1.5f);
        Assert.Equal(isNoticed, room.Intern.IsDead() || room.Guard().IsChasingVavove() || room.Guard().GetCurrentTile() != room.Tile(7, 6));
    }

    [Fact]
    public void The_marks_follow_him_as_he_turns_and_go_with_him()
    {
        using var room = InHall(Post("7,6", "Right"));
        var floor = World.FindFirst<WatchedFloor>()!;
        Assert.True(floor.IsWatched(room.Tile(11, 6)!) && !floor.IsWatched(room.Tile(3, 6)!));
        room.Guard().SetRotation(Orientation8.Left);
        room.Wait(0.1f);
        Assert.True(!floor.IsWatched(room.Tile(11, 6)!) && floor.IsWatched(room.Tile(3, 6)!));
        room.Guard().KillMe();
        room.Wait(0.1f);
        Assert.False(floor.IsWatched(room.Tile(3, 6)!));
    }

    [Fact]
    public void He_spares_a_bystander_and_the_intern_behind_him()
    {
        using var room = InHall(Post("2,6", "Right") + Thing("Characters/Bystanders/Clerk", "Clerk", "5,6"), "9,6");
        room.Wait(2);
        Assert.False(room.Intern.IsDead() || room.Get<LogicInGame>("Clerk").IsDead());
    }

    [Fact]
    public void The_intern_hides_from_him_behind_a_corner_and_relaxes_when_he_is_gone()
    {
        using var room = RoomStage.Build("#######\n#.....#\n#.#####\n#######", Intern("1,1") + Post("4,2", "Down"));
        room.Do("until he shows Hide within 1");
        room.Guard().KillMe();
        room.Do("until he shows Idle within 1");
    }

    [Fact]
    public void The_intern_hides_again_once_a_guard_at_his_post_has_lost_him()
    {
        using var room = RoomStage.Build("#######\n#.....#\n#.#####\n#######",
            Intern("2,2") + Post("5,2", "Left", "DontFollowVavove='true' mStartShotTime='9'"));
        room.Until(() => room.Guard().GetCurrentState().mainState == StartShot, "he aims");
        room.Do("walk 1,1; until he shows Hide within 3");
    }

    /// <summary>Neither ducks by being drawn lower: the one has a drawing for it, the other none.</summary>
    [Theory]
    [InlineData("Vavove")]
    [InlineData("Clon")]
    public void Who_hides_from_him_stays_on_the_floor(string intern)
    {
        using var room = RoomStage.Build("#######\n#.....#\n#.#####\n#######", Thing("Characters/" + intern, "Vavove", "1,1") + Post("4,2", "Down"));
        room.Wait(1);
        Assert.Equal(Vector3.Zero, room.Intern.GetComponentInChildren<GraphicsSprite>()!.defaultOffset);
    }

    [Theory]
    [InlineData("4,6", true)]
    [InlineData("3,6", false)]
    public void He_turns_to_a_guard_who_dies_within_three_tiles(string other, bool turns)
    {
        using var room = InHall(Post("7,6", "Right") + Post(other, "Up", name: "Other"));
        room.Wait(0.5f);
        room.Get<LogicSoldier>("Other").KillMe();
        room.Wait(1);
        Assert.Equal(turns, room.Guard().IsLookingAtLeft());
    }

    [Fact]
    public void He_wanders_through_all_rooms_also_after_a_phrase_that_he_was_not_to_say()
    {
        using var room = InHall(
            Guard("7,6", "") + Thing("Rooms/Room", "A", "2,4") + Thing("Rooms/Room", "B", "12,4") + Thing("Rooms/Room", "C", "7,8"));
        room.UntilState(room.Guard(), PatrolWalk);
        room.UntilState(room.Guard(), PatrolIdle);
        room.Guard().Silence();
        room.Guard().SayPhrase("LostIntern");
        foreach (var (column, row) in new[] { (2, 4), (12, 4), (7, 8) })
            room.UntilAt(room.Guard(), column, row, 200);
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData("2,3", "Right")]
    [InlineData("3,3", "Left")] // with his back to it
    public void On_patrol_he_turns_back_at_a_shut_door_from_the_start(string tile, string facing)
    {
        using var room = PatrolAtDoor(tile, facing, "<object template='Devices/Door' name='Door' tile='4,3'>" +
            "<LogicDoor mConnectableColor='RED' InitialOrientation='Right'/></object>");
        AssertPacesBeforeDoor(room);
    }

    [Fact]
    public void On_patrol_he_finds_out_that_a_system_door_has_shut_since_he_saw_it()
    {
        using var room = PatrolAtDoor("1,3", "Right", "<object template='Devices/SystemDoor' name='Door' tile='4,3'>" +
            "<LogicSystemDoor InitialOrientation='Right' mDefaultNotActivated='false'/></object>");
        room.UntilAt(room.Guard(), 2, 3);
        room.Get<LogicSystemDoor>("Door").ForceClose();
        AssertPacesBeforeDoor(room);
    }

    [Fact]
    public void Cut_off_from_his_post_he_takes_a_new_one()
    {
        using var room = RoomStage.Build("#########\n#.......#\n#########\n#.#######\n#########", Intern("1,1") + Post("1,3", "Right") +
            Node("Far", "7,3") + "<object template='Devices/Door' name='Red' tile='4,3'>" +
            "<LogicDoor mConnectableColor='RED' InitialOrientation='Right' mDefaultNotActivated='false'/></object>");
        var guard = room.Guard();
        guard.WalkToPosition(room.Get<Node>("Far"));
        room.Until(guard.HasFinishedWalk, "he is there");
        room.Do("press Red; wait 1.5");
        Assert.True(guard.BelievesOpen(room.Get<LogicDoor>("Red")));
        guard.EndCutscene();
        room.UntilState(guard, LogicSoldier.LogicSoldierState.Guard, 5);
        Assert.Equal(room.Tile(5, 3), guard.GetCurrentTile());
        Assert.False(guard.BelievesOpen(room.Get<LogicDoor>("Red")));
    }

    [Fact]
    public void Barred_on_his_way_back_he_goes_on_when_the_other_is_gone()
    {
        using var room = RoomStage.Build(WormRoom.Corridor, Intern("11,1") + Post("2,3", "Right") + Post("12,3", "Up", name: "Other") + Node("Far", "10,3"));
        var (guard, other) = (room.Guard(), room.Get<LogicSoldier>("Other"));
        guard.WalkToPosition(room.Get<Node>("Far"));
        room.Until(guard.HasFinishedWalk, "he is there");
        other.MoveToPosition(room.Tile(6, 3), true, true);
        guard.EndCutscene();
        room.Wait(8);
        Assert.Equal(room.Tile(7, 3), guard.GetCurrentTile());
        other.Disable();
        room.UntilAt(guard, 2, 3, 10);
    }

    [Fact]
    public void Two_who_touch_part_again()
    {
        using var room = RoomStage.Build(WormRoom.Corridor, Intern("11,1") + Post("2,3", "Right") + Post("12,3", "Left", name: "Other") +
            Node("Left", "2,3") + Node("Right", "12,3"));
        var (guard, other) = (room.Guard(), room.Get<LogicSoldier>("Other"));
        guard.WalkToPosition(room.Get<Node>("Right"));
        other.WalkToPosition(room.Get<Node>("Left"));
        room.Wait(6);
        Assert.True(guard.HasCollidedWith(InGameType.Soldier));
        guard.EndCutscene();
        other.EndCutscene();
        room.UntilAt(guard, 2, 3, 10);
        room.UntilAt(other, 12, 3, 10);
    }

    [Fact]
    public void Two_on_patrol_who_meet_in_a_corridor_turn_back()
    {
        using var room = RoomStage.Build(WormRoom.Corridor, Intern("11,1") + Guard("4,3", "") + Guard("10,3", "", "Other") +
            Thing("Rooms/Room", "A", "2,3") + Thing("Rooms/Room", "B", "12,3"));
        var other = room.Get<LogicSoldier>("Other");
        for (var i = 0; i < 3; i++)
        {
            room.UntilAt(room.Guard(), 2, 3, 60);
            room.UntilAt(other, 12, 3, 60);
        }
    }

    [Fact]
    public void A_stop_on_his_round_holds_him_until_a_script_sends_him_on()
    {
        using var room = InHall(Guard("2,6", "mCentinelModeNodes='A; B; C'") +
            Node("A", "4,6", "mPatrolNodeOptions='StopRoute'") + Node("B", "8,6") + Node("C", "4,9", "mPatrolNodeOptions='StopRoute'"));
        room.Wait(8);
        Assert.Equal(room.Tile(4, 6), room.Guard().GetCurrentTile());
        room.ExpectFault("his round has no node 3");
        room.Guard().SetCentinelNode(3);
        room.Guard().SetCentinelNode(2);
        room.UntilAt(room.Guard(), 4, 9, 3);
    }

    [Fact]
    public void Scripted_shots_upon_one_another_and_round_a_corner_let_the_walk_end()
    {
        using var room = InHall(Post("2,6", "Right") + Node("Goal", "4,9") + Node("Mark", "12,4"));
        var (guard, mark) = (room.Guard(), room.Get<Node>("Mark"));
        guard.WalkToPosition(room.Get<Node>("Goal"));
        for (var shots = 0; shots < 10; shots++)
        {
            room.UntilState(guard, WalkToPosition, 1);
            guard.Shot(mark);
            room.Wait(0.1f);
        }
        guard.StopAndShot(mark);
        room.Until(guard.HasFinishedWalk, "he is there", 5);
        Assert.Equal(room.Tile(4, 9), guard.GetCurrentTile());
    }

    [Fact]
    public void A_new_phrase_cuts_the_last_one_short_however_long_he_has_talked()
    {
        using var room = InHall(Post("2,6", "Right"));
        room.Guard().SayPhrase("AttackAlien");
        room.Wait(3);
        room.Guard().SayPhrase("FoundIntern");
        room.Wait(0.5f);
        room.Guard().SayPhrase("LostIntern");
        room.Wait(0.1f);
        Assert.False(LuaModule.GetInstance().IsActiveCutscene("Soldier1-FoundIntern_LUA"));
        Assert.True(LuaModule.GetInstance().IsActiveCutscene("Soldier1-LostIntern_LUA"));
    }

    [Theory]
    [InlineData("flame")]
    [InlineData("goo")]
    [InlineData("tongue")]
    [InlineData("tongue and blast")]
    [InlineData("swarm")]
    [InlineData("shock")]
    public void A_death_counts_once_and_no_order_raises_him(string cause)
    {
        using var room = InHall(Post("7,6", "Right") + Node("Goal", "4,9") + Thing("Devices/Tank", "Tank", "1,9"));
        var guard = room.Guard();
        switch (cause)
        {
            case "flame": LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(7, 6), 999); break;
            case "goo": LogicBabas.CreateDieBaba(null, guard); break;
            case "swarm": guard.KillByParvus(); break;
            case "shock": guard.KillByShock(); break;
            default: guard.KillByOsculum(); break;
        }
        room.Until(guard.IsDead, "he dies", 1);
        if (cause == "tongue and blast")
            guard.OnBestiolaExplosion(null);
        guard.WalkToPosition(room.Get<Node>("Goal"));
        guard.StopAndShot(room.Intern);
        guard.Continue();
        guard.EndCutscene();
        Assert.True(guard.IsDead());
        room.Until(() => !guard.IsEnabled(), "he is gone", 6);
        room.Wait(0.1f);
        StatsModule.GetInstance().OnEndLevel();
        Assert.Equal(1, StatsModule.GetInstance().GetSoldierDeaths());
        Assert.Empty(LogicSoldier.sTilesSoldier);
        room.AssertResetBringsBack(guard);
        Assert.Equal(room.Tile(7, 6), guard.GetCurrentTile());
    }

    [Fact]
    public void The_void_takes_him_and_a_swarm()
    {
        using var room = RoomStage.Build(
            """
            ##########*********
            ##########*********
            ####?????#*********
            ####?????####******
            #.##?????????******
            ####?????####******
            ####?????#*********
            ##########*********
            ##########*********
            """,
            Intern("1,4") + Post("8,6", "Up") + "<object template='Characters/Creatures/Parvus' name='Temps' tile='5,2'>" +
            "<LogicParvus mMaxJumpTileDistance='0'/></object>" +
            "<object template='Devices/Door' name='Red' tile='12,4'><LogicDoor InitialOrientation='Right'/></object>");
        room.Get<LogicDoor>("Red").ForceOpen();
        room.UntilState(room.Guard(), DieByVoid);
        room.Until(room.Swarm().IsDead, "the swarm is lost");
        StatsModule.GetInstance().OnEndLevel();
        Assert.Equal(1, StatsModule.GetInstance().GetSoldierDeaths());
        room.AssertResetBringsBack(room.Guard());
    }

    [Fact]
    public void His_line_of_fire_reaches_to_the_wall_and_warns_hunters_from_the_side()
    {
        using var room = InHall(Post("9,6", "Right"));
        room.Wait(0.1f);
        var blocker = room.Get<LogicFuraxBlockerMultipleTiles>("FuraxBlockerSoldierGuard");
        Assert.Equal([room.Tile(10, 6), room.Tile(11, 6), room.Tile(12, 6), room.Tile(13, 6)], blocker.GetOccupiedTileList());
        bool Warns(int column, int row) =>
            room.Guard().NextTileIsSoldierFuraxBlockerAndCurrentIsnt(room.Tile(11, 6), room.Tile(11, 5), room.Tile(column, row));
        Assert.True(Warns(11, 4));
        Assert.False(Warns(3, 6));
        room.Guard().DisableFuraxBlocker();
        Assert.False(Warns(11, 4));
        room.Reset();
        room.Wait(0.1f);
        Assert.True(Warns(11, 4));
        Assert.Equal(4, blocker.GetOccupiedTileList().Count);
    }

    [Theory]
    [InlineData("shock", 0.1f)]
    [InlineData("goo", 0)]
    [InlineData("void", 0)]
    public void A_reset_while_he_dies_brings_back_his_picture_and_his_body(string cause, float seconds)
    {
        using var room = InHall(Post("5,6", "Right"), "2,6");
        var guard = room.Guard();
        var sprite = guard.GetComponentInChildren<AtlasSprite>()!;
        switch (cause)
        {
            case "goo": LogicBabas.CreateDieBaba(null, guard); break;
            case "void": guard.KillByVoidStart(); break;
            default: guard.KillByShock(); break;
        }
        room.Until(() => cause == "void" || !sprite.Enabled, "his picture goes", 1);
        room.Wait(seconds);
        room.Manager.ResetGameObject(guard);
        room.Wait(0.2f);
        Assert.Contains(sprite, room.Frames.Visible);
        Assert.Equal(GraphicsZ.PERSONAJES, guard.GetGraphicsPositionParamsZ());
        Assert.True(Physics.OverlapsSphere(room.PlaceOf(5, 6), 10, room.Manager.LayerMaskCharacters));
    }

    [Fact]
    public void A_hunter_goes_round_his_line_of_fire()
    {
        using var room = InHall(
            Post("7,9", "Down", "mMaxShotTileDistance='3' mStartShotTime='99'") +
            Thing("Characters/Creatures/Furax", "Sales", "9,3"));
        var walked = new HashSet<Tile?>();
        room.Until(() => { walked.Add(room.Get<LogicFurax>("Sales").GetCurrentTile()); return room.Guard().IsDead(); }, "it gets him");
        Assert.DoesNotContain(walked, static tile => tile is { mPosX: 7, mPosY: >= 6 and <= 8 });
    }

    [Fact]
    public void A_hunter_finds_the_way_round_a_long_line_of_fire()
    {
        using var room = InHall(
            Post("2,6", "Right", "mMaxShotTileDistance='7'") + Thing("Characters/Bystanders/Clerk", "Clerk", "8,3") +
            Thing("Characters/Creatures/Furax", "Sales", "13,6"));
        // Under orders he aims at nobody, so his line stays where it is.
        room.Guard().Stop();
        room.Guard().SetRotation(Orientation8.Right);
        room.Wait(0.1f);
        room.Get<LogicFurax>("Sales").Reiniciar(room.PlaceOf(8, 9));
        room.Until(() => room.Get<LogicRandomGuy>("Clerk").IsDead(), "it gets her", 10);
    }

    [Theory]
    [InlineData("Furax", 1)]
    [InlineData("Ultor", 3)]
    public void He_shoots_until_it_is_dead(string kind, int shots)
    {
        using var room = InHall(Post("2,6", "Left") + Thing("Characters/Creatures/" + kind, "Prey", "12,6"));
        room.Guard().SetRotation(Orientation8.Right);
        var fired = 0;
        while (!room.Get<LogicInGame>("Prey").IsDead() && fired++ < shots + 1)
        {
            room.UntilState(room.Guard(), Shot);
            room.Until(() => room.Guard().GetCurrentState().mainState != Shot, "the shot is over");
        }
        Assert.Equal(shots, fired);
    }

    [Fact]
    public void He_shoots_the_mail()
    {
        using var room = InHall(Post("2,6", "Right") + Thing("Characters/Creatures/Sagitta", "Mail", "8,6"));
        room.Until(room.Get<LogicInGame>("Mail").IsDead, "it is shot", 15);
    }

    [Fact]
    public void A_node_of_his_round_in_a_wall_is_a_mistake()
    {
        using var room = InHall(Guard("2,6", "mCentinelModeNodes='A; B'") + Node("A", "4,6") + Node("B", "5,1"));
        room.ExpectFault("the node 'B' of his round is not on floor");
    }

    [Fact]
    public void He_leaves_alone_who_has_got_out()
    {
        using var room = InHall(Post("9,6", "Left"));
        room.Do("until he has control");
        room.Intern.MoveToPosition(room.PlaceOf(3, 6).ToVector2(), true, true);
        room.Until(() => room.Guard().IsLaserOn, "he aims");
        room.Manager.WinLevel();
        for (var i = 0; i < 180; i++)
        {
            room.Frames.Step();
            Assert.DoesNotContain(World.FindAll<LogicBabas>(), static goo => goo.IsEnabled());
        }
    }

    [Fact]
    public void A_reset_while_he_aims_leaves_no_laser()
    {
        using var room = InHall(Post("2,6", "Right", "mStartShotTime='99'") + Swarm("10,6"));
        room.Until(() => room.Guard().IsLaserOn, "he aims");
        room.Manager.ResetGameObject(room.Guard());
        Assert.False(room.Guard().IsLaserOn);
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void Watching_and_listening_allocate_nothing()
    {
        using var room = InHall(Post("2,4", "Right"));
        room.Wait(3);
        Allocations.AssertNone(static () => GameLoop.RunFrame(1f / 60));
    }

    private static RoomStage PatrolAtDoor(string tile, string facing, string door) => RoomStage.Build(
        "#########\n#.......#\n#########\n#.#######\n#########",
        Intern("1,1") + Guard(tile, $"InitialOrientation='{facing}'") + Thing("Rooms/Room", "Beyond", "6,3") + Thing("Rooms/Room", "Here", "1,3") + door);

    private static void AssertPacesBeforeDoor(RoomStage room)
    {
        for (var i = 0; i < 3; i++)
        {
            room.UntilAt(room.Guard(), 3, 3);
            room.UntilAt(room.Guard(), 1, 3);
        }
    }
}
