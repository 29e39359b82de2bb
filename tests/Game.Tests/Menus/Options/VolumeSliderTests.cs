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
}
