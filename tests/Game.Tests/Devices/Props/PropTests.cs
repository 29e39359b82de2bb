using NightShift.Engine;

namespace NightShift.Game.Tests;

public class PropTests
{
    private const string Grid = "#########\n####=####\n####=####\n#.......#\n#.,.....#\n#.......#\n#########";
    private const string Intern = """<object template="Characters/Vavove" name="Vavove" tile="6,2"/>""";

    [Theory]
    [InlineData(false, false, 1.5f)]
    [InlineData(true, false, 0.9f)]
    [InlineData(true, true, 1.5f)]
    public void A_skip_hurries_a_ride_unless_that_is_blocked(bool isSkipped, bool isBlocked, float seconds)
    {
        using var room = RoomStage.Play("rooms/Lift");
        var lift = room.Get<LogicElevator>("Lift");
        lift.GoDown();
        if (isBlocked)
            lift.BlockSkip();
        if (isSkipped)
            room.Manager.SendSkipToSubscribers();
        Assert.False(lift.IsHalfWay());
        room.Wait(seconds - 0.1f);
        Assert.True(lift.IsHalfWay() && !lift.IsOnFloor());
        room.Wait(0.2f);
        Assert.True(lift.IsOnFloor());
    }

    [Theory]
    [InlineData("5,1", true)]
    [InlineData("5,0", false)]
    public void Leaves_fall_only_over_floor_and_a_restart_takes_them_away(string tile, bool canFall)
    {
        using var room = RoomStage.Build("""
            ########
            #......#
            ########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="1,1"/>
            <object template="GameElements/FallingLeaves" name="Leaves" tile="{tile}"><LogicHojas mSize="1,1" mTimeUntilFall="5,5"/></object>
            """);
        var leaf = room.Get<LogicHojas>("Leaves").GetComponentInChildren<AtlasSprite>()!;
        Assert.Equal(canFall, room.Stage.Await(() => leaf.Enabled, 7));
        room.Reset();
        Assert.False(leaf.Enabled);
    }

    [Fact]
    public void A_lift_that_arrives_fetches_its_rider_from_wherever_he_is()
    {
        using var room = RoomStage.Build(Grid, Intern + """
            <object template="Devices/Elevator" name="Lift" tile="3,2"><LogicElevator InitialOrientation="Left"/></object>
            """);
        room.Get<LogicElevator>("Lift").GoToFloorFromDown();
        room.Do("wait 1.7; expect he is at 3,2 and he faces Left; walk 5,2");
    }

    public static TheoryData<string, Action<LogicVavove, LogicElevator>> Orders => new()
    {
        { "Enable", static (intern, _) => FunctionCallerDelegates.Enable(intern) },
        { "Disable", static (intern, _) => FunctionCallerDelegates.Disable(intern) },
        { "Reiniciar", static (intern, lift) => FunctionCallerDelegates.Reiniciar(intern, lift) },
        { "turned", static (intern, _) => FunctionCallerDelegates.ForceLookAtDown(intern) },
        { "down", static (_, lift) => lift.GoDown() },
        { "at rest", static (_, lift) => lift.SetFloor() },
        { "up from below", static (_, lift) => lift.GoToFloorFromDown() },
        { "jammed", static (_, lift) => lift.ElevatorDead() },
    };

    [Theory]
    [MemberData(nameof(Orders))]
    public void No_order_gets_in_the_way_of_a_death(string order, Action<LogicVavove, LogicElevator> give)
    {
        using var room = RoomStage.Build(Grid, Intern + """<object template="Devices/Elevator" name="Lift" tile="3,2"/>""");
        var start = room.Intern.GetCurrentTile();
        room.Do("walk 3,2");
        room.Intern.KillMe();
        room.Wait(0.3f);
        give(room.Intern, room.Get<LogicElevator>("Lift"));
        room.Do("until the level restarts within 6; until he has control");
        Assert.True(room.Intern.GetCurrentTile() == start, order);
    }

    [Fact]
    public void The_lift_brings_the_clone_in_his_own_colours()
    {
        using var room = RoomStage.Play("rooms/Clone");
        room.Manager.SetCheckpoint(room.Intern, "");
        room.Reset();
        var rider = room.Get<LogicElevator>("ResetElevator").Owner.FindChild("GraphicsParentOverIntern/GraphicsScaler/Sprite")!;
        Assert.Same(SpriteAtlas.Load("devices/lift-clone"), rider.GetComponent<AtlasSprite>()!.Atlas);
        room.Until(() => !room.Intern.IsInsideElevator(), "he steps out");
    }

    [Fact]
    public void A_lift_is_gone_while_its_floor_is()
    {
        using var room = RoomStage.PlayWith("rooms/Void", """<object template="Devices/Elevator" name="Lift" tile="7,4"/>""");
        room.Do("wait 1; expect Lift shows Idle; press Red; until 7,4 is torn out; wait 0.1; expect not Lift shows Idle");
        room.Do("press Yellow; until Lift shows Idle");
    }

    [Fact]
    public void Debris_leaves_the_flood_that_it_falls_into()
    {
        using var room = RoomStage.Build("#########\n#########\n#~~~....#\n#~~~....#\n#~~~....#\n#########", Intern + """
            <object template="Devices/SeaGate" name="Gate" tile="2,4"/>
            <object template="Devices/Debris" name="Debris" tile="2,2"/>
            """);
        room.Get<LogicSeaGate>("Gate").ForceOpen();
        room.Do("until 2,1 is flooded");
        room.Get<LogicFallingParts>("Debris").ForceActivate();
        Assert.True(room.Tile(2, 2).IsFlooded(false));
        room.AssertResetRestoresAll();
        Assert.False(room.Tile(2, 2).IsFlooded(false));
    }

    [Fact]
    public void Debris_gives_each_tile_back_as_it_was()
    {
        using var room = RoomStage.Build(Grid, Intern + """
            <object template="Utils/Node" name="Beside" tile="2,2"/>
            <object template="Devices/Debris" name="A" tile="1,2"><LogicFallingParts mExtraTilesToDeactivate="Beside"/></object>
            <object template="Devices/Debris" name="B" tile="3,2"><LogicFallingParts mExtraTilesToDeactivate="Beside"/></object>
            """);
        Assert.Equal(SpecialTileOptions.WalkableNotClickable, room.Tile(2, 2).GetSpecialTileOptions());
        room.Get<LogicFallingParts>("A").Activate();
        room.Get<LogicFallingParts>("B").ForceActivate();
        Assert.All([1, 2, 3], column => Assert.False(room.Tile(column, 2).IsWalkable()));
        room.AssertResetRestoresAll();
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        Assert.Equal(SpecialTileOptions.WalkableNotClickable, room.Tile(2, 2).GetSpecialTileOptions());
        Assert.True(TileZonesController.GetInstance().IsFallingPart(room.Tile(1, 2)));
        room.Do("walk 3,2");
        room.Reset();
        room.Get<LogicFallingParts>("A").Activate();
        room.Do("wait 0.3; expect A shows Start; until A shows End within 1");
    }

    [Fact]
    public void A_grate_stays_blocked_or_unseen_through_a_reset()
    {
        using var room = RoomStage.Build(Grid, Intern + """
            <object template="Devices/Grate" name="Grate" tile="4,4">
              <LogicVentilation mDefaultBlockVentilation="true" InitialOrientation="Up"/>
            </object>
            """);
        var grate = room.Get<LogicVentilation>("Grate");
        grate.Unblock();
        room.Reset();
        Assert.Equal(Layers.Find("GameElementWall"), grate.mPhysicsParent.Owner.Layer);
        Assert.Equal(ETileInformation.WALL, room.Tile(4, 4).GetTileInformation());
        room.Do("expect not Grate shows Closed");
    }

    [Theory]
    [InlineData("NextTile")]
    [InlineData("TileDistance")]
    [InlineData("TileDistanceAndInPath")]
    public void A_grate_opens_for_gas(string mode)
    {
        using var room = RoomStage.Build(Grid, Intern + $"""
            <object template="Devices/Grate" name="Grate" tile="4,4"><LogicVentilation mVentilationOpenMode="{mode}"/></object>
            <object template="Hazards/GasFountain" name="Gas" tile="4,6"/>
            """);
        room.Do("expect Grate shows Closed for 1");
        room.Get<LogicGasFountain>("Gas").ActivateFunction();
        room.Do("until FxGrateOpenClose sounds; wait 0.5; expect Grate is in state Open");
    }

    [Fact]
    public void A_grate_opens_for_a_hunter_and_shuts_behind_it()
    {
        using var room = RoomStage.Play("rooms/FuraxDuct");
        room.Do("until In shows Open; until Sales lurks; expect In shows Closed");
    }

    [Fact]
    public void A_grate_turns_into_a_wall_only_when_nobody_is_in_it()
    {
        using var room = RoomStage.Play("rooms/FuraxDuct");
        var (grate, hunter) = (room.Get<LogicVentilation>("In"), room.Get<LogicFurax>("Sales"));
        Assert.False(grate.IsInside(hunter));
        room.Until(() => hunter.GetCurrentTile() == grate.GetCurrentTile(), "it creeps in");
        grate.Block();
        room.Wait(0.05f);
        Assert.True(grate.IsInside(hunter));
        Assert.NotEqual(ETileInformation.WALL, room.Tile(4, 5).GetTileInformation());
        room.Until(() => room.Tile(4, 5).GetTileInformation() == ETileInformation.WALL, "it is a wall", 3);
        room.Do("until Sales lurks");
    }

    [Fact]
    public void The_pieces_of_a_grate_fly_into_the_room_and_are_gone()
    {
        using var room = RoomStage.Play("rooms/Machines");
        var grate = room.Get<LogicVentilation>("Grate");
        var pieces = grate.Owner.FindChild("GraphicsParentPiezas")!;
        room.Do("expect not Grate shows Piece");
        grate.ThrowPiezasRotas();
        room.Do("wait 0.3; expect Grate shows Piece");
        Assert.True(pieces.Transform.LocalPosition.Y < -100);
        room.Do("wait 0.3; expect not Grate shows Piece");
    }

    [Fact]
    public void The_floor_button_does_not_count_who_leaves_without_having_come()
    {
        using var room = RoomStage.Build(Grid, Intern + """<object template="Devices/FloorButton" name="Button" tile="4,2"/>""");
        var button = room.Get<LogicButtonTreeRoot>("Button");
        button.SetDisablingButton();
        room.Do("walk 4,2");
        Assert.False(button.IsPushed());
        button.EnableButton();
        room.Do("walk 6,2; walk 4,2");
        Assert.True(button.IsPushed());
    }

    [Theory]
    [InlineData("Missile", 1f)]
    [InlineData("Box", 500f)]
    public void A_missile_ends_exactly_on_a_target_however_near(string target, float speed)
    {
        using var room = RoomStage.Play("rooms/Props");
        var missile = room.Get<LogicMissile>("Missile");
        var goal = room.Get<LogicInGame>(target).GetPosition().ToVector2();
        missile.Shot(room.Get<LogicInGame>(target), speed);
        room.Until(missile.HasExploded, "it explodes", 0.1f);
        Assert.Equal(goal, missile.GetPosition().ToVector2());
    }

    [Fact]
    public void A_missile_sets_its_scenery_flying_late_in_the_blast()
    {
        const string Piece = """<object name="Splinter"><GraphicsObject/><object name="GraphicsScaler"><MeshRenderer/></object></object>""";
        using var room = RoomStage.Build(Grid, Intern + $"""
            <object name="Wreckage">
              <GeneradorObjetosEspacio indicarEscalaManualmente="true" materialDebajoNave="-" materialEncimaNave="-">
                <gruposDeObjetos><item numero="1" grupoEmpiezaDeshabilitado="true" desplazamiento="true" tiposDeObjeto="quad 20 20"/></gruposDeObjetos>
              </GeneradorObjetosEspacio>
              {Piece}{Piece.Replace("Splinter", "Spare")}
            </object>
            <object template="Devices/Missile" name="Missile" tile="1,2"><LogicMissile GroupsToActivate="Wreckage"/></object>
            """);
        var (missile, splinter) = (room.Get<LogicMissile>("Missile"), room.Get<GraphicsObject>("Splinter"));
        missile.Shot(room.Intern, 2);
        room.Until(missile.HasExploded, "it explodes", 1);
        Assert.False(splinter.IsEnabled());
        room.Wait(1);
        Assert.True(splinter.IsEnabled());
        room.Reset();
        Assert.False(splinter.IsEnabled());
    }

    [Fact]
    public void A_box_bars_its_tile_until_it_is_broken_and_is_back_after_a_death()
    {
        using var room = RoomStage.Build(
            "########\n#...#..#\n#......#\n#...#..#\n########",
            Intern + """<object template="Devices/Box" name="Box" tile="4,2"/>""");
        room.Do("tap 2,2; expect not he is at 2,2 for 4");
        room.Get<LogicMGSBox>("Box").Destroy();
        room.Do("until Box is gone; walk 2,2");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void A_tank_lights_its_flames_only_when_the_blast_has_covered_it()
    {
        using var room = RoomStage.Build(Grid, Intern + """
            <object template="Utils/Node" name="Beside" tile="1,1"/>
            <object template="Devices/Tank" name="Tank" tile="2,1"><LogicNuclearTank mNodesToCreateFlames="Beside"/></object>
            """);
        room.Get<LogicNuclearTank>("Tank").Explosion();
        room.Do("expect not 1,1 burns for 0.3; wait 0.2; expect 1,1 burns; wait 0.5; expect Tank is in state Crashed");
    }

    [Fact]
    public void A_capsule_that_has_left_is_back_in_one_piece_after_a_reset()
    {
        using var room = RoomStage.Play("rooms/Props");
        var capsule = room.Get<LogicCapsule>("Capsule");
        capsule.TakeOff(room.Get<Node>("Home"));
        room.Until(capsule.IsDead, "it is gone", 10);
        room.AssertResetRestoresAll();
        Assert.Equal(capsule.GetPosition().ToVector2(), capsule.GetObjectToParent().Position.ToVector2());
    }

    [Theory]
    [InlineData("rooms/Lift", "tap 3,2; until Lift shows FloorToDownIntern; wait 0.5")]
    [InlineData("rooms/Lift", "tap 3,2; until Lift shows FloorToUpIntern; wait 0.8")]
    [InlineData("rooms/Props", "walk 4,1; until Tank shows IdleVermell")]
    [InlineData("rooms/Props", "walk 4,1; until Capsule shows Flying; wait 1")]
    public void A_restart_in_the_middle_of_a_scene_leaves_nothing_behind(string scene, string lines)
    {
        using var room = RoomStage.Play(scene);
        room.Do(lines);
        room.AssertResetRestoresAll(EGameAction.ResetLevelToInitialPosition);
        room.Do("walk 4,3");
    }
}
