using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The fire character and Ro as the game ships them, in a level without an intern.</summary>
public sealed class FireTests : IDisposable
{
    private readonly TestGame mGame = new();

    public FireTests()
    {
        mGame.AddShipped(
            "templates/Managers/GameManager.xml", "templates/Characters/Fire.xml", "templates/Characters/Ro.xml",
            "templates/Utils/Node.xml");
        mGame.AddShipped("XML/gameconstants.xml");
        mGame.AddLevel("Night", """
            <tilemap>
            ########
            #......#
            #.####.#
            #......#
            ########
            </tilemap>
            <object template="Characters/Fire" name="Fire" tile="1,1"><LogicFire InitialOrientation="Right"/></object>
            <object template="Characters/Ro" name="Ro" tile="6,3"/>
            <object template="Utils/Node" name="Goal" tile="6,2"/>
            """, """mGameManagerPrefab="Managers/GameManager" """);
        TestGame.Play("Night");
    }

    public void Dispose() => mGame.Dispose();

    private static LogicFire Fire => World.Find("Fire")!.GetComponent<LogicFire>()!;

    private static LogicRo Ro => World.Find("Ro")!.GetComponent<LogicRo>()!;

    private static LogicInGame Goal => World.Find("Goal")!.GetComponent<LogicInGame>()!;

    public static TheoryData<string, Action<LogicFire>, int> Deaths => new()
    {
        { "once", static fire => fire.KillMe(), 1 },
        { "by current", static fire => fire.KillByShock(), 1 },
        { "by insects", static fire => fire.KillByParvus(), 1 },
        { "by spores", static fire => fire.KillByOsculum(), 1 },
        { "in the void", static fire => fire.KillByVoidEnd(), 0 },
    };

    [Theory]
    [MemberData(nameof(Deaths))]
    public void Every_death_starts_the_level_over(string how, Action<LogicFire> kill, int counted)
    {
        TestGame.RunSeconds(0.5f);
        kill(Fire);
        Assert.True(Fire.IsDead(), how);
        kill(Fire);
        TestGame.RunUntil(() => TestGame.Manager.IsResetingLevel());
        TestGame.RunUntil(() => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        Assert.False(Fire.IsDead());
        Assert.Equal(Orientation8.Right, Fire.GetOrientation8());
        Assert.InRange(Fire.GetNumberOfDeaths(), counted, 2 * counted);
    }

    [Fact]
    public void A_death_that_a_script_holds_back_starts_the_level_over_later()
    {
        TestGame.Manager.BlockResetLevel();
        Fire.KillByShock();
        TestGame.RunSeconds(4);
        Assert.False(TestGame.Manager.IsResetingLevel());
        TestGame.Manager.UnblockResetLevel();
        TestGame.Run(2);
        Assert.True(TestGame.Manager.IsResetingLevel());
    }

    public static TheoryData<string, Action<LogicRo>> Orders => new()
    {
        { "follow", static ro => ro.Follow(Fire) },
        { "attack", static ro => ro.Attack(Fire) },
        { "show your teeth", static ro => ro.PlayTransform() },
        { "hunt no more", static ro => ro.SetAutonomous(false) },
    };

    [Theory]
    [MemberData(nameof(Orders))]
    public void No_order_brings_Ro_back_to_life(string order, Action<LogicRo> give)
    {
        Ro.KillByShock();
        TestGame.RunSeconds(0.5f);
        give(Ro);
        Assert.True(Ro.IsDead(), order);
        TestGame.RunUntil(() => TestGame.Manager.IsResetingLevel());
    }

    [Fact]
    public void Ro_told_twice_to_show_its_teeth_goes_on_afterwards()
    {
        Ro.Follow(Fire);
        Ro.PlayTransform();
        TestGame.Run(2);
        Ro.PlayTransform();
        TestGame.RunSeconds(3);
        Assert.Equal(LogicFire.LogicFireState.Follow, Ro.GetCurrentState().mainState);
    }

    [Fact]
    public void Works_a_device_holds_on_and_turns_only_when_it_has_stepped_back()
    {
        Fire.ActivateAndHold();
        TestGame.RunSeconds(0.3f);
        Assert.True(Fire.HasFinishedActivate());
        Fire.SetRotation(Orientation8.Up);
        TestGame.RunSeconds(2);
        Assert.Equal(Orientation8.Right, Fire.GetOrientation8());
        Fire.EndActivateAndHold();
        TestGame.RunSeconds(0.5f);
        Assert.Equal(Orientation8.Up, Fire.GetOrientation8());
        Assert.Equal(LogicComponent.LogicState.Idle, Fire.GetCurrentState().mainState);
    }

    [Fact]
    public void Walks_where_it_is_sent_and_Ro_comes_to_its_side()
    {
        Ro.Follow(Fire);
        Fire.WalkToPosition(Goal);
        TestGame.RunSeconds(6);
        Assert.Equal(Goal.GetCurrentTile(), Fire.GetCurrentTile());
        Assert.True(TilemapModule.GetInstance().IsNextToTile(Ro.GetCurrentTile()!, Fire.GetCurrentTile()!));
    }
}
