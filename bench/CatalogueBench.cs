/*
 * Times the frames of a real window while the pause catalogue opens and scrolls, and prints a
 * verdict for the bare room, the opening and the scrolling. Run has FillPage supply an enlarged
 * page, loads the room and registers the page's facts, then drives the game by key and wheel. Play
 * runs and times the frames, and Report judges a list of times by its longest one.
 */
using System.Diagnostics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>The pause window in the real window, on a full page of the catalogue with all facts unfolded and its film playing.</summary>
internal static class CatalogueBench
{
    private const double SlowFrame = 33;
    private const string Page = "XML/dmainfo_VERMIS.xml";

    public static void Run()
    {
        using var content = new BenchContent();
        using var window = new GameWindow("Benchmark", 1280, 720);
        App.VSync = false;
        // The page is supplied before the scene loads, so that nothing has read the shorter one
        // yet.
        var facts = FillPage();
        Scenes.Load("rooms/Catalogue");
        do
            window.RunOnce();
        while (!ManagerController.LevelIsLoaded || !GameManager.GetInstance().IsNotResetingOrLoadingNextLevel());
        var (game, catalogue) = (GameManager.GetInstance(), DMAController.GetInstance());
        facts.ForEach(game.RegisterHability);
        game.RegisterHability("NUEVO_VERMIS");
        App.TargetFrameRate = 0;
        // These 30 frames warm up; their times are dropped.
        Play(() => false, 30);
        Report("to compare, the room itself", Play(() => false, 60));

        Input.PressKey(Key.Escape);
        // Frames count from the key press until the film plays, or 6000 at most; the next 30 also
        // catch a hitch just after its start.
        var opening = Play(() => game.IsVideoPlaying(), 6000);
        Input.ReleaseKey(Key.Escape);
        opening.AddRange(Play(() => false, 30));
        Report($"opening a page of {catalogue.Main.PageAt(0)!.mElements.Count} entries, and the start of its film", opening);
        Report($"scrolling {catalogue.GetActualPageHeight():0} units down and back",
            [.. Scroll(-1, () => catalogue.GetScrollPercentage() >= 1), .. Scroll(1, () => catalogue.GetScrollPosition() == 0)]);

        // Play asks for the end before it runs a frame, so the wheel turns one notch ahead of each
        // picture.
        List<double> Scroll(int notches, Func<bool> isThere) => Play(() =>
        {
            Input.TurnWheel(notches);
            return isThere();
        }, 6000);

        List<double> Play(Func<bool> isDone, int mostFrames)
        {
            List<double> times = [];
            while (times.Count < mostFrames && !isDone())
            {
                var start = Stopwatch.GetTimestamp();
                window.RunOnce();
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return times;
        }
    }

    /// <summary>Repeats a fact until the page is full, and answers the ids of all its facts.</summary>
    private static List<string> FillPage()
    {
        var page = Resources.ReadText(Page)!;
        // The piece before the first tag is no entry; from the others the id is what stands before
        // the next tag.
        var listed = page.Split("<pageelement>").Skip(1).Select(static rest => rest[..rest.IndexOf('<')]).ToList();
        // With 10 entries listed and room for 12, this adds Fact0 and Fact1. More entries than
        // mMaxElements would throw here.
        var added = Enumerable.Range(0, DMAController.mMaxElements - listed.Count).Select(static i => $"Fact{i}").ToList();
        var entries = added.Select(static id =>
            $"<DMAElement><elementid>{id}</elementid><elementtype>titlewithdescription</elementtype>" +
            "<Title_textid>VERMIS_STEER_TITLE</Title_textid>" +
            $"<DMADescription><id>VERMIS_STEER</id><type>Event</type><data>{id}</data></DMADescription></DMAElement>");
        Resources.Supply(Page, page
            .Replace("</PageElements>", string.Concat(added.Select(static id => $"<pageelement>{id}</pageelement>")) + "</PageElements>")
            .Replace("</DMAInfo>", string.Concat(entries) + "</DMAInfo>"));
        // The first four listed ids are left out, so Run does not register them.
        return [.. listed.Skip(4), .. added];
    }

    private static void Report(string what, List<double> times) => Console.WriteLine(
        $"{(times.Max() <= SlowFrame ? "ok  " : "SLOW")} {what}: longest of {times.Count} pictures {times.Max():0.0} ms, " +
        $"mean {times.Average():0.0} ms; wanted none over {SlowFrame} ms");
}
