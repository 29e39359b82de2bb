namespace NightShift.Game;

/// <summary>A door of the ship itself.</summary>
public partial class LogicSystemDoor : LogicDoorBase
{
}
