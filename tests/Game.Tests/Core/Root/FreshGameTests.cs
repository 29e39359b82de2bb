/*
 * Checks that static fields hold on to nothing they should not: no destroyed object or old tile
 * after a level change, and nothing at all of a game that was forgotten. Leftovers searches for
 * things that match a test and returns lines that begin with the field's name. The level tests
 * share AssertLeavesNothing, which plays a scene, moves on to Menu and searches. The last test
 * reads the game's compiled assembly for clocks, random sources and threads other than the
 * engine's.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Nothing of one level reaches the next, and nothing of one game, or of the machine, another game.</summary>
public sealed class FreshGameTests
{
    /// <summary>"Class.field" of the statics that may keep something of a level that has ended, each with its reason.</summary>
    private static readonly string[] sMayKeep =
    [
        "GameSetup.sRestoreStatics", // It knows all the other tables.
    ];

    /// <summary>
    /// Takes the scenes whose text refers to Roots/Level.
    /// </summary>
    public static TheoryData<string> PlayedScenes =>
        [.. LoadedScene.Names.Where(static name => Resources.ReadText($"scenes/{name}.xml")!.Contains("Roots/Level"))];

    [Theory]
    [MemberData(nameof(PlayedScenes))]
    public void No_static_keeps_anything_of_a_scene_that_has_ended(string scene)
    {
        using var game = new ShippedGame();
        AssertLeavesNothing(scene);
    }

    [Fact]
    public void No_static_keeps_the_rooms_of_a_level()
    {
        using var game = new TestGame();
        game.AddShipped("templates/Rooms/Room.xml");
        game.AddLevel("Menu");
        game.AddLevel("Level", """
            <tilemap>
            ...
            ...
            ...
            </tilemap>
            <object template="Rooms/Room" tile="1,1"/>
            """);
        AssertLeavesNothing("Level");
    }

    private static void AssertLeavesNothing(string scene)
    {
        TestGame.Play(scene);
        TestGame.RunSeconds(3);
        // Kept before the change, because TestGame.Root stands for another root once Menu is up.
        var ended = TestGame.Root;
        TestGame.Manager.LoadLevel("Menu", LevelMode.REGULAR, 0);
        // Both parts are needed: the loaded flag alone may still be that of the old level.
        TestGame.RunUntil(() => ended.IsDestroyed && ManagerController.LevelIsLoaded);

        // A tile has no destroyed flag to ask, so it counts as left over when the present map
        // holds another tile, or none, at its place. Other things count only if they are destroyed
        // engine objects, since live ones may belong to Menu.
        var kept = Leftovers.Find(static thing => thing switch
        {
            Tile tile => TilemapModule.GetInstance().GetTileMapGame()?.GetTile(tile.GetPos().x, tile.GetPos().y) != tile,
            _ => thing is EngineObject { IsDestroyed: true },
        }).Where(static line => !sMayKeep.Contains(line.Split(' ')[0])).ToArray();
        Assert.True(kept.Length == 0, $"Without a row in GameManager.sLevelTables?\n{string.Join('\n', kept)}");
    }

    [Fact]
    public void A_game_that_is_forgotten_in_the_middle_of_a_level_leaves_nothing()
    {
        using var game = new ShippedGame();
        TestGame.Play("NivellCafe");
        LuaModule.GetInstance().Count("games");
        // Keeps the old value and leaves the static one higher, so the last assertion shows that
        // Forget restores it.
        var size = LogicBabas.sBabasExplosionSizeFactor++;

        GameSetup.Forget();

        // Stricter than after a level change: with the game gone, even live tiles, components,
        // scene objects and modules must not be found.
        Assert.Empty(Leftovers.Find(static thing => thing is Tile or Component or SceneObject || Leftovers.IsModule(thing)));
        Assert.False(ManagerController.LevelIsLoaded);
        Assert.Equal(-1, LuaModule.GetInstance().GetCount("games"));
        Assert.Equal(size, LogicBabas.sBabasExplosionSizeFactor);
    }

    [Fact]
    public void The_game_has_no_clock_chance_or_thread_but_those_of_the_engine()
    {
        using var file = new PEReader(File.OpenRead(typeof(GameSetup).Assembly.Location));
        var code = file.GetMetadataReader();
        // Member references list the outside members that the compiled code uses. The where clause
        // is what makes the cast to a type reference valid.
        var used =
            from member in code.MemberReferences.Select(code.GetMemberReference)
            where member.Parent.Kind == HandleKind.TypeReference
            select $"{code.GetString(code.GetTypeReference((TypeReferenceHandle)member.Parent).Name)}.{code.GetString(member.Name)}";
        // Guards the check below, which would also pass on an empty list.
        Assert.Contains("Time.get_Real", used);
        // Names have the form Type.member without a namespace, and a property appears as its
        // getter, for example DateTimeOffset.get_UtcNow.
        Assert.DoesNotContain(used, static name => Regex.IsMatch(name,
            @"^(Stopwatch|Task|ThreadPool|Parallel)\.|^Thread.Start|^DateTime\w*\.get_(Now|UtcNow|Today)|TickCount|Random.get_Shared|NewGuid"));
    }
}
