using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What he sees, and what he believes of the doors: open, until he has seen them shut.
public partial class LogicSoldier
{
    /// <summary>How far he sees and shoots.</summary>
    public int mMaxShotTileDistance = 10;

    /// <summary>His two sight rays start so far to his left and right. His body must be wider.</summary>
    public float mRayHalfWidthForVisionRange = 50;

    /// <summary>A door counts as so much larger than its tile when he looks at it.</summary>
    public float mDoorViewMargin = 15;

    private readonly Dictionary<LogicDoorBase, bool> mDoorKnownPositions = [];
    private readonly List<Tile> mDoorToCheckWhenVisible = [];
    private readonly List<Tile> mTilesBlockedByDoors = [];
    private List<LogicDoorBase> mLevelDoors = [];
    private PhysicsComponent mTriggerEnemyDetector = null!;
    private TwoRaySight mSight = null!;
    private int mCanShotLayerMask, mCheckDoorsLayerMask, mHeardDeadSoldierLayerMask, mAuxLayerMaskForShoting;

    private float TileSide => MathF.Max(mGameManager.GetTileXSize(), mGameManager.GetTileYSize());

    private float MaxShotDistance => TileSide * mMaxShotTileDistance;

    public bool IsInVisionRange(LogicInGame aTarget, int aLayerMask) => Sees(aTarget, aLayerMask, GetOrientation8());

    /// <summary>Chooses the nearest that he sees, and forgets the last target when there is none.</summary>
    public bool CanShotTarget()
    {
        mTargetToShot = null;
        var nearest = float.PositiveInfinity;
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            if (GetNoticed(contact) is not { } other || !IsShotAt(other.mType) || !IsLiving(other))
                continue;
            var distance = Vector3.Distance(GetFloorPhysicsWorldPosition(), other.GetFloorPhysicsWorldPosition());
            if (distance >= nearest || !IsInVisionRange(other, mCanShotLayerMask))
                continue;
            nearest = distance;
            mTargetToShot = other;
            // A copy: the detector's record is only lent.
            mTargetToShotCollisionInfo.Fill(contact.colPhase, contact.otherObject, contact.otherPhysics);
        }
        return mTargetToShot != null;
    }

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (aType != InGameType.Door)
            return;
        CheckWhenVisible(aTile);
        if (aIsOpen)
            return;
        mDoorThatCanBeHeard = mTileZonesController.GetDoor(aTile);
        mCurrentTimeToHearADoorSinceItCloses = 0;
    }

    public bool BelievesOpen(LogicDoorBase door) => mDoorKnownPositions.GetValueOrDefault(door, true);

    private static bool IsShotAt(InGameType kind) => kind is InGameType.Sagitta or InGameType.Vermis or InGameType.VermisTail
        or InGameType.Vavove or InGameType.Bestiola or InGameType.Ultor or InGameType.Furax or InGameType.Parvus;

    private void InitializeSight()
    {
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        mSight = new TwoRaySight(this, mRayHalfWidthForVisionRange);
        mCheckDoorsLayerMask = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskVentilation;
        mCanShotLayerMask = mCheckDoorsLayerMask | mGameManager.LayerMaskCharacters | mGameManager.LayerMaskVavove;
        mHeardDeadSoldierLayerMask = mCheckDoorsLayerMask | mGameManager.LayerMaskTriggerDetectable;
        mAuxLayerMaskForShoting = Layers.Find("Character");
    }

    private void CalculateMaxEnemyDetectorDistance()
    {
        int[] reaches =
        [
            0, mMaxShotTileDistance, mHeardDistanceUltor, mHeardDistanceVermis, mHeardDistanceSagitta, mHeardDistanceVavove,
            mHeardDistanceBestiola, mHeardDistanceFurax, mHeardDistanceDoor, mHeardDistanceParvus, mHeardDistanceOtherSoldierDied,
        ];
        mTriggerEnemyDetector.GetMainWrapper()?.SetSphereSize(TileSide * reaches.Max());
    }

    /// <summary>Only bodies count. A shot at somebody's own detector would not hurt him.</summary>
    private LogicInGame? GetNoticed(CollisionInfo contact) =>
        contact.colPhase != CollisionPhase.CollisionExit && contact.otherObject.Layer != triggerLayer
        && contact.otherPhysics.GetLogicAssociated() is { } other && other != this ? other : null;

    private bool Sees(LogicInGame target, int layerMask, Orientation8 facing)
    {
        if (!IsInFront(target.GetGraphicsWorldPosition(), facing))
            return false;
        if (target.mType != InGameType.Parvus)
            return mSight.Sees(target, MaxShotDistance, layerMask);
        // A swarm hides nothing, so rays pass through it unless it is what he looks at.
        target.SetTempLayerMaskToMainPhysics(mAuxLayerMaskForShoting);
        var isSeen = mSight.Sees(target, MaxShotDistance, layerMask);
        target.RestoreToOriginalLayer();
        return isSeen;
    }

    /// <summary>Half a tile ahead of him is enough; from two tiles to the side on, it takes a whole one.</summary>
    private bool IsInFront(Vector3 place, Orientation8 facing)
    {
        var way = place - GetGraphicsWorldPosition();
        var (ahead, aside, tile) = Sideways(facing) switch
        {
            Orientation8.Up => (way.Y, way.X, mGameManager.GetTileYSize()),
            Orientation8.Down => (-way.Y, way.X, mGameManager.GetTileYSize()),
            Orientation8.Right => (way.X, way.Y, mGameManager.GetTileXSize()),
            Orientation8.Left => (-way.X, way.Y, mGameManager.GetTileXSize()),
            _ => (float.NegativeInfinity, 0, 0),
        };
        return ahead >= (MathF.Abs(aside) < 2 * tile ? tile / 2 : tile);
    }

    private void FindDoors()
    {
        mGameManager.SubscribeToDoorChanges(this);
        mLevelDoors = [.. World.FindAll<LogicDoor>().Union<LogicDoorBase>(World.FindAll<LogicSystemDoor>())];
        mDoorKnownPositions.Clear();
        ResetKnownDoors();
    }

    private void ResetKnownDoors()
    {
        mDoorToCheckWhenVisible.Clear();
        mTilesBlockedByDoors.Clear();
        foreach (var door in mLevelDoors)
        {
            mDoorKnownPositions[door] = true;
            // At the start of a level no door has noticed its tile yet.
            if (mTilemapModule.GetTile(door.GetGraphicsWorldPosition().ToVector2()) is { } tile)
                mDoorToCheckWhenVisible.Add(tile);
        }
    }

    private void CheckWhenVisible(Tile doorway)
    {
        if (!mDoorToCheckWhenVisible.Contains(doorway))
            mDoorToCheckWhenVisible.Add(doorway);
    }

    /// <summary>He may have come to it sideways, and would stand before it for good.</summary>
    private void LookAtDoor(Tile doorway)
    {
        SetLookAtRotation(doorway.GetTileCenterWorldPosition().ToVector3());
        CheckWhenVisible(doorway);
    }

    private void UpdateVisibleDoors()
    {
        for (var i = 0; i < mDoorToCheckWhenVisible.Count; i++)
        {
            var tile = mDoorToCheckWhenVisible[i];
            if (mTileZonesController.GetDoor(tile) is not { } door || !SeesDoorway(door))
                continue;
            mDoorKnownPositions[door] = door.IsOpen();
            if (door.IsOpen())
                mTilesBlockedByDoors.Remove(tile);
            else if (!mTilesBlockedByDoors.Contains(tile))
                mTilesBlockedByDoors.Add(tile);
            mDoorToCheckWhenVisible.RemoveAt(i--);
        }
    }

    /// <summary>An open door has nothing for a ray to hit, and a shut one lies flush with its walls.</summary>
    private bool SeesDoorway(LogicDoorBase door)
    {
        var size = new Vector2(mGameManager.GetTileXSize(), mGameManager.GetTileYSize()) + new Vector2(mDoorViewMargin);
        var distance = Vector2.Distance(door.GetGraphicsWorldPosition().ToVector2(), GetGraphicsWorldPosition().ToVector2());
        if (distance > MaxShotDistance + size.Length() || !IsInFront(door.GetGraphicsWorldPosition(), GetOrientation8()))
            return false;
        door.TempEnableCollider(size, out var wasEnabled, out var lastSize);
        var isSeen = mSight.Sees(door, MaxShotDistance, mCheckDoorsLayerMask);
        door.RestoreCollider(wasEnabled, lastSize);
        return isSeen;
    }

    private void UpdateExcludedTiles()
    {
        foreach (var path in (ReadOnlySpan<KM_Path>)[Way, mHearing.Probe, mPathToNextPatrolRoom])
        {
            path.ResetExcludedTiles();
            foreach (var tile in mTilesBlockedByDoors)
                path.ExcludeTile(tile);
        }
    }
}
