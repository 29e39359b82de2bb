using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class PayslipTests
{
    [Fact]
    public void Its_numbers_stand_in_the_same_place_of_the_picture_on_every_screen()
    {
        using var room = RoomStage.Play("NivellRun2");
        LuaModule.GetInstance().StartLUA("NivellRun2-Payslip");
        room.Until(() => room.Frames.Texts.Any(static text => text.Contains("00:00")), "the payslip");
        var usual = PlaceOfHours(1280, 720);
        foreach (var (width, height) in ((int, int)[])[(640, 480), (1024, 768), (3440, 1440)])
            Assert.True(Vector2.Distance(usual, PlaceOfHours(width, height)) < 4, $"{width} x {height}");

        Vector2 PlaceOfHours(int width, int height)
        {
            Screen.SetResolution(width, height, fullScreen: false);
            room.Wait(0.2f);
            var picture = LuaModule.GetInstance().GetBackgroundImage()!.Transform;
            return (World.Find("PayslipHours")!.Transform.Position - picture.Position).ToVector2() / picture.LocalScale.ToVector2();
        }
    }
}
