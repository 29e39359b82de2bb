using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class TitleTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Play("rooms/Credits");

    private static HudManager Hud => HudManager.GetInstance();

    public void Dispose() => mRoom.Dispose();

    [Theory]
    [InlineData("Chapter 1: The  door", "CHAPTER1:", "THE", "DOOR", null)]
    [InlineData("Añé?\\n", "", "AÑE´!", "", null)]
    [InlineData("A very long heading: a b", "AVERYLONGHE", "A", "B", "#0")]
    [InlineData("1: ab cdefghijklmnopqrstuvwxyz", "1:", "AB", "CDEFGHIJKLMNOPQRSTUVWXYZ", null)]
    [InlineData("abcdefghijklmnopqrstuvwxyz01", "", "", "ABCDEFGHIJKLMNOPQRSTUVWXYZ", "#2")]
    public void A_title_is_cut_into_its_lines_and_spelt_from_left_to_right(string text, string title, string up, string down, string? fault)
    {
        if (fault is not null)
            mRoom.ExpectFault("TOO MUCH TEXT FOR TITLE CHAPTER " + fault);
        Hud.ActivateHudElement("HudChapterTitle");
        var card = mRoom.Get<HudChapterTitle>("HudChapterTitle");
        card.SetText(text);
        mRoom.Until(card.HasFinished, "it stands still", 1.1f);
        Assert.Equal([title, up, down], new[] { "Title", "Text/Up", "Text/Down" }.Select(SpellLine));

        card.Deactivate();
        mRoom.Wait(0.6f);
        Assert.DoesNotContain(mRoom.Frames.Visible, shown => shown.GetComponentInParent<HudChapterTitle>() != null);
    }

    [Theory]
    [InlineData(Language.Japanese, true)]
    [InlineData(Language.Spanish, false)]
    public void Readers_of_other_scripts_get_a_subtitle_once_the_card_stands_still(Language language, bool isSubtitled)
    {
        TextModule.GetInstance().SetSelectedLanguage(language);
        var own = TextModule.GetInstance().GetTranslatedText("Speech-Boxes", "Title");
        mRoom.Do("tap Start");
        mRoom.Until(() => Hud.IsHudElementActive("HudChapterTitle"), "the card comes");
        mRoom.Wait(0.9f);
        Assert.DoesNotContain(own, mRoom.Frames.Texts);
        mRoom.Wait(0.4f);
        Assert.Equal(isSubtitled, mRoom.Frames.Texts.Contains(own));
        Assert.Equal(isSubtitled, mRoom.Frames.Texts.Contains("W"));
    }

    [Theory]
    [InlineData(Language.English, Language.Spanish)]
    [InlineData(Language.Japanese, Language.Spanish)]
    [InlineData(Language.Spanish, Language.Japanese)]
    public void A_card_follows_a_change_of_the_language(Language old, Language language)
    {
        TextModule.GetInstance().SetSelectedLanguage(language);
        var own = TextModule.GetInstance().GetTranslatedText("Speech-Boxes", "Title");
        var isSubtitled = language == Language.Japanese;
        TextModule.GetInstance().SetSelectedLanguage(old);
        mRoom.Do("tap Start");
        mRoom.Until(() => Hud.IsHudElementActive("HudChapterTitle"), "the card comes");
        mRoom.Wait(1.3f);
        TextModule.GetInstance().SetSelectedLanguage(language);
        mRoom.Wait(1.3f);
        Assert.StartsWith(isSubtitled ? "THENIGHT" : "LANOCHE", SpellLine("Text/Up"));
        Assert.Equal(isSubtitled, mRoom.Frames.Texts.Contains(own));
    }

    [Theory]
    [InlineData(Language.Japanese, 3)]
    [InlineData(Language.Spanish, 0)]
    public void A_script_shows_three_subtitles_at_most_for_their_time(Language language, int shown)
    {
        TextModule.GetInstance().SetSelectedLanguage(language);
        int Count() => mRoom.Frames.Visible.Count(static part => part is TextMesh { Text: not "" } && part.GetComponentInParent<HudSubtitle>() != null);
        mRoom.Do("walk Captions; wait 1");
        mRoom.Hold(Key.Escape, null);
        mRoom.Wait(3);
        mRoom.Hold(Key.Escape, null);
        mRoom.Wait(0.5f);
        Assert.Equal(shown, Count());
        mRoom.Wait(3);
        Assert.Equal(0, Count());
    }

    [Fact]
    public void From_the_card_to_the_end_of_the_credits_the_level_never_shows()
    {
        mRoom.Do("tap Start");
        mRoom.Until(mRoom.Manager.IsBlackForVideosActive, "the card comes");
        var start = Time.SinceStart;
        mRoom.Wait(5);
        var picture = mRoom.Get<HudCutsceneBackgroundImage>("HudCutsceneBackgroundImage");
        Assert.True(picture.Transform.Position.Z < mRoom.Manager.mBlackForVideos.Transform.Position.Z, "the black covers the picture");
        mRoom.Until(() => !mRoom.Manager.IsBlackForVideosActive() && !Hud.IsHudElementActive("HudCutsceneBackgroundImage"), "the level shows", 100);
        Assert.InRange(Time.SinceStart - start, 69, 71);
    }

    [Theory]
    [InlineData("LeftToRight", 2, 1)]
    [InlineData("RightToLeft", 2, -1)]
    [InlineData("ZoomIn", 1, 0)]
    [InlineData("ZoomOut", 1, 0)]
    [InlineData("Center", 0, 0)]
    public void A_picture_moves_for_its_time_and_covers_the_screen_also_when_the_window_changes(string name, float seconds, int way)
    {
        Hud.ActivateHudElement("HudCutsceneBackgroundImage");
        var picture = mRoom.Get<HudCutsceneBackgroundImage>("HudCutsceneBackgroundImage");
        picture.SetPicture(Mesh.CreateQuad(2400, 1080), new Material(Texture.White));
        picture.SetSpeed(50);
        var (frames, start) = (0, 0f);
        do
        {
            picture.StartTransition(name);
            mRoom.Frames.Step();
            start = frames == 0 ? picture.positionOffset.X : start;
            AssertCovers(picture);
        }
        while (++frames < 200 && !picture.HasFinishedDisplayTransition());
        Assert.Equal(seconds, frames / 60f, 0.04f);
        Assert.Equal(way, Math.Sign(picture.positionOffset.X - start));

        Screen.SetResolution(2560, 1000, false);
        mRoom.Frames.Step(5);
        AssertCovers(picture);
    }

    [Fact]
    public void A_halted_block_of_the_credits_waits_and_then_leaves_in_its_time()
    {
        var block = HudCutsceneCreditsText.sHudCutsceneCredits[0];
        Hud.ActivateHudElement(block);
        block.StopShowAnimationAtHalf();
        mRoom.Wait(10);
        Assert.Equal(-360, block.positionOffset.Y);
        block.EndStopAtHalf();
        mRoom.Wait(15.7f);
        Assert.True(block.IsEnabled());
        mRoom.Wait(0.3f);
        Assert.False(block.IsEnabled());
    }

    [Theory]
    [InlineData(1280)]
    [InlineData(960)]
    public void Lines_of_the_credits_end_where_the_cast_begins(int width)
    {
        Screen.SetResolution(width, 720, fullScreen: false);
        mRoom.Wait(0.2f);
        var block = HudCutsceneCreditsText.sHudCutsceneCredits[0];
        Hud.ActivateHudElement(block);
        block.SetText(string.Concat(Enumerable.Repeat("All of them. ", 10)));
        foreach (var name in new[] { "CastSales", "CastMail" })
            Hud.ActivateHudElement(name);
        mRoom.Wait(0.2f);
        var cast = mRoom.Frames.Visible.Where(static part => part.GetComponentInParent<HudWithGraphics>()?.Name.StartsWith("Cast") == true).ToList();
        Assert.Equal(2, cast.Count);
        Assert.InRange(block.GetComponentInChildren<TextMesh>()!.Bounds.Max.X, 0, cast.Min(static part => part.Bounds.Min.X));
    }

    [Fact]
    public void The_sign_comes_with_the_loss_of_control_gives_way_to_the_pause_and_stays_a_few_frames()
    {
        var sign = mRoom.Get<HudCutsceneSign>("HudCutsceneSign");
        mRoom.Wait(1);
        Assert.False(sign.IsActive());
        mRoom.Manager.DoGameAction(EGameAction.ControlDisable);
        mRoom.Frames.Step();
        Assert.True(sign.IsActive());
        mRoom.Frames.Press(Key.Escape);
        mRoom.Wait(0.5f);
        Assert.DoesNotContain(sign.GetRenderer(), mRoom.Frames.Visible);
        mRoom.Frames.Press(Key.Escape);
        mRoom.Wait(0.5f);

        mRoom.Manager.DoGameAction(EGameAction.ControlEnable);
        mRoom.Frames.Step(4);
        Assert.True(sign.IsActive());
        mRoom.Frames.Step(5);
        Assert.False(sign.IsActive());
    }

    private string SpellLine(string line) => string.Concat(mRoom.Get<HudChapterTitle>("HudChapterTitle").Owner.FindChild(line)!
        .GetComponentsInChildren<TextMesh>().OrderBy(static slot => (slot.Transform.Position.X, slot.Transform.Position.Y)).Select(static slot => slot.Text));

    private static void AssertCovers(HudElement picture)
    {
        var bounds = picture.GetRenderer()!.Bounds;
        var spare = bounds.Size.ToVector2() / 2 - Vector2.Abs(bounds.Center.ToVector2() - Hud.GetHudCenter()) - Hud.GetHudHalfSize();
        Assert.True(spare is { X: >= 0, Y: >= 0 }, $"it ends {spare} before the edge");
    }

    [Fact]
    public void A_level_that_is_left_after_the_credits_does_not_show_again()
    {
        var game = GameManager.GetInstance();
        mRoom.Do("tap Start; until the screen reads \"Biscuit\"; next; wait 2");
        game.LoadLevelLUA("Menu");
        mRoom.Until(() => !game.IsBlackForVideosActive() || !game.mDoingChangeLevelFadeOut, "the picture has faded");
        Assert.False(game.mDoingChangeLevelFadeOut);
    }
}
