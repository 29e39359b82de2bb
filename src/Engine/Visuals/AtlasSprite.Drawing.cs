using System.Numerics;

namespace NightShift.Engine;

public sealed partial class AtlasSprite
{
    /// <summary>Far from 0, which tells a shader that there is no waterline.</summary>
    private const float ReachAtWaterline = 10000;

    // Frames are read this far ahead.
    private const float SecondsAhead = 0.25f;
    private const int MostFramesAhead = 8;

    private const float TraceStrength = 0.55f;

    private Texture? mLastPage;
    private Vector2 mSize;
    private float mKeptLeft = 1, mKeptRight = 1, mKeptTop = 1, mKeptBottom = 1;

    /// <summary>
    /// Drawn size of the cell of the first animation. The others keep their proportion to it, so that a wide animation stays wide.
    /// Until it is set, everything has the size it was painted in.
    /// </summary>
    public Vector2 Size
    {
        get => mSize == default ? PaintedSize : mSize;
        set => mSize = value;
    }

    public float Width
    {
        get => Size.X;
        set => Size = new(value, Size.Y);
    }

    public float Height
    {
        get => Size.Y;
        set => Size = new(Size.X, value);
    }

    /// <summary>Moves the drawing without the object.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>How high above the object's place water would stand, for shaders that show it. None: it would cover all.</summary>
    public float? Waterline { get; set; }

    public bool IsMirroredX { get; set; }

    public bool IsMirroredY { get; set; }

    /// <summary>Cuts from the left edge and keeps that part of the whole width; 1 keeps all.</summary>
    public void TruncateLeft(float kept) => mKeptLeft = Math.Clamp(kept, 0, 1);

    public void TruncateRight(float kept) => mKeptRight = Math.Clamp(kept, 0, 1);

    public void TruncateTop(float kept) => mKeptTop = Math.Clamp(kept, 0, 1);

    public void TruncateBottom(float kept) => mKeptBottom = Math.Clamp(kept, 0, 1);

    public void RemoveTruncation() => mKeptLeft = mKeptRight = mKeptTop = mKeptBottom = 1;

    protected override Material? DefaultMaterial => mAtlas?.Material;

    internal override float SortDepth => Transform.World.M43 + Offset.Z;

    protected override Bounds LocalBounds
    {
        get
        {
            if (Shown is not { } shown)
                return default;
            var (left, top, right, bottom) = KeptCell(shown.Source);
            var stretch = Stretch;
            var a = Place(shown.Source, left, top, stretch);
            var b = Place(shown.Source, right, bottom, stretch);
            return new(Vector3.Min(a, b), Vector3.Max(a, b));
        }
    }

    private SpriteAnimation? Shown => Current ?? First;

    private SpriteAnimation? First => mFirst ??= Find(Animation) ?? (mAnimations.Length > 0 ? GetAnimation(0) : null);

    private Vector2 PaintedSize =>
        First is { } first ? new Vector2(first.Source.CellWidth, first.Source.CellHeight) / mAtlas!.Scale : Vector2.Zero;

    /// <summary>Shows faintly behind what plays: for what blinks and must not be lost from sight meanwhile.</summary>
    public SpriteAnimation? Trace { get; set; }

    public override void Draw(DrawList list)
    {
        if (Trace is { } trace)
            Draw(list, trace, TraceStrength);
        if (Shown is { } shown)
            Draw(list, shown, 1);
    }

    private void Draw(DrawList list, SpriteAnimation shown, float strength)
    {
        if (shown.FrameCount == 0 || SharedMaterial is not { } material)
            return;
        var frame = FramesOf(shown)[Math.Min(shown.Frame, shown.FrameCount - 1)];
        if (mAtlas!.PageOf(frame) is not { } page)
            return;
        if (page != mLastPage)
        {
            mLastPage = page;
            WantFramesFromNow(shown);
        }

        var (left, top, right, bottom) = KeptCell(shown.Source);
        left = Math.Max(left, frame.OffsetX);
        top = Math.Max(top, frame.OffsetY);
        right = Math.Min(right, frame.OffsetX + frame.Width);
        bottom = Math.Min(bottom, frame.OffsetY + frame.Height);
        if (left >= right || top >= bottom)
            return;

        // All pages count as one picture: only a foreign picture in the material replaces it.
        var texture = material.MainTexture is { } own && own.File?.PageStart is null && !mAtlas.Pages.Contains(own) ? own : page;
        var perPixel = new Vector2(1f / page.Width, 1f / page.Height) * material.MainTextureScale;
        var first = OnPage(left, top) * perPixel + material.MainTextureOffset;
        var last = OnPage(right, bottom) * perPixel + material.MainTextureOffset;
        var color = ColorOf(material);
        var packed = Pack(color.WithAlpha(color.A * strength));
        var cell = Vertex.PackFrame(
            (float)frame.X / page.Width, (float)frame.Y / page.Height,
            (float)(frame.X + frame.Width) / page.Width, (float)(frame.Y + frame.Height) / page.Height);

        var world = Transform.World;
        // Turned by 180 degrees about y, as many things on the screen are, a sprite still reads the right way round.
        if (world.M33 < 0)
            (world.M11, world.M12, world.M13) = (-world.M11, -world.M12, -world.M13);

        var stretch = Stretch;
        var corners = list.AddQuads(material, texture, 1);
        corners[0] = Corner(left, top, first.X, first.Y);
        corners[1] = Corner(right, top, last.X, first.Y);
        corners[2] = Corner(right, bottom, last.X, last.Y);
        corners[3] = Corner(left, bottom, first.X, last.Y);

        Vector2 OnPage(float x, float y) => new(
            frame.X + (frame.IsTurned ? frame.OffsetX + frame.Width - x : x - frame.OffsetX), frame.Y + y - frame.OffsetY);

        Vertex Corner(float x, float y, float u, float v)
        {
            var place = Place(shown.Source, x, y, stretch);
            return new()
            {
                Position = Vector3.Transform(place, world),
                Uv = new(u, v),
                Reach = Waterline is { } line ? ReachAtWaterline + Vector3.TransformNormal(place, world).Y - line : 0,
                Color = packed,
                Frame = cell,
            };
        }
    }

    internal override void WantTextures()
    {
        if ((IsAlive || KeepsReady) && Shown is { FrameCount: > 0 } shown)
            WantFramesFromNow(shown);
    }

    private void WantFramesFromNow(SpriteAnimation shown)
    {
        var frames = FramesOf(shown);
        var ahead = IsPlaying ? Math.Clamp((int)(shown.FramesPerSecond * SecondsAhead), 1, MostFramesAhead) : 0;
        for (var i = 0; i <= Math.Min(ahead, frames.Count - 1); i++)
        {
            var frame = shown.Frame + (mRun == Run.Backward ? -i : i);
            if (shown.Source.Loops || frame >= 0 && frame < frames.Count)
                TextureFiles.Want(mAtlas!.PageOf(frames[(frame + frames.Count) % frames.Count]));
        }
    }

    private IReadOnlyList<AtlasFrame> FramesOf(SpriteAnimation shown) => IsMirroredX ? shown.Source.Twins : shown.Source.Frames;

    private (float Left, float Top, float Right, float Bottom) KeptCell(AtlasAnimation animation) => (
        animation.CellWidth * (1 - mKeptLeft), animation.CellHeight * (1 - mKeptTop),
        animation.CellWidth * mKeptRight, animation.CellHeight * mKeptBottom);

    /// <summary>World units of a painted pixel.</summary>
    private Vector2 Stretch => mSize == default || PaintedSize is not { X: > 0, Y: > 0 } painted
        ? new Vector2(1 / mAtlas!.Scale)
        : mSize / painted / mAtlas!.Scale;

    private Vector3 Place(AtlasAnimation animation, float x, float y, Vector2 stretch)
    {
        var place = new Vector2(x - animation.PivotX, animation.PivotY - y) * stretch;
        return new Vector3(IsMirroredX ? -place.X : place.X, IsMirroredY ? -place.Y : place.Y, 0) + Offset;
    }
}
