/*
 * Runs a creature's rush at prey and the way it calms down afterwards. EnterChase clears the last
 * hit and restarts the sweep for prey; UpdateChase then decides on each call between dying, giving
 * up, striking, ramming a door and running on. Giving up leads through EnterTransformToIdle to
 * UpdateTransformToIdle, which backs away from a door, looks around and ends in Idle, unless it
 * chokes, smells prey, stands in water or has to flee a shower. mHasLostTarget links the two
 * halves: it decides whether there is any looking around.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The charge, and calming down after it.
public partial class LogicUltor
{
    /// <summary>What is not at least so far ahead of it, it does not hit.</summary>
    private const float LeastAhead = 10;

    /// <summary>
    /// Has to be greater than sLookAround.Length, which is 3, so that HasLookedAround goes straight
    /// to its last test.
    /// </summary>
    private const int LookAroundSkipped = 11;

    private static readonly InGameType[] sObstacleKinds = [InGameType.Door, InGameType.SystemDoor];

    private static readonly InGameType[] sVictimKinds =
    [
        InGameType.Vavove, InGameType.Spore, .. WormKinds, InGameType.Bestiola,
        InGameType.Orbis, InGameType.Sagitta, InGameType.Ultor, InGameType.Fire, InGameType.Ro, InGameType.Soldier, InGameType.Aranea,
        InGameType.RandomGuy, InGameType.Furax, InGameType.BlackFurax,
    ];

    /// <summary>
    /// An entry is a wait and the facing taken once it is over. With the 0.8 seconds that
    /// HasLookedAround adds at the end, the whole look takes about 0.8 + 1.6 + 1.6 + 0.8 = 4.8
    /// seconds.
    /// </summary>
    private static readonly (float Seconds, Orientation8 Then)[] sLookAround =
        [(0.8f, Orientation8.Left), (1.6f, Orientation8.Right), (1.6f, Orientation8.Down)];

    /// <summary>Seconds between two blobs of drool while it charges.</summary>
    public float mTimeBetweenBabasMin = 1, mTimeBetweenBabasMax = 1.3f;

    private Tile? mLastTile;
    private float mCurrentTimeBetweenBabas;

    /// <summary>It has not reached anybody in this charge.</summary>
    private bool mHasLostTarget;

    private int mTransformToIdlePart;
    private Orientation8 mOrientationBefore;

    /// <summary>Where it backs off to from a door that has beaten it.</summary>
    private Vector2? mDisplacementForAMomentPosition;

    /// <summary>
    /// Measures along the facing axis and ignores the sideways offset. Facing Left, a thing 15 to
    /// the left has ahead.X = -15, which gives 15 and passes; 15 to the right gives -15 and fails.
    /// A facing outside the four gives 0, which is below LeastAhead.
    /// </summary>
    public bool OrientationIsRightForUltorToKill(Vector3 aKillPosition)
    {
        var ahead = aKillPosition - GetPosition();
        return GetOrientation8() switch
        {
            Orientation8.Up => ahead.Y,
            Orientation8.Right => ahead.X,
            Orientation8.Down => -ahead.Y,
            Orientation8.Left => -ahead.X,
            _ => 0,
        } >= LeastAhead;
    }

    private void ResetCharge()
    {
        mDisplacementForAMomentPosition = null;
        mKillVavoveEndBabas = null;
        mSmellTarget = null;
        mTilesToAddAtTheEndWhenChaseStart.Clear();
    }

    private void EnterChase()
    {
        // Unlike OpenRouteMask this leaves out the shower layer, so the charge searches its route
        // under other rules than the nose does.
        SetPathfindLayerMask(SolidMask | mGameManager.LayerMaskVentilation);
        // Coming back from a hit keeps the earlier value; coming from another state sets it to
        // true. This counts on IsHitState still speaking of the state being left.
        mHasLostTarget |= !IsHitState;
        CreateFloorBaba();
        (mObstableToKill, mDoorObstacleToKill) = (null, null);
        mLastTile = GetCurrentTile();
        FinishRoute();
        SetChargeAnimation();
        SetSpeedFactor(mChaseSpeed);
        mCurrentNumberOfHits = 0;
        FillPosibleTargets();
        mClosestPath.StopPathfind();
    }

    private StatePair UpdateChase()
    {
        mObstableToKill = FindTouched(sObstacleKinds);
        var prey = FindTouched(sVictimKinds);
        SetChargeAnimation();
        UpdateTrails();
        if (mNeedsToUpdatePathToTarget)
            UpdatePathToTarget();
        // Runs on a change of tile, so mLastTile has to be renewed after this test, not before it.
        if (GetCurrentTile() != mLastTile)
            Route.ShortenPathIfTilesAreRepeated(-1);
        mLastTile = GetCurrentTile();
        if (HasToDieByGas())
            return To(LogicUltorState.DieByGas);
        if (HasToEscapeFromShower())
            return To(LogicUltorState.TransformToIdle);
        // A touched door goes before prey: while mObstableToKill is set no prey is struck, even if
        // the door is not ahead and it just runs on.
        if (mObstableToKill == null && IsAhead(prey))
            return Strike(prey);
        return IsAhead(mObstableToKill) ? To(LogicUltorState.HitObstacle) : RunOn();
    }

    private bool IsAhead([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] LogicInGame? thing) =>
        thing != null && OrientationIsRightForUltorToKill(thing.GetFloorPhysicsWorldPosition());

    /// <summary>
    /// While a route is still being searched it just waits and drools. With no route and no search
    /// left, it takes its present tile as the middle of a watch and calms down.
    /// </summary>
    private StatePair RunOn()
    {
        if (IsInsideWater() && Route.GetPathTileLength() > 2)
            return To(LogicUltorState.TransformToIdle);
        if (HasPathfind())
        {
            ProcessPathfind();
        }
        else if (!IsSearchingPathfind())
        {
            GuardHere();
            return To(LogicUltorState.TransformToIdle);
        }
        if ((mCurrentTimeBetweenBabas -= Time.Delta) <= 0)
            CreateFloorBaba();
        return currentState;
    }

    private StatePair ChargeOnWhenDone() => mSprite.IsAnimationDone() ? To(LogicUltorState.Chase) : currentState;

    private void CreateFloorBaba()
    {
        // EnterChase calls this too, so a first blob is made at once and the timer is armed from
        // there.
        mCurrentTimeBetweenBabas = Dice.Range(mTimeBetweenBabasMin, mTimeBetweenBabasMax);
        LogicBabas.CreateNewBaba(GetFloorGraphicsWorldPosition())?.SetAsFuraxFloorBabas();
    }

    private void EnterTransformToIdle()
    {
        mPathIsCut = false;
        // Has to be read before ForceLookAtDown is called below.
        mOrientationBefore = GetOrientation8();
        mFxWalk.DontPlayNextSoundAndStop();
        (mCurrentIdleTime, mTransformToIdlePart) = mHasLostTarget ? (0, 0) : (float.PositiveInfinity, LookAroundSkipped);
        // Counts on State still naming the state it comes from. UpdateChase goes to HitObstacle
        // just when IsAhead has found the door not null.
        mDisplacementForAMomentPosition = State == LogicUltorState.HitObstacle && mHasLostTarget ? FindPlaceBeside(mObstableToKill!) : null;
        ForceLookAtDown();
        StopPathfind();
        // A new sweep begins here, and the route of the last one is dropped, so CanChaseTarget
        // answers no until the new one has found something.
        FillPosibleTargets();
        mClosestPath.StopPathfind();
        PlayTransformation("Untransform");
    }

    /// <summary>
    /// Picks, among the four neighbours of the door's tile, the walkable one whose centre is
    /// nearest to itself. With none walkable MinBy gives null, so the method does too, and BackOff
    /// then does nothing.
    /// </summary>
    private Vector2? FindPlaceBeside(LogicInGame door) => Sides.RightLeftUpDown
        .Select(side => mTilemapModule.GetTile(door.GetCurrentTile(), side.x, side.y))
        .Where(static tile => tile is not null && tile.IsWalkable())
        .MinBy(tile => Vector2.Distance(tile!.GetTileCenterWorldPosition(), GetPosition().ToVector2()))?.GetTileCenterWorldPosition();

    private StatePair UpdateTransformToIdle()
    {
        BackOff();
        // Keeps the sweep moving while the transformation still plays. The answer that counts is
        // that of the later call, which takes one more step.
        CanChaseTarget();
        if (HasToDieByGas())
            return To(LogicUltorState.DieByGas);
        if (IsTransforming && !mSprite.IsAnimationDone())
            return currentState;
        if (CanChaseTarget())
            return To(LogicUltorState.Smell);
        if (IsInsideWater())
            return To(LogicUltorState.InsideWaterStart);
        SetIdleAnimation();
        if (!HasLookedAround())
            return currentState;
        return To(HasToEscapeFromShower() ? LogicUltorState.EscapeFromShower : LogicState.Idle);
    }

    /// <summary>
    /// Gives up the place once within 20 units, because steps of speed times Time.Delta would
    /// seldom land on it exactly, and Normalize needs a length above zero.
    /// </summary>
    private void BackOff()
    {
        if (mDisplacementForAMomentPosition is not { } place)
            return;
        var way = place - GetPosition().ToVector2();
        if (way.Length() <= 20)
            mDisplacementForAMomentPosition = null;
        else
            MoveToPosition(GetPosition().ToVector2() + Vector2.Normalize(way) * mPhysicsMovableGuided!.GetSpeed() * Time.Delta, true, false);
    }

    /// <summary>
    /// Part 0 passes at once; parts 1 to 3 wait out entry part - 1 and then turn; part 4 waits 0.8
    /// seconds and answers true. After a charge that reached somebody, the part is 11 and the time
    /// infinite, so the first call answers true.
    /// </summary>
    private bool HasLookedAround()
    {
        mCurrentIdleTime += Time.Delta;
        if (mTransformToIdlePart > sLookAround.Length)
            return mCurrentIdleTime >= 0.8f;
        if (mTransformToIdlePart > 0)
        {
            var (seconds, facing) = sLookAround[mTransformToIdlePart - 1];
            if (mCurrentIdleTime <= seconds)
                return false;
            SetRotation(facing);
        }
        mTransformToIdlePart++;
        mCurrentIdleTime = 0;
        return false;
    }
}
