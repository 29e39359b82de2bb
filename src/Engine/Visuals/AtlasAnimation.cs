namespace NightShift.Engine;

/// <summary>An animation as its atlas holds it. Its cell and the pivot in it, from the top left corner, are in pixels.</summary>
public sealed class AtlasAnimation(
    string name, int index, float framesPerSecond, bool loops, float cellWidth, float cellHeight, float pivotX, float pivotY)
{
    private readonly List<AtlasFrame> mFrames = [];
    private readonly List<AtlasFrame> mTwins = [];

    public string Name => name;

    public int Index => index;

    public float FramesPerSecond => framesPerSecond;

    public bool Loops => loops;

    public float CellWidth => cellWidth;

    public float CellHeight => cellHeight;

    public float PivotX => pivotX;

    public float PivotY => pivotY;

    public IReadOnlyList<AtlasFrame> Frames => mFrames;

    /// <summary>What to mirror instead of each frame, so that the light stays on its side. A frame that needs none is its own twin.</summary>
    public IReadOnlyList<AtlasFrame> Twins => mTwins;

    internal void Add(AtlasFrame frame, AtlasFrame? twin = null)
    {
        mFrames.Add(frame);
        mTwins.Add(twin ?? frame);
    }

    internal void SetLastTwin(AtlasFrame twin) => mTwins[^1] = twin;
}
