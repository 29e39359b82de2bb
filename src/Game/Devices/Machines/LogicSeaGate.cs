namespace NightShift.Game;

/// <summary>A gate that holds the water back.</summary>
public partial class LogicSeaGate : LogicConnectable
{
}
