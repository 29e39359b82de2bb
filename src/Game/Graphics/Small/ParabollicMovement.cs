/*
 * Moves the graphics of an object along a timed throw. PrepareForLaunch must come first: it works
 * out the flight time from distance and speed, and from that the upward speed. UpdateMovement is
 * then called each frame until it returns true; it derives place and height from mTimer rather
 * than adding up steps, and sets the shadow on the floor.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Throws an object: it crosses the floor in a straight line while its drawing rises, falls and spins above its shadow.
/// </summary>
public sealed class ParabollicMovement
{
    private const float HalfGravity = 4.9f;

    private readonly LogicInGame mInGameToManage;
    private readonly Transform mGraphicsParent;
    private readonly Transform? mShadow;
    private readonly Transform? mGraphicsMove;
    private readonly Transform? mGraphicsRotate;
    private readonly bool mIs3D;

    /// <summary>Over the floor, in world units a second, and up.</summary>
    private Vector2 mVelocities;
    private Vector2 mVectorDirector;
    private Vector2 mInitialPos;
    private Vector3 mRotationRandom;
    private float mHeightModifier;
    private float mTimer;
    private float mTimeFinish;

    public ParabollicMovement(LogicInGame aInGame, float aVelocityX, bool aIs3D)
    {
        mInGameToManage = aInGame;
        mVelocities.X = aVelocityX;
        mIs3D = aIs3D;
        mGraphicsParent = aInGame.GetGraphicsParentTransform();
        // These children are optional: a missing one leaves out the shadow, the arc or the spin.
        // Graphics is looked for below GraphicsScaler, so without the scaler there is no spin
        // either.
        mShadow = mGraphicsParent.Owner.FindChild("Shadow")?.Transform;
        mGraphicsMove = mGraphicsParent.Owner.FindChild("GraphicsScaler")?.Transform;
        mGraphicsRotate = mGraphicsMove?.Owner.FindChild("Graphics")?.Transform;
    }

    public void PrepareForLaunch(Vector3 aPositionSpawn, Vector3 aPositionToGo, Vector3 aVectorDirector)
    {
        mInitialPos = aPositionSpawn.ToVector2();
        mVectorDirector = aVectorDirector.ToVector2();
        var way = Vector2.Distance(mInitialPos, aPositionToGo.ToVector2());
        // A throw onto its own spot would have no duration and divide by zero below, so it counts
        // as one unit long.
        if (way < 0.01f)
            way = 1;
        mTimeFinish = way / mVelocities.X;
        // Makes the height zero at the start and again at mTimeFinish. At speed 400 over 800 units
        // the flight takes 2 seconds, the upward speed is 9.8 and the modifier 50, so the top,
        // after 1 second, is 50 * (9.8 - 4.9) = 245.
        mVelocities.Y = mTimeFinish * HalfGravity;
        mHeightModifier = MathF.Max(1, 100 * mVelocities.X / way);
        mRotationRandom = mIs3D ? new Vector3(Dice.Range(0, 100f), Dice.Range(0, 100f), 0) : Vector3.Zero;
        mRotationRandom.Z = Dice.Range(120f, 200f);
        mTimer = 0;
    }

    /// <summary>True when it has landed, or left the grid.</summary>
    public bool UpdateMovement(float aDeltaTime, out bool aOutSideTileMap)
    {
        // The direction must have length 1 over the floor for the object to reach its target at
        // mTimeFinish.
        var place = mInitialPos + mVelocities.X * mTimer * mVectorDirector;
        mGraphicsParent.Position = new Vector3(place, mGraphicsParent.Position.Z);
        if (mGraphicsMove is not null)
        {
            var height = mHeightModifier * (mVelocities.Y * mTimer - HalfGravity * mTimer * mTimer);
            mGraphicsMove.LocalPosition = mGraphicsMove.LocalPosition with { Y = height };
        }
        mGraphicsRotate?.Rotate(mRotationRandom * aDeltaTime);

        var floor = mInGameToManage.GetFloorGraphicsWorldPosition().ToVector2();
        var grid = TilemapModule.GetInstance();
        var tile = grid.CheckPosition(floor) ? grid.GetTile(floor) : null;
        aOutSideTileMap = tile is null;
        if (tile is null)
            return true;
        if (mShadow is not null)
            mShadow.Position = new Vector3(floor, tile.GetFloorZ() - 0.00035f * tile.mTileMap.tileHeight);
        // Tested before the timer advances, so the last place is drawn before true is returned.
        if (mTimer >= mTimeFinish)
            return true;
        mTimer += aDeltaTime;
        return false;
    }
}
