using Raylib_cs;

namespace NightShift.Engine;

/// <summary>
/// On Linux the window library knows a pad by its firmware too, and hears nothing from one with a later firmware than its own
/// list. Microsoft's pads get new ones over the air; over Bluetooth their buttons have stayed where they were.
/// </summary>
internal static class PadFirmware
{
    private const string Buttons = "a:b0,b:b1,x:b3,y:b4,back:b10,start:b11,guide:b12,leftshoulder:b6,rightshoulder:b7," +
        "leftstick:b13,rightstick:b14,dpup:h0.1,dpright:h0.2,dpdown:h0.4,dpleft:h0.8," +
        "leftx:a0,lefty:a1,rightx:a2,righty:a3,lefttrigger:a5,righttrigger:a4,platform:Linux";

    /// <summary>Xbox One and Series.</summary>
    private static readonly string[] sModels = ["200b", "130b"];

    internal static void Learn()
    {
        if (!OperatingSystem.IsLinux())
            return;
        Raylib.SetGamepadMappings(string.Join('\n', sModels.SelectMany(static model => Enumerable.Range(0, 256).Select(version =>
            $"050000005e040000{model}0000{version:x2}050000,Xbox Wireless Controller,{Buttons}"))));
    }
}
