namespace NightShift.Engine;

/// <summary>Has pictures read from their files before they show. Without a window none is read, so none is awaited.</summary>
public static class TextureFiles
{
    private static readonly HashSet<SpriteAtlas> sAtlases = [];

    /// <summary>The window's pictures.</summary>
    internal static GpuTextures? Store { get; set; }

    /// <summary>
    /// Asks for what the scene will show first, and answers whether some of it is still being read. Never in a rehearsal, which
    /// must take the same frames every time.
    /// </summary>
    public static bool AreComing() => Store?.FetchScene() == true && Time.HasWindow;

    internal static void Want(Texture? texture)
    {
        if (texture?.File is not null)
            Store?.Want(texture);
    }

    /// <summary>
    /// What everything in the scene shows next, in sight or not, and as many as fit of the large pictures that it could show at
    /// any time.
    /// </summary>
    internal static void WantScene(long budget)
    {
        foreach (var renderer in Renderer.All)
        {
            if (renderer.IsDestroyed)
                continue;
            renderer.WantTextures();
            if (renderer is AtlasSprite { Atlas: { } atlas })
                sAtlases.Add(atlas);
        }
        var bytes = 0L;
        foreach (var atlas in sAtlases)
        {
            foreach (var page in atlas.LargeOpenings)
            {
                if ((bytes += page.Bytes) <= budget)
                    Want(page);
            }
        }
        sAtlases.Clear();
    }
}
