using System.Numerics;

namespace NightShift.Game;

public partial class LogicSeaGate
{
    public Vector3 GetWaterInitNodePosition() => GetPosition();
}
