using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A talk goes on when somebody clicks on what is said, and clicks that come too early or too late do no harm.</summary>
public sealed class TalkTests
{
    private static HudManager Hud => HudManager.GetInstance();

    private static LuaModule Scripts => LuaModule.GetInstance();

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(960, 720)]
    [InlineData(1680, 720)]
    public void A_click_on_the_speech_goes_on(int width, int height)
    {
        using var room = RoomStage.Play("rooms/Speech", static () => { }, width, height);
        room.Until(() => Scripts.mCurrentTextID == "Hello" && !Scripts.mHudCutsceneDialogsText!.IsDoingSizesAnimation(), "the first line");
        room.Wait(0.7f);
        Click(room, OnSpeech());
        Assert.Equal("Pages", Scripts.mCurrentTextID);
    }

    [Fact]
    public void A_click_on_the_credits_does_not_end_them()
    {
        using var room = RoomStage.Play("rooms/Credits");
        room.Do("tap Start; until the screen reads \"Biscuit\"");
        Click(room, new Vector2(640, 100));
        room.Do("wait 1; expect the screen reads \"Biscuit\"");
    }

    // He was busy with a door when the call came.
    [Theory]
    [InlineData(0.05f, 0.1f, true)]
    [InlineData(0.4f, 0.1f, true)]
    [InlineData(0.4f, 1, true)]
    [InlineData(0.7f, 0.1f, false)]
    public void What_was_pressed_for_something_else_skips_no_line(float late, float seconds, bool isHeard)
    {
        foreach (var withMouse in new[] { true, false })
        {
            using var room = RoomStage.Play("rooms/Speech", static () => Resources.Supply("scripts/Speech-Boxes_LUA.txt",
                Resources.ReadText("scripts/Speech-Boxes_LUA.txt")!.Replace("WaitTime(1)", "").Replace("ControlDisable()", "WaitTime(4)\nControlDisable()")));
            room.Until(static () => Hud.IsHudElementActive("HudSkipCutscene"), "the call");
            room.Wait(late);
            if (withMouse)
                Click(room, OnSpeech(), seconds);
            else
                room.HoldKey(Key.Space, seconds);
            room.Wait(0.1f);
            Assert.Equal((withMouse, isHeard ? "Hello" : "Pages"), (withMouse, Scripts.mCurrentTextID));
        }
    }

    // He has clicked on the line before, and clicks again before he sees that a new one has come.
    [Theory]
    [InlineData(0.8f, true)]
    [InlineData(0, false)]
    public void A_line_that_comes_by_itself_is_not_skipped_by_the_click_for_the_last_one(float pause, bool isHeard)
    {
        using var room = RoomStage.Play("rooms/Speech", () => Resources.Supply("scripts/Speech-Boxes_LUA.txt",
            Resources.ReadText("scripts/Speech-Boxes_LUA.txt")!.Replace("--KeyFrame-2", FormattableString.Invariant($"DeactivateDialog()\nFrameStart()\nWaitTimeNow({pause})"))));
        room.Until(static () => Scripts.mCurrentTextID == "Hello", "the first line");
        room.Wait(1);
        var speech = OnSpeech();
        Click(room, speech);
        room.Until(static () => Scripts.mCurrentTextID == "Pages", "the second line", 3);
        room.Wait(0.3f);
        var page = Scripts.mHudCutsceneDialogsText!.GetComponentInChildren<TextMesh>()!.Text;
        Click(room, speech);
        room.Wait(0.2f);
        Assert.Equal(isHeard, page == Scripts.mHudCutsceneDialogsText.GetComponentInChildren<TextMesh>()!.Text);
    }

    [Theory]
    [InlineData(0.1f, true, false)]
    [InlineData(0.5f, true, false)]
    [InlineData(0.9f, true, true)]
    [InlineData(0.1f, false, true)]
    public void One_click_more_than_the_talk_had_sends_nobody_walking(float late, bool isSkipped, bool walks)
    {
        // It ends with a moment without words.
        using var room = RoomStage.Play("rooms/Speech", static () => Resources.Supply("scripts/Speech-Boxes_LUA.txt",
            Resources.ReadText("scripts/Speech-Boxes_LUA.txt")!.Replace("End()", "DeactivateDialog()\nFrameStart()\nWaitTimeNow(0.5)\nEnd()")));
        room.Until(static () => Scripts.IsDialogActive(), "somebody speaks");
        var speech = OnSpeech();
        while (!room.Manager.mCanControlMainPlayer)
        {
            if (isSkipped)
                Click(room, speech);
            room.Stage.Await(() => room.Manager.mCanControlMainPlayer, 0.3f);
        }
        room.Wait(late);
        Click(room, speech);
        room.Wait(0.3f);
        Assert.Equal(walks, !room.Intern.HasFinishedPathfind());
    }

    [Fact]
    public void Whoever_hammers_from_one_scene_into_the_next_skips_there_too()
    {
        using var room = RoomStage.Play("rooms/Speech", static () => Resources.Supply("scripts/Speech-Boxes_LUA.txt",
            Resources.ReadText("scripts/Speech-Boxes_LUA.txt")!.Replace("--KeyFrame-2", "DeactivateDialog()\nRemoveSkipButton()\nWaitTimeNow(0.2)\nAddSkipButton()\nSetIsDialogText()")));
        room.Until(static () => Scripts.mCurrentTextID == "Hello", "the first line");
        room.Wait(1);
        var start = Time.SinceStart;
        while (Scripts.mCurrentTextID is "Hello" or "Pages")
        {
            room.HoldKey(Key.Space, 0.08f);
            room.Wait(0.15f);
        }
        Assert.InRange(Time.SinceStart - start, 0, 2.5);
    }

    // He clicks on the floor meanwhile, or the second half of a double click was for the line.
    [Theory]
    [InlineData(false, 1, false)]
    [InlineData(true, 1, true)]
    [InlineData(true, 0.1f, false)]
    public void What_is_shown_between_two_lines_is_cut_only_by_a_click_that_is_meant_for_it(bool isOnButton, float pause, bool isCut)
    {
        using var room = RoomStage.Play("rooms/Speech", static () => Resources.Supply("scripts/Speech-Boxes_LUA.txt",
            Resources.ReadText("scripts/Speech-Boxes_LUA.txt")!.Replace("--KeyFrame-2", "DeactivateDialog()\nFrameStart()\nWaitTimeNow(4)")));
        room.Until(static () => Scripts.mCurrentTextID == "Hello", "the first line");
        room.Wait(1);
        var place = isOnButton ? new Vector2(1190, 90) : OnSpeech();
        Click(room, place);
        room.Wait(pause);
        Click(room, place);
        room.Wait(1);
        Assert.Equal(isCut, Scripts.mCurrentTextID == "Pages");
    }

    [Fact]
    public void A_click_that_began_in_a_scene_is_no_walk_when_that_ends_meanwhile()
    {
        using var room = RoomStage.Build("######\n#....#\n######", "<object template='Characters/Vavove' name='Vavove' tile='1,1'/>");
        var start = room.Intern.GetPosition();
        room.Manager.DoGameAction(EGameAction.ControlDisable);
        room.Wait(1);
        Input.MoveMouse(room.PixelOf(3, 1));
        Input.PressMouse(0);
        room.Wait(0.05f);
        room.Manager.DoGameAction(EGameAction.ControlEnable);
        room.Wait(0.05f);
        Input.ReleaseMouse(0);
        room.Wait(0.5f);
        Assert.Equal(start, room.Intern.GetPosition());
        Click(room, Input.MousePosition);
        room.Wait(0.5f);
        Assert.NotEqual(start, room.Intern.GetPosition());
    }

    [Fact]
    public void A_drag_that_ends_on_the_speech_skips_nothing()
    {
        using var room = RoomStage.Play("rooms/Speech");
        room.Until(static () => Scripts.mCurrentTextID == "Hello", "the first line");
        room.Wait(1);
        var speech = OnSpeech();
        Input.MoveMouse(speech - new Vector2(0, 400));
        Input.PressMouse(0);
        for (var step = 0; step < 10; step++)
        {
            room.Wait(0.03f);
            Input.MoveMouse(speech - new Vector2(0, 40 * (9 - step)));
        }
        room.Wait(0.1f);
        Input.ReleaseMouse(0);
        room.Wait(0.3f);
        Assert.Equal("Hello", Scripts.mCurrentTextID);
        Click(room, speech);
        Assert.Equal("Pages", Scripts.mCurrentTextID);
    }

    private static Vector2 OnSpeech() => Hud.HudToScreen(Hud.GetHudElement("HudCutsceneDialogsText")!.quad.center);

    private static void Click(RoomStage room, Vector2 pixel, float seconds = 0.1f)
    {
        Input.MoveMouse(pixel);
        Input.PressMouse(0);
        room.Wait(seconds);
        Input.ReleaseMouse(0);
        room.Frames.Step(2);
    }
}
