namespace NightShift.Game;

/// <summary>A button in the floor or wall.</summary>
public partial class LogicPressButton : LogicConnectable
{
}
