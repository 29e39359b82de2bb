using System.Numerics;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

public sealed class PointerSpeedTests
{
    [Fact]
    public void It_changes_when_the_slider_is_let_go_and_is_saved_when_the_screen_closes()
    {
        using var room = RoomStage.Play("rooms/MoreOptions");
        var (input, save) = (InputManager.GetInstance(), DataSaveManager.GetInstance());
        var (before, saved) = (input.mTVDistance, save.GetTVDistance());
        room.Do("press OpenControl; hold SliderSensibility");
        var slider = room.Get<HudSlider>("SliderSensibility");
        room.Stage.Hand.MoveTo(Hand.AreaOf(slider).center + new Vector2(150, 0));
        Assert.Equal(before, input.mTVDistance);

        room.Do("release");
        Assert.InRange(input.mTVDistance, 0.8f, 1);
        Assert.Equal(saved, save.GetTVDistance());

        room.Do("press ButtonBackOptions");
        Assert.Equal(slider.GetValue(), save.GetTVDistance());
    }
}
