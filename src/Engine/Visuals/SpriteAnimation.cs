namespace NightShift.Engine;

/// <summary>An animation as one sprite plays it: the speed belongs to this sprite alone.</summary>
public sealed class SpriteAnimation
{
    internal SpriteAnimation(AtlasAnimation source)
    {
        Source = source;
        FramesPerSecond = source.FramesPerSecond;
    }

    public AtlasAnimation Source { get; }

    public string Name => Source.Name;

    /// <summary>Place in the sprite's list of animations.</summary>
    public int Index => Source.Index;

    public int FrameCount => Source.Frames.Count;

    /// <summary>The frame shown now, or shown last when another animation plays.</summary>
    public int Frame { get; internal set; }

    public float FramesPerSecond { get; set; }

    /// <summary>In seconds; 0 for one that stands still.</summary>
    public float Duration => FramesPerSecond == 0 ? 0 : FrameCount / FramesPerSecond;

    public override string ToString() => Name;
}
