namespace NightShift.Game;

// The way from this tile to a breach, which its pieces fly. It is never searched, only handed on from tile to tile.
public partial class LogicVoidTile
{
    private LogicVoidStartPoint? mVoidStartPointToExitShip;

    public KM_Path Route => mPath!;

    public LogicVoidStartPoint? GetStartPointToExitShip() => mVoidStartPointToExitShip;

    /// <summary>The breach is on this very tile.</summary>
    public void ConnectToVoidStartPoint() => ConnectToVoidStartPointFollowingPath(null);

    /// <summary>Takes that route on from its own tile, and turns into void.</summary>
    public void ConnectToVoidStartPointFollowingPath(KM_Path? aPathToHere, LogicVoidStartPoint? aForceStartPoint = null)
    {
        SetRoute(aPathToHere, aForceStartPoint);
        var state = IsUnderSurroundedDoor ? LogicVoidTileState.UnderDoorButCantRespawn : LogicVoidTileState.Void;
        if (State != state)
            SetNewState(To(state));
    }

    /// <summary>Takes that route on from its own tile, unless the one it has is as short.</summary>
    public void ConnectPathFromVoidStartPoint(KM_Path aPathFromLastTile)
    {
        if (!IsRouteAsShortAsVia(aPathFromLastTile))
            SetRoute(aPathFromLastTile, null);
    }

    public bool IsRouteAsShortAsVia(KM_Path other) => Route.HasPathfind() && Route.GetPathTileLength() <= other.GetPathTileLength() + 1;

    /// <summary>A door within the ship has opened: a hole on that side gives it a route, if it has none.</summary>
    public void CheckInsideShipNearTilesVoid(int aDispX, int aDispY)
    {
        if (!Route.HasPathfind() && Neighbour(aDispX, aDispY) is { } near && near.mTile!.IsVoid(false))
            ConnectToVoidStartPointFollowingPath(near.Route);
    }

    /// <summary>If it left through that breach and a neighbour knows another, the whole hole learns the new way from here.</summary>
    public void OnCloseVoidStartPoint(LogicVoidStartPoint? aStartPoint)
    {
        if (mVoidStartPointToExitShip != aStartPoint ||
            TornNeighbours().FirstOrDefault(near => near.mVoidStartPointToExitShip != aStartPoint && near.Route.HasPathfind()) is not { } guide)
            return;
        TakeRouteAndTellNeighbours(aStartPoint, guide.Route);
    }

    private void TakeRouteAndTellNeighbours(LogicVoidStartPoint? closed, KM_Path route)
    {
        ConnectToVoidStartPointFollowingPath(route);
        foreach (var near in TornNeighbours())
        {
            if (near.mVoidStartPointToExitShip == closed || !near.IsRouteAsShortAsVia(Route))
                near.TakeRouteAndTellNeighbours(closed, Route);
        }
    }

    private IEnumerable<LogicVoidTile> TornNeighbours() =>
        Sides.UpDownRightLeft.Select(side => Neighbour(side.x, side.y)).OfType<LogicVoidTile>().Where(static near => near.mTile!.IsTemporaryVoid());

    private void SetRoute(KM_Path? rest, LogicVoidStartPoint? breach)
    {
        Route.StopPathfind();
        Route.AddTileAtTheEnd(mTile!);
        if (rest is not null)
            Route.GetTilesPath().AddRange(rest.GetTilesPath());
        if (breach?.GetCurrentTile() is { } last && last != mTile)
            Route.AddTileAtTheEnd(last);
        Route.ForceHasPath();
        mVoidStartPointToExitShip = breach ?? LogicVoidStartPoint.sVoidStartPointInstances.At(Route.GetEndTile());
    }

    private void ForgetRoute()
    {
        StopPathfind();
        mVoidStartPointToExitShip = null;
    }
}
