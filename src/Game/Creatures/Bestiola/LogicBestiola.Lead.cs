using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Whoever knows the best room leads. The others gather on it, and then all walk its way in a column.
public partial class LogicBestiola
{
    private const float NearTileCentre = 10;

    private LogicBestiola? mLeadBestiola;
    private bool mIsReadyToGoToRoom, mImLeadAndImReadyToGoToRoom;

    /// <summary>None once the lead has died or left the group, so that another is chosen.</summary>
    private LogicBestiola? Lead =>
        mLeadBestiola != null && mLeadBestiola.mLineUpID == mLineUpID && !mLeadBestiola.IsDead() ? mLeadBestiola : null;

    private bool IsReadyToGoToRoom() => Lead == this ? mImLeadAndImReadyToGoToRoom : mIsReadyToGoToRoom;

    private bool HasBetterRoomThan(LogicBestiola other) =>
        IsBetter(mBiggestReachableRoom, mPathToBiggestReachableRoom, other.mBiggestReachableRoom, other.mPathToBiggestReachableRoom);

    private void UpdateLeadBestiola()
    {
        var best = Lead is { } lead && IsUsable(lead.mBiggestReachableRoom) && lead.HasBetterRoomThan(this) ? lead : this;
        foreach (var other in mReachableLineUpBestiolas)
        {
            if (other.mLineUpID == mLineUpID && IsUsable(other.mBiggestReachableRoom) && other.HasBetterRoomThan(best))
                best = other;
        }
        SetLeadBestiolaToAllReachableBestiolasIfDifferent(best);
        UpdateLeadBestiolaGoToRoom();
    }

    private bool WouldFollow(LogicBestiola candidate) => Lead is not { } lead || candidate.HasBetterRoomThan(lead);

    private void SetLeadBestiolaToAllReachableBestiolasIfDifferent(LogicBestiola aLeadBestiola)
    {
        if (WouldFollow(aLeadBestiola))
            SetLeadBestiola(aLeadBestiola);
        foreach (var other in mReachableLineUpBestiolas)
        {
            if (other.mLineUpID != mLineUpID || !other.WouldFollow(aLeadBestiola))
                continue;
            other.SetLeadBestiola(aLeadBestiola);
            // One that has deferred to a third passes nothing on: the word would go round for ever.
            if (other.Lead == aLeadBestiola)
                other.SetLeadBestiolaToAllReachableBestiolasIfDifferent(aLeadBestiola);
        }
    }

    private void SetLeadBestiola(LogicBestiola aLeadBestiola)
    {
        if (mLeadBestiola == aLeadBestiola)
            return;
        mLeadBestiola = aLeadBestiola;
        if (aLeadBestiola == this)
        {
            StopPathfind();
            UpdateLeadBestiolaGoToRoom();
        }
        else if (State is not (LogicBestiolaState.LineUpTransformIntoTrap or LogicBestiolaState.Trap
            or LogicBestiolaState.TrapWaitingOtherBestiolas or LogicBestiolaState.TrapStart or LogicBestiolaState.TrapEnd))
        {
            SearchPathfind(aLeadBestiola);
        }
    }

    private void UpdateLeadBestiolaGoToRoom()
    {
        if (Lead != this)
            return;
        foreach (var other in mReachableLineUpBestiolas)
        {
            if (other.mLineUpID == mLineUpID && other.Lead is { } theirs && theirs != this)
            {
                SetLeadBestiola(theirs);
                return;
            }
        }
        if (IsSearchingPathfind() || mImLeadAndImReadyToGoToRoom || GetCurrentTile() is not { } tile)
            return;
        if (OtherBestiolaAreReadyToGoToRoom() && IsUsable(mBiggestReachableRoom))
            SetOff(tile, mBiggestReachableRoom);
        else if (!HasNonIntermediatePathfind())
            WaitForOthers(tile);
    }

    private bool OtherBestiolaAreReadyToGoToRoom() => mReachableLineUpBestiolas.TrueForAll(static other => other.IsReadyToGoToRoom());

    private void SetOff(Tile tile, LogicRoom room)
    {
        MoveToPosition(tile, true, false);
        // The way that it knows may begin elsewhere: it would keep a tile there from those who have to make room for it.
        SetPathfindRecalculateBlocked(false);
        SearchPathfind(room);
        SetLookAtRoom();
        foreach (var other in mReachableLineUpBestiolas)
        {
            if (other.mLineUpID != mLineUpID)
                continue;
            foreach (var step in mPathToBiggestReachableRoom.GetTilesPath())
                other.mPath!.AddTileAtTheEnd(step);
            other.SetPathfindRecalculateBlocked(true);
        }
        mImLeadAndImReadyToGoToRoom = true;
    }

    private void WaitForOthers(Tile tile)
    {
        var off = Vector2.Abs(Place - tile.GetTileCenterWorldPosition());
        if (off.X >= NearTileCentre || off.Y >= NearTileCentre)
        {
            SearchPathfind(tile.GetTileCenterWorldPosition().ToVector3());
            return;
        }
        StopPathfind();
        MoveToPosition(tile, true, false);
        SetLookAtRoom();
    }

    private void SetLookAtRoom()
    {
        if (mBiggestReachableRoom != null)
            LookTowards(mBiggestReachableRoom.GetPosition());
        if (IsLineUpState())
            SetLineUpIdleAnimation();
    }

    /// <summary>A stranger in the way that was about to hide anyhow does so at once.</summary>
    private void CheckIfNeedsToHideForever(LogicBestiola aOtherBestiola)
    {
        if (aOtherBestiola.mLineUpID == NoLineUp && IsThereEnoughReachableBestiolasWithSameID())
            aOtherBestiola.HideForever(0);
    }
}
