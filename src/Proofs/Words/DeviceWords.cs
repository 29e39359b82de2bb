using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>Working a device by its button, and what can be seen of it.</summary>
public static class DeviceWords
{
    [Deed("press {}")]
    public static void Press(Stage stage, LogicConnectable device)
    {
        Hold(stage, device);
        stage.Hand.Release();
    }

    [Deed("hold {}")]
    public static void Hold(Stage stage, LogicConnectable device)
    {
        stage.AwaitControl();
        stage.Hand.Hold(device.GetHudElement() ?? throw new Refusal($"{device.Name} has no button"));
    }

    /// <summary>A door is open or shut as soon as it begins to move; a system door is open only at the end.</summary>
    [Sight("{} is open")]
    [Sight("{} is on")]
    public static bool IsOpen(Stage stage, LogicConnectable device) => device.IsFunctionActivated();

    [Sight("{} is shut")]
    [Sight("{} is off")]
    public static bool IsShut(Stage stage, LogicConnectable device) => device.IsFunctionNotActivated();

    [Sight("{} has power")]
    public static bool HasPower(Stage stage, LogicConnectable device) => device.IsPowered();

    [Sight("{} counts {}")]
    public static bool Counts(Stage stage, LogicConnectable device, int number) =>
        device.GetHudElement() is { } button && button.IsHudButtonEnabled() && button.IsCountDownActive() && button.GetCountDownText() == number;
}
