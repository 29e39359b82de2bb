/*
 * Carries an object through three phases, each held in a field: mLogicVoidFlyingObject while it
 * rides, mDoEndInsideVoid while it slides back, mKillByVoid while it swells and drifts off.
 * LateUpdateVoid starts the ride, then runs either the ride or the return. UpdateInsideVoid does
 * the bobbing, the spinning and the dying, and raises mHasToLateUpdateVoid, which sets the ride
 * going. DoEndInsideVoidStuff leads from ride to return and KillByVoid from ride to death, and
 * both untie object and piece from each other. sEndInsideVoidTilesCharacter is shared between
 * objects, so that FindReturnTile passes over tiles already taken.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Falling into the void. Where the floor opens, an object rides a piece of it toward the breach. It slides back
/// to a safe tile when the piece stops, or swells and drifts away when the piece leaves the ship.
/// </summary>
public partial class LogicInGame
{
    private const float BobbingFrequency = 6;

    /// <summary>Seconds a drifting object may be off the grid.</summary>
    private const float LongestTimeOffGrid = 3;

    /// <summary>Share of the full swelling at which the death counts as done.</summary>
    private const float SwellingThatKills = 0.93f;

    /// <summary>
    /// Lower limit of the return factor. Without it the factor would fall through zero, and a
    /// negative step would push the object away from its tile.
    /// </summary>
    private const float SlowestReturn = 0.6f;

    // From the tile where the ride ended, in the order they are tried.
    private static readonly TilePos[] sReturnOffsets =
    [
        new(1, 0), new(-1, 0), new(0, 1), new(0, -1), new(1, 1), new(-1, 1),
        new(1, -1), new(-1, -1), new(2, 0), new(-2, 0), new(0, 2),
    ];

    /// <summary>The piece of floor it rides.</summary>
    public LogicVoidFlyingObject? mLogicVoidFlyingObject;

    /// <summary>
    /// Asks for a ride step in the next LateUpdateVoid. UpdateInsideVoid raises it first;
    /// afterwards LateUpdateInsideVoid renews it for as long as the ride goes on.
    /// </summary>
    protected bool mHasToLateUpdateVoid;
    protected bool mKillByVoid;

    /// <summary>On its way from the void back to a tile.</summary>
    protected bool mDoEndInsideVoid;

    /// <summary>
    /// Stays in the shared set from the choice until OnOutsideVoid. Null means that there is no
    /// slide and the return ends at once.
    /// </summary>
    protected Tile? mTileToGoAfterEndVoid;
    /// <summary>
    /// A factor on the game manager's approach speed, not a speed in world units.
    /// </summary>
    private float mEndInsideVoidSpeed;
    /// <summary>
    /// Measured from the piece's centre during the ride and from the target tile's centre during
    /// the return. Both phases shrink it to zero.
    /// </summary>
    protected Vector2 mDistanceFromVoidTileCenter;
    /// <summary>
    /// The graphics offset from before the ride: the base that the bobbing is subtracted from, and
    /// the value put back at the end.
    /// </summary>
    private Vector2 mOffsetWhenInsideVoid;
    private Vector2 mDirectionMoveUpDownVoid;

    /// <summary>Seconds between two quarter turns.</summary>
    public float mVoidRotationTime = 0.1f;

    private float mCurrentVoidRotationTime;
    /// <summary>
    /// Only its sign matters: it picks the sense of the spin.
    /// </summary>
    private float mVoidRotationSpeed;

    /// <summary>Growth per second while dying.</summary>
    public float mKillByVoidInflateSpeed = 0.25f;

    protected float mMaxInflate = 1.3f;
    /// <summary>
    /// Lower limit of the drift speed, as a share of the starting speed. Above 1 it makes the
    /// object faster instead of slower.
    /// </summary>
    protected float mLeaveShipSpeedPerc = 0.7f;
    public float mKillByVoidLeaveShipSpeedStart = 350;
    public float mKillByVoidLeaveShipSpeedDecr = 200;
    private float mLeaveShipSpeed;
    private Vector3 mDirectionWhenLeftShip;
    private bool mHasDoneKillByVoidEnd;
    private float mCurrentTimeOnVoidBorder;

    /// <summary>
    /// With 0.7 the drift slows from 350 to 245. With 1.5 the limit is 525, above the start, so the
    /// speed jumps to it after the first frame.
    /// </summary>
    private void TuneVoid()
    {
        (mLeaveShipSpeedPerc, mMaxInflate) = mType switch
        {
            InGameType.Sagitta or InGameType.Vermis or InGameType.VermisTail or InGameType.Bestiola
                or InGameType.Ultor or InGameType.Furax => (1.5f, 1.15f),
            InGameType.Soldier => (1.7f, 1.15f),
            _ => (0.7f, 1.3f),
        };
    }

    /// <summary>
    /// False during the return, because DoEndInsideVoidStuff has already let go of the piece.
    /// </summary>
    public bool IsInsideVoid() => mLogicVoidFlyingObject != null || mKillByVoid;

    private void LateUpdateVoid()
    {
        EnterVoidIfNeeded();
        if (mHasToLateUpdateVoid)
        {
            mDoEndInsideVoid = false;
            LateUpdateInsideVoid();
        }
        else if (mDoEndInsideVoid)
        {
            UpdateReturnFromVoid();
        }
    }

    private void EnterVoidIfNeeded()
    {
        // An object on its way back may still be over void tiles; without the test of
        // mDoEndInsideVoid it would be caught again in mid-slide.
        if (mLogicVoidFlyingObject != null || mKillByVoid || mDoEndInsideVoid || IsDead()
            || GetCurrentTile() is not { } tile || !tile.IsVoid(false))
        {
            return;
        }
        UnBlockMovement();
        var piece = LogicVoidTile.sVoidTileInstances.At(tile)?.GetFlyingObjectAvailableOnThisTile(tile);
        // With no free piece on this tile there is nothing to ride, and the object dies at once,
        // without the slow swelling.
        if (piece is null)
        {
            KillMe();
            return;
        }
        // Must be set before OnInsideVoid, which measures the distance to this piece.
        mLogicVoidFlyingObject = piece;
        mCurrentTimeOnVoidBorder = 0;
        piece.SetCharacterOnTile(this);
        OnInsideVoid();
        mOffsetWhenInsideVoid = mGraphicsTileSyncInterface?.Offset ?? Vector2.Zero;
    }

    public virtual void OnInsideVoid()
    {
        mCurrentVoidRotationTime = mVoidRotationTime;
        mVoidRotationSpeed = Dice.Value > 0.5f ? -1 : 1;
        if (mLogicVoidFlyingObject != null)
        {
            mDistanceFromVoidTileCenter =
                (GetGraphicsWorldPosition() - mLogicVoidFlyingObject.GetTileGraphicsPosition()).ToVector2();
        }
    }

    public virtual void IgnoreCollisions(bool aHasToIgnore) { }

    /// <summary>After every move that the void makes the object do.</summary>
    public virtual void CheckVoidMoveToPosition() { }

    /// <summary>One frame in the void; classes call it from the state they are in then.</summary>
    public virtual void UpdateInsideVoid()
    {
        // Taken before the virtual MoveUpDownVoid runs, so the state at the start of the frame
        // decides. A returning object only bobs and spins here; LateUpdateVoid moves it.
        var wasReturning = mDoEndInsideVoid;
        MoveUpDownVoid();
        if (wasReturning)
            return;
        if (mKillByVoid)
        {
            Swell();
            // KillByVoid has dropped the piece, so there is no ride left to ask for.
            mHasToLateUpdateVoid = false;
            DriftAway();
        }
        else if (mLogicVoidFlyingObject != null && mLogicVoidFlyingObject.TileIsFlyingToVoid())
        {
            mHasToLateUpdateVoid = true;
        }
    }

    private void Swell()
    {
        var scale = mGraphicsParent.LocalScale.X;
        if (scale < mMaxInflate)
        {
            // From a scale of 1, at 0.25 a second, the full 1.3 takes 1.2 seconds. The cap keeps a
            // long frame from overshooting.
            scale = MathF.Min(scale + Time.Delta * mKillByVoidInflateSpeed, mMaxInflate);
            mGraphicsParent.LocalScale = new Vector3(scale, scale, 1);
        }
        // With a maximum of 1.3 the death counts from 1.209, about 0.84 seconds after a start at
        // 1. The flag lets KillByVoidEnd run once, while the growth goes on to the maximum.
        if (mHasDoneKillByVoidEnd || scale < SwellingThatKills * mMaxInflate)
            return;
        mHasDoneKillByVoidEnd = true;
        KillByVoidEnd();
    }

    private void DriftAway()
    {
        var step = mDirectionWhenLeftShip.ToVector2() * Time.Delta * mLeaveShipSpeed;
        MoveToPosition(GetPosition().ToVector2() + step, false, false);
        CheckVoidMoveToPosition();
        // Lowered after this frame's step. From 350, losing 200 a second, the limit of 245 is
        // reached in a little over half a second.
        mLeaveShipSpeed = MathF.Max(
            mLeaveShipSpeed - Time.Delta * mKillByVoidLeaveShipSpeedDecr,
            mKillByVoidLeaveShipSpeedStart * mLeaveShipSpeedPerc);

        // While its floor point is on the grid the count restarts, so only an unbroken stretch
        // outside leads to KillMe.
        if (mGraphicsTileSyncInterface is { } sync && mTilemapModule.CheckPosition(sync.GetFloor2DWorldPosition()))
        {
            mCurrentTimeOnVoidBorder = 0;
            sync.PositionType = GraphicsZ.EFECTOS_OVER_THE_TOP_0;
            sync.UpdateGraphicsSync();
            return;
        }
        mCurrentTimeOnVoidBorder += Time.Delta;
        if (mCurrentTimeOnVoidBorder > LongestTimeOffGrid)
            KillMe();
    }

    public virtual void MoveUpDownVoid()
    {
        var amplitude = mType is InGameType.Vavove or InGameType.Ultor or InGameType.Soldier ? 15 : 30;
        // A sine of 6 radians a second makes one swing in about 1.05 seconds. The value is only
        // stored here; LateUpdateInsideVoid applies it.
        mDirectionMoveUpDownVoid = new Vector2(0, (float)Math.Sin(BobbingFrequency * Time.SinceStart) * amplitude);
        SetNextRotation();
    }

    /// <summary>Spins the object in quarter turns; one that faces a diagonal does not spin.</summary>
    public void SetNextRotation()
    {
        mCurrentVoidRotationTime -= Time.Delta;
        if (mCurrentVoidRotationTime > 0)
            return;
        mCurrentVoidRotationTime = mVoidRotationTime;
        var facing = GetOrientation8();
        // A quarter turn is two of the eight orientations. Adding 6 is the same as going back 2
        // but never gives a negative number: from 0 it leads to 6, from 6 to 4.
        if (facing is Orientation8.Up or Orientation8.Right or Orientation8.Down or Orientation8.Left)
            SetRotation((Orientation8)(((int)facing + (mVoidRotationSpeed > 0 ? 6 : 2)) % 8));
    }

    public virtual void LateUpdateInsideVoid()
    {
        // Lowered first and raised again only at the very end, so each early return below also
        // stops the ride steps.
        mHasToLateUpdateVoid = false;
        if (mLogicVoidFlyingObject is not { } piece || piece == null)
            return;
        if (!piece.TileIsFlyingToVoid())
        {
            if (!mDoEndInsideVoid)
                DoEndInsideVoidStuff(piece, EndVoidMode.WalkableEmptyTile);
            return;
        }
        if (CanBeMovedByVoid)
        {
            // Keeps the object at the same distance from the moving piece, less what
            // UpdateMoveToVoidTileCenter has taken off so far.
            var position = piece.GetTileGraphicsPosition().ToVector2() + mDistanceFromVoidTileCenter;
            if (!mTilemapModule.CheckPosition(position))
            {
                Disable();
                return;
            }
            MoveToPosition(position, true, false);
            // Counted from the saved offset each time, so the swings do not add up. Only the drawn
            // part bobs.
            if (mGraphicsTileSyncInterface is not null)
                mGraphicsTileSyncInterface.Offset = mOffsetWhenInsideVoid - mDirectionMoveUpDownVoid;
        }
        // The move may have thrown it off the piece.
        if (mLogicVoidFlyingObject == null)
            return;
        // Renewed on each ride step, because DriftAway needs the direction after KillByVoid has
        // dropped the piece.
        mDirectionWhenLeftShip = piece.GetLeaveShipDirection();
        UpdateMoveToVoidTileCenter(1);
        mHasToLateUpdateVoid = true;
    }

    /// <summary>
    /// Both axes shrink by the same step and stop at zero: a distance of (5, -2) with a step of 3
    /// becomes (2, 0). A slanted way therefore bends once the shorter axis is done.
    /// </summary>
    public void UpdateMoveToVoidTileCenter(float aFactor)
    {
        var step = Time.Delta * mGameManager.mVoidTileCenterAproximationSpeed * aFactor;
        mDistanceFromVoidTileCenter = new Vector2(
            TowardZero(mDistanceFromVoidTileCenter.X, step), TowardZero(mDistanceFromVoidTileCenter.Y, step));
    }

    private static float TowardZero(float aValue, float aStep) =>
        aValue > 0 ? MathF.Max(aValue - aStep, 0) : MathF.Min(aValue + aStep, 0);

    /// <summary>Leaves that piece, if it is the one it rides: another object takes it, or its own state calls it away.</summary>
    public void ForceOutSideVoid(LogicVoidFlyingObject aPiece, EndVoidMode aMode)
    {
        if (!mKillByVoid && ReferenceEquals(mLogicVoidFlyingObject, aPiece))
            DoEndInsideVoidStuff(aPiece, aMode);
    }

    public void DoEndInsideVoidStuff(LogicVoidFlyingObject aPiece, EndVoidMode aMode)
    {
        if (!mDoEndInsideVoid)
        {
            // Brings the helpers up to date before the tile and the floor position are read below;
            // otherwise the return would be planned from an old place.
            ForceUpdateTileSyncComponents();
            mHasToLateUpdateVoid = false;
            mDoEndInsideVoid = true;
            if (aMode != EndVoidMode.Ignore)
            {
                // ForceCenter takes the present tile unchecked. Ignore skips this whole block and
                // leaves the target as it was.
                mTileToGoAfterEndVoid = aMode == EndVoidMode.ForceCenter ? GetCurrentTile() : FindReturnTile(aPiece);
                if (mTileToGoAfterEndVoid is { } tile)
                {
                    // Reserves the tile, so that another object looking for a way back passes it
                    // over.
                    LogicVoidFlyingObject.sEndInsideVoidTilesCharacter.Add(tile);
                    mDistanceFromVoidTileCenter =
                        GetFloorPhysicsWorldPosition().ToVector2() - tile.GetTileCenterWorldPosition();
                }
            }
            // One tile height of distance gives a factor of 5 and two give 10, so a longer way
            // starts faster.
            mEndInsideVoidSpeed = 10 * mDistanceFromVoidTileCenter.Length() / (2 * mGameManager.GetTileYSize());
        }
        // Done even when the return is already under way, so the piece is free for another object
        // in either case.
        mLogicVoidFlyingObject = null;
        aPiece.SetCharacterOnTile(null);
    }

    private Tile? FindReturnTile(LogicVoidFlyingObject aPiece)
    {
        var last = aPiece.mLastTileGoingTo;
        // The piece's own last destination comes first, and the neighbours only when it will not
        // do.
        if (IsValidTileToGoAfterVoid(last))
            return last;
        foreach (var (x, y) in sReturnOffsets)
        {
            if (mTilemapModule.GetTile(last, x, y) is { } near && IsValidTileToGoAfterVoid(near))
                return near;
        }
        // Nothing safe is near: it stays over the tile it is on, which at least is no wall.
        return GetCurrentTile();
    }

    public bool IsValidTileToGoAfterVoid(Tile? aTile)
    {
        if (aTile is null || !aTile.IsWalkable())
            return false;
        // A void tile whose floor is respawning counts as floor already.
        var hasFloor = !aTile.IsVoid(false)
            || LogicVoidTile.sVoidTileInstances.At(aTile) is { } voidTile && voidTile.IsRespawning();
        return hasFloor
            && !TileZonesController.GetInstance().IsClosedOrClosingDoorTile(aTile)
            && !LogicVoidFlyingObject.sEndInsideVoidTilesCharacter.Contains(aTile);
    }

    private void UpdateReturnFromVoid()
    {
        if (mTileToGoAfterEndVoid is { } tile)
        {
            MoveInVoid(tile.GetTileCenterWorldPosition() + mDistanceFromVoidTileCenter);
            // A start at 5 loses 3 a second and reaches the lower limit of 0.6 after about 1.5
            // seconds.
            mEndInsideVoidSpeed = MathF.Max(mEndInsideVoidSpeed - 3 * Time.Delta, SlowestReturn);
            UpdateMoveToVoidTileCenter(mEndInsideVoidSpeed);
            if (!Maths.Approximately(mDistanceFromVoidTileCenter, Vector2.Zero))
                return;
            // The distance is only nearly zero here, so this last move puts the object on the
            // exact centre.
            MoveInVoid(tile.GetTileCenterWorldPosition());
        }
        if (!IsDead() && mGraphicsTileSyncInterface is not null)
            mGraphicsTileSyncInterface.Offset = mOffsetWhenInsideVoid;
        OnOutsideVoid();
    }

    private void MoveInVoid(Vector2 aPosition)
    {
        // An object that cannot be moved stays where it is, but its distance shrinks all the same,
        // so the return still comes to an end.
        if (mPhysicsMovableGuided is null || !mPhysicsMovableGuided.IsMovable())
            return;
        MoveToPosition(aPosition, false, false);
        CheckVoidMoveToPosition();
    }

    public virtual void OnOutsideVoid()
    {
        // Has to come before the field is cleared, or the tile would stay reserved. An override
        // must call this base for the same reason.
        if (mTileToGoAfterEndVoid is not null)
            LogicVoidFlyingObject.sEndInsideVoidTilesCharacter.Remove(mTileToGoAfterEndVoid);
        mLogicVoidFlyingObject = null;
        mDistanceFromVoidTileCenter = Vector2.Zero;
        mTileToGoAfterEndVoid = null;
        mDoEndInsideVoid = false;
        mGraphicsParent.Rotation = Quaternion.Identity;
    }

    /// <summary>The piece it rides leaves the ship. At once when the piece is gone already, else with the slow death.</summary>
    public virtual void KillByVoid(LogicVoidFlyingObject? aPiece, bool aInstant)
    {
        // Only the piece being ridden can kill, so a late call from a piece already left does
        // nothing, and neither does the trigger when there is no ride.
        if (aPiece is null || !ReferenceEquals(mLogicVoidFlyingObject, aPiece))
            return;
        mLogicVoidFlyingObject = null;
        aPiece.SetCharacterOnTile(null);
        if (aInstant)
        {
            KillMe();
            return;
        }
        // From here on EnterVoidIfNeeded and ForceOutSideVoid leave the object alone, and
        // UpdateInsideVoid does the dying.
        mKillByVoid = true;
        KillByVoidStart();
        mHasDoneKillByVoidEnd = false;
        mLeaveShipSpeed = mKillByVoidLeaveShipSpeedStart;
    }

    /// <summary>A trigger at the edge of the ship caught it.</summary>
    public void KillByVoidKillTrigger() => KillByVoid(mLogicVoidFlyingObject, false);
}
