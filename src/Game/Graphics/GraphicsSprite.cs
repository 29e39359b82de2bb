using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One animated sprite of a level object.</summary>
public partial class GraphicsSprite : GraphicsComponent
{
    /// <summary>A non-looping animation has played to its end.</summary>
    public bool animationDone;

    private Vector2 mSize;

    public Renderer? GetRenderer() => GetComponent<Renderer>();

    public void SetAnimation(string aAnimation) => SetAnimation(aAnimation, Orientation8.Default, SpriteNamesOrientationMode.None);

    public void SetAnimation(string aAnimation, Orientation8 aOrientation, SpriteNamesOrientationMode aMode) { }

    public bool HasAnimation(string aAnimation) => false;

    public void ForceEndAnimation() { }

    public int GetCurrentFrame() => 0;

    public void SetSize(float aX, float aY) => mSize = new Vector2(aX, aY);

    public void SetSize(Vector2 aSize) => mSize = aSize;

    public Vector2 GetSize() => mSize;

    public void SetOffset(Vector3 aOffset) => defaultOffset = aOffset;

    public void Truncate(float aPerc, OrientationBasic aDirection) { }

    public void UnTruncate() { }

    public GraphicsShaderMode mGraphicsShaderMode;

    public Vector3 defaultOffset;

    /// <summary>The art faces right; mirrored it faces left.</summary>
    public bool defaultSpritesSidesDirectionIsRight = true;

    public bool mIsDoingTurnAnimation;
    public bool mLastLoopReverse;

    /// <summary>The animation before the one that plays.</summary>
    public string mLastAnimation = "";

    public void SetAnimation(string aAnimation, Orientation8 aOrientation) =>
        SetAnimation(aAnimation, aOrientation, SpriteNamesOrientationMode.XUpDown);

    public void SetAnimation(
        string aAnimation, Orientation8 aOrientation, SpriteNamesOrientationMode aMode, LogicInGame aFollowed) =>
        SetAnimation(aAnimation, aOrientation, aMode);

    public void SetAnimation(
        string aAnimation, Orientation8 aOrientation, bool aLoopReverse, SpriteNamesOrientationMode aMode) =>
        SetAnimation(aAnimation, aOrientation, aMode);

    public void SetAnimation(
        string aAnimation, int aStartFrame, Orientation8 aOrientation, bool aLoopReverse, SpriteNamesOrientationMode aMode) =>
        SetAnimation(aAnimation, aOrientation, aMode);

    public string GetCurrentAnimation() => "";

    public void SetCurrentFrame(int aFrame) { }

    public int GetNumberOfFrames() => 0;

    public void ForceUpdateOffset() { }

    public void SetStringToRemoveForTurns(string aText) { }

    public void SetSpriteTurnMode(SpriteTurnMode aMode) { }

    public void SetAllowInvertedXOnUpDownForTurns() { }

    public void SetTurnDownAnimationHasMiddleFrame() { }

    public string defaultAnimation = "";

    public float GetWidth() => mSize.X;

    public float GetHeight() => mSize.Y;

    public Vector3 GetOffset() => Vector3.Zero;
}
