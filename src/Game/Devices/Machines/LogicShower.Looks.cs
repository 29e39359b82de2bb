/*
 * Draws the shower: it picks the sprites that match its facing, builds the tall and medium
 * variants from two cut sprites, and plays the animations. FindSprites has to run first, since the
 * other methods work on the arrays and the wire that it fills. After that SetNewOrientation
 * decides which sprites can be seen, while the state code calls SetShowerAnimation and asks
 * IsAnimationDone whether a turn has ended.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Three sprites for each way it can face. All six play, also the hidden ones: the first tells the time.
public partial class LogicShower
{
    private const string Turning = "Opening";

    /// <summary>It works, but is neither seen nor heard.</summary>
    public bool mIsInvisible;

    /// <summary>Its head hangs much higher, or a little, on a second piece of pipe.</summary>
    public bool mIsUpShower;
    public bool mIsMediumShower;

    // Such a shower is drawn in two pieces: how far each is shifted, and what share of it is cut off.
    public float TallShift = -178;
    public float TallCut = 0.285f;
    public float MediumShift = -98;
    public float MediumCut = 0.128f;
    public float HeadShift = -70;
    /// <summary>
    /// This share comes off the bottom, the other two off the top: 0.91 leaves only the top 9
    /// percent of the second sprite.
    /// </summary>
    public float HeadCut = 0.91f;

    public EWireOption mWireOption;

    private GraphicsSprite mSpriteUp = null!;
    private GraphicsSprite mSpriteUp2 = null!;
    private GraphicsSprite[] mUprightSprites = [];
    private GraphicsSprite[] mSidewaysSprites = [];
    private GraphicsSprite mWireSpriteUp = null!;
    private GraphicsSprite mWireSpriteX = null!;
    private DeviceWire mWire;
    private string mLastAnimation = "";

    private bool IsTall => mIsUpShower || mIsMediumShower;

    private string ButtonFamily => WorksWhilePressed ? "Memory" : "Binary";

    public bool IsAnimationDone() => mSpriteUp.IsAnimationDone();

    public string GetCurrentAnimation() => mSpriteUp.GetCurrentAnimation();

    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        base.SetRotationFromOrientation(aOrientation, aGraphics, aPhysics);
        // Before FindSprites has filled the arrays, SetNewOrientation would touch sprites and a
        // wire that do not exist yet.
        if (mUprightSprites.Length > 0)
            SetNewOrientation(aOrientation);
    }

    private void FindSprites()
    {
        mSpriteUp = Find("Up");
        mSpriteUp2 = Find("Up2");
        mUprightSprites = [mSpriteUp, Find("Down")];
        mSidewaysSprites = [Find("X"), Find("XOver"), Find("XAir")];
        mWireSpriteUp = Find("Up", "Wire");
        mWireSpriteX = Find("X", "Wire");
        mWire = new DeviceWire(IsSideways(InitialOrientation) ? mWireSpriteX : mWireSpriteUp, mWireOption);
        if (!IsTall)
            return;
        // With both flags set, mIsUpShower wins here and in the cut below.
        Part<GraphicsTileSync>("GraphicsParentUp").Offset.Y = mIsUpShower ? TallShift : MediumShift;
        Part<GraphicsTileSync>("GraphicsParentUp2").Offset.Y = HeadShift;
        mSpriteUp.Truncate(mIsUpShower ? TallCut : MediumCut, OrientationBasic.Up);
        mSpriteUp2.Truncate(HeadCut, OrientationBasic.Down);
    }

    private GraphicsSprite Find(string parent, string name = "Sprite")
    {
        var sprite = Part<GraphicsSprite>($"GraphicsParent{parent}/GraphicsScaler/{name}");
        sprite.Owner.Parent!.Transform.LocalAngles = Vector3.Zero;
        return sprite;
    }

    private void SetNewOrientation(Orientation8 facing)
    {
        foreach (var sprite in mUprightSprites)
            sprite.SetEnabled(!mIsInvisible && !IsSideways(facing));
        foreach (var sprite in mSidewaysSprites)
            sprite.SetEnabled(!mIsInvisible && IsSideways(facing));
        mSpriteUp2.SetEnabled(IsTall);
        mWireSpriteUp.Disable();
        mWireSpriteX.Disable();
        mWire.Lay();
    }

    private void SetShowerAnimation(string animation, bool isForwards = false)
    {
        // UpdateDisconnected asks for the same name again and again, which must not restart the
        // sprites. Only the name is compared, not the direction: a turn that follows one the other
        // way starts because "Open" or "Closed" was played in between.
        if (animation == mLastAnimation)
            return;
        mLastAnimation = animation;
        if (mSpriteUp2.IsEnabled())
            Play(mSpriteUp2);
        foreach (var sprite in mUprightSprites)
            Play(sprite);
        foreach (var sprite in mSidewaysSprites)
            Play(sprite);

        void Play(GraphicsSprite sprite)
        {
            sprite.ForceEndAnimation();
            sprite.SetAnimation(animation, Orientation8.Right, !isForwards, SpriteNamesOrientationMode.NoInfixButOrientate);
        }
    }

    /// <summary>
    /// Every other value, Default included, uses the upright sprites.
    /// </summary>
    private static bool IsSideways(Orientation8 facing) => facing is Orientation8.Right or Orientation8.Left;
}
