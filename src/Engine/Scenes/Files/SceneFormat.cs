namespace NightShift.Engine;

/// <summary>Elements and attributes that the game adds to the scene format, beside objects and components.</summary>
public static class SceneFormat
{
    /// <summary>Builds what the element stands for. Components made here are told together with all others of the scene.</summary>
    public delegate void ElementBuilder(SceneElement element, SceneObject? parent);

    /// <summary>Applies the attribute of an <c>object</c>. All objects of the scene exist by then. Throw a
    /// <see cref="FormatException"/> whose message says what is wrong.</summary>
    public delegate void AttributeApplier(SceneObject target, string value);

    private static readonly Dictionary<string, ElementBuilder> sElements = [];
    private static readonly Dictionary<string, AttributeApplier> sAttributes = [];

    public static void AddElement(string name, ElementBuilder builder) => sElements[name] = builder;

    public static void AddAttribute(string name, AttributeApplier applier) => sAttributes[name] = applier;

    internal static ElementBuilder? FindElement(string name) => sElements.GetValueOrDefault(name);

    internal static AttributeApplier? FindAttribute(string name) => sAttributes.GetValueOrDefault(name);
}
