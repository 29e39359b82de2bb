using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class InterruptedSceneTests
{
    /// <summary>The same speech, but the level stands still for it.</summary>
    private const string Held = "Speech, held";

    [Theory]
    [InlineData("Speech", "skip")]
    [InlineData("Speech", "pause")]
    [InlineData("Speech", "resize")]
    [InlineData("Speech", "restart")]
    [InlineData(Held, "pause")]
    [InlineData(Held, "resize")]
    [InlineData(Held, "restart")]
    [InlineData("Credits", "skip")]
    [InlineData("Credits", "pause")]
    [InlineData("Credits", "resize")]
    [InlineData("Credits", "restart")]
    public void A_scene_leaves_nothing_behind(string scene, string interruption)
    {
        var undisturbed = Play(scene, "nothing", 0);
        float[] moments = scene != "Credits" ? [0.3f, 1.1f, 3, 5.1f, 9, 14.1f, 18.1f, 20, 22.2f, 24, 26.1f] : [0.3f, 1.3f, 2.5f, 4.2f, 4.8f, 12, 31, 45];
        Mistakes.AssertNone(moments.SelectMany(moment => Play(scene, interruption, moment) is var left
            ? left.Except(undisturbed).Select(line => $"at {moment} s, left: {line}")
                .Concat(undisturbed.Except(left).Select(line => $"at {moment} s, lost: {line}"))
            : []));
    }

    [Fact]
    public void Numbers_in_the_picture_of_a_scene_go_with_it()
    {
        using var room = RoomStage.Play("NivellRun2");
        bool Shows() => room.Frames.Visible.Any(static shown => shown.GetComponentInParent<HudElement>() is { Name: "PayslipSum" });
        LuaModule.GetInstance().ActivateHudElement("PayslipSum");
        room.Until(Shows, "the sum");
        room.Reset(EGameAction.ResetLevelFromPause);
        room.Wait(0.5f);
        Assert.False(Shows());
    }

    [Fact]
    public void Whoever_starts_over_in_a_scene_that_hides_the_arrow_to_him_has_the_arrow_and_his_legs_back()
    {
        using var room = RoomStage.Play("rooms/Detour");
        room.Do("until he has control");
        LuaModule.GetInstance().ForceHideVavoveOutOfScreen();
        room.Do("press HudPause; press HudPauseButtonRestart; press ButtonAccept; until the level restarts");
        Assert.False(room.Manager.IsHudVavoveOutOfScreenForceHidden());
        // As at the end of the next scene.
        room.Manager.DoGameAction(EGameAction.ControlEnable);
        room.Do("walk 7,8");
    }

    [Fact]
    public void Letters_of_a_speech_do_not_shine_through_the_pause()
    {
        using var room = RoomStage.Play("rooms/Speech");
        bool HasLetters() => room.Frames.Visible.Any(static shown =>
            shown is TextMesh { Text.Length: > 0 } && shown.GetComponentInParent<HudCutsceneDialogsText>() != null);
        room.Until(HasLetters, "somebody speaks");
        room.Hold(Key.Escape, null);
        room.Wait(1);
        Assert.True(room.Manager.mGamePaused);
        Assert.False(HasLetters());
        room.Hold(Key.Escape, null);
        room.Until(HasLetters, "he goes on", 1);
    }

    [Theory]
    [InlineData("ButtonCancel", true)]
    [InlineData("ButtonAccept", false)]
    public void The_first_tap_answers_whether_to_skip_a_film(string answer, bool goesOn)
    {
        using var room = RoomStage.Play("rooms/Speech", static () => Resources.Supply("scripts/Speech-Boxes_LUA.txt", """
            ControlDisable()
            AddSkipButton()
            PlayVideo("StaffFurax.mp4",0)
            WaitTimeNow(6)
            StopVideo()
            ControlEnable()
            End()
            """));
        room.Do("until the film StaffFurax plays; wait 0.5; press HudSkipCutscene; wait 0.5");
        Assert.Equal(GameState.SkipVideo, room.Manager.GetCurrentGameState());
        room.Do($"press {answer}; wait 0.5");
        Assert.Equal((GameState.Playing, goesOn), (room.Manager.GetCurrentGameState(), room.Manager.IsVideoPlaying()));
        room.Do("until he has control; tap 2,2; until he is at 2,2 within 3");
    }

    [Fact]
    public void Who_speaks_in_a_pause_of_his_own_waits_behind_the_menu_with_voice_and_film()
    {
        using var room = RoomStage.Play("rooms/Speech", static () => Resources.Supply("scripts/Speech-Boxes_LUA.txt", """
            ControlDisable()
            PauseWithoutMenu()
            PlayVideo("StaffFurax.mp4",0)
            FrameStart()
            CreateDialog()
            SetTextIDS("Speech-Boxes","Pages")
            GetDialog():SetText(GetTranslatedText("Speech-Boxes","Pages"))
            PlayVoice("Assets/Resources/VoicesProfessorOstrakBrakkis/SpeechPages.wav")
            WaitTimeSinceFrameStart(4)
            UnPauseWithoutMenu()
            End()
            """));
        var voice = AudioManager.GetInstance().GetComponent<AudioSource>()!;
        room.Wait(0.5f);
        var (word, picture) = (voice.Time, room.Manager.GetCurrentVideoTime());

        room.Manager.DoGameAction(EGameAction.Pause);
        room.Wait(20);
        Assert.False(voice.IsPlaying);
        room.Manager.DoGameAction(EGameAction.Unpause);
        room.Wait(0.5f);

        Assert.True(room.Manager.mGamePaused && LuaModule.GetInstance().IsDialogActive());
        Assert.Equal(word + 0.5f, voice.Time, 0.1f);
        Assert.Equal(picture + 0.5f, room.Manager.GetCurrentVideoTime(), 0.1f);
        room.Do("until he has control within 3");
    }

    /// <summary>What is on the screen and what runs, a while after the scene.</summary>
    private static List<string> Play(string scene, string interruption, float moment)
    {
        using var room = scene == Held ? RoomStage.Play("rooms/Speech", HoldLevel) : RoomStage.Play("rooms/" + scene);
        TextModule.GetInstance().SetSelectedLanguage(Language.Japanese);
        if (scene == "Credits")
            room.Do("tap Start");
        room.Until(() => !room.Manager.mCanControlMainPlayer, "the scene begins");
        room.Wait(moment);
        Interrupt(room, interruption);
        room.Wait(90);
        room.Do("walk 4,2; wait 3");
        return
        [
            .. room.Frames.Visible.Select(static shown => shown.GetComponentInParent<HudElement>()).OfType<HudElement>()
                .Select(static element => element.Name).Distinct(),
            $"black {room.Manager.IsBlackForVideosActive()}, dialog {LuaModule.GetInstance().IsDialogActive()}",
        ];
    }

    private static void HoldLevel() => Resources.Supply("scenes/rooms/Speech.xml", Resources.ReadText("scenes/rooms/Speech.xml")!
        .Replace("name=\"Scripts\"><LuaLoader LuasToLoad=\"scripts/Speech-Boxes_LUA.txt\" LuaToExecute=",
            "template=\"Triggers/Script\" tile=\"5,3\"><LuaTrigger HoldsLevel=\"true\" ignoreCutsceneLevelLimitation=\"true\" LuaToExecuteAtEnter="));

    private static void Interrupt(RoomStage room, string interruption)
    {
        switch (interruption)
        {
            case "skip":
                room.Do("skip");
                break;
            case "pause":
                room.Hold(Key.Escape, null);
                room.Wait(1);
                if (room.Manager.mGamePaused)
                    room.Hold(Key.Escape, null);
                break;
            case "resize":
                Screen.SetResolution(960, 720, false);
                break;
            case "restart":
                room.Reset(EGameAction.ResetLevelFromPause);
                break;
        }
    }
}
