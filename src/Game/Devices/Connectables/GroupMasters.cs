using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Each colour obeys one master: its own buttons, its terminals, its sensors, or one switch. Without any nothing would ever
/// happen, and two would undo each other's work.
/// </summary>
public static class GroupMasters
{
    public static void ReportMistakes(IEnumerable<LogicConnectable> devices)
    {
        var groups = devices.SelectMany(ColorsOf, static (device, color) => (device, color))
            .Where(static member => member.color != ConnectableColor.NONE)
            .GroupBy(static member => member.color, static member => member.device);
        foreach (var group in groups)
        {
            var masters = group.Where(static device => device.mType is InGameType.Terminal or InGameType.DetectorSensor)
                .DistinctBy(static device => device.mType).Concat(group.Where(IsSwitch)).ToList();
            if (masters is [var first, var second, ..])
                ContentProblems.Add(second.Owner, $"the colour {group.Key} has a master already, '{first.Name}'");
            else if (masters.Count == 0 && !group.Any(CanBeWorked))
                ContentProblems.Add(group.First().Owner, $"the colour {group.Key} has no button, terminal, switch or sensor");
            else if (group.All(static device => device is LogicTerminal { HasScript: false }))
                ContentProblems.Add(group.First().Owner, $"the colour {group.Key} has nothing to work");
        }
    }

    private static bool IsSwitch(LogicConnectable device) => device.mType is InGameType.Switch or InGameType.RotationSwitch;

    // A wheel only sets a value, and so gets on with any master.
    private static bool CanBeWorked(LogicConnectable device) =>
        device.mType == InGameType.Wheel || (device.mHudMode == ButtonMode.NormalButton && device.GetHudElement() is not null);

    private static IEnumerable<ConnectableColor> ColorsOf(LogicConnectable device) => IsSwitch(device)
        ? device.GetComponentsInChildren<HudElementConnectableButton>(includeInactive: true)
            .Select(button => device.GetConnectableColor(button.mButtonSpriteInfix)).Distinct()
        : [device.mConnectableColor];
}
