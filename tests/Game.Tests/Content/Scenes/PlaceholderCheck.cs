using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A level of the story with a thing in it that does nothing yet.</summary>
public class PlaceholderCheck : SceneCheck<Component>
{
    protected override string WrongObjects => """<object name="Soon" active="false"><Unbuilt/></object>""";

    protected override string? FindMistake(Component placed) =>
        placed.GetType().IsDefined(typeof(PlaceholderAttribute), inherit: false) && LoadedScene.IsStoryLevel
            ? $"{placed.GetType().Name} is only a placeholder"
            : null;

    [Placeholder]
    public sealed class Unbuilt : Component;
}
