using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Drool that runs from a mouth, drip after drip with pauses between them. Each drip leaves one blob on the floor.</summary>
/// <param name="drawPause">Seconds until the next drip.</param>
/// <param name="startDrip">Sounds, places and plays a drip.</param>
public sealed class DroolDrip(GraphicsSprite sprite, Func<float> drawPause, Action startDrip, Action leaveBlob)
{
    /// <summary>Where the mouth is, seen from the side (facing right), the front and the back.</summary>
    public readonly record struct Mouth(Vector2 Side, float Front, float Back);

    private const int LastFrameInTheAir = 7;
    private const float ShareCutOffSideways = 0.4f;
    private const float Depth = 0.01f;

    private Orientation8 mLastFacing;
    private float mPause;
    private float mTimeWaited;

    public GraphicsSprite Sprite => sprite;

    public bool HasLeftBlob { get; set; }

    public static Orientation8 EitherSide() => Dice.Value > 0.5f ? Orientation8.Right : Orientation8.Left;

    /// <summary>Starts a drip anew on any sprite of drool.</summary>
    public static void Play(GraphicsSprite drool, Orientation8 facing)
    {
        drool.ForceEndAnimation();
        drool.SetAnimation("Idle", facing);
    }

    /// <summary>Every frame: a turn shakes the drip off, unless told otherwise.</summary>
    public void NoticeFacing(Orientation8 facing, bool turnEndsDrip = true)
    {
        if (facing != mLastFacing && turnEndsDrip)
            sprite.SetCurrentFrame(sprite.GetNumberOfFrames() - 1);
        mLastFacing = facing;
    }

    /// <summary>Nothing if it shows already.</summary>
    public void Show()
    {
        if (sprite.IsEnabled())
            return;
        sprite.Enable();
        BeginPause();
        if (sprite.GetLastAnimationWithInfix().Length > 0 || sprite.IsAnimationDone())
            return;
        // No drip has run since the reset, so none would ever end: it starts at the end of one.
        sprite.SetAnimation("Idle");
        sprite.SetCurrentFrame(sprite.GetNumberOfFrames() - 1);
    }

    /// <summary>Nothing if it is hidden already. A drip in the air still leaves its blob.</summary>
    public void Hide()
    {
        if (!sprite.IsEnabled())
            return;
        LeaveBlobOnce();
        sprite.Disable();
    }

    public void Update()
    {
        if (!sprite.IsEnabled())
            return;
        if (sprite.IsAnimationDone())
        {
            mTimeWaited += Time.Delta;
            if (mTimeWaited >= mPause)
            {
                BeginPause();
                startDrip();
            }
        }
        if (sprite.GetCurrentFrame() > LastFrameInTheAir || sprite.IsAnimationDone())
            LeaveBlobOnce();
    }

    /// <summary>Puts the next drip at the mouth, give or take the spread, and answers the way it should face.</summary>
    public Orientation8 PlaceAt(in Mouth mouth, Orientation8 facing, float spread)
    {
        switch (facing)
        {
            case Orientation8.Right:
                sprite.Truncate(ShareCutOffSideways, OrientationBasic.Left);
                Place(Scatter(spread) + mouth.Side.X, mouth.Side.Y, new Vector3(0, 0, -Depth));
                return Orientation8.Left;
            case Orientation8.Left:
                sprite.Truncate(ShareCutOffSideways, OrientationBasic.Right);
                Place(Scatter(spread) - mouth.Side.X, mouth.Side.Y, new Vector3(0, 0, -Depth));
                return Orientation8.Right;
            case Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft:
                sprite.UnTruncate();
                Place(0, Scatter(spread) + mouth.Back, new Vector3(0, Scatter(spread), Depth));
                return EitherSide();
            case Orientation8.Default:
                return Orientation8.Right;
            default:
                sprite.UnTruncate();
                Place(0, mouth.Front, new Vector3(0, 0, -Depth));
                return EitherSide();
        }
    }

    /// <summary>The same for a body that is drawn from the front whichever way it faces.</summary>
    public Orientation8 PlaceInTheMiddle()
    {
        sprite.SetOffset(Vector3.Zero);
        return Orientation8.Right;
    }

    private static float Scatter(float spread) => spread - 2 * spread * Dice.Value;

    private void Place(float x, float y, Vector3 localPosition)
    {
        sprite.SetOffset(new Vector3(x, y, 0));
        sprite.Transform.LocalPosition = localPosition;
    }

    private void BeginPause()
    {
        mTimeWaited = 0;
        mPause = drawPause();
        HasLeftBlob = false;
    }

    private void LeaveBlobOnce()
    {
        if (!HasLeftBlob)
            leaveBlob();
        HasLeftBlob = true;
    }
}
