/*
 * Finds something to jump at and moves the swarm through the air. CanJumpToTarget stores the
 * nearest visible candidate in mTargetToJump, and UpdateJump flies at it until it touches,
 * arrives, loses sight or meets a shut door. The last two lead to AbortJump, which glides to a
 * walkable tile and ends in Excited unless something turns up on the way. Fly does the moving for
 * jumps, meals and hovering alike, and leaves its heading in mLastDirection. InitializeFlight has
 * to run before anything here looks or detects.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What it sees, on all sides, and how it flies there: straight, gathering speed and losing it again.
public partial class LogicParvus
{
    /// <summary>How far it sees and jumps.</summary>
    public int mMaxJumpTileDistance = 5;

    /// <summary>In hundreds of units a second.</summary>
    public float mJumpSpeed = 5;

    /// <summary>
    /// Handed to TwoRaySight when that is built, so a later change has no effect on the sight.
    /// </summary>
    public float mRayHalfWidthForVisionRange = 15;

    /// <summary>So far from either end of a flight it is slower, at the very end by this share.</summary>
    public float mDistanceToAccelerate = 166, mConstantAccelerationPerc = 0.3f;

    /// <summary>After so much of a jump off the intern it is excited, and deadly to him.</summary>
    public float mDistanceToKillVavoveAfterJump = 166;

    private PhysicsComponent mTriggerEnemyDetector = null!;
    private TwoRaySight mSight = null!;
    private int mCanShotLayerMask;
    private float mMaxJumpDistance;
    private LogicInGame? mTargetToJump;
    /// <summary>
    /// Start of the present flight, from which the speed ramp is measured; meals overwrite it too.
    /// </summary>
    private Vector2 mInitialJumpPosition;
    /// <summary>
    /// Unit vector of the last step, or zero if walls left no way to go.
    /// </summary>
    private Vector2 mLastDirection;
    private bool mJumpFromVavove;
    private Tile? mAbortJumpTile;

    /// <summary>
    /// Flight works on the graphics position, whereas CanJumpToTarget compares distances between
    /// floor positions.
    /// </summary>
    private Vector2 Place => GetGraphicsWorldPosition().ToVector2();

    /// <summary>
    /// Units a second: the default 5 gives 500.
    /// </summary>
    private float Speed => mJumpSpeed * 100;

    public bool CanSee(LogicInGame aTarget) => IsLiving(aTarget) && IsInVisionRange(aTarget);

    public bool HasAnyObstacle(LogicInGame aTarget) => mSight.IsBlocked(aTarget, mCanShotLayerMask);

    private static bool IsShut(Tile? tile) => TileZonesController.GetInstance().IsClosedOrClosingDoorTile(tile);

    /// <summary>
    /// The detector is sized by tile width alone, the sight by the longer side. For tiles of 100 by
    /// 120 and 5 tiles, that is 500 and 600. Both are worked out once, here.
    /// </summary>
    private void InitializeFlight()
    {
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        mTriggerEnemyDetector.InitializeWrappersList();
        mTriggerEnemyDetector.GetMainWrapper()?.SetSphereSize(mGameManager.GetTileXSize() * mMaxJumpTileDistance);
        mSight = new TwoRaySight(this, mRayHalfWidthForVisionRange);
        mMaxJumpDistance = MathF.Max(mGameManager.GetTileXSize(), mGameManager.GetTileYSize()) * mMaxJumpTileDistance;
        mCanShotLayerMask = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskCharacters
            | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskVavove;
    }

    private void ResetFlight()
    {
        mTargetToJump = null;
        mLastDirection = Vector2.Zero;
    }

    private bool IsInVisionRange(LogicInGame aTarget) => mSight.Sees(aTarget, mMaxJumpDistance, mCanShotLayerMask);

    /// <summary>
    /// Replaces mTargetToJump even when it answers false: the old target is dropped first, and a
    /// new one stays stored if only a shut door under the swarm forbids the jump.
    /// </summary>
    private bool CanJumpToTarget(bool aIgnoreVavove)
    {
        mTargetToJump = null;
        var nearest = float.PositiveInfinity;
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            if (GetTouched(contact) is not { } other || !(IsPrey(other) || (other.mType == InGameType.Vavove && !aIgnoreVavove)))
                continue;
            var distance = Vector3.Distance(GetFloorPhysicsWorldPosition(), other.GetFloorPhysicsWorldPosition());
            // The distance is compared first, so sight is tested only for candidates nearer than
            // the best so far.
            if (distance < nearest && CanSee(other))
                (nearest, mTargetToJump) = (distance, other);
        }
        return mTargetToJump != null && !IsShut(GetCurrentTile());
    }

    private void EnterJump()
    {
        SetNextMaxRadiumNormal();
        // Relies on State still being the one that is left, so this must run before State becomes
        // Jump.
        mJumpFromVavove = State == LogicParvusState.VavoveHasBugs;
        mInitialJumpPosition = Place;
        // A jump from the floor at prey is excited from the start. One off the intern gets there
        // later, in UpdateJump, after mDistanceToKillVavoveAfterJump.
        if (!mJumpFromVavove && mTargetToJump?.mType != InGameType.Vavove)
            mBugsExcitement = BugsExcitement.Excited;
        SetAnimation(IsInExcitedMood ? "AttackExcited" : mJumpFromVavove ? "OverVavove" : "Idle");
        mFxExcited?.ResetFadeOutAfterTime();
        mFxExcited?.Stop();
        BuzzExcited();
    }

    private StatePair UpdateJump()
    {
        if (mTargetToJump == null)
            return To(LogicParvusState.AbortJump);
        var target = mTargetToJump;
        // Taken early but used only after the touch tests, so prey touched in the very frame it
        // drops out of sight is still caught.
        var isInSight = IsInVisionRange(target);
        if (TakeMeeting() is not null)
            TurnExcited();
        if (AttackTouchedPrey() is { } attack)
            return attack;
        var isAtIntern = target.mType == InGameType.Vavove;
        // Touching the intern in flight kills him only if the swarm is excited; arriving at his
        // position, further down, always asks for the kill.
        if (isAtIntern && TouchesIntern())
            return LandOnIntern(IsInExcitedMood);
        if ((!isAtIntern && Vector2.Distance(Place, mInitialJumpPosition) > mDistanceToKillVavoveAfterJump)
            || (!IsInExcitedMood && HasBeenOverExcited()))
            TurnExcited();
        if (!isInSight || IsShut(GetCurrentTile()))
            return To(LogicParvusState.AbortJump);
        // Arrival counts as a touch, so the attack begins even if physics has reported no contact.
        if (!Fly(target.GetPosition().ToVector2(), Speed, mInitialJumpPosition))
            return currentState;
        mAlienCollided = target;
        return isAtIntern ? LandOnIntern(kills: true) : AttackFor(target);
    }

    private void TurnExcited()
    {
        SetAnimation("AttackExcited");
        mBugsExcitement = BugsExcitement.Excited;
    }

    /// <summary>It glides on for a tile if it can, but never into a door.</summary>
    private void EnterAbortJump()
    {
        SetNextMaxRadiumNormal();
        var own = GetCurrentTile();
        // A heading of (1, 0) gives the tile to the right; a zero heading gives its own tile.
        var ahead = mTilemapModule.GetTile(Place + mLastDirection * new Vector2(mGameManager.GetTileXSize(), mGameManager.GetTileYSize()));
        // If it hangs over a tile that cannot be walked on, or over none, it makes for the nearest
        // walkable one instead of gliding ahead.
        if (own?.IsWalkable() == true)
            mAbortJumpTile = ahead?.IsWalkable() == true ? ahead : own;
        else
            mAbortJumpTile = mTilemapModule.GetNearWalktableTile(own);
        KeepOutOfDoor();
        BuzzExcited();
    }

    private void KeepOutOfDoor()
    {
        if (IsShut(mAbortJumpTile))
            mAbortJumpTile = mTilemapModule.GetNearWalktableTile(mAbortJumpTile);
    }

    private StatePair UpdateAbortJump()
    {
        if (TakeMeeting() is not null)
            TurnExcited();
        if (AttackTouchedPrey() is { } attack)
            return attack;
        if (TouchesIntern())
            return LandOnIntern(IsInExcitedMood);
        if (HasCollidedWith(InGameType.Any))
            return To(LogicParvusState.Excited);
        if (CanJumpToTarget(aIgnoreVavove: false))
            return To(LogicParvusState.Jump);
        // Repeated each frame, as a door may begin to close during the glide.
        KeepOutOfDoor();
        // Ends on arrival, but also if there is no tile to go to or if walls block the heading.
        // Without that last test it could hang at a wall for good. Fly must come first, since it
        // refreshes mLastDirection.
        var isOver = mAbortJumpTile is null || Fly(mAbortJumpTile.GetTileCenterWorldPosition(), Speed, mInitialJumpPosition)
            || mLastDirection == Vector2.Zero;
        return isOver ? To(LogicParvusState.Excited) : currentState;
    }

    /// <summary>Over the middle of its tile.</summary>
    private StatePair Hover()
    {
        // Outside the tile map there is no middle to seek, and it stays put.
        if (GetCurrentTile() is { } tile)
            Fly(tile.GetTileCenterWorldPosition(), Speed, start: null);
        return currentState;
    }

    /// <summary>One frame of a flight; true when it is there. Without a start it flies at one speed all the way.</summary>
    private bool Fly(Vector2 goal, float speed, Vector2? start)
    {
        var place = Place;
        // Already there, so there is no direction to work out; just the tile data is brought up to
        // date.
        if (Maths.Approximately(place.X, goal.X) && Maths.Approximately(place.Y, goal.Y))
        {
            UpdateTileSyncComponents();
            return true;
        }
        var way = goal - place;
        // Only jumps and glides are held back by walls; meals and hovering head straight for the
        // goal.
        mLastDirection = (State is LogicParvusState.Jump or LogicParvusState.AbortJump ? AlongWalls(way) : way).NormalizedOrZero();
        if (start is { } from)
            speed *= GetRamp(Vector2.Distance(place, from), way.Length());
        var next = place + mLastDirection * speed * Time.Delta;
        var isThere = HasReachedTargetPosition(next, goal, mLastDirection);
        // The last step lands exactly on the goal instead of overshooting it.
        MoveToPosition(isThere ? goal : next, true, false);
        return isThere;
    }

    private Vector2 AlongWalls(Vector2 way)
    {
        // Drops at most one axis, and tries Y first. With no floor above, (30, 40) becomes (30, 0)
        // and it slides along the wall, while (0, 40) becomes zero.
        if (way.Y != 0 && !IsFloor(0, Math.Sign(way.Y)))
            return way with { Y = 0 };
        return way.X != 0 && !IsFloor(Math.Sign(way.X), 0) ? way with { X = 0 } : way;
    }

    /// <summary>
    /// A missing tile counts as a wall.
    /// </summary>
    private bool IsFloor(int right, int up) => mTilemapModule.GetTile(GetCurrentTile(), right, up)?.IsWalkable() == true;

    /// <summary>Off the intern it starts at full speed.</summary>
    private float GetRamp(float flown, float left)
    {
        // With the defaults, speed is 0.3 of full at the start, 0.65 after 83 units and full from
        // 166; the last 166 mirror this. While less than 166 has been flown only that distance
        // counts, so a shorter flight does not brake. Off the intern only the distance left
        // counts. An mDistanceToAccelerate of zero turns the ramp off without dividing by it.
        var toEnd = flown < mDistanceToAccelerate && !mJumpFromVavove ? flown : left;
        return toEnd < mDistanceToAccelerate ? float.Lerp(mConstantAccelerationPerc, 1, toEnd / mDistanceToAccelerate) : 1;
    }
}
