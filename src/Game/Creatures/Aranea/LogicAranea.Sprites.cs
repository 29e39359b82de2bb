/*
 * Chooses animation, size, place and rotation for each movement and applies them to the two
 * sprites of the figure. The Set...Animation methods build a Pose from the present wall, and
 * SetAnimation gives it to both sprites but places only mSprite; FollowMainSprite then brings the
 * body to the same spot. FindSprites has to come before all of this, and before
 * AddLightControllers, which goes through the sprites it found. The fire either follows the figure
 * or, in a turn, gets the same pose.
 */
using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.Orientation8;

namespace NightShift.Game;

// It is drawn with its wall below it; for other walls the picture is turned, mirrored and played backwards.
public partial class LogicAranea
{
    private readonly record struct Pose(
        string Animation, Vector2 Size, Vector2 Place, float Rotation, Orientation8 Facing, bool IsReversed);

    /// <summary>
    /// Sizes before scaling; SetSize multiplies them by mSpriteIncrFactor, so at 1.3 the walking
    /// picture is 703.3 by 500.5.
    /// </summary>
    private static readonly Vector2 sWalkSize = new(541, 385), sStandSize = new(498, 385), sHoleSize = new(595, 485);

    /// <summary>The size of all its pictures.</summary>
    public float mSpriteIncrFactor = 1.3f;

    /// <summary>How much closer it is drawn to a wall that is not below it.</summary>
    public float mInsideWhenNotDown = 28;

    private GraphicsSprite mSprite = null!, mSpriteBody = null!;
    private GraphicsSprite[] mSprites = [];
    private GraphicsTileSync mGraphicsTileSyncInterfaceBody = null!;
    private LightController[] mLights = [];

    /// <summary>Standing and walking, the figure is this far off the middle of its picture.</summary>
    private float WalkShift => 26.5f * mSpriteIncrFactor;

    private Vector2 TowardsWall => new(Sides.StepTo(Wall).x, Sides.StepTo(Wall).y);

    private Vector2 Inset => Wall == Down ? Vector2.Zero : TowardsWall * mInsideWhenNotDown;

    /// <summary>
    /// The shift runs along the wall and turns with the picture. With the defaults it is 26.5 * 1.3
    /// = 34.45, so on a right wall the place is (28, 34.45) and on a floor (34.45, 0).
    /// </summary>
    private Vector2 WalkPlace => Inset + WalkShift * (IsSideways(Wall) ? Vector2.UnitY : Wall == Up ? -Vector2.UnitX : Vector2.UnitX);

    private float WallRotation => Wall switch { Up => 180, Right => 90, Left => 270, _ => 0 };

    public override void OnInfraredEnabled()
    {
        mGraphicsTileSyncInterfaceBody.PositionType = GraphicsZ.PERSONAJES_INFRAROJOS;
        base.OnInfraredEnabled();
    }

    public override void OnInfraredDisabled()
    {
        mGraphicsTileSyncInterfaceBody.PositionType = GraphicsZ.ARANEA;
        base.OnInfraredDisabled();
    }

    private void FindSprites()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        mSpriteBody = Part<GraphicsSprite>("GraphicsParentBody/GraphicsScaler/Body");
        mSprites = [mSprite, mSpriteBody];
        mGraphicsTileSyncInterfaceBody = Part<GraphicsTileSync>("GraphicsParentBody");
    }

    /// <summary>
    /// There may be no fire sprite; the null it leaves in the list is dropped by OfType, so only
    /// existing renderers get a light.
    /// </summary>
    private void AddLightControllers() => mLights =
    [
        .. mSprites.Append(mSpriteFuego1).Select(static sprite => sprite?.GetComponent<Renderer>()).OfType<Renderer>()
            .Select(drawn => AddLightController(drawn, GraphicsShaderMode.LightControllerHot)),
    ];

    private void ResetLooks()
    {
        mSpriteBody.Enable();
        foreach (var light in mLights)
            light.SetLightState(LightState.Idle, Color.White);
    }

    private void FadeIn()
    {
        foreach (var light in mLights)
        {
            light.SetAraneaFadeInTime(mTimeToClimb, mFadeInClimbPerc);
            light.SetLightState(LightState.DoAraneaFadeIn);
        }
    }

    private void HideAllSprites()
    {
        foreach (var sprite in mSprites)
            sprite.Disable();
        mSpriteFuego1?.Disable();
    }

    private void SetIdleAnimation() => SetWallAnimation("Idle", sWalkSize, WalkPlace);

    // One run of the animation is one step, whatever its speed.
    private void SetWalkAnimation()
    {
        foreach (var sprite in mSprites)
        {
            // Ends the previous run first, so that consecutive steps each begin a run of their
            // own.
            sprite.ForceEndAnimation();
            // The time is the width of a tile over the speed: 150 units at 100 a second would take
            // 1.5 seconds. At speed 0 the division is skipped and the animation keeps the time it
            // had.
            if (StepSpeed > 0)
                sprite.SetAnimationTime("Walk", mGameManager.GetTileXSize() / StepSpeed);
        }
        SetWallAnimation("Walk", sWalkSize, WalkPlace);
    }

    private void SetAbsorbAnimation() => SetWallAnimation("AbsorbIdle", sStandSize, Vector2.Zero);

    private void SetAbsorbEatAnimation() => SetWallAnimation("AbsorbEat", sStandSize, Vector2.Zero);

    private void SetCrashAnimation()
    {
        SetWallAnimation("Crash", sStandSize, Inset);
        // The bounce grows twice, with the fixed 1.3 and with the sprite factor: 1.69 at the
        // default.
        DoLegHit(isLeftLeg: true, isBounceInsteadLeg: true, 1.3f * mSpriteIncrFactor, isCenterBounce: true);
    }

    private void SetWallAnimation(string animation, Vector2 size, Vector2 place)
    {
        mFuegoSpriteFollowsAranea = true;
        SetAnimation(
            new(animation, size, place, WallRotation, Wall == Left ? Left : Right, false), Wall == Up ? new(0, -10, 0) : Vector3.Zero);
    }

    private void SetTurnAnimation()
    {
        // On an upper wall a turn is not rotated but played backwards: a picture that leads from
        // the floor to the ceiling then leads from the ceiling to the floor.
        var rotation = Wall == Up ? 0 : WallRotation;
        var pose = mCurrentMovement switch
        {
            AraneaMovement.ChangeWall => new("ChangeWall", sStandSize, Inset, rotation, Wall == Left ? Left : Right, Wall == Up),
            AraneaMovement.Hole => new(
                "Hole", sHoleSize, TowardsWall * (152 - mGameManager.GetTileXSize()),
                rotation, Wall == Right ? Left : Right, Wall == Up),
            _ => GetCornerPose(),
        };
        // The fire must stop following before the turn, since StartFireTurn gives it its own
        // course from the same pose.
        mFuegoSpriteFollowsAranea = false;
        SetAnimation(pose, Vector3.Zero);
        StartFireTurn(pose);
    }

    // Both corners are drawn from a wall below to a wall on the right: the outer one top left, the inner one bottom right.
    private Pose GetCornerPose()
    {
        // Two drawings serve four corners: half a turn takes a corner to the one diagonally
        // opposite, and facing left gives the other two. A start from a side wall runs the same
        // path the other way, hence backwards. Walking right on a floor into an inner corner is
        // bottom right: no rotation, facing right, played forwards.
        var corner = CornerOf(mCurrentMovement);
        var isTop = corner is Corner.TopLeft or Corner.TopRight;
        var facing = corner is Corner.TopLeft or Corner.BottomRight ? Right : Left;
        if (IsInternalCorner(mCurrentMovement))
            return new("CornerInternalBottom", new(725), TowardsWall * -203.5f, isTop ? 180 : 0, facing, IsSideways(Wall));
        var (x, y) = Sides.StepTo(StanceFor(mCurrentMovement).Way);
        // The outer corner lies beyond the edge, so the picture moves both into the wall and
        // ahead: walking left on a floor gives (-83, -241).
        var place = TowardsWall * 241 + new Vector2(x, y) * 83;
        return new("CornerExternalTop", new(corner == Corner.TopLeft ? 725 : 728), place, isTop ? 0 : 180, facing, IsSideways(Wall));
    }

    private void SetAnimation(in Pose pose, Vector3 offset)
    {
        foreach (var sprite in mSprites)
        {
            sprite.SetOffset(offset);
            sprite.SetAnimation(pose.Animation, pose.Facing, pose.IsReversed, SpriteNamesOrientationMode.NoInfixButOrientate);
            sprite.ForceUpdateOffset();
            sprite.Transform.LocalAngles = new Vector3(0, 0, pose.Rotation);
        }
        SetSize(pose.Size);
        // Only the main sprite is placed, and the place is not scaled with the size.
        mSprite.Transform.LocalPosition = pose.Place.ToVector3();
    }

    private void SetSize(Vector2 size)
    {
        foreach (var sprite in mSprites)
            sprite.SetSize(size * mSpriteIncrFactor);
    }

    /// <summary>It lands a little too close to its wall, and eases back.</summary>
    private void SetDisplacementIdleWaitNextMovement()
    {
        // At the start of the pause it is 20 units too close, at the end 20 * (1 - 0.3) = 14; the
        // next animation sets the place anew. With no pause the share is 0, which avoids dividing
        // by zero.
        var eased = mIdleWaitForNextMovementTime > 0 ? MathF.Min(1, 0.3f * mCurrentTime / mIdleWaitForNextMovementTime) : 0;
        mSprite.Transform.LocalPosition = (WalkPlace + TowardsWall * 20 * (1 - eased)).ToVector3();
    }

    private void FollowMainSprite()
    {
        // The body keeps its own Z, because its depth is set apart from that of the main sprite
        // and changes with infrared.
        mSpriteBody.Transform.Position = mSprite.Transform.Position with { Z = mSpriteBody.Transform.Position.Z };
        FollowWithFire();
    }
}
