using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The fountain keeps one tile of gas before its nozzle; the rest of the cloud comes from that one.
public partial class LogicGasFountain
{
    private static readonly Orientation8[] sFillOrder = [Orientation8.Up, Orientation8.Down, Orientation8.Right, Orientation8.Left];

    /// <summary>If it starts open, all that its gas can reach is full from the start.</summary>
    public bool mInstaExpandAtReset;

    /// <summary>Seconds until new gas comes when the tile before it is clear.</summary>
    public float timeToReopenGasAfterExplosion = 0.5f;

    private readonly List<Tile> mTilesToConnect = [];
    private Transform mGasInitNode = null!;
    private Tile? mGasInitTile;
    private float currentTimeToReopenGasAfterExplosion;
    private bool mHasDoneInstaExpansion;

    private Tile? Outlet => mGasInitTile is { } tile && LogicGas.HasRoom(tile, countsVoid: true) ? tile : null;

    public Vector3 GetGasInitNodePosition() => mGasInitNode.Position;

    public void InstaExpandIfNeeded()
    {
        if (mInstaExpandAtReset && mIsFunctionActivated)
            OpenGas(true);
    }

    public void OpenGas(bool aInstantExpansion)
    {
        if ((mInstaExpandAtReset && mGameManager.IsResetLevelCutsceneFrames()) || Outlet is not { } outlet)
            return;
        var gas = LogicGas.sGasInstances.At(outlet);
        gas?.ChangeStartOrientation(InitialOrientation);
        (gas ?? PutGas(outlet, InitialOrientation, true, aInstantExpansion))?.ConnectToGasFountain(this);
        if (!aInstantExpansion)
            return;
        OpenInstaExpandRec(outlet, InitialOrientation, true);
        foreach (var tile in mTilesToConnect)
            LogicGas.sGasInstances.At(tile)?.ConnectToGasFountain(this);
        mTilesToConnect.Clear();
    }

    /// <summary>Something may have parted the cloud: so all gas is told.</summary>
    public void CloseGas(bool aIsForced)
    {
        foreach (var gas in LogicGas.sGasInstances.Values)
            gas.DisconnectFromGasFountain(this, false, aIsForced);
    }

    private static LogicGas? PutGas(Tile tile, Orientation8 direction, bool isFirst, bool isFull)
    {
        if (LogicGas.CreateNewGas(tile.GetTileCenterWorldPosition().ToVector3(), direction, isFirst, tile) is not { } gas)
            return null;
        LogicGas.sGasInstances[tile] = gas;
        if (isFull)
            gas.GoToIdle();
        return gas;
    }

    private static bool IsDefaultClosedShowerTile(Tile tile)
    {
        foreach (var shower in LogicShower.AllShowers)
        {
            if (shower.GetCurrentTile() == tile)
                return !shower.mIsFunctionActivated;
        }
        return true;
    }

    private void ResetOutlet()
    {
        mGasInitTile = mTilemapModule.GetTile(GetGasInitNodePosition().ToVector2());
        if (LogicGas.sGasInstances.At(mGasInitTile) is not { } gas || !gas.IsOnlyConnectedGasFountain(this))
            return;
        gas.DisconnectFromGasFountain(this);
        gas.Disable();
    }

    // Not before doors and showers have taken up their first positions.
    private void FillRoomOnce()
    {
        if (mHasDoneInstaExpansion || mGameManager.IsResetLevelCutsceneFrames())
            return;
        mHasDoneInstaExpansion = true;
        InstaExpandIfNeeded();
    }

    private void OpenInstaExpandRec(Tile tile, Orientation8 direction, bool isFirst)
    {
        mTilesToConnect.Add(tile);
        if (!LogicGas.sGasInstances.Has(tile))
            PutGas(tile, direction, isFirst, isFull: true);
        foreach (var side in sFillOrder)
        {
            if (mTilemapModule.GetTile(tile, side) is { } next && HasToExpandTo(next))
                OpenInstaExpandRec(next, side, false);
        }
    }

    private bool HasToExpandTo(Tile tile) => LogicGas.HasRoom(tile, countsVoid: true) && !mTilesToConnect.Contains(tile)
        && !TileZonesController.GetInstance().IsClosedOrClosingDoorTile(tile) && IsDefaultClosedShowerTile(tile);

    private void FeedAtOnce() => currentTimeToReopenGasAfterExplosion = timeToReopenGasAfterExplosion;

    private StatePair Feed()
    {
        currentTimeToReopenGasAfterExplosion += Time.Delta;
        if (LogicGas.sGasInstances.Has(mGasInitTile))
            currentTimeToReopenGasAfterExplosion = 0;
        else if (currentTimeToReopenGasAfterExplosion >= timeToReopenGasAfterExplosion)
            OpenGas(false);
        return currentState;
    }
}
