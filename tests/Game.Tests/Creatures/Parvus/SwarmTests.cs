using NightShift.Engine;
using static NightShift.Game.LogicParvus.LogicParvusState;
using static NightShift.Game.Tests.GuardRoom;

namespace NightShift.Game.Tests;

public sealed class SwarmTests
{
    private const string Door = "<object template='Devices/Door' name='Red' tile='4,3'>" +
        "<LogicDoor mConnectableColor='RED' InitialOrientation='Right' mDefaultNotActivated='false'/></object>";

    private const string Corridor = "#########\n#.......#\n#########\n#.#######\n#########";

    [Theory]
    [InlineData("7,6", true)]
    [InlineData("8,6", false)]
    public void It_jumps_at_prey_within_five_tiles(string guard, bool isEaten)
    {
        using var room = InHall(Swarm("2,6") + Post(guard, "Right"));
        room.Wait(4);
        Assert.Equal(isEaten, room.Guard().IsDead());
    }

    [Theory]
    [InlineData("Ultor", "", 4.5f, 7)]
    // Bitten in the middle of a roar, it has less left to say.
    [InlineData("Furax", "", 3.8f, 7)]
    [InlineData("Sagitta", "", 15, 21)]
    [InlineData("Vermis", "<LogicVermis InitialOrientation='Left' mVermisTailsAndOrientations='Left; Left; Left'/>", 1, 5)]
    public void A_meal_takes_its_time_and_leaves_it_excited(string kind, string fields, float least, float most)
    {
        using var room = InHall(Swarm("5,6") + $"<object template='Characters/Creatures/{kind}' name='Prey' tile='8,6'>{fields}</object>");
        room.Until(() => room.Swarm().GetCurrentState().mainState is Attack or AttackSagitta or AttackVermis, "it eats");
        var start = Time.SinceStart;
        room.UntilState(room.Swarm(), Excited);
        Assert.InRange(Time.SinceStart - start, least, most);
        room.Until(room.Swarm().IsInIdle, "it calms down", 6);
        Assert.False(room.Get<LogicInGame>("Prey").IsEnabled());
        room.AssertResetRestoresAll(except: "Prey at 8,6");
    }

    [Theory]
    [InlineData("Aranea")]
    [InlineData("AraneaQuemada")]
    public void It_eats_a_spider_at_an_open_door_and_is_lost_in_space(string kind)
    {
        using var room = RoomStage.Build(
            """
            ****************
            ****************
            ****************
            ****************
            ##########?#####
            ###?????????####
            ###?????????####
            ##############.#
            ################
            """,
            Intern("14,1") + Swarm("10,3") + Thing("Characters/Creatures/" + kind, "Spider", "7,5") +
            "<object template='Devices/Door' name='Red' tile='10,4'><LogicDoor mConnectableColor='RED'/></object>");
        var spider = room.Get<LogicAranea>("Spider");
        room.Until(() => spider.GetCurrentTile() == room.Tile(9, 5), "the spider comes");
        room.Get<LogicDoor>("Red").ForceOpen();
        room.Until(spider.IsDead, "it is eaten", 5);
        room.Until(room.Swarm().IsDead, "the swarm is lost");
        room.AssertResetRestoresAll(except: "Spider at 7,5");
    }

    [Fact]
    public void Calm_it_leaves_the_intern_alone_and_a_shot_sends_it_after_him()
    {
        using var room = InHall(Swarm("5,6"), "8,6");
        room.Do("expect Temps is at 5,6 for 2");
        room.Swarm().OnShotBySoldier(null);
        room.Do("until he dies within 4");
    }

    [Theory]
    [InlineData("Bystanders/Clerk")]
    [InlineData("Fire")]
    public void It_eats_company_too(string kind)
    {
        using var room = InHall(Swarm("5,6") + Thing("Characters/" + kind, "Prey", "8,6"));
        room.UntilState(room.Swarm(), Attack, 3);
        room.Until(room.Get<LogicInGame>("Prey").IsDead, "it is eaten", 6);
    }

    [Theory]
    [InlineData("FlameThrower")]
    [InlineData("GasFountain")]
    public void Flame_and_gas_keep_it_excited_and_do_it_no_harm(string source)
    {
        using var room = RoomStage.Build(Corridor, Intern("1,1") + Swarm("2,3") +
            $"<object template='Hazards/{source}' name='Red' tile='0,3'><Logic{source} InitialOrientation='Right'/></object>");
        room.Do("press Red");
        room.Until(room.Swarm().IsExcited, "it is excited", 5);
        room.Wait(6);
        Assert.True(room.Swarm().IsExcited());
    }

    [Fact]
    public void A_guard_only_angers_it()
    {
        using var room = InHall(Swarm("10,6") + Post("2,6", "Right"));
        room.Until(room.Swarm().IsExcited, "it is hit", 2);
        room.Wait(7);
        Assert.True(room.Swarm().IsExcited());
    }

    [Fact]
    public void A_pulsar_calms_it_in_mid_jump_but_not_on_the_intern()
    {
        using var room = InHall(Swarm("4,6"), "8,6");
        room.Swarm().OnShotBySoldier(null);
        room.UntilAt(room.Swarm(), 6, 6);
        LogicManager.GetInstance().SendMessageToAllComponents("OnPulsar");
        room.Do("expect Temps is at 6,6 and Temps is calm for 3; walk 6,6");
        LogicManager.GetInstance().SendMessageToAllComponents("OnPulsar");
        room.Do("expect he wears Temps for 1");
    }

    [Theory]
    [InlineData("blast")]
    [InlineData("script")]
    [InlineData("disabled")]
    [InlineData("started anew")]
    public void Torn_away_while_it_kills_him_it_still_kills(string how)
    {
        using var room = InHall(Swarm("5,6"), "5,6");
        room.Swarm().KillVavove();
        room.Wait(0.5f);
        Assert.False(room.Intern.IsDead());
        switch (how)
        {
            case "blast": room.Swarm().OnBestiolaExplosion(null); break;
            case "script": room.Swarm().Disperse(); break;
            case "started anew": room.Swarm().Reiniciar(room.Swarm()); break;
            default: room.Swarm().Disable(); break;
        }
        Assert.True(room.Intern.IsDead());
    }

    [Fact]
    public void A_reset_while_it_kills_him_does_not()
    {
        using var room = InHall(Swarm("5,6"), "7,6");
        room.Swarm().KillVavove();
        room.AssertResetRestoresAll(EGameAction.ResetLevelFromPause);
        room.Do("walk 9,6");
    }

    [Fact]
    public void Two_merge()
    {
        using var room = InHall(Swarm("5,6") + Swarm("7,6", "Others"), "3,6");
        room.Do("walk 9,6; expect he wears Temps and Others is gone");
        Assert.Single(LogicParvus.sTilesBug);
    }

    [Fact]
    public void A_door_does_not_close_on_it()
    {
        using var room = RoomStage.Build(Corridor, Intern("1,1") + Swarm("4,3") + Door);
        room.Do("press Red; expect Red is open for 2");
    }

    [Fact]
    public void A_door_that_shuts_before_it_ends_the_jump()
    {
        using var room = RoomStage.Build(
            Corridor, Intern("1,1") + "<object template='Characters/Creatures/Parvus' name='Temps' tile='1,3'><LogicParvus mJumpSpeed='1'/></object>" +
            Door + Post("6,3", "Right"));
        room.UntilState(room.Swarm(), Jump);
        room.Do("press Red");
        room.UntilState(room.Swarm(), AbortJump);
        room.Until(room.Swarm().IsInIdle, "it calms down");
        Assert.False(room.Guard().IsDead());
    }

    [Fact]
    public void It_bars_its_own_tile_to_hunters_and_no_other()
    {
        using var room = InHall(Swarm("5,6"));
        room.Wait(0.1f);
        bool IsBarred(int row) => Physics.OverlapsSphere(room.PlaceOf(5, row), 55, room.Manager.LayerMaskFuraxBlockers);
        Assert.Equal((false, true, false), (IsBarred(5), IsBarred(6), IsBarred(7)));
    }

    [Fact]
    public void Sitting_allocates_nothing()
    {
        using var room = InHall(Swarm("2,4"));
        room.Wait(7);
        Allocations.AssertNone(static () => GameLoop.RunFrame(1f / 60));
    }

    [Fact]
    public void Where_a_script_forbids_it_squashing_does_not_scatter_it()
    {
        using var room = RoomStage.Play("rooms/SwarmInsects");
        room.Swarm().BlockDisperse();
        room.Do("walk 5,3; until at least 5 insects walk on the screen");
        room.Do("squash an insect; squash an insect; squash an insect; squash an insect; expect he wears Temps for 1");
        room.Manager.DisperseParvusSlow();
        room.Until(() => !LogicParvus.sHudParvus.Exists(static bug => bug.IsEnabled()), "all have left", 120);
    }

    [Theory]
    [InlineData("NivellTemps", "press Red; until Applicants is excited; until Applicants is calm; press White; until White is open; press Orange; walk 13,4; walk 17,5")]
    [InlineData("NivellNegre7", "walk 4,4; until White is open; walk 8,7")]
    public void A_gamepad_shakes_off_no_swarm_that_the_level_is_built_on(string scene, string way)
    {
        using var room = RoomStage.Play(scene);
        room.Reset();
        room.Do($"{way}; wait 1");
        Assert.True(room.Intern.HasBugs());
        for (var press = 0; press < 6; press++)
            room.HoldPad(GamepadButton.ActionRight, 0.05f);
        room.Wait(0.5f);
        Assert.True(room.Intern.HasBugs());
    }

    [Theory]
    [InlineData(0.3f, LogicComponent.LogicState.Idle)]
    [InlineData(1, HudParvusMinigameExit.LogicStateHudParvusMinigameExit.Finish)]
    public void The_exit_of_the_minigame_must_be_held(float seconds, int state)
    {
        using var room = InHall("<object template='GUI/HUD/HudParvusMinigameExitButton' name='Exit'/>");
        var button = room.Get<HudParvusMinigameExit>("Exit");
        HudManager.GetInstance().ActivateHudElement(button);
        room.Do("hold Exit");
        room.Wait(seconds);
        room.Do("release; wait 1");
        Assert.Equal(state, button.GetCurrentState().mainState);
    }
}
