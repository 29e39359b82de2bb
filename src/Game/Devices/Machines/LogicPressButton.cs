namespace NightShift.Game;

/// <summary>A button in the floor or wall.</summary>
[Placeholder]
public partial class LogicPressButton : LogicConnectable
{
}
