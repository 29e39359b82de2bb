/*
 * Gives calls about gates, spreading and doors a body without effect: commands return at once and
 * queries answer false, zero or null. The list of gates starts empty and nothing here fills it, so
 * callers must not wait for a change.
 */
using System.Numerics;

namespace NightShift.Game;

public partial class LogicWater
{
    public readonly List<LogicSeaGate> mConnectedSeaGates = [];

    public static LogicWater? CreateNewWater(
        Vector3 aPosition, Orientation8 aStartOrientation, bool aIsStartWater, Tile t, List<LogicSeaGate>? aSeaGates, bool aIsClosedDoor) => null;

    public void ConnectToSeaGate(LogicSeaGate aSeaGate) { }

    public void GoToIdle() { }

    public void StartWater() { }

    public void StopCreateWater() { }

    public void ResetTryCreateNewWater(bool up, bool down, bool left, bool right) { }

    public bool IsWater() => false;

    public bool IsIdleWater() => false;

    public int HasNearTileFlooded() => 0;

    public void OnMyDoorIsInsideWater() { }

    public void OnMyDoorIsOutsideWater() { }
}
