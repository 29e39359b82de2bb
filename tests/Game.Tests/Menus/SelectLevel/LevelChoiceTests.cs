using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class LevelChoiceTests : IDisposable
{
    private readonly MenuStage mStage = new(
        ("NivellAigua7Simple", 6, 1), ("NivellNegre3", 6, 2), ("Nowhere", 6, 3), ("rooms/Ship", 6, 4), ("Unbuilt", 7, 1), ("rooms/Cast", 8, 1));

    public void Dispose() => mStage.Dispose();

    [Fact]
    public void Only_a_level_left_by_its_exit_is_ticked_and_missing_ones_do_not_show()
    {
        MenuStage.Save.OnLevelStartLoad("rooms/Cast", 8, 1);
        MenuStage.Save.SetGameEventPersistentHappened(LogicTriggerLoadLevel.GetExitEvent("NivellNegre3"));
        mStage.Tap("ButtonSelectLevel");
        mStage.Tap("PrevChapterButton", seconds: 1);

        Assert.Equal(
            ["Normal", "DoneNormal", "", "Normal", ""],
            Enumerable.Range(0, 5).Select(column => MenuStage.LookOf($"ButtonLevel_0_{column}")));
        Assert.Equal(["1", "2", "4"], mStage.Play.Texts.Where(static text => int.TryParse(text, out _)));
    }

    [Theory]
    [InlineData("ButtonLevel_0_1", "NivellNegre3")]
    [InlineData("ButtonLevel_0_3", "rooms/Ship")]
    public void Any_level_starts(string button, string scene)
    {
        MenuStage.Save.OnLevelStartLoad("NivellNegre3", 6, 2);
        mStage.Tap("ButtonSelectLevel");
        mStage.Tap(button, seconds: 3);
        Assert.Equal(scene, Scenes.ActiveName);
    }

    [Fact]
    public void The_level_under_the_mouse_shows_its_title_in_the_language_of_the_player()
    {
        TextModule.GetInstance().SetSelectedLanguage(Language.Spanish);
        mStage.Tap("ButtonSelectLevel");
        Point("NextChapterButton");
        Assert.DoesNotContain("A fichar", mStage.Play.Texts);
        Point("ButtonLevel_0_0");
        Assert.Contains("A fichar", mStage.Play.Texts);
        Point("ButtonLevel_0_1");
        Assert.DoesNotContain("A fichar", mStage.Play.Texts);

        void Point(string button)
        {
            Input.MoveMouse(Camera.Main!.WorldToScreen(MenuStage.Hud.GetHudElement(button)!.Transform.Position));
            mStage.Play.Play(0.1f);
        }
    }

    [Fact]
    public void Arrows_and_swipes_turn_to_the_chapters_that_have_levels()
    {
        mStage.Tap("ButtonSelectLevel");
        AssertChapter("Night 1", hasPrevious: false, hasNext: true);
        mStage.Tap("NextChapterButton", seconds: 1);
        AssertChapter("Night 3", hasPrevious: true, hasNext: false);
        mStage.Swipe(-600);
        AssertChapter("Night 3", hasPrevious: true, hasNext: false);
        mStage.Swipe(600);
        AssertChapter("Night 1", hasPrevious: false, hasNext: true);
        mStage.Swipe(-150);
        AssertChapter("Night 1", hasPrevious: false, hasNext: true);
        mStage.Swipe(-600);
        AssertChapter("Night 3", hasPrevious: true, hasNext: false);
    }

    [Fact]
    public void Page_keys_and_the_way_back_of_a_gamepad_work_at_the_first_press_after_the_mouse()
    {
        mStage.Tap("ButtonSelectLevel");
        mStage.Play.Press(Key.PageUp);
        mStage.Play.Play(1);
        AssertChapter("Night 3", hasPrevious: true, hasNext: false);
        mStage.Tap("PrevChapterButton", seconds: 1);
        var pad = Input.Gamepads[0];
        pad.IsConnected = true;
        pad.Report(1u << (int)GamepadButton.ActionRight);
        mStage.Play.Step(2);
        pad.Report(0);
        mStage.Play.Play(1);
        pad.IsConnected = false;
        Assert.Equal(GameState.MainMenu, GameManager.GetInstance().GetCurrentGameState());
    }

    private void AssertChapter(string title, bool hasPrevious, bool hasNext)
    {
        Assert.Contains(title, mStage.Play.Texts);
        Assert.Equal(hasPrevious, MenuStage.Hud.GetHudElement("PrevChapterButton")!.CanClick());
        Assert.Equal(hasNext, MenuStage.Hud.GetHudElement("NextChapterButton")!.CanClick());
        Assert.Equal(0, MenuStage.Hud.GetHudElement<HudSelectLevelButton>("ButtonLevel_0_0")!.positionOffset.X, hasNext ? 300f : 1f);
    }

    [Theory]
    [InlineData(6, "Night 1")]
    [InlineData(7, "Night 1")]
    [InlineData(8, "Night 3")]
    public void The_farthest_chapter_opens(int chapter, string title)
    {
        MenuStage.Save.OnLevelStartLoad("rooms/Cast", chapter, 1);
        mStage.Tap("ButtonSelectLevel");
        Assert.Contains(title, mStage.Play.Texts);
    }

    [Fact]
    public void Continue_does_not_follow_the_story_into_a_level_that_is_missing()
    {
        mStage.ExpectFault("Level DOES NOT EXIST");
        mStage.Open("NivellNegre3");
        MenuStage.Game.LoadLevelLUA("Nowhere");
        mStage.Play.Play(5);
        mStage.Tap("ButtonContinue", seconds: 3);
        Assert.Equal("NivellNegre3", Scenes.ActiveName);
    }

    [Fact]
    public void In_a_level_its_own_button_is_marked()
    {
        MenuStage.Save.OnLevelStartLoad("NivellNegre3", 6, 2);
        mStage.Open("NivellNegre3");
        mStage.Tap("HudPause");
        mStage.Tap("HudPauseButtonSelectLevel");
        Assert.Equal(["Normal", "Selected"], [MenuStage.LookOf("ButtonLevel_0_0"), MenuStage.LookOf("ButtonLevel_0_1")]);
        mStage.Play.Press(Key.Down);
        mStage.Play.WaitUntil(() => MenuStage.LookOf("ButtonLevel_0_1") == "SelectedOver", "the keys are on it");
        mStage.Tap("ButtonLevel_0_1");
        Assert.Contains(mStage.Play.Texts, static text => text.StartsWith("Send in a fresh intern?", StringComparison.Ordinal));
        mStage.Tap("ButtonCancel");
        mStage.Tap("ButtonBackLevelBig");
        Assert.Equal(GameState.PauseLogros, MenuStage.Game.GetCurrentGameState());
    }

    [Theory]
    [InlineData("ButtonCancel", "NivellNegre3")]
    [InlineData("ButtonAccept", "rooms/Ship")]
    public void Who_leaves_a_level_for_another_is_asked_first(string answer, string scene)
    {
        mStage.Open("NivellNegre3");
        mStage.Tap("HudPause");
        mStage.Tap("HudPauseButtonSelectLevel");
        mStage.Tap("ButtonLevel_0_3", seconds: 3);
        Assert.Equal("NivellNegre3", Scenes.ActiveName);
        mStage.Tap(answer, seconds: 3);
        Assert.Equal(scene, Scenes.ActiveName);
    }

    [Fact]
    public void A_question_leaves_the_chapter_that_was_turned_to()
    {
        mStage.Open("NivellNegre3");
        mStage.Tap("HudPause");
        mStage.Tap("HudPauseButtonSelectLevel");
        mStage.Tap("NextChapterButton", seconds: 1);
        mStage.Tap("ButtonLevel_0_0", seconds: 1);
        mStage.Tap("ButtonCancel", seconds: 1);
        Assert.Contains("Night 3", mStage.Play.Texts);
        mStage.Tap("ButtonLevel_0_0", seconds: 1);
        mStage.Tap("ButtonAccept", seconds: 3);
        Assert.Equal("rooms/Cast", Scenes.ActiveName);
    }
}
