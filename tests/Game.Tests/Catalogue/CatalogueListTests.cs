using NightShift.Engine;
using static NightShift.Game.Tests.Staff;

namespace NightShift.Game.Tests;

public class CatalogueListTests
{
    private static HudManager Hud => HudManager.GetInstance();

    private static IEnumerable<HudDMAListElement> Rows => Hud.GetActivatedHudElementsList().OfType<HudDMAListElement>();

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2520, 1080)]
    public void No_row_leaves_the_frame_in_any_language(int width, int height)
    {
        using var room = RoomStage.Play(Room);
        Screen.SetResolution(width, height, fullScreen: false);
        room.Manager.ForceAllDMAToUnlockText = 3;
        room.Do("wait 0.2; press HudPause; press HudPauseDMAButton");
        List<string> mistakes = [];
        foreach (var language in Enum.GetValues<Language>().Except([Language.Internet, Language.VoiceEnglish]))
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            foreach (var (page, id) in Catalogue.Main.Order.Index())
            {
                Catalogue.SetCurrentPage(page, 0, Orientation8.Left, -1);
                Rows.OfType<HudDMAListTitle>().ToList().ForEach(static title => title.Expand());
                mistakes.AddRange(FindMisfits().Select(mistake => $"XML/textdata/textdata_DMA_{id}.xml: {mistake} in {language}"));
            }
        }
        Mistakes.AssertNone(mistakes);
    }

    [Fact]
    public void A_title_that_is_too_long_would_be_found()
    {
        var word = new string('W', 40);
        using var room = Open(Fact(word) + Fact($"{word[..15]} {word[..15]}"));
        Assert.Equal([$"{word}_TITLE is too wide", $"{word[..15]} {word[..15]}_TITLE takes two lines"], FindMisfits());
    }

    private static IEnumerable<string> FindMisfits()
    {
        var sheet = Proofs.Hand.AreaOf(Hud.GetHudElement(nameof(HudDMAListScroll))!);
        var (left, right) = (sheet.center.X - sheet.width / 2, sheet.center.X + sheet.width / 2);
        var (bottom, top) = (sheet.center.Y - sheet.height / 2, sheet.center.Y + sheet.height / 2);
        if (!Proofs.Eyes.Sees(new(left, bottom)) || !Proofs.Eyes.Sees(new(right, top)))
            yield return "the sheet leaves the screen";
        foreach (var row in Rows)
        {
            var letters = row.GetTextMesh();
            if (letters.Bounds.Min.X < left || letters.Bounds.Max.X > right)
                yield return $"{row.textID} is too wide";
            if (row is HudDMAListTitle or HudDMAListMainTitle && letters.Text.Contains('\n'))
                yield return $"{row.textID} takes two lines";
            if (letters.Cut is not { } cut || cut.Bottom < bottom - 1 || cut.Top > top + 1)
                yield return $"{row.textID} is not cut to the sheet";
        }
    }

    [Fact]
    public void What_has_left_the_frame_takes_no_touch()
    {
        using var room = Open(Facts(20));
        var film = Hud.GetHudElement(nameof(HudVideoPlayerDMA))!;
        Catalogue.ForceScroll(420);
        room.Wait(0.1f);
        Assert.True(film.quad.center.Y > Hud.GetHudElement("HudDMAPageName")!.quad.center.Y - 60);
        room.Frames.Tap(Hud.HudToScreen(film.quad.center));
        room.Do("expect not the film is large for 0.2");
    }

    [Fact]
    public void What_the_mouse_has_enlarged_one_press_of_a_key_leaves()
    {
        using var room = Open(Facts(1));
        room.Frames.Tap(Hud.HudToScreen(Hud.GetHudElement(nameof(HudVideoPlayerDMA))!.quad.center));
        room.Do("expect the film is large");
        room.HoldKey(Key.Space, 0.1f);
        room.Do("expect not the film is large");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Keys_and_gamepad_reach_every_fact_the_film_and_the_pages(bool withPad)
    {
        using var room = Open(Facts(26));
        Unlock("NUEVO_SAGITTA");
        Input.Gamepads[0].IsConnected = withPad;
        HashSet<string> seen = [];
        for (var i = 0; i < 32; i++)
        {
            Press(Key.Down, GamepadButton.Down);
            if (Hud.GetFocusedElement() is HudDMAListTitle title && Catalogue.IsInFrame(title.quad.center))
                seen.Add(title.GetText());
        }
        Assert.Equal(26, seen.Count);
        Press(Key.Enter, GamepadButton.ActionDown);
        room.Do("expect the fact Fact26 is unfolded");
        Press(Key.Enter, GamepadButton.ActionDown);
        room.Do("expect not the fact Fact26 is unfolded");

        Press(Key.Up, GamepadButton.Up, seconds: 3);
        room.Do("expect the list is at its top");
        Press(Key.Enter, GamepadButton.ActionDown);
        room.Do("expect the film is large");
        Press(Key.Down, GamepadButton.Down, seconds: 1);
        Press(Key.PageUp, GamepadButton.RightShoulder);
        Press(Key.Escape, GamepadButton.ActionRight);
        room.Do("expect not the film is large; expect the directory shows VERMIS; expect the list is at its top");
        Press(Key.Enter, GamepadButton.ActionDown);
        room.Do("expect the film is large");
        Press(Key.Escape, GamepadButton.ActionRight);

        Press(Key.Down, GamepadButton.Down, seconds: 3);
        room.Do("expect the list is at its end");
        Press(Key.Up, GamepadButton.Up, seconds: 3);
        Press(Key.Up, GamepadButton.Up);
        Press(Key.Right, GamepadButton.Right);
        Press(Key.Enter, GamepadButton.ActionDown);
        room.Do("expect the directory shows SAGITTA");
        Assert.Equal(withPad, Hud.IsHudElementActive("HudDMASwitchLeftButton"));
        Press(Key.PageDown, GamepadButton.LeftShoulder);
        room.Do("expect the directory shows VERMIS");
        Assert.Equal("HudPauseDMAVermisButton", Hud.GetFocusedElement()?.Name);

        void Press(Key key, GamepadButton button, float seconds = 0.1f) => room.Hold(key, withPad ? button : null, seconds);
    }

    [Fact]
    public void Another_language_and_another_window_keep_the_place()
    {
        using var room = Open(Facts(20));
        room.Do("drag the bar to 0.6; press HudPauseLogrosButton");
        Catalogue.ForceShowLastUnlocked("");
        room.Do("press HudPauseDMAButton");
        var place = Catalogue.GetScrollPosition();
        Assert.True(place > 500);
        Screen.SetResolution(1600, 900, fullScreen: false);
        room.Wait(0.2f);
        Assert.Equal(place, Catalogue.GetScrollPosition());

        Catalogue.ForceShowLastUnlocked("NUEVO_VERMIS");
        room.Do("press HudPauseSettingsButton");
        TextModule.GetInstance().SetSelectedLanguage(Language.Deutsch);
        room.Wait(0.2f);
        Assert.Empty(Rows);
        room.Do("press ButtonBackOptions; expect the screen reads Klempnerei");
        Assert.Equal(place, Catalogue.GetScrollPosition());
    }

    [Fact]
    public void A_window_that_changes_behind_a_large_film_changes_the_letters_too()
    {
        using var room = Open(Facts(1));
        Resize(1024, 768);
        var size = LetterSize();
        Resize(1280, 720);
        Assert.NotEqual(size, LetterSize());
        room.Do("press HudVideoPlayerDMA; expect the film is large");
        Resize(1024, 768);
        room.HoldKey(Key.Escape, 0.1f);
        Assert.Equal(size, LetterSize());

        void Resize(int width, int height)
        {
            Screen.SetResolution(width, height, fullScreen: false);
            room.Wait(0.2f);
        }

        static float LetterSize() => Rows.OfType<HudDMAListTitle>().Single().GetTextMesh().CharacterSize;
    }

    [Fact]
    public void A_fact_unfolded_at_the_lower_edge_comes_into_the_frame()
    {
        using var room = Open(Facts(20));
        room.Do("turn the wheel -1; drag the bar to 1; press the fact Fact20; expect the list is at its end");
        AssertInFrame("Fact20");
        room.Do("press the fact Fact20; drag the bar to 0.5; wait 0.2");
        var lowest = Rows.OfType<HudDMAListTitle>().Last(static row => row.positionOffset.Y > -440);
        room.Do($"press the fact {lowest.GetText()}; expect the screen reads \"Text of {lowest.GetText()}\"");
        AssertInFrame(lowest.GetText());

        static void AssertInFrame(string id)
        {
            var letters = Rows.Single(row => row.textID == id).GetTextMesh().Bounds;
            Assert.InRange(letters.Min.Y, Catalogue.Frame.Bottom, Catalogue.Frame.Top);
        }
    }

    [Theory]
    [InlineData("NUEVO_FULGIDUS", "IT")]
    [InlineData("NUEVO_ORBIS", "Lifeguard")]
    [InlineData("NUEVO_BLACK_FURAX", "Senior Sales")]
    [InlineData("NUEVO_ESPORA", "Air Freshener")]
    public void Who_shares_a_page_has_his_own_heading_on_it_and_opens_it_there(string creature, string name)
    {
        using var room = RoomStage.Play(Staff.Room);
        Staff.Unlock("NUEVO_VERMIS", "NUEVO_SAGITTA", "NUEVO_FURAX", "NUEVO_ARANEA", creature);
        Catalogue.ForceShowLastUnlocked(creature);
        room.Do($"press HudPause; press HudPauseDMAButton; wait 0.2; expect the screen reads \"{name}\"");
        Assert.InRange(Catalogue.GetScrollPosition(), 100, Catalogue.GetActualPageHeight());
        var heading = Rows.OfType<HudDMAListColleague>().Single().GetTextMesh().Bounds;
        Assert.InRange(heading.Center.Y, Catalogue.Frame.Bottom, Catalogue.Frame.Top);
    }

    [Fact]
    public void A_bar_that_is_pulled_slowly_reaches_the_very_end()
    {
        using var room = Open(Facts(26));
        Catalogue.ScrollToPercentage(0.985f);
        room.Wait(0.1f);
        Catalogue.ScrollToPercentage(1);
        Assert.Equal(Catalogue.GetActualPageHeight(), Catalogue.GetScrollPosition());
    }

    [Fact]
    public void A_flick_ends_where_the_page_does()
    {
        using var room = Open(Facts(20));
        var sheet = Hud.HudToScreen(Hud.GetHudElement(nameof(HudDMAListScroll))!.quad.center);
        for (var flick = 0; flick < 8; flick++)
            room.Frames.Drag(sheet with { Y = 20 }, sheet with { Y = 380 }, seconds: 0.05f);
        Assert.Equal(Catalogue.GetActualPageHeight(), Catalogue.GetScrollPosition());
        room.Wait(2);
        Assert.Equal(Catalogue.GetActualPageHeight(), Catalogue.GetScrollPosition());
    }

    [Fact]
    public void A_page_that_has_shrunk_out_of_its_frame_can_be_scrolled_back()
    {
        using var room = Open(Facts(26));
        var titles = Rows.OfType<HudDMAListTitle>().ToList();
        titles.ForEach(static title => title.Expand());
        Catalogue.ScrollToPercentage(1);
        titles.ForEach(static title => title.UnExpand());
        var place = Catalogue.GetScrollPosition();
        room.Do("turn the wheel 1");
        Assert.True(Catalogue.GetScrollPosition() < place);
    }

    [Fact]
    public void A_page_that_fits_stays_at_its_top_for_a_new_entry()
    {
        using var room = RoomStage.Play(Room, static () => Supply(Fact("New", Stage("New", "New"))));
        room.Manager.RegisterHability("New");
        room.Do("press HudPause; expect the fact New is unfolded and the list is at its top and the screen reads \"Not met yet\"");
    }

    [Fact]
    public void Links_stand_in_pairs_and_none_to_a_locked_page_shows_at_any_time()
    {
        string[] targets = ["ULTOR", "ARANEA", "FURAX_DESCRIPTION", "SAGITTA_DESCRIPTION", "VERMIS"];
        var links = string.Concat(targets.Select(static to => Entry($"To{to}", "link", $"<linkid>{to}</linkid>")));
        using var room = RoomStage.Play(Room, () => Supply(links));
        Unlock("NUEVO_ULTOR", "NUEVO_FURAX");
        room.Do("walk Meet; press HudPause; drag the bar to 1");
        Assert.Equal(
            [("ToULTOR", -364f), ("ToFURAX_DESCRIPTION", -36f), ("ToVERMIS", -364f)],
            Rows.OfType<HudDMAListLink>().Select(static link => (link.textID, link.positionOffset.X)));
        room.Do("press HudDMAListLink5; expect the directory shows FURAX and not the screen reads \"Text of\"");
    }

    [Fact]
    public void A_film_of_the_level_is_left_alone()
    {
        using var room = RoomStage.Play(Room);
        room.Manager.RegisterHability("NUEVO_VERMIS");
        room.Manager.PlayVideo("video_inicio_brakkis_menu", 0, true);
        room.Do("until the film video_inicio_brakkis_menu plays");
        room.Manager.DoGameAction(EGameAction.Pause);
        room.Do("wait 0.5; expect the directory shows VERMIS and not HudVideoPlayerDMA is on the screen; press HudPauseButtonContinue");
        Assert.True(room.Manager.mHudVideoPlayer is { mVideoIsPlaying: true, mIsInDMA: false, mVideoName: "video_inicio_brakkis_menu.mp4" });
    }

    [Fact]
    public void The_film_of_a_death_fills_the_screen_and_runs_across_the_reset()
    {
        using var room = Open("");
        room.Do("until the film StaffVermis plays; press HudVideoPlayerDMA");
        room.Manager.DoGameAction(EGameAction.Unpause);
        room.Do("tap Trap; until he dies");
        var player = room.Manager.mHudVideoPlayer!;
        var wasReset = false;
        room.Stage.WasReset += () => wasReset = true;
        room.Until(() => wasReset, "the reset");
        room.Frames.Step(2);
        Assert.Contains(player.GetRenderer(), room.Frames.Visible);
        Assert.True(player is { mVideoIsPlaying: true, mIsChroma: true, mDMAFullscreen: false });
        Assert.Null(player.GetRenderer()!.Cut);
        Assert.True(player.GetRenderer()!.Bounds.Size.X >= Hud.GetHudSize().X);
    }

    [Fact]
    public void An_open_page_allocates_nothing()
    {
        using var room = Open(Facts(20));
        room.Do("drag the bar to 1; press the fact Fact19; wait 2");
        Allocations.AssertNone(() => room.Frames.Step());
    }
}
