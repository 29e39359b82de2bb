using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>
/// Looks for one kind of mistake in a loaded scene, and proves on a small wrong one that it would find it.
/// <see cref="EverySceneTests"/> runs every class of this kind on every scene.
/// </summary>
public abstract class SceneCheck
{
    private static readonly SceneCheck[] sAll =
    [
        .. typeof(SceneCheck).Assembly.GetTypes().Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(SceneCheck)))
            .Select(static type => (SceneCheck)Activator.CreateInstance(type)!),
    ];

    /// <summary>Objects with the mistake, once.</summary>
    protected abstract string WrongObjects { get; }

    /// <summary>The grid they stand on.</summary>
    protected virtual string Grid => LoadedScene.SmallGrid;

    public static IEnumerable<string> RunAll(LoadedScene scene) => sAll.SelectMany(check => check.Run(scene));

    /// <summary>A line for each mistake. It only looks: the scene is played afterwards.</summary>
    protected abstract IEnumerable<string> Run(LoadedScene scene);

    [Fact]
    public void It_would_be_found()
    {
        using var game = new ShippedGame();
        Assert.StartsWith("scenes/Small.xml", Assert.Single(Run(LoadedScene.Small(WrongObjects, Grid))));
    }
}

/// <summary>Asks of every <typeparamref name="T"/> that a scene places. For the scene as a whole, ask of its <see cref="ManagerController"/>.</summary>
public abstract class SceneCheck<T> : SceneCheck where T : Component
{
    /// <summary>What is wrong with it, or none. File, line and name are put before that.</summary>
    protected abstract string? FindMistake(T placed);

    protected sealed override IEnumerable<string> Run(LoadedScene scene)
    {
        foreach (var placed in scene.Placed<T>())
        {
            if (FindMistake(placed) is { } mistake)
                yield return $"{ContentProblems.PlaceOf(placed.Owner)}: {mistake}";
        }
    }
}
