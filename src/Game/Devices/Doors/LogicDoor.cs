namespace NightShift.Game;

/// <summary>A door.</summary>
[Placeholder]
public partial class LogicDoor : LogicDoorBase
{
    public static readonly List<LogicDoor> AllDoors = [];

    public bool HasBeenBrokenByAranea() => false;

    public void SetBrokenByAranea() { }

    public void ForceOpen() { }

    public void ForceOpenVoidDestroy() { }
}
