/*
 * Keeps the links between this water and the sea gates that feed it, and leaves the work on them
 * to mSeaGates. The links ask back through IFedHazard where a gate lets its water out, what blocks
 * a path and which neighbour a change passes on to.
 */
using System.Numerics;

namespace NightShift.Game;

// Which sea gates feed it.
public partial class LogicWater : IFedHazard<LogicSeaGate>
{
    private SourceLinks<LogicSeaGate> mSeaGates = null!;

    int IFedHazard<LogicSeaGate>.PathObstacles => mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskEnergyDoor;

    public static void TryConnectToSeaGates(LogicWater aWater, List<LogicSeaGate>? aSeaGates) => aWater.mSeaGates.ConnectAll(aSeaGates);

    public List<LogicSeaGate> GetConnectedSeagates() => mSeaGates.Sources;

    public bool IsConnectedToSeaGate() => mSeaGates.IsFed;

    public bool IsOnlyConnectedSeaGate(LogicSeaGate aSeaGate) => mSeaGates.IsOnly(aSeaGate);

    public void ConnectToSeaGate(LogicSeaGate aSeaGate) => mSeaGates.Connect(aSeaGate);

    /// <summary>
    /// A tile without water hands on null instead of a list.
    /// </summary>
    public void TryConnectSeaGatesFromTile(Tile? aTile) => mSeaGates.ConnectAll(GetWaterInTile(aTile)?.GetConnectedSeagates());

    public void DisconnectFromSeaGate(LogicSeaGate aSeaGate) => DisconnectFromSeagate(aSeaGate, false, false);

    public void DisconnectFromSeagate(LogicSeaGate aSeaGate, bool aDisconnectingDueToPathfind, bool aForce) =>
        mSeaGates.Disconnect(aSeaGate, aDisconnectingDueToPathfind, aForce);

    public void UpdateCheckPathsToFountain() => mSeaGates.UpdateTest();

    Vector3 IFedHazard<LogicSeaGate>.OutletOf(LogicSeaGate source) => source.GetWaterInitNodePosition();

    SourceLinks<LogicSeaGate>? IFedHazard<LogicSeaGate>.PassesOnTo(Tile? neighbour, bool isConnecting)
    {
        // The map border passes nothing on, and a shut neighbour receives nothing. A shut door on
        // its own tile stops only connecting, so a disconnection still gets out.
        if (mIsTileMapBorder || IsShut(neighbour) || (isConnecting && IsShut(GetCurrentTile())))
            return null;
        return (isConnecting ? GetWaterInTile(neighbour) : ActiveWaterIn(neighbour))?.mSeaGates;
    }

    private bool IsShut(Tile? tile) => mTileZonesController.IsClosedDoorTile(tile);
}
