using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class VolumeSliderTests
{
    [Fact]
    public void Sounds_to_judge_by_play_for_a_touch_of_a_slider_and_for_none_beside_it()
    {
        using var stage = new MenuStage();
        stage.Tap("ButtonOptions");
        stage.Tap("ButtonSoundOptions");
        stage.Play.Tap(new Vector2(960, 250));
        stage.Play.Play(0.2f);
        Assert.False(IsHeard());
        stage.Tap("SliderEffects", seconds: 0.2f);
        Assert.True(IsHeard());

        static bool IsHeard() => World.FindAll<AudioSource>().Exists(static source => source.Name is "TestFx" or "TestVoice" && source.IsPlaying);
    }

    [Fact]
    public void A_stick_that_is_pushed_down_at_a_slant_leaves_them_as_they_are()
    {
        using var stage = new MenuStage();
        stage.Tap("ButtonOptions");
        stage.Tap("ButtonSoundOptions");
        var sliders = World.FindAll<HudSlider>();
        var before = sliders.Select(static slider => slider.GetValue()).ToArray();
        Input.Gamepads[0].IsConnected = true;
        Input.Gamepads[0].LeftStick = new Vector2(-0.5f, -0.8f);
        stage.Play.Play(1);
        Input.Gamepads[0].LeftStick = default;
        Input.Gamepads[0].IsConnected = false;
        Assert.Equal(before, sliders.Select(static slider => slider.GetValue()));
    }
}
