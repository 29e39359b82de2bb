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

    public Vector2 GetSize() => mSize;

    public void SetOffset(Vector3 aOffset) { }

    public void Truncate(float aPerc, OrientationBasic aDirection) { }

    public void UnTruncate() { }

    public GraphicsShaderMode mGraphicsShaderMode;
}
