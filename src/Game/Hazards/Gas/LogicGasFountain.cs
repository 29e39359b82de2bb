namespace NightShift.Game;

/// <summary>Feeds a cloud of gas.</summary>
[Placeholder]
public partial class LogicGasFountain : LogicConnectable
{
}
