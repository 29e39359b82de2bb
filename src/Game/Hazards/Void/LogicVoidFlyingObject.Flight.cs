/*
 * Moves a piece in flight and answers which state follows. Each update turns it, decides whether
 * it still counts as inside, and then takes one step along mDirection. Inside, it goes from tile
 * centre to tile centre: SetNextTileGoingTo picks a target, Aim turns that into a direction, and
 * the tiles held for a rider are brought up to date. Outside, the direction stays as it is and the
 * distance flown decides when the rider dies and when the piece is gone.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// From tile to tile within the ship, then straight on through space.
public partial class LogicVoidFlyingObject
{
    private const int TilesOffTheMapUntilGone = 5;

    /// <summary>The last tile that it headed for: a rider who is set down steps onto it.</summary>
    public Tile? mLastTileGoingTo;

    /// <summary>
    /// Filled anew and shuffled on each use, which saves an allocation per tile.
    /// </summary>
    private readonly TilePos[] mNearTiles = new TilePos[4];
    /// <summary>
    /// Null means that no target is known yet; the piece then counts as inside and waits for a
    /// path.
    /// </summary>
    private Tile? mTileGoingTo;
    /// <summary>
    /// Its length scales the speed, so a zero direction leaves the piece where it is.
    /// </summary>
    private Vector2 mDirection;
    /// <summary>
    /// Both are set to zero at launch; the second grows only while there is no tile below.
    /// </summary>
    private float mTotalDistanceOutOfShip, mTotalDistanceOutOfTileMap;
    private bool mIsMovingInsideShipConditions;
    private bool mHasRemotedTileFromDictionaryAfterLeavingShip;

    /// <summary>A piece without a tile of its own has chosen its breach, and flies straight on from there.</summary>
    private bool mSetAlreadyCrossedVoidStartPoint;

    private KM_Path Route => mPath!;

    public Vector3 GetLeaveShipDirection() => mDirection.NormalizedOrZero().ToVector3();

    public bool IsMovingInsideShipConditions() => mIsMovingInsideShipConditions;

    /// <summary>
    /// Without a found path nothing changes. Otherwise the new target is chosen at once, so the
    /// piece turns without first reaching its old one.
    /// </summary>
    public void SetPathToVoidStartPoint(KM_Path aPath, LogicVoidStartPoint? aStartPoint)
    {
        if (!aPath.HasPathfind())
            return;
        Route.ClonePath(aPath);
        mVoidStartPointToExitShip = aStartPoint;
        SetNextTileGoingTo();
    }

    /// <summary>It has turned towards space.</summary>
    protected virtual void OnOutSideShip() { }

    protected virtual void MoveByDirection(Vector3 aDirection)
    {
        MoveToPosition(PlaceAfterStep(aDirection.ToVector2()), true, false);
        UpdateTileSyncComponents();
    }

    protected virtual void SetNextTileGoingTo()
    {
        // Off the map the old target stays. On a void tile it stays too, and only the aim is
        // looked at again; elsewhere a free neighbour in space goes before the route.
        if (GetCurrentTile() is { } here)
        {
            if (!here.IsVoid(true))
                mTileGoingTo = FindWayOut(here) ?? AdvanceOnRoute();
            Aim(here);
        }
        UpdateVoidFlyingObjectDictionary(mTileGoingTo);
        mLastTileGoingTo = mTileGoingTo;
    }

    /// <summary>Answers the state to be in afterwards.</summary>
    private int UpdateIntoVoidCommonActions()
    {
        SetCurrentRotation();
        // Settled before the move, so a target chosen during this step changes the kind of flight
        // only from the next update on.
        mIsMovingInsideShipConditions = CalculateMovingInsideShip();
        var next = mIsMovingInsideShipConditions ? MoveInsideShip() : MoveOutsideShip();
        if (mCharacterOnTile != null && !mCharacterOnTile.IsEnabled())
            mCharacterOnTile = null;
        return next;
    }

    /// <summary>
    /// A piece whose target is space, or that is on the border of the map, counts as outside
    /// although it may still be over the ship.
    /// </summary>
    private bool CalculateMovingInsideShip() =>
        mTileGoingTo is null || (GetCurrentTile() is { } here && !IsAtBorder(here) && !mTileGoingTo.IsVoid(true));

    private int MoveInsideShip()
    {
        // Also entered when the breach ahead has closed: the piece goes back to the centre of its
        // tile and chooses again. Centring comes first because the aim is taken from the current
        // position.
        if (HasReachedNextTile() || BreachOn(mTileGoingTo)?.IsOpen() == false)
        {
            CenterOnTile();
            SetNextTileGoingTo();
        }
        // On a void tile no search is needed; elsewhere a search with nothing left to try ends the
        // flight.
        if (GetCurrentTile()?.IsVoid(true) != true && !CanExitShipByVoidStartPoint())
            return LogicVoidFlyingObjectState.WillDeactivate;
        if (mTileGoingTo is null)
        {
            if (Route.HasNonIntermediatePathfind())
            {
                SetNextTileGoingTo();
                MoveByDirection(mDirection.ToVector3());
            }
        }
        else if (IsHeldByAnother(mTileGoingTo))
        {
            // Waits in the middle of its tile until the other piece lets go of the target.
            CenterOnTile();
        }
        else
        {
            MoveByDirection(mDirection.ToVector3());
        }
        return LogicVoidFlyingObjectState.GoToVoid;
    }

    private int MoveOutsideShip()
    {
        var tileWidth = mGameManager.GetTileXSize();
        if (mTotalDistanceOutOfTileMap >= TilesOffTheMapUntilGone * tileWidth)
            return LogicVoidFlyingObjectState.AlreadyGoneVoid;
        MoveByDirection(mDirection.ToVector3());
        // The same length that the move covers: at 750 units a second, a direction of length 1 and
        // 0.02 seconds, 15 units.
        var step = mDirection.Length() * mGoToVoidSpeed * Time.Delta;
        mTotalDistanceOutOfShip += step;
        // The rider outlasts the first tile width outside, but not the edge of the map, where the
        // call below asks for the instant kind. Whichever comes first clears the rider, so the
        // other does nothing.
        if (mTotalDistanceOutOfShip > tileWidth)
            KillCharacterOnTileIfNeeded(false);
        if (GetCurrentTile() is null)
        {
            KillCharacterOnTileIfNeeded(true);
            mTotalDistanceOutOfTileMap += step;
        }
        // Once per flight: out here the piece needs neither its held tiles nor a path.
        if (!mHasRemotedTileFromDictionaryAfterLeavingShip)
        {
            mHasRemotedTileFromDictionaryAfterLeavingShip = true;
            RemoveFromTileDictionary();
            StopPathfind();
        }
        return LogicVoidFlyingObjectState.GoToVoid;
    }

    /// <summary>
    /// Tests where the next step would land, not where the piece is now. Without a target it counts
    /// as arrived, so each update tries to choose one; a piece flying straight for its breach never
    /// arrives at a target.
    /// </summary>
    private bool HasReachedNextTile() => mTileGoingTo is null || (!mSetAlreadyCrossedVoidStartPoint &&
        HasReachedTargetPosition(PlaceAfterStep(mDirection), mTileGoingTo.GetTileCenterWorldPosition(), mDirection));

    /// <summary>One of the neighbours that are outer space, by chance.</summary>
    private Tile? FindWayOut(Tile here)
    {
        // Each place is swapped with one from itself onwards: place 2 with 2 or 3, place 3 with
        // itself.
        Sides.Clockwise.CopyTo(mNearTiles, 0);
        for (var i = 0; i < mNearTiles.Length; i++)
        {
            var j = Dice.Range(i, mNearTiles.Length);
            (mNearTiles[i], mNearTiles[j]) = (mNearTiles[j], mNearTiles[i]);
        }
        // Over a closed breach no neighbour will do, so the piece falls back on its route.
        if (BreachOn(here)?.IsOpen() == false)
            return null;
        foreach (var (x, y) in mNearTiles)
        {
            if (mTilemapModule.GetTile(here, x, y) is { } near && near.IsVoid(true) && MayHeadFor(near))
                return near;
        }
        return null;
    }

    private Tile? AdvanceOnRoute()
    {
        // Must come before the read below, which would otherwise give the tile just reached.
        Route.ForceAdvancePathPosition();
        return Route.GetTileIAmGoing(true);
    }

    /// <summary>
    /// A target within the ship is aimed at directly. For a target in space, or its own tile while
    /// it is still there, the breach under the piece gives the direction; with no breach there, or
    /// already in space, the old direction stays.
    /// </summary>
    private void Aim(Tile here)
    {
        if (mTileGoingTo is not { } next)
        {
            if (mVoidTile == null)
                HeadForNearestBreach(here);
        }
        else if (mVoidTile != null || Route.HasNonIntermediatePathfind())
        {
            // Its own tile is the end of the way only while it is there: it may come past again.
            if (!next.IsVoid(true) && (next != here || next != mVoidTile?.GetCurrentTile()))
                mDirection = (next.GetTileCenterWorldPosition() - GetTileGraphicsPosition().ToVector2()).NormalizedOrZero();
            else if (!here.IsVoid(true))
                LeaveThrough(BreachOn(here));
        }
    }

    private void HeadForNearestBreach(Tile here)
    {
        mSetAlreadyCrossedVoidStartPoint = true;
        // Nearest by tile distance, with no path asked for. If no breach is open, target and
        // direction stay unset or as they were.
        var nearest = LogicVoidStartPoint.sAllVoidStartPoints.Where(IsValidVoidStartPointToExitShip)
            .MinBy(breach => Tile.Distance(here, breach.GetCurrentTile()!));
        mTileGoingTo = nearest?.GetCurrentTile();
        LeaveThrough(nearest);
    }

    /// <summary>Out in space with no breach to take its direction from, it would hang there for ever.</summary>
    protected void DriftOffIfAimless(Vector2 direction)
    {
        if (mTileGoingTo is not null || GetCurrentTile() is not { } here || !here.IsVoid(true))
            return;
        // Its own void tile as target makes the piece count as outside, so the next update lets it
        // fly off.
        mTileGoingTo = here;
        mDirection = direction;
        OnOutSideShip();
    }

    private void LeaveThrough(LogicVoidStartPoint? breach)
    {
        if (breach == null)
            return;
        // Called before the direction changes, so an override still sees the old heading.
        OnOutSideShip();
        mDirection = breach.GetOutOfShipDirection();
    }

    private void CenterOnTile()
    {
        if (GetCurrentTile() is { } here)
            MoveToPosition(here, true, false);
        UpdateTileSyncComponents();
    }

    private Vector2 PlaceAfterStep(Vector2 direction) => GetTileGraphicsPosition().ToVector2() + direction * mGoToVoidSpeed * Time.Delta;

    private static bool IsAtBorder(Tile t) => t.mPosX == 0 || t.mPosY == 0 || Spread.IsOnFarBorder(t);

    private static LogicVoidStartPoint? BreachOn(Tile? tile) => LogicVoidStartPoint.sVoidStartPointInstances.At(tile);
}
