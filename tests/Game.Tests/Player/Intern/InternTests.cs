using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The intern as the game ships it, in small levels.</summary>
public sealed class InternTests : IDisposable
{
    private const string Level = """
        <tilemap>
        #########
        #...#...#
        #.#.#.#.#
        #.#...#.#
        #########
        </tilemap>
        <object template="Characters/Vavove" name="Vavove" tile="1,1"/>
        """;

    private static readonly string[] sShippedFiles =
    [
        "XML/gameconstants.xml", "templates/Managers/GameManager.xml", "templates/Characters/Vavove.xml",
        "templates/GUI/WalkPositionMarker.xml",
    ];

    private readonly TestGame mGame = new();

    private static GameManager Manager => GameManager.GetInstance();

    private static LogicVavove Intern => Manager.mVavove!;

    public void Dispose() => mGame.Dispose();

    private void Play(string level = Level)
    {
        mGame.AddShipped(sShippedFiles);
        // The game reads them once a run, perhaps in an earlier test that had none.
        var loader = new GameDataLoaderModule();
        loader.LoadGameConstants("XML/gameconstants");
        GameConstants.GetInstance().InitilizeGameConstants(loader.GetGameConstantsStrings());
        mGame.AddLevel("Night", level, """mGameManagerPrefab="Managers/GameManager" """);
        TestGame.Play("Night");
        Manager.DoGameAction(EGameAction.ControlEnable);
    }

    private static Tile TileAt(int x, int y) => TilemapModule.GetInstance().GetTile(new TilePos(x, y))!;

    private static void Tap(int x, int y)
    {
        var place = TileAt(x, y).GetTileCenterWorldPosition().ToVector3();
        Intern.SearchPathfindHUD(place, false);
        Intern.ShowWalkPositionMarker(place);
    }

    [Fact]
    public void Walks_to_a_tapped_tile_and_changes_its_mind_with_the_player()
    {
        Play();
        Tap(7, 1);
        TestGame.RunSeconds(1.5f);
        Assert.True(Intern.HasMoved());
        Assert.Equal(TileAt(7, 1), Intern.GetWalkPositionTile());

        Tap(1, 1);
        TestGame.RunSeconds(0.2f);
        var distance = Vector3.Distance(Intern.GetPosition(), TileAt(1, 1).GetTileCenterWorldPosition().ToVector3());
        TestGame.RunSeconds(0.2f);
        Assert.True(Vector3.Distance(Intern.GetPosition(), TileAt(1, 1).GetTileCenterWorldPosition().ToVector3()) < distance);

        Tap(7, 1);
        TestGame.RunSeconds(8);
        Assert.Equal(TileAt(7, 1), Intern.GetCurrentTile());
        Assert.True(Intern.HasFinishedPathfind());
        Assert.Equal(LogicComponent.LogicState.Idle, Intern.GetCurrentState().mainState);
        Assert.Equal(TileAt(7, 1).GetTileCenterWorldPosition(), Intern.GetPosition().ToVector2());
    }

    [Fact]
    public void Goes_as_near_as_it_can_and_drops_an_order_that_no_way_leads_to()
    {
        Play("""
            <tilemap>
            #######
            #...#.#
            #######
            </tilemap>
            <object template="Characters/Vavove" name="Vavove" tile="1,1"/>
            """);
        Tap(5, 1);
        TestGame.RunSeconds(4);
        Assert.True(Intern.HasFinishedPathfind());
        Assert.Equal(TileAt(3, 1), Intern.GetCurrentTile());
    }

    [Fact]
    public void Goes_on_to_the_last_mark_when_a_script_lets_it_walk_again()
    {
        Play();
        Tap(3, 1);
        TestGame.RunSeconds(0.3f);
        Intern.BlockPath();
        Tap(5, 1);
        TestGame.RunSeconds(5);
        Assert.Equal(TileAt(3, 1), Intern.GetCurrentTile());
        Intern.UnBlockPath();
        TestGame.RunSeconds(5);
        Assert.Equal(TileAt(5, 1), Intern.GetCurrentTile());
    }

    [Fact]
    public void Sent_off_while_a_script_holds_it_it_waits()
    {
        Play();
        var start = Intern.GetCurrentTile();
        Intern.BlockPath();
        Tap(3, 1);
        TestGame.RunSeconds(2);
        Assert.Equal(start, Intern.GetCurrentTile());
        Intern.UnBlockPath();
        TestGame.RunSeconds(3);
        Assert.Equal(TileAt(3, 1), Intern.GetCurrentTile());
    }

    public static TheoryData<string, Action<LogicVavove>> Deaths => new()
    {
        { "creature", static i => i.KillMe() },
        { "swarm", static i => i.KillByParvus() },
        { "rolling creature", static i => i.KillByOrbisRoll() },
        { "gas", static i => i.OnInsideGas() },
        { "shock", static i => i.KillByShock() },
        { "soldier", static i => i.KillByShot() },
        { "flames", static i => i.KillByFlame() },
        { "spikes", static i => i.SetDieByPinchos() },
        { "void", static i => i.KillByVoid() },
        {
            "spider", static i =>
            {
                i.KillByAraneaStart();
                i.KillByAranea();
            }
        },
    };

    [Theory]
    [MemberData(nameof(Deaths))]
    public void Every_death_starts_the_level_over(string cause, Action<LogicVavove> kill)
    {
        Play();
        Tap(3, 1);
        TestGame.RunSeconds(1.2f);
        Assert.NotEqual(TileAt(1, 1), Intern.GetCurrentTile());

        Die(kill);
        Assert.True(Intern.IsDead(), cause);
        Assert.False(Manager.mCanControlMainPlayer);
        WaitForNewLife();
        Assert.Equal(TileAt(1, 1), Intern.GetCurrentTile());

        Tap(3, 1);
        TestGame.RunSeconds(4);
        Assert.Equal(TileAt(3, 1), Intern.GetCurrentTile());
    }

    // The reset of the first death is not over yet: the second one must not be forgotten.
    [Theory]
    [MemberData(nameof(Deaths))]
    public void A_death_while_the_level_fades_in_or_a_script_forbids_resets_is_not_forgotten(
        string cause, Action<LogicVavove> kill)
    {
        Play();
        Die(static i => i.KillMe());
        TestGame.RunUntil(static () => Manager.IsDoingFadeToGame() && !Intern.IsDead());
        Die(kill);
        WaitForNewLife();
        Assert.False(Intern.IsDead(), cause);

        Manager.BlockResetLevel();
        Die(kill);
        TestGame.RunSeconds(5);
        Assert.True(Intern.IsDead());
        Manager.UnblockResetLevel();
        WaitForNewLife();
    }

    [Fact]
    public void Whose_death_did_not_count_walks_on_from_where_he_fell()
    {
        Play();
        Tap(3, 1);
        TestGame.RunSeconds(1.2f);
        var place = Intern.GetCurrentTile();
        Manager.BlockResetLevel();
        Die(static i => i.KillMe());
        TestGame.RunSeconds(3);
        Manager.UnDie();
        TestGame.RunSeconds(5);
        Assert.Equal(place, Intern.GetCurrentTile());
        Tap(3, 1);
        TestGame.RunSeconds(4);
        Assert.Equal(TileAt(3, 1), Intern.GetCurrentTile());
        Assert.True(Manager.mCanControlMainPlayer);
    }

    [Fact]
    public void Walks_through_what_blocks_only_the_ways_of_others()
    {
        Play(Level + """
            <object name="Blocker" at="415,581" layer="FuraxBlocker"><BoxCollider Size="166,166,32"/></object>
            """);
        Tap(3, 1);
        TestGame.RunSeconds(4);
        Assert.Equal(TileAt(3, 1), Intern.GetCurrentTile());
    }

    [Fact]
    public void Nothing_kills_it_in_god_mode()
    {
        Play();
        Manager.SetGodMode(true);
        foreach (var death in Deaths)
        {
            if ((string)death[0] is not ("spikes" or "void" or "swarm" or "spider" or "rolling creature"))
                ((Action<LogicVavove>)death[1])(Intern);
        }
        Assert.False(Intern.IsDead());
        Manager.SetGodMode(false);
        Intern.KillMe();
        Assert.True(Intern.IsDead());
    }

    private static void Die(Action<LogicVavove> kill)
    {
        kill(Intern);
        Intern.mSprite.animationDone = true;
    }

    private static void WaitForNewLife()
    {
        TestGame.RunUntil(static () =>
        {
            // The drawings are not there to play.
            Intern.mSprite.animationDone = true;
            return !Intern.IsDead() && Manager.IsNotResetingOrLoadingNextLevel();
        });
    }
}
