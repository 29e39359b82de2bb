/*
 * Keeps the list of tiles that the charge will run along and marks them with trails. StartRoute
 * copies the way found by mClosestPath when the sniff begins; until the charge, the prey's further
 * steps gather in mTilesToAddAtTheEndWhenChaseStart, and FinishRoute appends them to Route.
 * UpdatePathToTarget adds later steps to Route directly. Once mPathIsCut is up, no more steps are
 * added, and EnterIdle lowers it again.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The way that it charges: the one it smelt, and after that every tile that the prey steps on. And the marks that show it.
public partial class LogicUltor
{
    /// <summary>The marks grow from the prey towards it while it sniffs.</summary>
    public bool mShowTrailsBeforeReach = true;

    /// <summary>Seconds for each of them.</summary>
    public float mTimeToIncrTrailsToShowBefore = 0.2f;

    /// <summary>
    /// Steps of the prey since the sniff began, in order; they lie beyond the end of Route, so
    /// whatever cuts Route empties this list too.
    /// </summary>
    private readonly List<Tile> mTilesToAddAtTheEndWhenChaseStart = [];
    private LogicInGame? mSmellTarget;
    /// <summary>
    /// The prey's tile that was added last, or null until the first one; it keeps a prey that
    /// stands still from being added once a frame.
    /// </summary>
    private Tile? mSmellTargetLastTile;
    private bool mNeedsToUpdatePathToTarget;

    /// <summary>The scent ends at a shower, at water or at an energy door.</summary>
    private bool mPathIsCut;

    /// <summary>
    /// Both count tiles. The first stays 0 until FinishRoute sets it, which lets all gathered steps
    /// show during the sniff.
    /// </summary>
    private int mMinTrailsToShow, mTrailsToShowBefore;
    private float mCurrentTimeToIncrTrailsToShowBefore;

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        // Only a shower or energy door that closes the way matters here; other door types leave
        // the charge's route whole.
        if (!IsSmellingOrChasing() || aIsOpen || aType is not (InGameType.Shower or InGameType.EnergyDoor))
            return;
        // During the charge the tile that it stands on doesn't count, or a door that shuts right
        // there would take away the whole rest of the way.
        var own = IsChaseState ? GetCurrentTile() : null;
        // The route comes first because the gathered steps follow it: cut there, they can't be
        // reached and all go. Otherwise only the steps from the door on are dropped.
        if (CutFromFirst(Route.GetTilesPath(), Route.GetCurrentPathPos(), tile => tile == aTile && tile != own))
            mTilesToAddAtTheEndWhenChaseStart.Clear();
        else
            CutFromFirst(mTilesToAddAtTheEndWhenChaseStart, 0, tile => tile == aTile);
    }

    private void StartRoute(LogicInGame prey)
    {
        (mSmellTarget, mSmellTargetLastTile) = (prey, null);
        // The marks start from nothing with each new prey, so that a former sniff's count doesn't
        // show them too early.
        mCurrentTimeToIncrTrailsToShowBefore = mTrailsToShowBefore = mMinTrailsToShow = 0;
        mTilesToAddAtTheEndWhenChaseStart.Clear();
        Route.ClonePath(mClosestPath);
        SetPathfindRecalculateBlocked(true);
        // The copied way may already lead through a shower or water, so it is cut once at the
        // start; later door changes come through OnDoorChange.
        CutFromFirst(Route.GetTilesPath(), Route.GetCurrentPathPos(), KillsScent);
    }

    /// <summary>
    /// Drops the first tile that matches, looking from start on, and everything after it. With 5
    /// tiles, start 2 and a match at index 3, indices 3 and 4 go and 3 tiles stay. It returns false
    /// and leaves the list and the flag alone if nothing matches.
    /// </summary>
    private bool CutFromFirst(List<Tile> tiles, int start, Predicate<Tile> isCut)
    {
        // A position below 0 or past the end would make FindIndex throw; a start equal to the
        // count is allowed and finds nothing.
        var first = tiles.FindIndex(Math.Clamp(start, 0, tiles.Count), isCut);
        if (first < 0)
            return false;
        tiles.RemoveRange(first, tiles.Count - first);
        return mPathIsCut = true;
    }

    private bool KillsScent(Tile tile) => IsScreened(tile) || tile.IsFlooded(true);

    private void UpdatePathStartToTarget() => FollowPreyInto(mTilesToAddAtTheEndWhenChaseStart);

    private void UpdatePathToTarget()
    {
        // The last tile is null until the sniff has noted one, and until then there is nothing
        // that Route could be continued from.
        if (mSmellTargetLastTile is not null)
            FollowPreyInto(Route.GetTilesPath());
    }

    private void FollowPreyInto(List<Tile> tiles)
    {
        // A null tile is skipped rather than ending the scent, so tracking goes on as soon as the
        // prey has a tile again.
        if (mSmellTarget == null || mPathIsCut || mSmellTarget.GetCurrentTile() is not { } tile || tile == mSmellTargetLastTile)
            return;
        if (KillsScent(tile))
            mPathIsCut = true;
        else
            tiles.Add(mSmellTargetLastTile = tile);
    }

    /// <summary>The steps that the prey took meanwhile join the way, which is never planned anew.</summary>
    private void FinishRoute()
    {
        // Counted before the gathered steps join, so it is the length of the way as it was smelt.
        mMinTrailsToShow = Route.GetTilesPath().Count;
        if (IsInsideWater())
        {
            // In water the way is taken afresh from mClosestPath, and the gathered steps are not
            // appended.
            Route.ClonePath(mClosestPath);
        }
        else
        {
            Route.GetTilesPath().AddRange(mTilesToAddAtTheEndWhenChaseStart);
            // The joined list may cross itself; the count goes down by what the shortening
            // returns, to stay in step with the new indices.
            mMinTrailsToShow -= Route.ShortenPathIfTilesAreRepeated(-1);
            mTilesToAddAtTheEndWhenChaseStart.Clear();
        }
        SetPathfindRecalculateBlocked(true);
    }

    /// <summary>
    /// Marks the tiles that should show in this frame. It has to be called again while they are to
    /// stay in use, as it stores no marks itself.
    /// </summary>
    private void UpdateTrails()
    {
        var tiles = Route.GetTilesPath();
        var (count, position) = (tiles.Count, Math.Max(0, Route.GetCurrentPathPos()));
        GrowTrail(count - 1);
        // The "or" belongs to the pattern, so the show flag is needed for both states.
        var isSniffing = mShowTrailsBeforeReach && State is LogicUltorState.Smell or LogicUltorState.TransformToChase;
        var walked = IsChaseState || isSniffing ? count - position : 0;
        for (var i = position; i < position + walked; i++)
        {
            // In the sniff the last mTrailsToShowBefore + 1 tiles show: with 6 tiles, position 0
            // and a count of 2, these are indices 3 to 5. In the charge the test uses the smelt
            // length instead, so 6 and 2 again give index 3 and up, and the appended steps show as
            // well.
            if (isSniffing ? i - position >= count - 1 - mTrailsToShowBefore : i + 1 >= mMinTrailsToShow - mTrailsToShowBefore)
                LogicTrail.CreateNewTrailOrGetCurrentOne(tiles[i])?.MarkAsUsed();
        }
        for (var i = 0; i < mTilesToAddAtTheEndWhenChaseStart.Count; i++)
        {
            // The gathered steps are numbered on from the route's remaining tiles.
            if (walked + i + 1 >= mMinTrailsToShow)
                LogicTrail.CreateNewTrailOrGetCurrentOne(mTilesToAddAtTheEndWhenChaseStart[i])?.MarkAsUsed();
        }
    }

    /// <summary>
    /// Adds one tile each time the timer passes its limit, up to most. At 0.2 seconds and 6 tiles
    /// the count stops at 5, after a little over a second, when the whole way shows.
    /// </summary>
    private void GrowTrail(int most)
    {
        if (!mShowTrailsBeforeReach)
            mTrailsToShowBefore = 0;
        else if ((mCurrentTimeToIncrTrailsToShowBefore += Time.Delta) > mTimeToIncrTrailsToShowBefore)
            (mTrailsToShowBefore, mCurrentTimeToIncrTrailsToShowBefore) = (Math.Min(mTrailsToShowBefore + 1, most), 0);
    }
}
