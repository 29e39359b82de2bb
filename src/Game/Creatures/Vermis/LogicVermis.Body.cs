/*
 * Builds the worm's body from a list of facings and keeps track of the tiles it covers. CheckBody
 * reports a list that does not fit and makes a private copy, CreateTails makes a segment for each
 * entry, and SetVermisInitialPositions lays them out and fills mTilesPath, which the questions
 * about occupied tiles read. These steps need that order. SaveVermis overwrites the starting
 * layout with the present one, and RestoreSceneLayout undoes this from what RememberSceneLayout
 * kept, so the scene's layout must be remembered before the first save.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The segments, how they are laid out, and the tiles they cover.
public partial class LogicVermis
{
    private const string ToraxTemplate = "Characters/Creatures/VermisTorax";
    private const string TailTemplate = "Characters/Creatures/VermisTail";

    /// <summary>One for each segment, from the head back: the way from that segment to the part in front of it.</summary>
    public Orientation8[] mVermisTailsAndOrientations = [];

    /// <summary>The tile the head walks into, the one it leaves, and then the one that each segment leaves.</summary>
    private readonly List<Tile> mTilesPath = [];

    /// <summary>What scripts can change for later resets, as the scene gave it.</summary>
    private (Vector2 Position, Orientation8 Facing, Orientation8[] Body, bool IsAlwaysTransformed) mSceneLayout;

    /// <summary>
    /// Set while the starting position and facings are those of a save, so that RestoreSceneLayout
    /// knows it has to put them back.
    /// </summary>
    private bool mIsSaved;

    public int GetTailCount() => mVermisTails.Count;

    /// <summary>Segment 0 is next to the head.</summary>
    public LogicVermisTail GetTail(int i) => mVermisTails[i];

    public bool IsTail(LogicInGame? aTail) => aTail is LogicVermisTail tail && mVermisTails.Contains(tail);

    /// <summary>
    /// Measured against the list of facings, not the segments made so far, so CreateTails can ask
    /// it while the body is still growing.
    /// </summary>
    public bool IsLastTail(int aPosition) => aPosition + 1 == mVermisTailsAndOrientations.Length;

    /// <summary>-1 for a segment of another worm.</summary>
    public int GetTailPosition(LogicVermisTail aTail) => mVermisTails.IndexOf(aTail);

    public override LogicInGame GetHead() => this;

    /// <summary>None before the first reset.</summary>
    public Tile? GetNextTile() => mTilesPath.Count > 0 ? mTilesPath[0] : null;

    public bool AllTailsAreInsideBestiolaTrap() =>
        mIsInsideBestiolaTrap && mVermisTails.TrueForAll(static tail => tail.IsInsideBestiolaTrap());

    public bool IsTileInVermisPath(Tile? t, bool aIgnoreDead)
    {
        // A blocked head has not entered its next tile.
        for (var i = mBlocked ? 1 : 0; i < mTilesPath.Count; i++)
        {
            // Entry 0 belongs to the head and entry i to segment i - 1. The final entry, the tile
            // the last segment leaves, has no owner, so it does not count when the dead are
            // ignored.
            if (mTilesPath[i] == t
                && (!aIgnoreDead || (i == 0 ? BlocksClick() : i <= mVermisTails.Count && mVermisTails[i - 1].BlocksClick())))
            {
                return true;
            }
        }
        return false;
    }

    public bool IsOccupiedByVermis(Tile t, bool aIgnoreMyTails, bool aIgnoreMyHead)
    {
        foreach (var other in mOtherVermis)
        {
            if (other.IsEnabled() && other.IsTileInVermisPath(t, false))
                return true;
        }
        // The last index is needed because the head may be walking into a tile its body still
        // covers: in the path A, B, C, A the first index of A is 0, the head's, but the last is 3.
        // The two flags spare only this worm; other enabled worms count in full.
        return IsEnabled() && ((!aIgnoreMyHead && t == GetNextTile()) || (!aIgnoreMyTails && mTilesPath.LastIndexOf(t) > 0));
    }

    /// <summary>The body of a giant lies there, this one's or another's.</summary>
    public bool CantGoToTileVermis(Tile t)
    {
        foreach (var other in mOtherVermis)
        {
            if (other.IsGiantOn(t))
                return true;
        }
        return IsGiantOn(t);
    }

    public bool IsValidTileForVermis(Tile t) => t.IsWalkable(false, false, true, false) && !IsOccupiedByVermis(t, true, true);

    private bool IsGiantOn(Tile tile) => mIsGiantVermis && IsEnabled() && IsTileInVermisPath(tile, true);

    /// <summary>Later resets lay it out as it lies now. A blocked worm goes back a tile, to run into its obstacle anew.</summary>
    public void SaveVermis()
    {
        var front = mBlocked && mVermisTails.Count > 0 ? mVermisTails[0] : (LogicInGame)this;
        if (front.GetCurrentTile() is not { } tile)
            return;
        mIsSaved = true;
        SetInitialPosition(tile.GetTileCenterWorldPosition());
        InitialOrientation = front.GetOrientation8();
        // In a blocked worm the head takes the place of segment 0, so each entry comes from one
        // segment further back: with three segments the indices asked for are 1, 2 and 3, the last
        // one past the end of the body.
        for (var i = 0; i < mVermisTails.Count; i++)
            mVermisTailsAndOrientations[i] = GetTailOrientation(mBlocked ? i + 1 : i);
        if (mTransformState == TransformState.Transformed && !mBlocked)
            mAlwaysTransformed = true;
    }

    /// <summary>
    /// The facings are copied because SaveVermis writes into the array in place.
    /// </summary>
    private void RememberSceneLayout() =>
        mSceneLayout = (mInitialPosition, InitialOrientation, [.. mVermisTailsAndOrientations], mAlwaysTransformed);

    private void RestoreSceneLayout()
    {
        // Put back even when nothing was saved, unlike the position and the facings.
        mAlwaysTransformed = mSceneLayout.IsAlwaysTransformed;
        mHasToResetAlwaysTransformed = false;
        if (!mIsSaved)
            return;
        mIsSaved = false;
        SetInitialPosition(mSceneLayout.Position);
        InitialOrientation = mSceneLayout.Facing;
        mVermisTailsAndOrientations = [.. mSceneLayout.Body];
    }

    /// <summary>
    /// A mistake is only reported, and the worm is built all the same. An empty list becomes one
    /// segment facing like the head, so the layout can rely on entry 0.
    /// </summary>
    private void CheckBody()
    {
        if (FindMistakeInBody() is { } mistake)
            ContentProblems.Add(Owner, mistake);
        // The template's list is shared by all its copies, and saving writes into it.
        mVermisTailsAndOrientations = mVermisTailsAndOrientations is [] ? [InitialOrientation] : [.. mVermisTailsAndOrientations];
    }

    private string? FindMistakeInBody()
    {
        var least = mIsFinalBoss ? 3 : 1;
        if (mVermisTailsAndOrientations.Length < least)
            return $"the worm has too few segments: mVermisTailsAndOrientations needs {least} or more";
        var tile = mTilemapModule.GetTile(mInitialPosition);
        if (!CheckIfTileIsValidForWalk(tile))
            return "the worm does not fit: its head is not on the floor";
        // Starts with the head's tile, so its count is the number of the segment in the messages,
        // which begins at 1 and not at 0.
        List<Tile?> taken = [tile];
        foreach (var facing in mVermisTailsAndOrientations)
        {
            var segment = $"the worm does not fit: segment {taken.Count}";
            if (GetReverseOrientation(facing) == facing)
                return $"{segment} faces {facing}, but a worm knows only Up, Down, Left and Right";
            var (x, y) = StepBack(facing);
            tile = mTilemapModule.GetTile(tile, x, y);
            if (tile is null)
                return $"{segment} is off the grid";
            if (!CheckIfTileIsValidForWalk(tile))
                return $"{segment} at {tile.mPosX},{tile.mPosY} is not on the floor";
            if (taken.Contains(tile))
                return $"{segment} at {tile.mPosX},{tile.mPosY} lies on its own body";
            taken.Add(tile);
        }
        return null;
    }

    private void CreateTails()
    {
        // Without both templates the worm gets no segments at all.
        if (mGameManager.FindTemplate(ToraxTemplate) is not { } torax || mGameManager.FindTemplate(TailTemplate) is not { } end)
            return;
        for (var i = 0; i < mVermisTailsAndOrientations.Length; i++)
        {
            // Each segment is made inactive at the head's place; SetVermisInitialPositions moves
            // it to its tile later.
            var made = mGameManager.CreateDeactivatedGameObject(
                IsLastTail(i) ? end : torax, $"VermisTail{i}", GetPosition() with { Z = 0 }, Vector3.Zero, isPersistent: false);
            var tail = made.GetComponent<LogicVermisTail>()!;
            mVermisTails.Add(tail);
            tail.GetPhysicsOriented()?.SetNumberOfDirections(8);
            made.SetParent(Owner);
            tail.SetVermisHead(this);
            tail.InitialOrientation = mVermisTailsAndOrientations[i];
            tail.SetUsesTurnStopPositionPerFrame(mUsesTurnStopPositionPerFrame);
            tail.OnlyActivateIfGameEvent = OnlyActivateIfGameEvent;
            tail.DeactivateIfGameEvent = DeactivateIfGameEvent;
            tail.mStartsDeactivated = mStartsDeactivated;
        }
    }

    /// <summary>Lays the body out behind the head, at the end of a step: the first frame of walking chooses a tile.</summary>
    public void SetVermisInitialPositions()
    {
        mHasSetAnimationHalfWayTile = mHasToSetTailsAnimationsAndSkipHalfTime = true;
        mTimeSinceLastTile = mTimeToWalkOneTile;
        mGraphicsParent.Rotation = Quaternion.Identity;
        mTilesPath.Clear();
        // Off the grid the path stays empty, and GetNextTile gives null.
        if (mTilemapModule.GetTile(GetGraphicsWorldPosition().ToVector2()) is not { } tile)
            return;
        var facings = mVermisTailsAndOrientations;
        Lay(mPiece, tile, facings[0]);
        var (x, y) = tile.GetPos();
        for (var i = 0; i < mVermisTails.Count; i++)
        {
            // The count goes on from the wanted position, not from the tile found, so a segment
            // shifted to a walkable neighbour does not shift those behind it. If the wanted
            // position is off the grid, the segment shares the tile of the part before it.
            var step = StepBack(facings[i]);
            (x, y) = (x + step.x, y + step.y);
            if (mTilemapModule.GetTile(new TilePos(x, y)) is { } wanted)
                tile = GetNearestWalkableTile(wanted, wanted.GetTileCenterWorldPosition() + new Vector2(0.5f)) ?? wanted;
            // Each part faces the way it has just come, which is the entry of the segment behind
            // it. With three segments, segment 0 takes entry 1, and segments 1 and 2 both take
            // entry 2.
            Lay(mVermisTails[i].Piece, tile, facings[Math.Min(i + 1, facings.Length - 1)]);
        }
        // The last tile goes in twice, as the one that the last segment leaves: two segments give
        // four entries.
        mTilesPath.Add(tile);

        mPiece.TakeYReference(mPiece.mCurrentYReferenceForTurnDisplacement);
        UpdateYToCalculateBPC();
        foreach (var tail in mVermisTails)
            tail.SetInitialPositionsReference();
    }

    /// <summary>
    /// Appends to mTilesPath, so it must be called from the head backwards.
    /// </summary>
    private void Lay(WormPiece piece, Tile tile, Orientation8 facing)
    {
        mTilesPath.Add(tile);
        piece.Logic.MoveToPosition(tile, true, true);
        piece.Logic.SetInitialPosition(tile.GetTileCenterWorldPosition());
        piece.Face(facing);
    }

    /// <summary>
    /// Up steps to a smaller y, so y grows upwards. Diagonals count as their sideways part, as the
    /// body is laid out even after CheckBody has complained about them.
    /// </summary>
    private static TilePos StepBack(Orientation8 facing) => facing switch
    {
        Orientation8.Up => new(0, -1),
        Orientation8.Down => new(0, 1),
        Orientation8.DownLeft or Orientation8.Left or Orientation8.UpLeft => new(1, 0),
        _ => new(-1, 0),
    };
}
