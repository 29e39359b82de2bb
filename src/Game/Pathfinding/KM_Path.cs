using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// One object's wish to get somewhere, and the path that answers it. KM_Path.Requests.cs takes the wish,
/// KM_Path.Planning.cs keeps the path up to date, KM_Path.Following.cs walks it.
/// </summary>
public sealed partial class KM_Path
{
    public enum EPathfindingMode
    {
        None,
        ToPosition,
        ToTarget,

        /// <summary>Keeps a place beside an object.</summary>
        ToTargetRelativePersistent,

        /// <summary>Follows an object.</summary>
        ToTargetPersistent,

        /// <summary>To a position, as one of a group.</summary>
        ToPositionGroup,
    }

    private const float WalkersRadius = 50;

    public static int mCurrentID;

    public readonly int id;
    public LogicInGame mLogic;
    public LogicDoorBase? mDoorBase;
    public EPathfindingMode mPathfindingMode;

    /// <summary>A path is held and being walked, perhaps while a better one is searched.</summary>
    public bool mHasPathfinding;

    /// <summary>Waiting for the search.</summary>
    public bool mIsSearchingPathfind;

    public bool mPausedPathfind;

    /// <summary>The tiles of the path; the one the owner started on does not belong to it.</summary>
    public readonly List<Tile> mTilesPath = [];

    /// <summary>The path as points, for straight answers and groups.</summary>
    public readonly List<Vector2> mSmoothPath = [];

    /// <summary>What the search is writing.</summary>
    public readonly List<Tile> mTilesPathCalculating = [];

    public readonly List<Vector2> mSmoothPathCalculating = [];

    /// <summary>Index of the tile or point being walked to.</summary>
    public int mCurrentPathPos;

    public LogicInGame? mTarget;
    public Vector2 mDesiredEndPosition;
    public Vector2 mEndPosition;
    public Tile? mEndTile;
    public Vector2 mStartPosition;
    public Tile? mStartTile;

    /// <summary>Objects that do not stand in the way of the search; in a group, its members.</summary>
    public List<LogicInGame>? mExclusionsList;

    /// <summary>The path ends short of the place asked for.</summary>
    public bool mIsIntermediatePosition;

    public Vector2 mIntermediatePosition;
    public Tile? mIntermediateTile;

    /// <summary>Counts up to the next re-plan; the <see cref="PathfindingModule"/> keeps it.</summary>
    public float mTimerToRecalculate;

    public bool mRecalculateBlocked;

    /// <summary>Layers whose colliders block tiles and doors.</summary>
    public int mLayerMaskToCheck;

    /// <summary>How often in a row the same place could not be reached; the search then looks further.</summary>
    public int mSameUnreachablePathCounter;

    /// <summary>Longest way in tiles, -1 for any.</summary>
    public int mMaxTileLength = -1;

    public int mPriority;

    /// <summary>The path begins with the tile the owner is on.</summary>
    public bool mForceAddFirstTile;

    public bool aForceCanWalkThroughVoid;
    public bool mIgnoreOrientationForLinePath;
    public int mSearchID;

    /// <summary>The search may take a tile beside the target when the owner does not fit on it.</summary>
    public bool mHasToCheckIfItFits = true;

    private readonly PathfindingModule mPFModule = PathfindingModule.GetInstance();
    private readonly TilemapModule mTilemapModule = TilemapModule.GetInstance();
    private readonly GameManager mGameManager = GameManager.GetInstance();
    private readonly GameConstants mGameConstants = GameConstants.GetInstance();
    private readonly HashSet<Tile> mExcludedTilesHS = [];
    private PhysicsComponent? mPhysics;
    private PhysicsMovableGuided? mPhysicsMovableGuided;
    private PhysicsTileSync? mPhysicsTileSync;
    private bool mIsFlying;
    private bool mCopyPathfindToExclusions;
    private float mTimerCheckPositionNotIntermediate;
    private float mTimerCheckFollowTarget;
    private Vector2 mTargetRelativePosition;
    private bool mIgnoreDiagonalPaths;
    private Vector2 mEndPositionRequested;
    private bool mInaccessible;
    private bool mCutscenePath;
    private bool mIsLinePath;
    private bool mIsMainCharacterPath;
    private GameManager.EPathfindHeuristicType mHeuristicType;

    public KM_Path(LogicInGame aLogic)
    {
        id = mCurrentID++;
        mLogic = aLogic;
        mDoorBase = aLogic.GetComponent<LogicDoorBase>();
        mPhysics = aLogic.GetPhysicsComponent();
        mPhysicsMovableGuided = aLogic.GetPhysicsMovableGuided();
        mPhysicsTileSync = aLogic.GetPhysicsTileSync();
        mIsFlying = aLogic.GetIsFlying();
        mLayerMaskToCheck = mGameManager.LayerMaskVentilation | mGameManager.LayerMaskWallsAndHoles;
        mHeuristicType = mGameManager.PathfindHeuristic;
        mPFModule.EndPathfinding(this);
        NotifyForcedMovement();
    }

    /// <summary>Tiles the search must not enter.</summary>
    public List<Tile> mExcludedTiles { get; } = [];

    public void ExcludeTile(Tile? t)
    {
        if (t is not null && mExcludedTilesHS.Add(t))
            mExcludedTiles.Add(t);
    }

    public void RemoveExcludedTile(Tile? t)
    {
        if (t is not null && mExcludedTilesHS.Remove(t))
            mExcludedTiles.Remove(t);
    }

    public void ResetExcludedTiles()
    {
        mExcludedTilesHS.Clear();
        mExcludedTiles.Clear();
    }

    public bool IsTileExcluded(Tile? t) => t is not null && mExcludedTilesHS.Contains(t);

    public void RemoveFromExclusions(LogicInGame aLogicInGame) => mExclusionsList?.Remove(aLogicInGame);

    /// <summary>The owner could stand there: floor, no closed door, nothing in the way.</summary>
    public bool IsValidTile(Tile lTile, int aLayerMask, LogicInGame aLogic)
    {
        if (!IsWalkable(lTile, mIsFlying) || IsTileExcluded(lTile))
            return false;
        var zones = TileZonesController.GetInstance();
        if (zones.IsClosedOrClosingDoorTile(lTile) && zones.GetDoor(lTile) is { } door && door.IsSameLayerMask(aLayerMask)
            && !(mGameManager.mIsGodModeActive && aLogic.mType == InGameType.Vavove))
            return false;
        return !mGameManager.Pathfind_TakesCareOfPhysicsSize
            || !mGameManager.CheckSphere(
                lTile, lTile.GetTileCenterWorldPosition().ToVector3(), GetPhysicsSphereRadius(), aLayerMask);
    }

    public bool GetLogicCanWalkThroughVoid() => mLogic.mCanWalkThroughVoid || aForceCanWalkThroughVoid;

    /// <summary>Half the owner's width.</summary>
    public float GetPhysicsSphereRadius()
    {
        if (mPhysicsTileSync is null || mPhysics?.GetMainWrapper() is not { } wrapper)
            return 0;
        // A door or a grate asks the way for whoever comes through it; its own box fits between no walls.
        if (mDoorBase is not null || mLogic is LogicVentilation)
            return WalkersRadius;
        switch (wrapper.GetColliderType())
        {
            case Engine3dPhysicsWrapper.EColliderType.SPHERE:
                return mPhysicsTileSync.GetMainSphereRadius();
            case Engine3dPhysicsWrapper.EColliderType.BOX:
                var size = wrapper.GetBoxSize();
                return MathF.Max(size.X, size.Y);
            default:
                return wrapper.GetCapsuleRadius();
        }
    }

    private bool IsWalkable(Tile aTile, bool aIsFlying) => aTile.IsWalkable(
        aIsFlying, mLogic.mCanWalkThroughVentilation, GetLogicCanWalkThroughVoid(), mLogic.mIsInsideWaterTongue);

    public bool HasPathfind() => mHasPathfinding;

    public bool IsSearchingPathfind() => mIsSearchingPathfind;

    public bool IsIntermediatePosition() => mIsIntermediatePosition;

    public bool IsPathfindPaused() => mPausedPathfind;

    /// <summary>A path all the way to the place asked for.</summary>
    public bool HasNonIntermediatePathfind() => mHasPathfinding && !mIsIntermediatePosition;

    public bool HasReachedPathfindEnd() => !mHasPathfinding && !mIsSearchingPathfind && !mIsIntermediatePosition;

    public bool HasReachedPathfindIntermediateTile() => !mHasPathfinding && !mIsSearchingPathfind && mIsIntermediatePosition;

    /// <summary>What is left of the path runs straight on.</summary>
    public bool IsLinePath() => mIsLinePath;

    public bool IsFlying() => mIsFlying;

    public bool IsCutscenePath() => mCutscenePath;

    public void SetCutsceneLayerMask(bool aIsCutscenePath) => mCutscenePath = aIsCutscenePath;

    public int GetID() => id;

    public int GetSearchID() => mSearchID;

    public void SetSearchID(int aSearchID) => mSearchID = aSearchID;

    public List<Tile> GetTilesPath() => mTilesPath;

    public List<Vector2> GetSmoothPath() => mSmoothPath;

    public List<Tile> GetTilesPathCalculatingReference() => mTilesPathCalculating;

    public List<Vector2> GetTilesSmoothPathCalculatingReference() => mSmoothPathCalculating;

    public int GetCurrentPathPos() => mCurrentPathPos;

    public Tile? GetEndTile() => mEndTile;

    public Vector2 GetEndPosition() => mEndPosition;

    public Vector2 GetDesiredEndPosition() => mDesiredEndPosition;

    public Vector2 GetEndPositionRequested() => mEndPositionRequested;

    public Tile? GetIntermediateTile() => mIntermediateTile;

    public Vector2 GetRealStartPosition() => mStartPosition;

    /// <summary>Where the owner stands now.</summary>
    public Vector2 GetStartPosition() => mLogic.GetFloorPhysicsWorldPosition().ToVector2();

    public Tile? GetRealStartTile() => mStartTile;

    /// <summary>The tile the owner is on now.</summary>
    public Tile? GetStartTile() => mLogic.GetCurrentTile();

    public LogicInGame GetLogic() => mLogic;

    public LogicInGame? GetLogicTarget() => mTarget;

    public PhysicsComponent? GetPhysics() => mPhysics;

    public LogicDoorBase? GetLogicDoor() => mDoorBase;

    public int GetSameUnreachablePathCounter() => mSameUnreachablePathCounter;

    public List<LogicInGame>? GetExclusionsList() => mExclusionsList;

    public List<Tile> GetExcludedTilesList() => mExcludedTiles;

    public void SetLayerMask(int aLayerMask) => mLayerMaskToCheck = aLayerMask;

    public int GetLayerMask() => mLayerMaskToCheck;

    public void SetPriority(int aPriority) => mPriority = aPriority;

    public int GetPriority() => mPriority;

    public void SetMaxTileLength(int aMaxTileLength) => mMaxTileLength = aMaxTileLength;

    public int GetMaxTileLength() => mMaxTileLength;

    public bool HasMaxTileLength() => mMaxTileLength != -1;

    public void SetRecalculateBlocked(bool aIsBlocked) => mRecalculateBlocked = aIsBlocked;

    public bool IsRecalculateBlocked() => mRecalculateBlocked;

    public void SetIgnoreDiagonalPaths(bool aHasToIgnore) => mIgnoreDiagonalPaths = aHasToIgnore;

    public bool IgnoreDiagonalPaths() => mIgnoreDiagonalPaths;

    public void SetForceCanWalkThroughVoid(bool aCanWalk) => aForceCanWalkThroughVoid = aCanWalk;

    public bool GetForceCanWalkThroughVoid() => aForceCanWalkThroughVoid;

    public void SetHasToCheckIfItFits(bool aHasToCheck) => mHasToCheckIfItFits = aHasToCheck;

    public bool HasToCheckIfItFits() => mHasToCheckIfItFits;

    public void SetForceAddFirstTile(bool aHasToAdd) => mForceAddFirstTile = aHasToAdd;

    public bool GetForceAddFirstTile() => mForceAddFirstTile;

    /// <summary>The path its owner really walks, not one searched to compare.</summary>
    public void SetIsMainCharacterPath(bool aIsMain) => mIsMainCharacterPath = aIsMain;

    public void SetIgnoreOrientationForLinePath(bool aHasToIgnore) => mIgnoreOrientationForLinePath = aHasToIgnore;

    public bool GetIgnoreOrientationForLinePath() => mIgnoreOrientationForLinePath;

    public void SetHeuristicType(GameManager.EPathfindHeuristicType aType) => mHeuristicType = aType;

    public GameManager.EPathfindHeuristicType GetHeuristicType() => mHeuristicType;
}
