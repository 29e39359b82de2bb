namespace NightShift.Engine;

/// <summary>Pictures on their way from their files. Without a window none is read, so none is awaited.</summary>
public static class TextureFiles
{
    /// <summary>Tells a window which picture will soon be needed.</summary>
    internal static event Action<Texture>? Wanted;

    /// <summary>Some have not arrived yet: what needs them would appear late.</summary>
    public static bool AreComing { get; internal set; }

    internal static void Want(Texture texture) => Wanted?.Invoke(texture);
}
