namespace NightShift.Game;

/// <summary>A gate that holds the water back.</summary>
[Placeholder]
public partial class LogicSeaGate : LogicConnectable
{
}
