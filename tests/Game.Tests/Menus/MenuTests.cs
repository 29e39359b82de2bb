using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A player who tries every button of the menus.</summary>
public sealed class MenuTests : IDisposable
{
    private readonly ShippedGame mGame = new();
    private Rehearsal mPlay = null!;

    public void Dispose() => mGame.Dispose();

    private static readonly Language[] sLanguages = [.. Enum.GetValues<Language>().Except([Language.Internet, Language.VoiceEnglish])];

    public static TheoryData<Language, int, int> Looks
    {
        get
        {
            var looks = new TheoryData<Language, int, int>();
            foreach (var language in sLanguages)
            {
                looks.Add(language, 1024, 768);
                looks.Add(language, 1280, 720);
                looks.Add(language, 2560, 1080);
            }
            return looks;
        }
    }

    [Theory]
    [MemberData(nameof(Looks))]
    public void Every_screen_opens_and_closes_and_its_texts_fit(Language language, int width, int height)
    {
        Start("Menu", width, height);
        TextModule.GetInstance().SetSelectedLanguage(language);
        // As it greets those who have played before.
        var start = World.Find("ButtonContinue")!.GetComponentInChildren<HudText>()!;
        start.textID = "Continue";
        start.UpdateText(false);
        AssertTextsFit("MainMenu");
        Visit("ButtonSelectLevel", "SelectLevel");
        Visit("ButtonBackLevelBig", "MainMenu");
        Visit("ButtonSelectProfile", "SelectProfile");
        Visit("ButtonProfile1Delete", "Confirmation");
        Visit("ButtonCancel", "SelectProfile");
        Visit("ButtonBackProfileBig", "MainMenu");
        Visit("ButtonOptions", "Options");
        Visit("ButtonSoundOptions", "OptionsSound");
        Visit("ButtonBackOptions", "Options");
        Visit("ButtonGraphicsOptions", "OptionsGraphics");
        Visit("ButtonRightComboboxQuality", "OptionsGraphics");
        Visit("ButtonRightComboboxQuality", "OptionsGraphics");
        Visit("ButtonBackOptions", "Options");
        Visit("ButtonSelectLanguageBig", "OptionsLanguage");
        Visit("ButtonBackOptions", "Options");
        Visit("ButtonBackOptions", "MainMenu");
        Visit("ButtonQuit", "Confirmation");
        AssertQuestionsFit();
        Visit("ButtonCancel", "MainMenu");
        Assert.Empty(ContentProblems.All);
        // What belongs to levels may be missing in a menu.
        Assert.DoesNotContain(mGame.Lines, line => !line.Contains("there is no"));
    }

    [Fact]
    public void The_texts_of_the_pause_fit_in_every_language()
    {
        Start("NivellNegre3", 1024, 768);
        mPlay.WaitUntil(() => GameManager.GetInstance().IsNotResetingOrLoadingNextLevel(), "the level");
        Visit("HudPause", "PauseLogros");
        foreach (var language in sLanguages)
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            mPlay.Step();
            AssertTextsFit($"{language}");
        }
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1920, 1080)]
    public void The_chief_puts_every_remark_in_one_box(int width, int height)
    {
        Start("Menu", width, height);
        mPlay.WaitUntil(() => Shows("Chief Marrow"), "the chief's first remark", seconds: 5);
        var box = World.Find("HudCutsceneDialogsTextMainMenu")!.GetComponent<HudCutsceneDialogsTextMainMenu>()!;
        var letters = box.Owner.FindChild("Text/Letters")!.GetComponent<TextMesh>()!;
        var room = box.Owner.FindChild("Sprite")!.GetComponent<AtlasSprite>()!.Bounds;
        foreach (var language in sLanguages)
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            foreach (var remark in TextModule.GetInstance().GetTextPackTexts("Menu")!.Values.Where(text => text.GetID().StartsWith("Marrow ", StringComparison.Ordinal)))
            {
                var text = remark.GetTranslatedText().Replace("{(InternDeaths)}", "1234");
                box.SetText(text);
                mPlay.Step();
                Assert.Equal(text.Replace(" ", ""), letters.Text.Replace("\n", "").Replace(" ", ""));
                Assert.True(letters.Bounds.Size.Y < room.Size.Y * 0.6f, $"{language}: '{text}' is too high");
                Assert.True(letters.CharacterSize >= 1.3f, $"{language}: '{text}' is too small");
            }
        }
    }

    [Fact]
    public void An_open_question_looks_in_another_window_as_if_asked_there()
    {
        Start("Menu", 1280, 720);
        foreach (var (width, height) in ((int, int)[])[(640, 480), (3440, 1440)])
        {
            Visit("ButtonQuit", "Confirmation");
            Screen.SetResolution(width, height, fullScreen: false);
            mPlay.Step(3);
            var letters = World.Find("ConfirmationText")!.GetComponentInChildren<TextMesh>()!;
            var size = letters.CharacterSize;
            Visit("ButtonCancel", "MainMenu");
            Visit("ButtonQuit", "Confirmation");
            Assert.Equal(letters.CharacterSize, size);
            Visit("ButtonCancel", "MainMenu");
        }
    }

    [Fact]
    public void Arrows_that_breathe_are_as_large_in_every_window()
    {
        var sizes = new List<float>();
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (1024, 768)])
        {
            Start("Menu", width, height);
            Visit("ButtonSelectLevel", "SelectLevel");
            Note("NextChapterButton");
            Visit("ButtonBackLevelBig", "MainMenu");
            Visit("ButtonOptions", "Options");
            Visit("ButtonGraphicsOptions", "OptionsGraphics");
            Note("ButtonRightComboboxQuality");
        }
        Assert.Equal(sizes[..2], sizes[2..]);

        // The largest of a whole breath.
        void Note(string arrow)
        {
            var largest = 0f;
            for (var frame = 0; frame < 200; frame++)
            {
                mPlay.Step();
                largest = MathF.Max(largest, World.Find(arrow)!.GetComponent<Renderer>()!.Bounds.Size.X);
            }
            sizes.Add(MathF.Round(largest));
        }
    }

    [Fact]
    public void The_chief_signs_his_next_remark_in_the_new_language()
    {
        Start("Menu");
        Visit("ButtonOptions", "Options");
        Visit("ButtonSelectLanguageBig", "OptionsLanguage");
        Visit("ButtonLanguagePolishOptions", "Options");
        Visit("ButtonBackOptions", "MainMenu");
        mPlay.WaitUntil(() => Shows("Szef Marrow"), "the chief's name in Polish", seconds: 60);
    }

    [Fact]
    public void The_chief_falls_silent_when_the_player_turns_to_a_window()
    {
        Start("Menu");
        mPlay.WaitUntil(IsSpeaking, "the chief's first remark", seconds: 5);
        Visit("ButtonOptions", "Options");
        Assert.False(IsSpeaking());

        static bool IsSpeaking() => World.FindAll<AudioSource>().Exists(static source => source is { Name: "AudioManager", IsPlaying: true });
    }

    [Fact]
    public void The_focus_stays_in_its_row_while_the_nights_turn()
    {
        Start("Menu");
        Visit("ButtonSelectLevel", "SelectLevel");
        // From here on keys steer.
        mPlay.Press(Key.Down);
        Turn("ButtonLevel_2_4", "ButtonLevel_2_0", Key.PageUp);
        Turn("ButtonLevel_1_0", "ButtonLevel_1_4", Key.Left, Key.Enter);

        void Turn(string from, string to, params Key[] keys)
        {
            var hud = HudManager.GetInstance();
            hud.SetFocus(hud.GetHudElement(from), true);
            mPlay.Play(0.1f);
            Array.ForEach(keys, mPlay.Press);
            mPlay.Play(1);
            Assert.Equal(to, hud.GetFocusedElement()?.Name);
        }
    }

    [Fact]
    public void The_first_start_asks_for_a_language_and_the_next_one_remembers_it()
    {
        Start("Init");
        mPlay.WaitUntil(() => World.Find("ButtonLanguageCatalan") != null, "the question for the language");
        mPlay.Play(2);
        AssertKeysReachEverything("InitLanguage");
        mPlay.Tap(World.Find("ButtonLanguageCatalan")!);
        mPlay.WaitUntil(() => Shows("Opcions"), "the main menu in Catalan");

        Start("Init");
        mPlay.WaitUntil(() => Shows("Opcions"), "the main menu in Catalan at once");
    }

    [Fact]
    public void Full_screen_comes_when_applied_and_at_the_next_start()
    {
        Start("Menu");
        Visit("ButtonOptions", "Options");
        Visit("ButtonGraphicsOptions", "OptionsGraphics");
        mPlay.Tap(World.Find("CheckboxFullscreen")!);
        Assert.False(Screen.IsFullScreen);
        Visit("ButtonApply", "Options");
        Assert.True(Screen.IsFullScreen);

        Start("Menu");
        Assert.True(Screen.IsFullScreen);

        Screen.IsGiven = true;
        Start("Menu");
        Screen.IsGiven = false;
        Assert.False(Screen.IsFullScreen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Volumes_outlast_the_game(bool closesWindow)
    {
        Start("Menu");
        Visit("ButtonOptions", "Options");
        Visit("ButtonSoundOptions", "OptionsSound");
        var slider = World.Find("SliderMusic")!.GetComponent<Renderer>()!.Bounds;
        var camera = Camera.Main!;
        mPlay.Drag(camera.WorldToScreen(slider.Center), camera.WorldToScreen(slider.Max with { Y = slider.Center.Y }));
        var loud = AudioManager.GetInstance().MusicVolume;
        Assert.InRange(loud, 0.9f, 1);
        if (closesWindow)
            GameLoop.Quit();
        else
            Visit("ButtonBackOptions", "Options");

        Start("Menu");
        Assert.Equal(loud, AudioManager.GetInstance().MusicVolume, 0.001f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_has_the_focus_shows_it_at_any_moment_and_a_slider_its_value_too(bool isSlider)
    {
        Start("Menu");
        Visit("ButtonOptions", "Options");
        if (isSlider)
            Visit("ButtonSoundOptions", "OptionsSound");
        mPlay.Press(Key.Down);
        mPlay.Press(Key.Down);
        var focused = HudManager.GetInstance().GetFocusedElement()!;
        Assert.Equal(isSlider, focused is HudSlider);
        for (var frame = 0; frame < 60; frame++)
        {
            mPlay.Step();
            var parts = focused.GetComponentsInChildren<AtlasSprite>().Intersect(mPlay.Visible).Cast<AtlasSprite>().ToArray();
            Assert.Contains(parts, static part => part.Current?.Name == "Over" || part.Trace?.Name == "Over");
            Assert.Equal(isSlider, parts.Any(static part => part.Atlas!.Name == "hud/boxes#SliderKnob"));
        }
    }

    [Fact]
    public void After_the_mouse_the_keys_mark_the_same_button_again()
    {
        Start("Menu");
        for (var turn = 0; turn < 2; turn++)
        {
            mPlay.Press(Key.Down);
            mPlay.Play(0.1f);
            Assert.Contains(mPlay.Visible, static shown => shown is AtlasSprite { Current.Name: "Over" } or AtlasSprite { Trace.Name: "Over" });
            Input.MoveMouse(Input.MousePosition + new Vector2(0, 30));
            mPlay.Play(0.1f);
        }
    }

    [Fact]
    public void Less_decoration_is_less_at_once_and_at_the_next_start()
    {
        Start("NivellNegre3");
        mPlay.WaitUntil(() => GameManager.GetInstance().GetCanControlMainPlayer(), "the opening's end");
        Assert.All(World.FindAll<SpareDecor>(), static decor => Assert.True(decor.GetRenderer()!.Enabled));
        Visit("HudPause", "PauseLogros");
        Visit("HudPauseSettingsButton", "Options");
        Visit("ButtonGraphicsOptions", "OptionsGraphics");
        World.Find("ComboboxQuality")!.GetComponent<HudSpriteCombobox>()!.SetToHigherIndex();
        Visit("ButtonApply", "Options");
        AssertBare();
        Start("NivellNegre3");
        AssertBare();

        static void AssertBare()
        {
            Assert.NotEmpty(World.FindAll<SpareDecor>());
            Assert.All(World.FindAll<SpareDecor>(), static decor => Assert.False(decor.GetRenderer()!.Enabled));
        }
    }

    [Fact]
    public void The_options_mark_the_present_language()
    {
        Start("Menu");
        Visit("ButtonOptions", "Options");
        foreach (var button in new[] { "ButtonLanguagePolishOptions", "ButtonLanguageKoreanOptions" })
        {
            Visit("ButtonSelectLanguageBig", "OptionsLanguage");
            Visit(button, "Options");
            Visit("ButtonSelectLanguageBig", "OptionsLanguage");
            Assert.Equal(button, Assert.Single(mPlay.Visible, shown => shown is AtlasSprite { Current.Name: "Chosen" }).Owner.Name);
            Visit("ButtonBackOptions", "Options");
        }
    }

    [Fact]
    public void Each_half_of_a_selector_is_its_arrow()
    {
        Start("Menu");
        Visit("ButtonOptions", "Options");
        Visit("ButtonGraphicsOptions", "OptionsGraphics");
        var selector = World.Find("ComboboxQuality")!.GetComponent<HudSpriteCombobox>()!;
        var plate = selector.GetRenderer()!.Bounds;
        selector.SetIndex(1);
        Tap(0.1f);
        Assert.Equal(2, selector.GetIndex());
        Tap(-0.1f);
        Assert.Equal(1, selector.GetIndex());

        void Tap(float share)
        {
            mPlay.Tap(Camera.Main!.WorldToScreen(plate.Center + new Vector3(plate.Size.X * share, 0, 0)));
            mPlay.Play(0.3f);
        }
    }

    [Fact]
    public void A_hasty_press_changes_neither_player_nor_language()
    {
        Start("Menu");
        DataSaveManager.GetInstance().SetCurrentProfile(2, false);
        TextModule.GetInstance().SetSelectedLanguage(Language.Polish);
        Visit("ButtonSelectProfile", "SelectProfile");
        PressEnter();
        Assert.True(DataSaveManager.GetInstance().IsProfileSelected(2));
        mPlay.Press(Key.Escape);
        mPlay.Play(0.3f);
        Visit("ButtonOptions", "Options");
        Visit("ButtonSelectLanguageBig", "OptionsLanguage");
        PressEnter();
        Assert.Equal(Language.Polish, TextModule.GetInstance().GetSelectedLanguage());

        // The first press only brings the focus up.
        void PressEnter()
        {
            for (var press = 0; press < 2; press++)
            {
                mPlay.Press(Key.Enter);
                mPlay.Play(0.3f);
            }
        }
    }

    private void Start(string scene, int width = 1280, int height = 720)
    {
        GameSetup.Forget();
        mPlay = new Rehearsal(width: width, height: height);
        mPlay.Load(scene);
        mPlay.Play(3);
    }

    private void Visit(string button, string state)
    {
        mPlay.Tap(World.Find(button) ?? throw new InvalidOperationException($"There is no {button}"));
        mPlay.WaitUntil(() => GameManager.GetInstance().GetCurrentGameState().ToString() == state, state, seconds: 2);
        mPlay.Play(0.3f);
        AssertTextsFit(state);
        AssertKeysReachEverything(state);
        Assert.DoesNotContain(HudManager.GetInstance().GetActivatedHudElementsList(), static below => below.IsStacked() && !below.IsPaused() && below.CanClick());
    }

    private bool Shows(string text) => mPlay.Texts.Contains(text);

    // Inside their button, or at least inside the view and clear of each other.
    private void AssertTextsFit(string state)
    {
        var sprites = mPlay.Visible.OfType<AtlasSprite>().ToLookup(sprite => sprite.Atlas?.Name.Split('#')[0]);
        var texts = mPlay.Visible.OfType<TextMesh>().Where(text => text.Text.Length > 0).ToArray();
        Assert.NotEmpty(texts);
        Assert.DoesNotContain(texts, text => text.Text is TextModule.MissingText or TextModule.MissingPack);
        foreach (var plate in sprites["menu/buttons"])
            Assert.Contains(texts, text => text.Owner.Parent?.Parent == plate.Owner);
        var uncovered = texts.Where(IsUncovered).ToArray();
        foreach (var text in uncovered)
        {
            var (frame, margin) = text.Owner.Parent?.Parent?.GetComponent<AtlasSprite>()?.Bounds is { } plate && Overlaps(plate, text.Bounds)
                ? (plate, 0.04f)
                : (ViewBounds, 0.02f);
            Assert.True(Holds(frame, text.Bounds, margin), $"{state}: '{text.Text}' is too long, {text.Bounds.Size.X:0} in {frame.Size.X:0}");
            var covering = uncovered.FirstOrDefault(other => other != text && Overlaps(other.Bounds, text.Bounds))?.Text
                ?? sprites["hud/buttons"].FirstOrDefault(sign => IsUncovered(sign) && Overlaps(sign.Bounds, text.Bounds))?.Name;
            Assert.True(covering is null, $"{state}: '{text.Text}' lies over '{covering}'");
        }

        bool IsUncovered(Renderer shown) => !sprites["hud/boxes"].Any(window => Covers(window, shown));
    }

    // Whatever can be clicked can be focused, and arrows lead there from where the screen puts the focus.
    private static void AssertKeysReachEverything(string state)
    {
        var hud = HudManager.GetInstance();
        GameManager.GetInstance().ResetInitialFocus();
        HashSet<HudElement?> reached = [hud.GetFocusedElement()];
        for (var next = new Queue<HudElement?>(reached); next.TryDequeue(out var element);)
        {
            foreach (var direction in Enum.GetValues<OrientationBasic>().Reverse())
            {
                hud.SetFocus(element, true);
                hud.MoveFocusedElement(direction, false);
                if (element is HudSelectLanguageButton && direction is OrientationBasic.Left or OrientationBasic.Right)
                    AssertStaysInRow(state, element, hud.GetFocusedElement());
                if (reached.Add(hud.GetFocusedElement()))
                    next.Enqueue(hud.GetFocusedElement());
            }
        }
        hud.CancelNeedsMinimumDisplacement();
        var clickable = hud.GetActivatedHudElementsList().Where(element => element.CanClick() && !element.IsStacked() && element switch
        {
            HudSelectLevelButton level => level.IsUnlocked(),
            HudSpriteButton => element is not HudSpriteComboboxButton,
            _ => element is HudSlider or HudSpriteCheckbox or HudSpriteCombobox,
        });
        var missed = clickable.Except(reached).Select(element => element!.Name).ToArray();
        Assert.True(missed.Length == 0, $"{state}: no arrow leads to {string.Join(", ", missed)}");
    }

    /// <summary>A language in another row comes only where the row has ended.</summary>
    private static void AssertStaysInRow(string state, HudElement from, HudElement? to)
    {
        var side = MathF.Sign(to!.positionOffset.X - from.positionOffset.X);
        var hasNeighbour = HudManager.GetInstance().GetActivatedHudElementsList().Exists(other => other is HudSelectLanguageButton &&
            other.positionOffset.Y == from.positionOffset.Y && (other.positionOffset.X - from.positionOffset.X) * side > 0);
        Assert.True(!hasNeighbour || to.positionOffset.Y == from.positionOffset.Y, $"{state}: from {from.Name} an arrow jumps to {to.Name}");
    }

    private static void AssertQuestionsFit()
    {
        var texts = TextModule.GetInstance();
        var question = World.Find("ConfirmationText")!.GetComponent<HudText>()!;
        var window = World.Find("ConfirmationWindow")!.GetComponent<AtlasSprite>()!.Bounds;
        foreach (var text in texts.GetTextPackTexts("Confirmation")!.Values.Append(texts.GetText("Menu", "RateThisApp")!).Append(texts.GetText("Menu", "MoreGames")!))
        {
            question.SetText(text.GetTranslatedText(), false);
            var size = question.GetTextMesh().Bounds;
            Assert.True(Holds(window, size), $"'{text.GetTranslatedText()}' is too long, {size.Size.X:0} in {window.Size.X:0}");
        }
    }

    private static Bounds ViewBounds
    {
        get
        {
            var size = new Vector3(Camera.Main!.OrthographicSize * 2 * Camera.Main.Aspect, Camera.Main.OrthographicSize * 2, 0);
            return Bounds.Around(Camera.Main.Transform.Position, size);
        }
    }

    private static bool Holds(Bounds frame, Bounds text, float margin = 0.04f) =>
        text.Min.X > frame.Min.X + frame.Size.X * margin && text.Max.X < frame.Max.X - frame.Size.X * margin
        && text.Min.Y > frame.Min.Y && text.Max.Y < frame.Max.Y;

    private static bool Covers(Renderer window, Renderer text) =>
        window.Transform.Position.Z < text.Transform.Position.Z && Overlaps(window.Bounds, text.Bounds);

    private static bool Overlaps(Bounds one, Bounds other) =>
        one.Min.X < other.Max.X && other.Min.X < one.Max.X && one.Min.Y < other.Max.Y && other.Min.Y < one.Max.Y;
}
