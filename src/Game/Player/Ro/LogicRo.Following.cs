using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Keeping beside somebody, or catching up with them.
public partial class LogicRo
{
    /// <summary>This near to its prey it jumps.</summary>
    private const int TilesToJump = 2;
    private const float JumpSpeed = 3;

    /// <summary>Creatures further away than this, in tiles, don't bother it.</summary>
    private const float TilesToFear = 10;

    private static readonly (int X, int Y)[] sNeighbours = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private LogicInGame? mFollowTarget;

    /// <summary>It goes for the target itself, not for a place beside it.</summary>
    private bool mHasToCollideWithFollow;
    private KM_Path mPathToFollowTarget = null!;
    private bool mDoingWalkFast;
    private List<LogicSagitta> mLevelSagittas = [];
    private List<LogicOrbis> mLevelOrbis = [];

    /// <summary>Once dead it obeys no more, or it would live on in a level that waits for its reset.</summary>
    public void Follow(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        mFollowTarget = aTarget;
        mHasToCollideWithFollow = false;
        SetNewState(To(LogicFireState.Follow));
    }

    public override void WalkToPosition(LogicInGame aTarget)
    {
        SetPathfindLayerMask(WalkMask);
        mTarget = null;
        mFollowTarget = null;
        base.WalkToPosition(aTarget);
    }

    public override void StopPathfind()
    {
        mFollowTarget = null;
        base.StopPathfind();
    }

    public override void StopAtNextTile()
    {
        mFollowTarget = null;
        base.StopAtNextTile();
    }

    /// <summary>Floor that no creature is about to storm across.</summary>
    public bool IsValidFollowTile(Tile aTile) => aTile.IsWalkable() && !IsTileInSagittaPath(aTile, out _) && !IsTileInOrbisPath(aTile);

    public bool IsTileInSagittaPath(Tile aTile, out LogicSagitta? aSagitta)
    {
        aSagitta = mLevelSagittas.Find(creature => IsNear(creature, aTile) && creature.IsTileInChasePath(aTile));
        return aSagitta is not null;
    }

    public bool IsTileInOrbisPath(Tile aTile) =>
        mLevelOrbis.Exists(creature => IsNear(creature, aTile) && creature.IsTileInChasePath(aTile));

    protected override bool ProcessPathfindIfNextTileIsValid()
    {
        if (mPath?.GetTileIAmGoing(false) is { } next
            && (!IsValidFollowTile(next) || TileDangers.IsBurning(next) || (TileHas(next, ObstacleMask) && !IsPreyOn(next))))
            return false;
        ProcessPathfind();
        return true;
    }

    protected override void SetWalkAnimation()
    {
        var isHunting = mTarget != null || (mFollowTarget is LogicOrbis && mHasToCollideWithFollow);
        if (isHunting && HasNonIntermediatePathfind() && mPath!.GetPathTileLength() <= TilesToJump)
        {
            if (mDoingWalkFast)
                return;
            mDoingWalkFast = true;
            mSprite.SetAnimation("Jump", GetOrientation8(), SpriteNamesOrientationMode.XUpDown, this);
            mSpriteOver?.SetAnimation("Jump", GetOrientation8(), SpriteNamesOrientationMode.XUpDown, this);
            _fxWalk?.Stop();
            SetWalkSpeed(mSpeed * JumpSpeed);
            return;
        }
        if (mDoingWalkFast)
        {
            mDoingWalkFast = false;
            SetWalkSpeed(mSpeed);
        }
        base.SetWalkAnimation();
    }

    private StatePair UpdateFollow(StatePair aWanted)
    {
        if (mFollowTarget == null || mFollowTarget.IsDead())
        {
            mPathToFollowTarget.StopPathfind();
            return To(LogicState.Idle);
        }
        UpdatePathToFollowTarget();
        WalkOrWait();
        return aWanted;
    }

    // The way found last is walked while the next one is looked for.
    private void UpdatePathToFollowTarget()
    {
        if (mPathToFollowTarget.IsSearchingPathfind() || mFollowTarget?.GetCurrentTile() is not { } tile)
            return;
        mPath!.ClonePath(mPathToFollowTarget);
        if (mHasToCollideWithFollow)
        {
            SearchWay(tile, ObstaclesExceptCharacters);
        }
        else if (IsInTheWay)
        {
            // The other one may stand so near that no way round them begins here.
            SearchWay(FindTileOffTheWay(), WalkMask);
        }
        else
        {
            SearchWay(FindTileBeside(tile), ObstaclesExceptCharacters);
        }
    }

    private void SearchWay(Tile goal, int mask)
    {
        mPathToFollowTarget.SetLayerMask(mask);
        mPathToFollowTarget.FindPathfind(goal);
    }

    private Tile FindTileBeside(Tile aTile)
    {
        var own = GetPosition().ToVector2();
        var nearest = aTile;
        var least = float.MaxValue;
        foreach (var (x, y) in sNeighbours)
        {
            // Never where the other one is about to step, nor where somebody stands or a door is shut.
            if (mTilemapModule.GetTile(aTile, x, y) is not { } beside || !IsValidFollowTile(beside) || IsOnTheWay(beside)
                || TileHas(beside, WalkMask | mGameManager.LayerMaskCharacters))
                continue;
            var distance = Vector2.Distance(own, beside.GetTileCenterWorldPosition());
            if (distance >= least)
                continue;
            least = distance;
            nearest = beside;
        }
        return nearest;
    }

    private bool IsPreyOn(Tile aTile) => mTarget != null && mHasToCollideWithFollow
        && ReferenceEquals(mTarget.GetCurrentTile(), aTile) && TileHas(aTile, mGameManager.LayerMaskCharacters);

    private static bool IsNear(LogicInGame aCreature, Tile aTile) => aCreature.IsEnabled() && !aCreature.IsDead()
        && aCreature.GetCurrentTile() is { } own
        && Vector2.Distance(new Vector2(own.mPosX, own.mPosY), new Vector2(aTile.mPosX, aTile.mPosY)) <= TilesToFear;
}
