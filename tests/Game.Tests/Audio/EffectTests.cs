using NightShift.Engine;

namespace NightShift.Game.Tests;

public class EffectTests
{
    [Fact]
    public void A_script_may_name_its_timed_sounds_in_any_order()
    {
        using var game = new ShippedGame();
        const string script = "NivellAigua7Simple-Intro_LUA", path = $"scripts/{script}.txt";
        Resources.Get(path, _ => new TextFile(path, """
            FrameStart()
            PlayFxAtTime("FxCall",3)
            PlayFxAtTime("FxPorta",1)
            WaitTimeSinceFrameStart(9)
            """));
        TestGame.Start("NivellAigua7Simple");
        TestGame.RunUntil(static () => LuaModule.GetInstance().IsActiveCutscene(script));
        Assert.InRange(TestGame.RunUntil(static () => SoundStage.Fx("FxPorta").IsPlaying()), 58, 64);
        Assert.InRange(TestGame.RunUntil(static () => SoundStage.Fx("FxCall").IsPlaying()), 118, 122);
    }

    [Fact]
    public void An_effect_starts_anew_but_is_not_cut_off_by_a_request_too_soon()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlayFx("FxPorta");
        TestGame.RunSeconds(0.1f);
        SoundStage.Audio.PlayFx("FxPorta");
        TestGame.Run(1);
        Assert.True(SoundStage.Fx("FxPorta").GetAudioSource()!.Time > 0.08f);

        TestGame.RunSeconds(0.2f);
        SoundStage.Audio.PlayFx("FxPorta");
        TestGame.Run(1);
        Assert.InRange(SoundStage.Fx("FxPorta").GetAudioSource()!.Time, 0.001f, 0.04f);

        SoundStage.Audio.PlayFx("FxNothing");
        Assert.Contains("FX Sound FxNothingdoes not exist.", stage.Lines);
    }

    [Fact]
    public void One_that_ends_while_it_fades_out_is_as_loud_as_ever_the_next_time()
    {
        using var stage = new SoundStage();
        var fx = SoundStage.Fx("FxPorta");
        fx.Play();
        TestGame.Run(5);
        var volume = fx.GetAudioSource()!.Volume;
        TestGame.Run(15);
        fx.FadeOut();
        TestGame.RunUntil(() => !fx.IsPlaying());
        fx.Play();
        TestGame.Run(5);
        Assert.Equal(volume, fx.GetAudioSource()!.Volume);
    }

    [Fact]
    public void One_that_ends_as_the_menu_opens_is_not_heard_again_after_it()
    {
        using var stage = new SoundStage();
        var fx = SoundStage.Fx("FxPorta");
        for (var frames = 28; frames < 32; frames++)
        {
            fx.Play();
            TestGame.Run(frames);
            TestGame.Manager.SetGamePaused(true);
            TestGame.Run(10);
            TestGame.Manager.SetGamePaused(false);
            TestGame.Run(4);
            Assert.False(fx.IsPlaying(), $"paused after {frames} frames");
            TestGame.RunSeconds(0.5f);
        }
    }

    [Fact]
    public void One_that_is_stopped_as_the_menu_opens_starts_from_its_beginning_the_next_time()
    {
        using var stage = new SoundStage();
        var fx = SoundStage.Fx("FxTimer");
        fx.Play();
        TestGame.RunSeconds(2);
        TestGame.Manager.SetGamePaused(true);
        fx.Stop();
        TestGame.Run(10);
        TestGame.Manager.SetGamePaused(false);
        Assert.False(fx.IsPlaying());
        fx.Play();
        TestGame.Run(2);
        Assert.InRange(fx.GetAudioSource()!.Time, 0.001f, 0.1f);
    }

    [Fact]
    public void One_clip_is_not_started_by_a_crowd_and_plays_on_for_those_it_was_refused()
    {
        using var stage = new SoundStage("""
            <object name="A"><LogicInGame DoesNotNeedPhysics="true"/><object name="Fx"><AudioSource Clip="Sounds/Short"/><AudioComponentFadeWhenOutsideScreen/></object></object>
            <object name="B"><LogicInGame DoesNotNeedPhysics="true"/><object name="Fx"><AudioSource Clip="Sounds/Short"/><AudioComponentFadeWhenOutsideScreen/></object></object>
            """);
        var (first, second) = (SoundStage.Find<AudioComponentAudioSource>("A"), SoundStage.Find<AudioComponentAudioSource>("B"));
        first.Play();
        TestGame.RunSeconds(0.1f);
        second.Play();
        Assert.True(first.IsPlaying());
        Assert.False(second.IsPlaying());
        Assert.False(SoundStage.Audio.AllRecentlyPlayedAreOutSideScreen(first.GetAudioSource()!.Clip));

        TestGame.RunSeconds(0.15f);
        second.Play();
        Assert.True(second.IsPlaying());
        Assert.True(SoundStage.Audio.AllRecentlyPlayedAreOutSideScreen(first.GetAudioSource()!.Clip));
    }

    [Fact]
    public void A_reset_silences_the_level_but_not_the_menus()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlayFx("FxTimer");
        SoundStage.Audio.PlayFx("FxButton");
        SoundStage.Audio.PreResetLevel();
        Assert.False(SoundStage.Fx("FxTimer").IsPlaying());
        Assert.True(SoundStage.Fx("FxButton").IsPlaying());
    }

    [Fact]
    public void A_shared_loop_is_heard_while_one_of_its_elements_is_seen()
    {
        using var stage = new SoundStage("""
            <object name="Fire"><LogicInGame DoesNotNeedPhysics="true"/><object name="Fx"><AudioComponentFOSElement id="FxFlame" mIgnoreObjectPosition="true"/></object></object>
            """);
        var fire = SoundStage.Find<AudioComponentFOSElement>("Fire");
        var loop = SoundStage.Fx("FxFlame");
        Assert.False(loop.IsPlaying());
        fire.Play();
        TestGame.RunSeconds(0.7f);
        Assert.Equal(SoundStage.Audio.GetRealFXVolume(), loop.GetAudioSource()!.Volume, 0.001f);
        fire.Stop();
        TestGame.RunSeconds(0.7f);
        Assert.True(loop.IsPlaying());
        Assert.Equal(0, loop.GetAudioSource()!.Volume);
    }
}
