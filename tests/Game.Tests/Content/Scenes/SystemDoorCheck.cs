namespace NightShift.Game.Tests;

/// <summary>Without power a system door stands still half open, and a terminal gives power only while somebody is at it.</summary>
public class SystemDoorCheck : SceneCheck<LogicSystemDoor>
{
    protected override string Grid => """
        #######
        #..#..#
        #.....#
        #..#..#
        #######
        """;

    protected override string WrongObjects => """
        <object template="Devices/Terminal" tile="1,4"><LogicTerminal mConnectableColor="RED" InitialOrientation="Down"/></object>
        <object template="Devices/SystemDoor" tile="3,2"><LogicSystemDoor mConnectableColor="RED" InitialOrientation="Right"/></object>
        """;

    protected override string? FindMistake(LogicSystemDoor door) => door.mIgnorePowerOff || door.GetConnectedTerminals().Count == 0
        ? null
        : "it stops half open when the intern leaves its terminal, for it lacks mIgnorePowerOff";
}
