using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Size, offset and truncation: a sprite cut back from one edge serves as a bar, a liquid, or something that sinks.
public partial class GraphicsSprite
{
    public Vector3 defaultOffset;
    private float defaultWidth;
    private float defaultHeight;
    private float spriteWidth;
    private float spriteHeight;

    /// <summary>0: nothing is cut off.</summary>
    private float mTruncatePerc;
    private OrientationBasic mTruncateDirection;

    public void SetSize(Vector2 aSize, bool aIgnoreTurnSizes = false)
    {
        foreach (var follower in mSpritesToFollow)
            follower.SetSize(aSize, aIgnoreTurnSizes);
        ApplySize(aSize, aIgnoreTurnSizes);
        if (mTruncatePerc > 0)
            Truncate(mTruncatePerc, mTruncateDirection);
        else
            UnTruncate();
    }

    /// <summary>Unlike the other form it leaves a truncation as it is.</summary>
    public void SetSize(float x, float y, bool aIgnoreTurnSizes = false)
    {
        foreach (var follower in mSpritesToFollow)
            follower.SetSize(x, y, aIgnoreTurnSizes);
        ApplySize(new Vector2(x, y), aIgnoreTurnSizes);
    }

    public void SetWidth(float w)
    {
        foreach (var drawn in subSprites)
            drawn.Size = new Vector2(w, GetHeight());
        spriteWidth = w;
        foreach (var follower in mSpritesToFollow)
            follower.SetWidth(w);
    }

    public void SetHeight(float h)
    {
        foreach (var drawn in subSprites)
            drawn.Size = new Vector2(GetWidth(), h);
        spriteHeight = h;
        foreach (var follower in mSpritesToFollow)
            follower.SetHeight(h);
    }

    /// <summary>One frame of shrinking by so many units a second; hidden once it is lower than the least height.</summary>
    public void Shrink(float aPerSecond, float aLeastHeight)
    {
        var step = aPerSecond * Time.Delta;
        SetSize(spriteWidth - step, spriteHeight - step * spriteWidth / spriteHeight);
        if (spriteHeight < aLeastHeight)
            Disable();
    }

    public Vector2 GetSize() => new(spriteWidth, spriteHeight);

    public float GetWidth() => sprite != null ? sprite.Width : spriteWidth;

    public float GetHeight() => sprite != null ? sprite.Height : spriteHeight;

    public void SetDefaultSizes()
    {
        defaultWidth = spriteWidth;
        defaultHeight = spriteHeight;
    }

    public void ResetLevelToDefaultDimensions()
    {
        if (!mIsCompositeSprite)
        {
            SetWidth(defaultWidth);
            SetHeight(defaultHeight);
        }
        foreach (var follower in mSpritesToFollow)
            follower.ResetLevelToDefaultDimensions();
    }

    /// <summary>Shows with the next animation, or with <see cref="ForceUpdateOffset"/>.</summary>
    public void SetOffset(Vector3 aOffset)
    {
        defaultOffset = aOffset;
        foreach (var follower in mSpritesToFollow)
            follower.SetOffset(aOffset);
    }

    public Vector3 GetOffset() => defaultOffset;

    public void ForceUpdateOffset()
    {
        UpdateOffset(mLastInvertedX, mLastInvertedY);
        foreach (var follower in mSpritesToFollow)
            follower.ForceUpdateOffset();
    }

    /// <summary>Cuts that share off one side.</summary>
    public void Truncate(float aPerc, OrientationBasic aDirection)
    {
        mTruncatePerc = aPerc;
        mTruncateDirection = aDirection;
        foreach (var drawn in subSprites)
            Cut(drawn, 1 - aPerc, aDirection);
        if (mExcludeTruncateFromFollow)
            return;
        foreach (var follower in mSpritesToFollow)
            follower.Truncate(aPerc, aDirection);
    }

    public void UnTruncate()
    {
        mTruncatePerc = 0;
        foreach (var drawn in subSprites)
            drawn.RemoveTruncation();
        if (mExcludeTruncateFromFollow)
            return;
        foreach (var follower in mSpritesToFollow)
            follower.UnTruncate();
    }

    // A cut from above or below makes the sides whole again, and the other way round.
    private static void Cut(AtlasSprite drawn, float kept, OrientationBasic direction)
    {
        if (direction is OrientationBasic.Up or OrientationBasic.Down)
        {
            drawn.TruncateLeft(1);
            drawn.TruncateRight(1);
        }
        else
        {
            drawn.TruncateTop(1);
            drawn.TruncateBottom(1);
        }
        switch (direction)
        {
            case OrientationBasic.Up:
                drawn.TruncateTop(kept);
                break;
            case OrientationBasic.Down:
                drawn.TruncateBottom(kept);
                break;
            case OrientationBasic.Left:
                drawn.TruncateLeft(kept);
                break;
            case OrientationBasic.Right:
                drawn.TruncateRight(kept);
                break;
        }
    }

    private void ApplySize(Vector2 size, bool ignoreTurnSizes)
    {
        if (!ignoreTurnSizes)
            mSizeUp = mSizeDown = mSizeX = size;
        foreach (var drawn in subSprites)
            drawn.Size = size;
        spriteWidth = size.X;
        spriteHeight = size.Y;
    }

    private void UpdateOffset(bool invertedX, bool invertedY)
    {
        var offset = new Vector3(
            invertedX && includeOffsetWhenTurningX ? -defaultOffset.X : defaultOffset.X,
            invertedY && includeOffsetWhenTurningY ? -defaultOffset.Y : defaultOffset.Y,
            defaultOffset.Z);
        foreach (var drawn in subSprites)
            drawn.Offset = offset;
    }
}
