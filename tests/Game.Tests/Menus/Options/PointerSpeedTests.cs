using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

public sealed class PointerSpeedTests
{
    [Fact]
    public void It_changes_when_the_slider_is_let_go_and_is_saved_when_the_screen_closes()
    {
        using var room = RoomStage.Play("rooms/MoreOptions");
        var input = InputManager.GetInstance();
        var before = input.mTVDistance;
        room.Do("press OpenControl; hold SliderSensibility");
        var slider = room.Get<HudSlider>("SliderSensibility");
        room.Stage.Hand.MoveTo(Hand.AreaOf(slider).center + new Vector2(150, 0));
        Assert.Equal(before, input.mTVDistance);

        room.Do("release");
        Assert.InRange(input.mTVDistance, 0.8f, 1);

        room.Do("press ButtonBackOptions");
        var chosen = slider.GetValue();
        GameSetup.Forget();
        new Stage(new Rehearsal()).Open("Menu");
        Assert.Equal(chosen, InputManager.GetInstance().mTVDistance, 0.001f);
    }
}
