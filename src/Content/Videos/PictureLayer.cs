using System.Collections.Concurrent;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>
/// A drawing or one of its animations, once or many times. Repetitions are spread over a width and come one after
/// the other, each a little different. What walks goes at an even pace; all else slows down towards each point.
/// </summary>
public sealed class PictureLayer : FilmLayer
{
    private readonly SpriteAnimation mAnimation;
    private readonly IReadOnlyList<SpriteFrame> mFrames;
    private readonly bool mWalks, mIsMirrored;
    private readonly Curve mX, mY, mSize, mStretch, mTurn, mAlpha;
    private readonly float mAcross, mLate;
    private readonly (float Place, float Delay, float Size, float Turn)[] mCopies;

    // What neither grows nor turns is painted once for the whole film.
    private readonly ConcurrentDictionary<SpriteFrame, (SKImage Image, SKPoint Corner)>? mPainted;

    public PictureLayer(RecipeLine line, float length, SpriteAnimation animation) : base(line, length)
    {
        mAnimation = animation;
        mWalks = line.Kind == "walk";
        mIsMirrored = line.Number("mirrored", 0) != 0 && !animation.IsSymmetric;
        mFrames = mIsMirrored && animation.Twins.Count > 0 ? animation.Twins : animation.Frames;
        if (line.Number("backwards", 0) != 0)
            mFrames = [.. mFrames.Reverse()];
        mX = line.Curve("x", 0);
        mY = line.Curve("y", 0);
        mSize = line.Curve("size", 1);
        mStretch = line.Curve("stretch", 1);
        mTurn = line.Curve("turn", 0);
        mAlpha = line.Curve("alpha", 1);
        mAcross = line.Number("across", 0);
        mLate = line.Number("late", 0);
        float vary = line.Number("vary", 0);
        int times = (int)line.Number("times", 1);
        var chance = new Chance(line.Word + line.Line);
        mCopies = [.. Enumerable.Range(0, times).Select(i => (
            (i + 0.5f + chance.Next() * 0.4f) / times - 0.5f, chance.Part() * mLate, chance.Near(1, vary), chance.Next() * vary * 60))];
        if (times == 1 && vary == 0 && mSize.IsSteady && mStretch.IsSteady && mTurn.IsSteady && mTurn.Smooth(0) == 0)
            mPainted = [];
    }

    protected override void Draw(SKCanvas canvas, float time, float part)
    {
        SpriteFrame frame = mFrames[(int)(time * mAnimation.Rate) % mFrames.Count];
        foreach ((float place, float delay, float scale, float lean) in mCopies)
        {
            float at = mLate > 0 ? Math.Clamp((part - delay) / (1 - mLate), 0, 1) : part;
            float opacity = Math.Clamp(mAlpha.Linear(at), 0, 1);
            if (opacity <= 0)
                continue;
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * opacity)) };
            canvas.Save();
            canvas.Translate((mWalks ? mX.Linear(at) : mX.Smooth(at)) + place * mAcross, mWalks ? mY.Linear(at) : mY.Smooth(at));
            if (mIsMirrored)
                canvas.Scale(-1, 1);
            if (mPainted is not null)
            {
                (SKImage image, SKPoint corner) = mPainted.GetOrAdd(frame, Paint);
                canvas.DrawImage(image, corner.X, corner.Y, new SKSamplingOptions(SKFilterMode.Linear), paint);
            }
            else
            {
                canvas.RotateDegrees(mTurn.Smooth(at) + lean);
                canvas.Scale(mSize.Smooth(at) * scale, mSize.Smooth(at) * scale * mStretch.Smooth(at));
                Draw(canvas, frame, paint, isClear: opacity < 1);
            }
            canvas.Restore();
        }
    }

    private static void Draw(SKCanvas canvas, SpriteFrame frame, SKPaint paint, bool isClear)
    {
        if (isClear)
            canvas.SaveLayer(paint);
        if (frame.Outline > 0)
            frame.Picture.DrawOutline(canvas, frame.Pose, frame.Outline);
        frame.Picture.Draw(canvas, frame.Pose);
        if (isClear)
            canvas.Restore();
    }

    private (SKImage, SKPoint) Paint(SpriteFrame frame)
    {
        var scale = new SKPoint(mSize.Smooth(0), mSize.Smooth(0) * mStretch.Smooth(0));
        SpritePiece piece = SpritePainter.Paint(frame, scale, mAnimation.Cell, mAnimation.Tile);
        var info = new SKImageInfo(piece.Width, piece.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        return (SKImage.FromPixelCopy(info, piece.Pixels), new SKPoint(piece.X, piece.Y));
    }
}
