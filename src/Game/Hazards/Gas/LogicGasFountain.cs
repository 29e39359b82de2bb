namespace NightShift.Game;

/// <summary>Feeds a cloud of gas.</summary>
public partial class LogicGasFountain : LogicConnectable
{
}
