/*
 * Moves the front of the stream along mTilesPath while the state is Expand. EnterExpand traces the
 * path and lays the first part and jet; UpdateExpand then adds up time until a tile is crossed,
 * and TryStep takes the next entry. A step may first retrace the path because a door has changed;
 * then it lays a part, bends the jet at a corner or splits at a fork. mNextTileIndex and
 * mCurrentTime together say where the front is, and once the index has passed the last entry the
 * state goes to End.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Tile by tile along the path.
public partial class LogicWaterTongue
{
    /// <summary>Out of its source it bursts: by the parts laid so far, the share of a tile's time that is skipped.</summary>
    private static readonly float[] sHeadStarts = [0.8f, 0.7f, 0.6f, 0.5f];

    /// <summary>Seconds a tile.</summary>
    private float mExpandTime;

    /// <summary>The entry of the path that the front is flowing into.</summary>
    private int mNextTileIndex;

    private bool mHasActivatedWaterSync;

    /// <summary>The entry that the front comes from; at the very start, the first.</summary>
    private STileOrientation Behind => mTilesPath[Math.Max(mNextTileIndex - 1, 0)];

    /// <summary>Two streams that meet both end: this ends the one that was there first.</summary>
    public static bool TongueInTile(Tile aTile)
    {
        if (LogicWaterTonguePart.sWaterTonguePartInstances.At(aTile) is not { } part || !part.IsActive())
            return false;
        part.ForceEnd();
        return true;
    }

    /// <summary>Holds it open.</summary>
    public void CheckDoorInTile(Tile aTile)
    {
        if (mTileZonesController.GetDoor(aTile) is not { } door)
            return;
        // It stays blocked until ReleaseDoors goes through mBlockedDoors, so a door blocked here
        // has to be entered in that list.
        door.SetBlockedForClose(true);
        mBlockedDoors.Add(door);
    }

    private void EnterExpand()
    {
        _fx?.Play();
        mHasActivatedWaterSync = false;
        mChildWaterTongues.Clear();
        CalculateTongue();
        // CalculateTongue sets the index by comparison with the old path, but a new run starts at
        // entry 0. If the path is empty it stays there, and UpdateExpand goes to End because 0 >=
        // 0.
        mNextTileIndex = 0;
        mCurrentTime = 0;
        if (mTilesPath is not [var first, ..])
            return;
        CheckDoorInTile(first.tile);
        SetTongueStartRotation(first.orientation);
        LayPart(first);
        // Measured while the index is still 0, because GetLastJetTile looks ahead from the index.
        // With the ways Up, Right, Right, Up it finds the corner at entry 1; from index 1 it would
        // find entry 3, which belongs to the next run.
        var depth = GetJetDepth(first.tile);
        mSpriteHead.Transform.Position = first.Centre;
        FaceHead(first.orientation);
        mCurrentJetTile = first.tile;
        if (first.fork)
            CreateChildren(first);
        // A path of one tile keeps the index at 0, so that the look-up below stays in range.
        mNextTileIndex = Math.Min(1, mTilesPath.Count - 1);

        var next = mTilesPath[mNextTileIndex];
        if (LayJet(next, next.tile, depth) is { } jet && mIsStartTongue)
        {
            jet.InitMaterial();
            jet.SetStartJet();
        }
        LogicFlame.ForceEndTile(next.tile);
        mSpriteHead.Disable();
        mSprite.Enable();
        UpdateJetAndHead();
    }

    private StatePair UpdateExpand()
    {
        if (HasToForceEnd())
            return To(LogicWaterTongueState.ForceEnd);
        if (mNextTileIndex >= mTilesPath.Count)
            return To(LogicWaterTongueState.End);
        mCurrentTime += Time.Delta;
        // With one part laid the time is at least 0.7 of mExpandTime, so the front needs just the
        // other 0.3 for that tile; with two parts it needs 0.4. From four parts on, a tile takes
        // its full time.
        if (mIsStartTongue && mWaterTonguePart.Count < sHeadStarts.Length)
            mCurrentTime = Math.Max(mCurrentTime, sHeadStarts[mWaterTonguePart.Count] * mExpandTime);
        if (mCurrentTime >= mExpandTime && !TryStep())
            return To(LogicWaterTongueState.ForceEnd);
        // Asked again because TryStep may have moved the index past the last entry, where
        // UpdateJetAndHead would read outside the path. It also keeps the head hidden after the
        // last step.
        if (mNextTileIndex >= mTilesPath.Count)
            return To(LogicWaterTongueState.End);
        if (!mSpriteHead.IsEnabled())
            mSpriteHead.Enable();
        UpdateJetAndHead();
        return currentState;
    }

    /// <summary>The front has reached the next tile. False when it cannot go on.</summary>
    private bool TryStep()
    {
        LogicWater.GetWaterInTile(Behind.tile)?.SetWasInsideTongue();
        // Comes before the path is retraced, since it needs the old path and index to draw the jet
        // up to the tile just reached.
        StretchLastJet();
        // Kept in a local because CalculateTongue clears the flag, and the loop further down still
        // needs it.
        var hasRecalculated = mMustRecalculateTongue;
        if (hasRecalculated && CalculateTongue())
            return false;

        var entry = mTilesPath[mNextTileIndex];
        CheckDoorInTile(entry.tile);
        // Asked before this stream lays its own part here. A hit ends the other stream, and the
        // false sends this one to ForceEnd.
        if (TongueInTile(entry.tile))
            return false;
        var part = LayPart(entry);
        LogicFlame.ForceEndTile(entry.tile);
        if (mIsStartTongue && mNextTileIndex == 1)
            part?.SetStartDoor(entry.orientation);
        else
            part?.SetSalpicon(entry.orientation);
        FaceHead(entry.orientation);
        // Entries that the retracing jumped over still need their bends. If the front was at 3 and
        // the paths agree up to 3 but part at 4, the index is now 4 and entry 3 is caught up here.
        // If the front was set back, the loop does not run.
        for (var skipped = mIndexBeforeRecalculate; hasRecalculated && skipped < mNextTileIndex; skipped++)
            CheckAndCreateJet(skipped, part, true);
        CheckAndCreateJet(mNextTileIndex, part, false);
        if (entry.fork)
            Split(entry, part);
        ReleaseWaitingWater();

        if (++mNextTileIndex < mTilesPath.Count)
        {
            mCurrentTime = 0;
            return true;
        }
        HitWall(entry, part);
        mSpriteHead.Disable();
        return true;
    }

    private void Split(STileOrientation entry, LogicWaterTonguePart? part)
    {
        PlayHitSolid();
        // Without both children there is no Fork, and riders are not shared out; a single child
        // that was made still counts in mChildWaterTongues.
        if (CreateChildren(entry) is { } fork)
        {
            fork.Child1.SetBrother(fork.Child2);
            fork.Child2.SetBrother(fork.Child1);
            Forks.Add(fork);
        }
        part?.SetGiro(Behind.orientation, entry.orientation);
        LastJet?.EndInFork(entry.tile);
        LogicWaterSplash.CreateNewWaterSplashNormal(Behind.Centre, GetReverse(Behind.orientation));
    }

    private Fork? CreateChildren(STileOrientation entry)
    {
        var clockwise = GetPerpendicular(entry.orientation);
        var (first, second) = (CreateChild(entry.tile, clockwise), CreateChild(entry.tile, GetReverse(clockwise)));
        return first == null || second == null ? null : new Fork(entry.tile, first, second);
    }

    private LogicWaterTongue? CreateChild(Tile fork, Orientation8 side)
    {
        if (Next(fork, side) is not { } tile
            || CreateNewWaterTongue(tile.mCenterWorldPositon.ToVector3(), side, false, tile, false) is not { } child)
            return null;
        mChildWaterTongues.Add(child);
        return child;
    }

    /// <summary>The last stream lets the flood come a little before its own end.</summary>
    private void ReleaseWaitingWater()
    {
        if (mHasActivatedWaterSync || mNextTileIndex < mTilesPath.Count - 2 || !HaveChildrenFinished()
            || mExpandSynchronizer.GetActiveTongues() > 1)
            return;
        mHasActivatedWaterSync = true;
        // One tile before a fork the children do not exist yet, so HaveChildrenFinished is true;
        // the fork flag of the last entry tells that more streams are coming and the flood must
        // wait.
        if (!mTilesPath[^1].fork)
            mExpandSynchronizer.ForceSync();
        RefreshSourceWater();
    }

    private static void HitWall(STileOrientation last, LogicWaterTonguePart? part)
    {
        part?.SetGiro(last.orientation, last.orientation);
        LogicWaterSplash.CreateNewWaterSplashNormal(last.Centre, GetReverse(last.orientation));
    }
}
