namespace NightShift.Engine;

/// <summary>The named layers that sort objects for physics, queries and cameras. The game names them once at start.</summary>
public static class Layers
{
    public const int Count = 32;

    private static readonly string?[] sNames = new string?[Count];

    public static void Define(params ReadOnlySpan<string> names)
    {
        Array.Clear(sNames);
        for (var i = 0; i < names.Length; i++)
            sNames[i] = names[i];
    }

    /// <summary>The layer's number, or -1 when no layer has that name.</summary>
    public static int Find(string name) => Array.IndexOf(sNames, name);

    /// <summary>One bit for each named layer; unknown names add nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            if (Find(name) is >= 0 and var layer)
                mask |= 1 << layer;
        }
        return mask;
    }
}
