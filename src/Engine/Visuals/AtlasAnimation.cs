namespace NightShift.Engine;

/// <summary>An animation as its atlas holds it. Its cell and the pivot in it, from the top left corner, are in pixels.</summary>
public sealed class AtlasAnimation(
    string name, int index, float framesPerSecond, bool loops, float cellWidth, float cellHeight, float pivotX, float pivotY)
{
    private readonly List<AtlasFrame> mFrames = [];

    public string Name => name;

    public int Index => index;

    public float FramesPerSecond => framesPerSecond;

    public bool Loops => loops;

    public float CellWidth => cellWidth;

    public float CellHeight => cellHeight;

    public float PivotX => pivotX;

    public float PivotY => pivotY;

    public IReadOnlyList<AtlasFrame> Frames => mFrames;

    internal void Add(AtlasFrame frame) => mFrames.Add(frame);
}
