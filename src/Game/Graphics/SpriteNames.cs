namespace NightShift.Game;

/// <summary>
/// Animation names with a facing or a turn added. Sprites are asked for them every frame,
/// so each is put together only once.
/// </summary>
public static class SpriteNames
{
    private static readonly Dictionary<(string, string), string> sNames = [];

    public static string Get(string animation, string suffix)
    {
        if (suffix.Length == 0)
            return animation;
        if (!sNames.TryGetValue((animation, suffix), out var name))
            sNames[(animation, suffix)] = name = animation + suffix;
        return name;
    }

    /// <summary>The name without a part of it, "IdleTurnUR" instead of "IdleHablandoTurnUR".</summary>
    public static string Without(string animation, string part)
    {
        if (part.Length == 0)
            return animation;
        if (!sNames.TryGetValue((animation, "-" + part), out var name))
            sNames[(animation, "-" + part)] = name = animation.Replace(part, "");
        return name;
    }
}
