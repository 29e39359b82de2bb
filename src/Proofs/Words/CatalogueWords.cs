/*
 * Works the staff directory by touch and tells what it shows. The deeds find their target among
 * the elements of the HudManager and act through the stage's Hand, while the sights ask the
 * DMAController, the rows or, for films, the game. PressFact, IsUnfolded and IsRed share Fact,
 * which finds a row by the start of its title.
 */
using System.Numerics;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The staff directory in the pause window.</summary>
public static class CatalogueWords
{
    /// <summary>
    /// Keeps both ends of a swipe this far inside the frame.
    /// </summary>
    private const float Margin = 20;

    private static DMAController Catalogue => DMAController.GetInstance();

    private static HudManager Hud => HudManager.GetInstance();

    /// <summary>Folds or unfolds the fact whose title begins so.</summary>
    [Deed("press the fact {}")]
    public static void PressFact(Stage stage, string title)
    {
        stage.Hand.Tap(Fact(title) ?? throw new Refusal("the page has no such fact"));
        stage.Play.Step(2);
    }

    /// <summary>A quick stroke across the frame: "Up" moves on towards the end of the page.</summary>
    [Deed("swipe the list {}")]
    public static void Swipe(Stage stage, OrientationBasic way)
    {
        var area = Hand.AreaOf(Hud.GetHudElement(nameof(HudDMAListScroll))!);
        // Half of the stroke: in a frame 200 high it is 80, so "Up" runs from 80 below the middle
        // to 80 above. Any other value runs the opposite way.
        var stroke = new Vector2(0, (area.height / 2 - Margin) * (way == OrientationBasic.Up ? 1 : -1));
        stage.Hand.Down(Hud.WorldToScreen(area.center - stroke));
        stage.Hand.MoveTo(area.center + stroke, 0.2f);
        stage.Hand.Release();
    }

    /// <summary>0 is its upper end, 1 its lower.</summary>
    [Deed("drag the bar to {}")]
    public static void DragBar(Stage stage, float part)
    {
        var bar = Hud.GetHudElement(DMAController.ScrollBar)!;
        var area = Hand.AreaOf(bar);
        stage.Hand.Hold(bar);
        // Part 0 lands half the height above the middle and 1 half below; with a height of 100,
        // 0.25 lands 25 above.
        stage.Hand.MoveTo(area.center + new Vector2(0, (0.5f - part) * area.height));
        stage.Hand.Release();
    }

    [Sight("the directory shows {}")]
    public static bool ShowsPage(Stage stage, string page) =>
        Catalogue.IsDMAActive() && Catalogue.Main.Order[Catalogue.GetCurrentPage()] == page;

    [Sight("the list is at its top")]
    public static bool IsAtTop(Stage stage) => Catalogue.GetScrollPosition() == 0;

    /// <summary>
    /// Leaves some slack, so the list need not rest exactly at its last position.
    /// </summary>
    [Sight("the list is at its end")]
    public static bool IsAtEnd(Stage stage) => Catalogue.GetScrollPercentage() > 0.98f;

    /// <summary>With its title inside the frame.</summary>
    [Sight("the fact {} is unfolded")]
    public static bool IsUnfolded(Stage stage, string title) =>
        Fact(title) is { } fact && fact.IsExpanded() && Catalogue.IsInFrame(fact.quad.center);

    /// <summary>
    /// Blue is not tested, and a fact that is not there is not red.
    /// </summary>
    [Sight("the fact {} is red")]
    public static bool IsRed(Stage stage, string title) => Fact(title)?.GetTextMesh().Color is { R: > 0.7f, G: < 0.3f };

    [Sight("the film {} plays")]
    public static bool FilmPlays(Stage stage, string film) => Stage.Game.IsVideoPlaying(film);

    [Sight("the film is large")]
    public static bool IsFilmLarge(Stage stage) => Stage.Game.GetVideoPlayer()?.ISDMAFullScreen() == true;

    /// <summary>
    /// Looks only at activated rows, and case matters. The first match wins, so a short beginning
    /// may hit another fact; for none, PressFact refuses and the sights answer false.
    /// </summary>
    private static HudDMAListTitle? Fact(string title) => Hud.GetActivatedHudElementsList().OfType<HudDMAListTitle>()
        .FirstOrDefault(row => row.GetText().StartsWith(title, StringComparison.Ordinal));
}
