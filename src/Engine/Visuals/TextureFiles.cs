namespace NightShift.Engine;

/// <summary>Tells a window, if there is one, which pictures will soon be needed.</summary>
internal static class TextureFiles
{
    internal static event Action<Texture>? Wanted;

    internal static void Want(Texture texture) => Wanted?.Invoke(texture);
}
