/*
 * Plays the sprites of one flooded tile: its body, the strip on the wall, the shock and the
 * bubbles. The Enter methods of the states start the animations here, and LateUpdateComponent then
 * keeps the over and shock sprites on the body and refreshes the door cut. Start orientation, left
 * or right variant and the over-sprite flag are stored in fields, so they have to be set before
 * the state that reads them is entered. A shut door on the tile hides the strip, whatever the
 * state asks for.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The floor's material is the water itself; sprites add the churning, the water against the wall behind, and bubbles.
public partial class LogicWater
{
    /// <summary>
    /// Filling picks any of these at random; draining uses only the first, played backwards.
    /// </summary>
    private static readonly string[] sWallStarts = ["ParedStart1", "ParedStart2", "ParedStart3"];
    private static readonly string[] sWallIdles = ["ParedIdle1", "ParedIdle2", "ParedIdle3"];

    /// <summary>Larger is slower.</summary>
    public float mAnimationSpeedFactor = 1.85f;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mSpriteOver = null!;
    private GraphicsSprite mSpriteBubbles = null!;
    private DoorCut mDoorCut = null!;

    /// <summary>Left or right, so that neighbours do not look alike.</summary>
    private Orientation8 mAnimationOrientation;

    /// <summary>The way it came.</summary>
    private Orientation8 mStartOrientation;

    /// <summary>The first of a sea gate.</summary>
    private bool mIsStartWater;

    /// <summary>Something solid stands on the tile above.</summary>
    private bool mEnableSpriteOver;

    /// <summary>
    /// Lets UpdateWaterIdle ask for the strip's idle animation once per fill. Starting to fill and
    /// becoming full both clear it.
    /// </summary>
    private bool mHasSetIdleAnimation;

    /// <summary>
    /// Rolled again at each read, so two sprites differ a little. With the factor at 1.85 it is
    /// 1.184 seconds, give or take 0.05.
    /// </summary>
    private float IdleTime => AddRandomSize(0.1f) + mAnimationSpeedFactor * 0.64f;

    /// <summary>
    /// With the factor at 1.85 this is 0.444 seconds, give or take 0.0175.
    /// </summary>
    private float SeaGateIdleTime => AddRandomSize(0.035f) + mAnimationSpeedFactor * 0.24f;

    /// <summary>
    /// An offset centred on zero rather than a size: with Dice.Value between 0 and 1, an aSize of
    /// 100 gives -50 to 50.
    /// </summary>
    public static float AddRandomSize(float aSize) => (Dice.Value - 0.5f) * aSize;

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mSpriteOver.IsEnabled())
            mSpriteOver.Transform.Position = mSprite.Transform.Position;
        if (mSpriteShock.IsEnabled())
            mSpriteShock.Transform.Position = mSprite.Transform.Position;
        // The door can move while the state stays the same, so the cut is worked out here too and
        // not only on entering a state.
        ReCheckPasilloFlooded();
        CheckTruncate();
    }

    public void SetWaterParams(Orientation8 aStartOrientation, bool aIsStartWater) =>
        (mStartOrientation, mIsStartWater) = (aStartOrientation, aIsStartWater);

    public void RandomizeSize() => mAnimationOrientation = Dice.Value > 0.5f ? Orientation8.Right : Orientation8.Left;

    public void SetOverSpriteEnabled(bool aIsEnabled) => mEnableSpriteOver = aIsEnabled;

    public void SetIsEnterVentilationUp() => mDoorCut.IsBehindGrate = true;

    public void InitIsEnterWaterUpOrOverDoor() => mDoorCut.LookAround(GetCurrentTile());

    public bool HasToDisableDueToVentilationTile() => mDoorCut.IsHiddenInDuct(GetCurrentTile());

    public void CheckTruncate() => mDoorCut.Update(State == LogicWaterState.Start, mStartOrientation);

    public bool NeedsToEnableOverSprite(Tile aTile)
    {
        // With no tile above, the edge counts as a wall and the strip is shown.
        if (mTilemapModule.GetTile(aTile, 0, 1) is not { } above)
            return true;
        if (IsOpenToWater(above) || mTileZonesController.IsEnergyDoorTile(above) || mTileZonesController.IsTerminalNotDown(above))
            return false;
        // A door tile gets the strip only while it is shut; a tile without a door gets it here at
        // once.
        return !mTileZonesController.IsDoorTile(aTile) || IsShut(aTile);
    }

    public void ChangeStartOrientation(Orientation8 aOrientation)
    {
        mIsStartWater = true;
        // Down and Left give the left variant, every other value the right one.
        mAnimationOrientation = aOrientation is Orientation8.Down or Orientation8.Left ? Orientation8.Left : Orientation8.Right;
        SetWaterIdleSeaGateRotation();
        PlayAnywhere(mSprite, "WaterIdleSeaGate", SeaGateIdleTime);
        PlayAnywhere(mSpriteOver, "WaterIdleSeaGate", SeaGateIdleTime);
    }

    /// <summary>
    /// Draining plays the first start backwards or, about three times in ten, AguaDown forwards.
    /// The time is WaterTimeToFade, so the strip keeps step with the floor's ramp.
    /// </summary>
    public void SetWaterStartOverAnimation(bool aReversed)
    {
        if (!TryShowOverSprite())
            return;
        mHasSetIdleAnimation = false;
        var runsDown = aReversed && Dice.Value > 0.7f;
        var name = runsDown ? "AguaDown" : sWallStarts[aReversed ? 0 : Dice.Range(0, sWallStarts.Length)];
        mSpriteOver.SetAnimationTime(name, WaterTimeToFade);
        mSpriteOver.SetAnimation(name, Orientation8.Right, aReversed && !runsDown, SpriteNamesOrientationMode.NoInfixButOrientate);
    }

    public void SetWaterIdleOverAnimation()
    {
        // Set even when a shut door hides the strip, so that UpdateWaterIdle does not ask again
        // during this fill.
        mHasSetIdleAnimation = true;
        if (TryShowOverSprite())
            PlayAnywhere(mSpriteOver, sWallIdles[Dice.Range(0, sWallIdles.Length)], IdleTime);
    }

    public void SetWaterEndOverAnimation()
    {
        mSpriteOver.SetAnimationTime("End", AddRandomSize(0.1f) + mAnimationSpeedFactor * 0.4f);
        mSpriteOver.SetAnimation("End", mAnimationOrientation);
        mSpriteOver.Transform.LocalAngles = Vector3.Zero;
    }

    /// <summary>
    /// An orientation outside these four leaves the sprite turned as it was.
    /// </summary>
    public void SetWaterIdleSeaGateRotation() => mSprite.Transform.LocalAngles = mStartOrientation switch
    {
        Orientation8.Up => Vector3.Zero,
        Orientation8.Right => new Vector3(0, 0, 270),
        Orientation8.Down => new Vector3(0, 0, 180),
        Orientation8.Left => new Vector3(0, 0, 90),
        _ => mSprite.Transform.LocalAngles,
    };

    public void SetNoRotation() => mSpriteOver.Transform.LocalAngles = mSprite.Transform.LocalAngles = Vector3.Zero;

    private static void ShowChurning(GraphicsSprite sprite, bool isReversed = false)
    {
        sprite.Enable();
        sprite.SetAnimation("WaterShocked", isReversed);
        sprite.SetRandomFrame();
    }

    /// <summary>
    /// The random frame comes last, as it is taken from the animation just set; it keeps tiles that
    /// fill together from moving in step.
    /// </summary>
    private void PlayAnywhere(GraphicsSprite sprite, string animation, float seconds)
    {
        sprite.SetAnimationTime(animation, seconds);
        sprite.SetAnimation(animation, mAnimationOrientation);
        sprite.SetRandomFrame();
    }

    /// <summary>
    /// Besides answering, it enables the strip and clears its rotation, or disables it behind a
    /// shut door. On false the caller must not start an animation.
    /// </summary>
    private bool TryShowOverSprite()
    {
        if (mDoor != null && !mDoor.IsOpenOrOpeningBase())
        {
            mSpriteOver.Disable();
            return false;
        }
        mSpriteOver.Enable();
        mSpriteOver.Transform.LocalAngles = Vector3.Zero;
        return true;
    }

    private void SetIdleAnimation()
    {
        if (mIsStartWater)
        {
            SetWaterIdleSeaGateRotation();
            PlayAnywhere(mSprite, "WaterIdleSeaGate", SeaGateIdleTime);
        }
        else
        {
            // Clears a turn left over from a time as start water.
            SetNoRotation();
            PlayAnywhere(mSprite, "WaterIdle", IdleTime);
        }
    }

    private void HideSprites()
    {
        mSprite.Disable();
        mSpriteOver.Disable();
        mSpriteShock.Disable();
        mSpriteBubbles.Disable();
    }

    /// <summary>
    /// It only disables, so it has to run after the calls that enable the body sprite.
    /// </summary>
    private void HideInDuct()
    {
        if (!HasToDisableDueToVentilationTile())
            return;
        mSprite.Disable();
        mSpriteOver.Disable();
    }

    private void UpdateBubbles()
    {
        if (mSpriteBubbles.IsEnabled())
        {
            if (mSpriteBubbles.animationDone)
                mSpriteBubbles.Disable();
            // One bubble at a time: the next can start at the earliest in the call after this one
            // was hidden.
            return;
        }
        // A chance of 0.0025 is about one call in 400, or one bubble in some 6.7 seconds at 60
        // calls a second.
        if (mShocked || GetCurrentTile() is not { mIsWalkableNormal: true } || Dice.Value >= 0.0025f)
            return;
        // Between 86 and 186 wide; it lasts 0.8 to 1.3 seconds and sits up to 30 from the body's
        // centre on each axis.
        var size = 136 + AddRandomSize(100);
        mSpriteBubbles.Enable();
        mSpriteBubbles.SetSize(size, size);
        mSpriteBubbles.SetAnimationTime("Bubble", 0.8f + Dice.Value * 0.5f);
        mSpriteBubbles.SetAnimation("Bubble");
        mSpriteBubbles.Transform.Position = mSprite.Transform.Position + new Vector3(AddRandomSize(60), AddRandomSize(60), 0);
    }
}
