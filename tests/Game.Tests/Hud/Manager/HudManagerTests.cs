using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class HudManagerTests
{
    private const float Middle = 960;
    private const float Height = 540;

    [Fact]
    public void A_finger_belongs_to_the_button_it_came_down_on()
    {
        using var fixture = new HudFixture();
        var below = HudFixture.Add<HudElement>("Walk", 1920, 1080, 0);
        var button = HudFixture.Add<HudElement>("Button", 200, 100, 10);
        var through = HudFixture.Add<HudElement>("Glass", 1920, 1080, 20, glass => glass.canClickThrough = true);

        Assert.True(HudFixture.Touch(ETouchId.Touch_1, EClickPhase.DOWN, Middle, Height));
        Assert.Equal((true, true, false), (button.HasBeenTouchDown(), through.IsClickedDownOrStay(), below.IsClickedDownOrStay()));

        HudFixture.Hud.PrepareForNextInputRead();
        Assert.True(HudFixture.Touch(ETouchId.Touch_1, EClickPhase.STAY, 100, 100));
        Assert.Equal((false, true, false), (button.IsClickedDownOrStay(), button.HasBeenClickedAndReleasedEvenOutsideHudQuad(), below.IsClickedDownOrStay()));

        HudFixture.Hud.PrepareForNextInputRead();
        HudFixture.Touch(ETouchId.Touch_1, EClickPhase.UP, 100, 100);
        Assert.False(HudFixture.Hud.IsTouchIDLocked(ETouchId.Touch_1) || button.HasLockedTouch());
        HudFixture.Hud.PrepareForNextInputRead();
        HudFixture.Touch(ETouchId.Touch_1, EClickPhase.DOWN, 100, 100);
        Assert.True(below.HasBeenTouchDownReal());
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(4, false)]
    public void A_button_in_the_level_takes_a_click_that_the_camera_has_left_behind(int tenths, bool isTaken)
    {
        using var fixture = new HudFixture();
        var button = HudFixture.Add<HudElement>("Button", 200, 100, 10, element => element.isMapElement = true);
        HudFixture.Touch(ETouchId.Touch_1, EClickPhase.DOWN, Middle, Height);
        CameraManager.GetInstance().mCamera.Transform.Position = new Vector3(300, 0, -100);
        for (var frame = 0; frame < tenths; frame++)
            GameLoop.RunFrame(0.1f);
        HudFixture.Hud.PrepareForNextInputRead();
        HudFixture.Touch(ETouchId.Touch_1, EClickPhase.UP, Middle, Height);
        Assert.Equal(isTaken, button.HasBeenClickedAndReleased());
    }

    [Fact]
    public void A_disabled_hud_listens_only_to_menus_and_lets_go_of_fingers()
    {
        using var fixture = new HudFixture();
        var button = HudFixture.Add<HudElement>("Button", 200, 100, 10);
        var menu = HudFixture.Add<HudElement>("Menu", 200, 100, 5, element => element.Layer = BasicComponent.ELayer.MENU);
        HudFixture.Touch(ETouchId.Touch_1, EClickPhase.DOWN, Middle, Height);
        HudFixture.Hud.DoGameAction(EGameAction.ControlDisable);
        Assert.False(button.HasLockedTouch());
        HudFixture.Hud.PrepareForNextInputRead();
        HudFixture.Touch(ETouchId.Touch_2, EClickPhase.DOWN, Middle, Height);
        Assert.Equal((false, true), (button.IsClickedDownOrStay(), menu.IsClickedDownOrStay()));
    }

    [Theory]
    [InlineData(HudAlignment.TopLeft, 110, 1010)]
    [InlineData(HudAlignment.TopRight, 1810, 1010)]
    [InlineData(HudAlignment.BottomLeft, 110, 70)]
    [InlineData(HudAlignment.BottomRight, 1810, 70)]
    [InlineData(HudAlignment.Center, 970, 560)]
    public void Elements_keep_their_corner_when_the_camera_moves(HudAlignment alignment, float x, float y)
    {
        using var fixture = new HudFixture();
        var element = HudFixture.Add<HudElement>("Sign", 200, 100, 0, sign =>
        {
            sign.alignment = alignment;
            sign.positionOffset = new Vector2(10, 20);
        });
        CameraManager.GetInstance().mCamera.Transform.Position = new Vector3(5000, -300, -100);
        HudFixture.Hud.LateUpdateManager();
        var place = HudFixture.Hud.WorldToScreen(element.Transform.Position.ToVector2());
        Assert.Equal(new Vector2(x, y), new Vector2(MathF.Round(place.X), MathF.Round(place.Y)));
    }

    [Fact]
    public void A_new_element_takes_the_name_of_a_destroyed_one()
    {
        using var fixture = new HudFixture();
        HudFixture.Add<HudElement>("Sign", 200, 100, 0).Owner.Destroy();
        HudFixture.Hud.RecalculateTransformsForAllHudElements(true);
        var second = HudFixture.Add<HudElement>("Sign", 200, 100, 0);
        Assert.Same(second, HudFixture.Hud.GetHudElement("Sign"));
        Assert.True(HudFixture.Hud.IsHudElementActive("Sign"));
    }

    [Fact]
    public void Sixty_elements_allocate_nothing()
    {
        using var fixture = new HudFixture();
        for (var i = 0; i < 60; i++)
            HudFixture.Add<HudElement>($"Element{i}", 50, 50, i % 7, element => element.positionOffset = new Vector2(i * 10, i * 5));
        Allocations.AssertNone(Frame, warmUps: 50);

        static void Frame()
        {
            HudFixture.Hud.PrepareForNextInputRead();
            HudFixture.Touch(ETouchId.Touch_1, EClickPhase.STAY, Middle, Height);
            HudFixture.Hud.UpdateManager();
            CameraManager.GetInstance().mCamera.Transform.Position += Vector3.UnitX;
            HudFixture.Hud.LateUpdateManager();
        }
    }

    [Fact]
    public void Arrows_go_to_the_nearest_element_beyond_a_margin()
    {
        using var fixture = new HudFixture();
        foreach (var (name, y) in new[] { ("Low", 0), ("Beside", 20), ("High", 60), ("Higher", 200) })
        {
            HudFixture.Add<HudElement>(name, 10, 10, 0, element =>
            {
                element.CanBeFocused = true;
                element.positionOffset = new Vector2(0, y);
            });
        }
        HudFixture.Hud.SetFocus(HudFixture.Hud.GetHudElement("Low"), true);
        HudFixture.Hud.MoveFocusedElement(OrientationBasic.Up, false);
        Assert.Equal("High", HudFixture.Hud.GetFocusedElement()!.Name);
        HudFixture.Hud.MoveFocusedElement(OrientationBasic.Left, false);
        Assert.Equal("High", HudFixture.Hud.GetFocusedElement()!.Name);
    }
}
