namespace NightShift.Game;

/// <summary>A lift that carries the intern.</summary>
[Placeholder]
public partial class LogicElevator : LogicInGame
{
    public void SetDown() { }

    public void GoToFloorFromDown() { }

    public bool IsOnFloor() => true;
}
