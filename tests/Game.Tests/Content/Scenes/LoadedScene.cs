using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A scene that has just loaded, in a <see cref="ShippedGame"/>.</summary>
public sealed class LoadedScene
{
    /// <summary>The intern of a small scene stands on 1,1.</summary>
    public const string SmallGrid = """
        #######
        #.....#
        #.....#
        #.....#
        #######
        """;

    private readonly List<Component> mPlaced;

    public LoadedScene(string name)
    {
        Play.Load(name);
        // So early the managers have not yet brought their own things, such as the HUD and the pools.
        mPlaced = World.FindAll<Component>(includeInactive: true)
            .FindAll(static part => part.Owner is { Source: not null, Root.IsPersistent: false });
        Play.WaitUntil(static () => Root is null || ManagerController.LevelIsLoaded, $"{name} has loaded");
    }

    public Rehearsal Play { get; } = new();

    /// <summary>The names of all scenes that players get.</summary>
    public static IEnumerable<string> Names => ContentFiles.NamesIn("scenes");

    /// <summary>None in a room that is only a picture.</summary>
    public static ManagerController? Root => World.FindFirst<ManagerController>();

    /// <summary>The scene that is on is no picture, no start-up scene and not the menu.</summary>
    public static bool IsPlayable => Root is { IsLogosScene: false } && !GameManager.GetInstance().IsMenuLevel();

    /// <summary>The scene that is on is a level of the story: rooms have a folder.</summary>
    public static bool IsStoryLevel => IsPlayable && !Scenes.ActiveName.Contains('/');

    /// <summary>The level "Small", made of a grid, the intern and these objects. They begin in its first line.</summary>
    public static LoadedScene Small(string objects, string grid = SmallGrid)
    {
        Resources.Supply("scenes/Small.xml", $"""
            <scene><object template="Roots/Level"/>{objects}
            <tilemap>
            {grid}
            </tilemap>
            <object template="Characters/Vavove" name="Vavove" tile="1,1"/>
            </scene>
            """);
        return new LoadedScene("Small");
    }

    /// <summary>What the file and its grid's signs place, awake or asleep.</summary>
    public IEnumerable<T> Placed<T>() where T : Component => mPlaced.OfType<T>().Where(static part => part != null);
}
