using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class BossTests
{
    private const string Shaft = """
        ###########
        #.........#
        #.........#
        #.........#
        #.........#
        #.........#
        ####.######
        #.........#
        #.........#
        #.........#
        ###########
        """;

    private static RoomStage Build(string objects = "", string fields = "", string intern = "9,1") => RoomStage.Build(Shaft, $"""
        <object template='Characters/Vavove' name='Vavove' tile='{intern}'/>
        <object template='Characters/Boss/Boss' name='Boss' tile='5,9'><LogicBoss {fields}/></object>
        {objects}
        """);

    private static string Node(string tile) => $"<object template='Utils/Node' name='Goal' tile='{tile}'/>";

    private static LogicBoss Send(RoomStage room)
    {
        var boss = room.Get<LogicBoss>("Boss");
        boss.Move(room.Get<Node>("Goal"));
        return boss;
    }

    private static void SendAndAwait(RoomStage room) => room.Until(Send(room).IsStopped, "he has stopped");

    [Theory]
    [InlineData("1,9", 9)]
    [InlineData("1,8", 9)]
    [InlineData("1,3", 4)]
    public void He_goes_down_his_column_through_walls_and_stops_one_row_short(string goal, int row)
    {
        using var room = Build(Node(goal));
        var start = Time.SinceStart;
        SendAndAwait(room);
        room.Do($"expect Boss is at 5,{row}");
        Assert.Equal((9 - row) * 166 / 200.0, Time.SinceStart - start, 0.1);
        Assert.True(CameraManager.GetInstance().mFarViewBlocked);
    }

    [Fact]
    public void A_goal_behind_him_sends_him_down_too_but_not_off_the_grid()
    {
        using var room = Build(Node("1,9"), "mLogicsToDontDestroy='Vavove'");
        room.Get<LogicBoss>("Boss").Reiniciar(room.PlaceOf(5, 3));
        SendAndAwait(room);
        room.Do("expect Boss is at 5,0 and not he is dead");
    }

    [Fact]
    public void Stopped_on_his_way_he_waits_from_the_next_frame_on()
    {
        using var room = Build(Node("1,1"));
        var boss = Send(room);
        room.Wait(1.7f);
        boss.Stop();
        Assert.False(boss.IsStopped());
        room.Do("wait 0.1; expect Boss halts and Boss is at 5,7 for 2");
    }

    [Theory]
    [InlineData("Creatures/Sagitta", true)]
    [InlineData("Creatures/Ultor", true)]
    [InlineData("Creatures/Furax", true)]
    [InlineData("Creatures/BlackFurax", true)]
    [InlineData("Creatures/Fulgidus", true)]
    [InlineData("Creatures/Orbis", true)]
    [InlineData("Creatures/Bestiola", false)]
    [InlineData("Creatures/Parvus", false)]
    [InlineData("Creatures/Soldier", false, "<LogicSoldier mIsDefaultGuardMode='true'/>")]
    [InlineData("Bystanders/Cook", false)]
    public void Whom_he_kills(string template, bool dies, string fields = "")
    {
        const string Cells = "#######\n#.....#\n#######\n#######\n#.#####\n#######\n#######\n#######\n#####.#\n#######";
        using var room = RoomStage.Build(Cells, $"""
            <object template='Characters/Vavove' name='Vavove' tile='5,1'/>
            <object template='Characters/Boss/Boss' name='Boss' tile='4,8'/>
            <object template='Characters/{template}' name='Victim' tile='1,5'>{fields}</object>
            {Node("1,4")}
            """);
        room.Do("expect not Victim is dead for 1");
        SendAndAwait(room);
        room.Do(dies ? "expect Victim is dead" : "expect not Victim is dead for 1");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void The_intern_lives_until_his_body_is_touched()
    {
        using var room = Build(Node("1,6"), intern: "9,5");
        SendAndAwait(room);
        room.Do("expect Boss is at 5,7 and not he is dead for 1");
    }

    [Theory]
    [InlineData("Door", "", true)]
    [InlineData("EnergyDoor", "", true)]
    [InlineData("Door", "mLogicsToDontDestroy='Door'", false)]
    public void Doors_crash_once_a_life_unless_they_are_spared(string template, string fields, bool crashes)
    {
        using var room = Build($"<object template='Devices/{template}' name='Door' tile='4,4'/>" + Node("1,3"), fields);
        for (var life = 0; life < 2; life++)
        {
            SendAndAwait(room);
            Assert.Equal(crashes, room.Get<LogicDoor>("Door").IsCrashedOrDestroyed());
            room.AssertResetRestoresAll();
        }
    }

    [Fact]
    public void Sensors_go_out_one_row_ahead_of_him()
    {
        using var room = Build(Node("1,6") + """
            <object template='Devices/SensorHumanOpens' name='Near' tile='1,6'/>
            <object template='Devices/SensorHumanOpens' name='Far' tile='1,5'/>
            """, "mLogicsToDontDestroy='Near'");
        SendAndAwait(room);
        room.Do("expect Near is gone and not Far is gone");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void A_reset_ends_his_phrase_and_puts_out_his_flames()
    {
        using var room = Build(Node("1,6"), "Phrases='scripts/Boss-Overtime_LUA.txt'");
        var (boss, flames) = (room.Get<LogicBoss>("Boss"), room.Get<GraphicsSprite>("GraphicsFuego2"));
        Assert.True(boss.HasFinishedPhrase());
        boss.ShowFlames();
        SendAndAwait(room);
        boss.SayPhrase(0);
        Assert.False(boss.HasFinishedPhrase());
        Assert.True(flames.IsEnabled());
        room.AssertResetRestoresAll();
        Assert.True(boss.HasFinishedPhrase());
        Assert.False(flames.IsEnabled());

        room.ExpectFault("there is no phrase 1");
        boss.SayPhrase(1);
        Assert.True(boss.HasFinishedPhrase());
    }

    [Fact]
    public void His_wreckage_plays_on_without_allocating()
    {
        using var room = Build();
        room.Wait(10);
        var blast = room.Get<GraphicsSprite>("GraphicsExplosion4").Transform;
        var place = blast.LocalPosition;
        Allocations.AssertNone(() => room.Wait(2));
        Assert.NotEqual(place, blast.LocalPosition);
        Assert.InRange(blast.LocalPosition.X, -50, 50);
    }
}
