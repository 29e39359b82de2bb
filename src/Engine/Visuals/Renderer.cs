namespace NightShift.Engine;

/// <summary>
/// Something that shows. <see cref="Component.Enabled"/> switches it; a camera shows it when its mask has the object's layer.
/// </summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> sAll = [];
    private static bool sHasGarbage;

    private int mLastScene = Scenes.Changes;
    private Material? mMaterial;
    private bool mHasOwnMaterial;

    protected Renderer() => sAll.Add(this);

    /// <summary>Multiplied with the colour of the material.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Adds its light to what lies behind instead of covering it: for glows.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>Shows only between these heights of the world. For what is made of upright rectangles: texts, sprites, quads.</summary>
    public (float Bottom, float Top)? Cut { get; set; }

    /// <summary>The same from side to side.</summary>
    public (float Left, float Right)? CutSides { get; set; }

    /// <summary>The material as it is, perhaps used by others too.</summary>
    public Material? SharedMaterial
    {
        get => mMaterial ?? DefaultMaterial;
        set
        {
            mMaterial = value;
            mHasOwnMaterial = false;
        }
    }

    /// <summary>A material of this renderer alone: the first access copies the shared one.</summary>
    public Material Material
    {
        get
        {
            if (mHasOwnMaterial)
                return mMaterial!;
            mMaterial = SharedMaterial is { } shared
                ? new Material(shared) { Name = $"{shared.Name} (Instance)" }
                : new Material(Shader.Transparent);
            mHasOwnMaterial = true;
            return mMaterial;
        }
        set => SharedMaterial = value;
    }

    /// <summary>Box around what is drawn, in the world; right at once, also while nothing shows.</summary>
    public Bounds Bounds => LocalBounds.Transformed(Transform.World);

    protected abstract Bounds LocalBounds { get; }

    /// <summary>What it draws with until a material is set.</summary>
    protected virtual Material? DefaultMaterial => null;

    internal static List<Renderer> All => sAll;

    /// <summary>Depth in the world: what lies nearer to the camera covers the rest.</summary>
    internal virtual float SortDepth => Transform.World.M43;

    /// <summary>So transparent that it need not be drawn.</summary>
    internal bool IsInvisible => Color.A <= 0 || SharedMaterial is { } material && material.Shader.HidesWithAlpha && material.Color.A <= 0;

    /// <summary>Adds its surface, in world coordinates.</summary>
    public abstract void Draw(DrawList list);

    /// <summary>It has outlived an earlier scene and has not shown in this one: a face, say, that may never speak again.</summary>
    internal bool IsLeftOver()
    {
        if (IsAlive)
            mLastScene = Scenes.Changes;
        return mLastScene != Scenes.Changes && this is not (AtlasSprite { KeepsReady: true } or TextMesh);
    }

    /// <summary>Asks for the pictures that it will draw with next.</summary>
    internal virtual void WantTextures() => TextureFiles.Want(mMaterial?.MainTexture);

    private protected Color ColorOf(Material material) => Color * material.Color;

    private protected uint Pack(Color color)
    {
        var packed = color.ToPremultiplied();
        return IsAdditive ? packed & 0x00ffffff : packed;
    }

    /// <summary>Between frames: forgets what was destroyed.</summary>
    internal static void Sweep()
    {
        if (!sHasGarbage)
            return;
        sHasGarbage = false;
        sAll.RemoveAll(r => r.IsDestroyed);
    }

    protected internal override void OnAliveChanged() => sHasGarbage |= IsDestroyed;
}
