namespace NightShift.Game;

/// <summary>A door of the ship itself.</summary>
[Placeholder]
public partial class LogicSystemDoor : LogicDoorBase
{
}
