namespace NightShift.Engine;

// Its animations by name, for callers who don't care whether they have one sprite or a composite.
public sealed partial class AtlasSprite : IAnimated
{
    public string CurrentName => Current?.Name ?? "";

    public string? NextName => Current is { } current ? GetAnimation((current.Index + 1) % AnimationCount).Name : null;

    public int Frame => Current?.Frame ?? 0;

    public bool Has(string name) => Find(name) is not null;

    public bool HasStartingWith(string text) => FindByPrefix(text) is not null;

    public int FrameCountOf(string name) => Find(name)?.FrameCount ?? 0;

    public float DurationOf(string name) => Find(name)?.Duration ?? 0;

    public void SetDuration(string name, float seconds)
    {
        if (Find(name) is { } animation && seconds > 0)
            animation.FramesPerSecond = animation.FrameCount / seconds;
    }

    public void SetMirroring(bool mirrorX, bool mirrorY) => (IsMirroredX, IsMirroredY) = (mirrorX, mirrorY);

    public void SetFrameShown(Action<AtlasSprite, int>? callback) => FrameShown = callback;

    /// <summary>After the end: what the last step had left over.</summary>
    internal float SecondsPastEnd => Current is { FramesPerSecond: > 0 } current ? mFrameTime / current.FramesPerSecond : 0;
}
