namespace NightShift.Engine;

/// <summary>Has pictures read from their files before they show. Without a window none is read, so none is awaited.</summary>
public static class TextureFiles
{
    private static readonly HashSet<SpriteAtlas> sVisited = [];
    private static readonly HashSet<Texture> sCounted = [];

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
    /// What everything in the scene shows next, in sight or not, and as many as fit of the pictures that cannot wait until
    /// they show.
    /// </summary>
    internal static void WantScene(long budget)
    {
        var bytes = 0L;
        foreach (var renderer in Renderer.All)
        {
            if (renderer.IsDestroyed || renderer.IsLeftOver())
                continue;
            renderer.WantTextures();
            // Also where the text is hidden: its letters were prepared for a menu that will open at once.
            if (renderer is TextMesh { Font: { } font })
                Store?.SendLetters(font);
            if (renderer is not AtlasSprite { Atlas: { } atlas } sprite)
                continue;
            // A hidden element of the HUD will come with the picture that it has asked for just now.
            if (sprite is { KeepsReady: true, IsAlive: false } && !atlas.IsKeptWhole || !sVisited.Add(atlas))
                continue;
            foreach (var page in atlas.KeptPages)
            {
                if (sCounted.Add(page) && (bytes += page.Bytes) <= budget)
                    Want(page);
            }
        }
        sVisited.Clear();
        sCounted.Clear();
    }
}
