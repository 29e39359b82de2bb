using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Pieces of a scene with water, and looks at it.</summary>
internal static class Waterworks
{
    public static string Intern(string tile) => $"<object template='Characters/Vavove' name='Vavove' tile='{tile}'/>";

    public static string Gate(string tile, string facing = "Down", bool isOpen = false, string name = "Gate") =>
        Device("SeaGate", "LogicSeaGate", name, tile, facing, isOpen);

    public static string Door(string tile, string facing = "Right", bool isOpen = false) =>
        Device("Door", "LogicDoor", "Door", tile, facing, isOpen);

    public static string EnergyDoor(string tile, string facing) => Device("EnergyDoor", "LogicEnergyDoor", "Door", tile, facing, false);

    /// <summary>A stretch of one row: "~" full, "." dry, "?" in between.</summary>
    public static string Flood(this RoomStage room, int row, int from, int to) =>
        string.Concat(Enumerable.Range(from, to - from + 1)
            .Select(x => room.Tile(x, row).mFloodedPerc switch { 0 => '.', 1 => '~', _ => '?' }));

    public static LogicWater Water(this RoomStage room, int column, int row) => LogicWater.GetWaterInTile(room.Tile(column, row))!;

    /// <summary>As its button would.</summary>
    public static void Signal(this RoomStage room, string device, bool isOn)
    {
        var connectable = room.Get<LogicConnectable>(device);
        (connectable.mActivateSignalRecieved, connectable.mDeactivateSignalRecieved) = (isOn, !isOn);
        room.Wait(Time.Delta);
    }

    private static string Device(string template, string logic, string name, string tile, string facing, bool isOpen) =>
        $"<object template='Devices/{template}' name='{name}' tile='{tile}'>" +
        $"<{logic} InitialOrientation='{facing}' mDefaultNotActivated='{!isOpen}'/></object>";
}
