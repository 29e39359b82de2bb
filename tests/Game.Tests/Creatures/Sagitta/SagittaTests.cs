using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class SagittaTests
{
    private const string Grid = """
        ###############
        #.............#
        #.#########.#.#
        #.....#.......#
        ###############
        """;

    private const string Intern = "<object template='Characters/Vavove' name='Vavove' tile='13,1'/>";
    private const string Shut = "<object template='Devices/Door' name='Red' tile='6,3'><LogicDoor mConnectableColor='RED' InitialOrientation='Right'/></object>";

    private static string Mail(string name, string tile, string fields = "") =>
        $"<object template='Characters/Creatures/Sagitta' name='{name}' tile='{tile}'><LogicSagitta {fields}/></object>";

    [Theory]
    [InlineData("3,1", true)]
    [InlineData("4,1", false)]
    [InlineData("2,3", false)]
    public void A_flame_shuts_it_only_from_the_next_tile(string place, bool isShut)
    {
        using var room = RoomStage.Build(Grid, Intern + Shut + Mail("Mail", "2,1") + $"<object template='Utils/Node' name='Place' tile='{place}'/>" +
            "<object template='Devices/Tank' tile='9,1'/>");
        LogicFlame.CreateNewStandAloneFlame(room.Get<Node>("Place").GetPosition(), 1000);
        room.Wait(3.5f);
        Assert.Equal(isShut, room.Get<LogicSagitta>("Mail").IsReallyProtected());
    }

    [Fact]
    public void Stunned_while_shut_it_rolls_again_afterwards()
    {
        using var room = RoomStage.Build(Grid, Intern + Shut + Mail("Mail", "2,1"));
        var mail = room.Get<LogicSagitta>("Mail");
        mail.SetNewState(new StatePair(LogicSagitta.LogicSagittaState.Protected));
        mail.OnPulsar();
        room.Do("press Red; expect Mail is at 2,1 for 4.5; until he dies within 8");
    }

    [Fact]
    public void Stunned_while_it_opens_it_shuts_from_there()
    {
        using var room = RoomStage.Build(Grid, Intern + Shut + Mail("Mail", "2,1"));
        var mail = room.Get<LogicSagitta>("Mail");
        var drawing = mail.GetComponentInChildren<AtlasSprite>()!;
        mail.SetNewState(new StatePair(LogicSagitta.LogicSagittaState.TransformProtectOpen));
        room.Wait(0.1f);
        var frame = drawing.Current!.Frame;
        mail.OnPulsar();
        Assert.Equal(frame, drawing.Current!.Frame);
        room.Do("expect Mail shows TransformProtect");
    }

    [Fact]
    public void It_rolls_through_a_flame_and_burns_in_one_when_it_sits()
    {
        using var room = RoomStage.Build(Grid, Intern + Shut + Mail("Mail", "2,1") + Mail("Sitter", "5,1") + "<object template='Devices/Tank' tile='9,1'/>");
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(5, 1), 1000);
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(8, 3), 1000);
        room.Until(() => !room.Get<LogicSagitta>("Sitter").IsEnabled(), "it has burnt");
        room.Do("press Red; until he dies; expect not Mail is dead");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void One_of_a_group_waits_until_the_other_has_a_way_too()
    {
        using var room = RoomStage.Build(Grid, Intern + Shut + Mail("Free", "8,1", "mCoordinatedSagittas='Held'") + Mail("Held", "2,1"));
        room.Do("expect Free is at 8,1 for 4; press Red; until he dies");
    }

    [Fact]
    public void It_rolls_back_from_a_guard_that_it_kills()
    {
        using var room = RoomStage.Build(Grid, Intern + Mail("Mail", "2,3") +
            "<object template='Characters/Creatures/Soldier' name='Guard' tile='8,3'>" +
            "<LogicSoldier mIsDefaultGuardMode='true' InitialOrientation='Right'/></object>");
        room.Do("until Guard is dead");
        room.Until(() => room.Get<LogicSagitta>("Mail").GetCurrentTile() == room.Tile(2, 3), "it is back");
        room.Do("expect not he is dead");
    }

    [Fact]
    public void It_takes_two_shots_and_a_death_counts_once()
    {
        using var room = RoomStage.Build(Grid, Intern + Shut + Mail("Mail", "2,1"));
        var mail = room.Get<LogicSagitta>("Mail");
        mail.OnShotBySoldier(null);
        Assert.False(mail.HasToDieBySoldier());
        mail.OnShotBySoldier(null);
        Assert.True(mail.HasToDieBySoldier());
        for (var frame = 0; frame < 12; frame++)
        {
            mail.OnBestiolaExplosion(null);
            room.Frames.Step();
        }
        room.Do("expect Mail is gone");
        StatsModule.GetInstance().OnEndLevel();
        Assert.Equal(1, StatsModule.GetInstance().GetSagittaDeaths());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_swarm_gets_in_after_fifteen_seconds(bool isPulsarFired)
    {
        using var room = RoomStage.Build(Grid, Intern + Shut + Mail("Mail", "2,1"));
        var mail = room.Get<LogicSagitta>("Mail");
        mail.SetNewState(new StatePair(LogicSagitta.LogicSagittaState.Protected));
        mail.KillByParvus();
        room.Wait(0.1f);
        if (isPulsarFired)
            mail.OnPulsar();
        room.Do("expect not Mail shows DieByBugs and not Mail is dead for 14.4; wait 1; expect Mail shows DieByBugs; wait 5; expect Mail is gone");
    }

    [Theory]
    [InlineData("rooms/Sagitta")]
    [InlineData("rooms/Spore")]
    public void A_reset_at_any_moment_puts_all_back(string scene)
    {
        using var room = RoomStage.Play(scene);
        for (var seconds = 0.2f; seconds < 5; seconds += 0.45f)
        {
            room.Do("press Red");
            room.Wait(seconds);
            room.AssertResetRestoresAll();
        }
    }
}
