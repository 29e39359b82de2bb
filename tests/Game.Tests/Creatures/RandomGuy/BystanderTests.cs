using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class BystanderTests
{
    private const string Thrower = "<object template='Hazards/FlameThrower' tile='1,4'/>";

    private static RoomStage Build(string objects = "", string who = "Clerk", string logic = "") =>
        RoomStage.Build(WormRoom.Corridor, $"""
        {WormRoom.Intern("11,1")}
        <object template='Characters/Bystanders/{who}' name='Guy' tile='8,3'>{logic}</object>
        <object template='Utils/Node' name='Goal' tile='2,3'/>
        {objects}
        """);

    private static LogicRandomGuy Guy(RoomStage room) => room.Get<LogicRandomGuy>("Guy");

    [Theory]
    [InlineData("script", "Die")]
    [InlineData("blast", "Die")]
    [InlineData("goo", "DieByBabas")]
    [InlineData("flame", "DieByFlame")]
    [InlineData("tongue", "DieByOsculum")]
    public void Lying_dead_he_can_still_die_and_comes_back_with_a_reset(string cause, string state)
    {
        using var room = Build(Thrower);
        var guy = Guy(room);
        guy.Dead();
        Assert.False(guy.IsDead());
        Action kill = cause switch
        {
            "script" => guy.KillMe,
            "blast" => () => guy.OnBestiolaExplosion(null),
            "goo" => () => LogicBabas.CreateDieBaba(room.Intern, guy),
            "flame" => guy.OnInsideFlames,
            _ => guy.KillByOsculum,
        };
        kill();
        room.Do($"expect Guy is in state {state} and Guy is dead");
        room.Until(() => !guy.IsEnabled(), "he is gone");
        Assert.Null(guy.GetBlockingTile());
        room.AssertResetRestoresAll();
        room.Do("expect Guy shows Idle");
    }

    [Fact]
    public void A_blast_that_goes_on_after_his_death_leaves_his_tile_free()
    {
        using var room = Build(Thrower + "<object template='Characters/Creatures/Bestiola' name='Catering' tile='6,3'/>");
        room.Get<LogicBestiola>("Catering").OnInsideFlames();
        room.Until(Guy(room).IsDead, "he is dead");
        room.Wait(2);
        Assert.Null(Guy(room).GetBlockingTile());
    }

    [Fact]
    public void His_scream_outlasts_him_and_comes_back_with_a_reset()
    {
        using var room = Build(Thrower);
        for (var i = 0; i < 2; i++)
        {
            Guy(room).OnInsideFlames();
            room.Until(() => !Guy(room).IsEnabled(), "he is gone");
            room.Do("expect FxDieByFlame sounds for 0.5");
            room.Reset();
            room.Do("expect not FxDieByFlame sounds");
        }
    }

    [Theory]
    [InlineData("Parvus", "DieByParvus", false)]
    [InlineData("Bestiola", "DieByOsculum", true)]
    [InlineData("Furax", "Deactivated", true)]
    [InlineData("Sagitta", "DieByBabas", true)]
    [InlineData("Ultor", "DieByBabas", true)]
    public void The_staff_eat_him(string staff, string state, bool vanishes)
    {
        using var room = Build($"<object template='Characters/Creatures/{staff}' tile='6,3'/>");
        room.Until(Guy(room).IsDead, "he is dead");
        room.Do($"expect Guy is in state {state}; wait 8");
        Assert.Equal(vanishes, !Guy(room).IsEnabled());
    }

    [Fact]
    public void Eaten_on_his_way_he_has_finished_it()
    {
        using var room = Build();
        Guy(room).WalkToPosition(room.Get<Node>("Goal"));
        room.Wait(0.5f);
        Assert.False(Guy(room).HasFinishedWalk());
        Guy(room).KillByParvus();
        room.Wait(0.5f);
        Assert.True(Guy(room).HasFinishedWalk());
    }

    [Fact]
    public void A_worm_pulls_him_down_and_a_reset_gives_him_his_size_back()
    {
        using var room = Build(WormRoom.Worm("4,3", "Right Right"));
        var sprite = Guy(room).Sprite();
        var size = sprite.Size;
        room.Until(() => sprite.Size.X < 0.55f * size.X, "he dwindles");
        room.Reset();
        Assert.Equal(size, sprite.Size);
    }

    [Fact]
    public void Another_intern_sets_off_nothing_that_is_meant_for_the_player()
    {
        using var room = Build("<object template='Triggers/Trigger' name='Mat' tile='8,3'><LogicTrigger/></object>", "Intern");
        room.Wait(0.2f);
        Assert.False(room.Get<LogicTrigger>("Mat").IsActivated());
    }

    [Fact]
    public void He_waits_before_a_flame_and_blocks_his_tile_meanwhile()
    {
        using var room = Build(Thrower);
        var guy = Guy(room);
        guy.WalkToPosition(room.Get<Node>("Goal"));
        room.Wait(0.3f);
        Assert.Null(guy.GetBlockingTile());
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(4, 3), 999);
        room.Until(guy.IsWaitingForObstacle, "he waits");
        Assert.Same(room.Tile(5, 3), guy.GetBlockingTile());
        LogicFlame.ForceEndTile(room.Tile(4, 3));
        room.Until(guy.HasFinishedWalk, "he has arrived");
        room.Do("expect Guy is at 2,3 and not Guy is dead");
    }

    [Fact]
    public void Sent_through_a_shut_door_he_goes_on_when_it_opens()
    {
        using var room = Build(WormRoom.Door("5,3"));
        Guy(room).WalkToPosition(room.Get<Node>("Goal"));
        room.Do("wait 4; expect Guy is at 6,3");
        Assert.False(Guy(room).HasFinishedWalk());
        room.Get<LogicDoor>("Door").ForceOpen();
        room.Until(Guy(room).HasFinishedWalk, "he has arrived", 5);
        room.Do("expect Guy is at 2,3");
    }

    /// <summary>The corridor is one tile wide, with a niche at 6,1 and a dead end on the left.</summary>
    [Theory]
    [InlineData("2,2", "11,2")]
    [InlineData("6,1", "11,2")]
    [InlineData("6,1", "7,2")]
    [InlineData("1,2", "6,1")]
    public void He_and_the_intern_squeeze_past_each_other(string from, string to)
    {
        for (var head = 0f; head < 1.5f; head += 0.2f)
        {
            using var room = RoomStage.Build("##############\n#............#\n######.#######\n##############", $"""
                {WormRoom.Intern(from)}
                <object template='Characters/Bystanders/Clerk' name='Guy' tile='9,2'/>
                <object template='Utils/Node' name='Goal' tile='1,2'/>
                """);
            Guy(room).WalkToPosition(room.Get<Node>("Goal"));
            room.Wait(head);
            room.Do($"tap {to}; until he is at {to} within 12");
            room.Until(Guy(room).HasFinishedWalk, "he has arrived", 12);
            room.Do("expect Guy is at 1,2");
        }
    }

    [Fact]
    public void A_reset_takes_him_out_of_the_capsule_and_stops_his_talk()
    {
        using var room = Build("<object template='Devices/Capsule' name='Capsule' tile='11,3'/>");
        var (guy, sprite) = (Guy(room), Guy(room).Sprite());
        guy.ForceSpeak();
        room.Do("wait 0.1; expect Guy shows IdleHablando");
        guy.SetParent(room.Get<LogicCapsule>("Capsule"));
        Assert.Equal(room.PlaceOf(11, 3).X, sprite.Transform.Position.X, 1);
        room.AssertResetRestoresAll();
        Assert.Equal(room.PlaceOf(8, 3).ToVector2(), sprite.Transform.Position.ToVector2());
        room.Do("expect Guy shows IdleDown");
    }

    [Theory]
    [InlineData("Cook", true)]
    [InlineData("Chief", false)]
    public void The_void_kills_all_but_the_chief(string who, bool dies)
    {
        var hull = string.Concat(Enumerable.Repeat("\n*****######", 9));
        using var room = RoomStage.Build($"{hull}\n*****???#.#{hull}", $"""
            {WormRoom.Intern("9,9")}{WormRoom.Door("5,9")}
            <object template='Characters/Bystanders/{who}' name='Guy' tile='7,9'/>
            """);
        room.Get<LogicDoor>("Door").ForceOpen();
        room.Until(Guy(room).IsInsideVoid, "he is adrift");
        room.Do($"expect Guy is in state {(dies ? "InsideVoid" : "OstrakFinish")}");
        room.Until(() => Guy(room).IsDead() || Guy(room).GetPosition().Y > room.PlaceOf(0, 17).Y
            || Guy(room).GetPosition().Y < room.PlaceOf(0, 1).Y || Guy(room).GetPosition().X < room.PlaceOf(1, 9).X, "he is far out");
        Assert.False(!dies && Guy(room).IsDead());
        // Who dies out there swells.
        Assert.Equal(dies, Guy(room).mGraphicsParent.LocalScale.X > 1);
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData("", "IdleDown", "IdleAlertDown", "Die")]
    [InlineData("mIsOld='true'", "IdleOld", "IdleOld", "DieOld")]
    [InlineData("mIsOld='true' CaricaturaAnimation='IdleUp'", "IdleUp", "IdleUp", "IdleUp")]
    public void An_intern_in_the_background_changes_his_pose_and_burns(string fields, string calm, string alert, string dying)
    {
        using var room = Build(Thrower, "Intern", $"<LogicVavoveRandomGuy {fields}/>");
        var guy = room.Get<LogicVavoveRandomGuy>("Guy");
        room.Until(() => guy.GetCurrentState().mainState == LogicVavoveRandomGuy.LogicVavoveRandomGuyState.Alert, "he is nervous", 5);
        room.Do($"expect Guy is in state Alert and Guy shows {alert} for 1.9");
        room.Until(() => guy.GetCurrentState().mainState == LogicComponent.LogicState.Idle, "he is calm", 3.2f);
        room.Do($"expect Guy shows {calm}");
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(8, 3), 999);
        room.Do($"wait 0.5; expect Guy is in state DieByFlame and Guy shows {dying}");
        room.Until(() => !guy.IsEnabled(), "he has burnt");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void A_guard_neither_shoots_him_nor_sees_through_him()
    {
        using var room = RoomStage.Build(WormRoom.Corridor, $"""
            {WormRoom.Intern("9,3")}
            <object template='Characters/Bystanders/Clerk' name='Guy' tile='8,3'/>
            <object template='Characters/Creatures/Soldier' tile='3,3'>
              <LogicSoldier mIsDefaultGuardMode='true' InitialOrientation='Right'/>
            </object>
            """);
        room.Do("expect not he is dead and not Guy is dead for 4");
        Guy(room).Disable();
        room.Do("until he dies within 3");
    }
}
