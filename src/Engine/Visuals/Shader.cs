
namespace NightShift.Engine;

/// <summary>How a surface is coloured. The program itself is a text file below "shaders" in the content folder.</summary>
public sealed class Shader
{
    private static readonly Dictionary<string, Shader> sKnown = [];

    /// <summary>The picture times the colour, blended by its alpha.</summary>
    public static readonly Shader Transparent = Find("Unlit/Transparent");

    /// <summary>Letters, drawn from their distance fields.</summary>
    public static readonly Shader Text = Find("Text");

    private Shader(string name) => Name = name;

    public string Name { get; }

    /// <summary>Path of its file below the content folder.</summary>
    public string Path => $"shaders/{Name}.fs";

    /// <summary>Shows nothing at alpha 0, as far as is known.</summary>
    internal bool HidesWithAlpha => this == Transparent || this == Text;

    public bool Exists => Resources.Exists(Path);

    /// <summary>The shader of that name, always the same object. One without a file draws like <see cref="Transparent"/>.</summary>
    public static Shader Find(string name)
    {
        if (!sKnown.TryGetValue(name, out var shader))
            sKnown[name] = shader = new Shader(name);
        return shader;
    }

    /// <summary>As <see cref="Find"/>, but none when it has no file.</summary>
    public static Shader? Load(string name) => Find(name) is { Exists: true } found ? found : null;

    public override string ToString() => Name;
}
