/*
 * Plays the game in a real window and prints the memory it holds in the menu, in a room with five
 * large sprites and after 30 level changes. GoTo loads a level and waits for it; Play then runs
 * frames and raises the two peaks, which Print or ChangeLevels holds against a limit.
 * WaitForFadeIn zeroes the peaks, so a figure covers only the play since the latest level came in.
 * Frames run by Play also go to mFrames, whose report comes last.
 */
using System.Text;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>What the game takes in the menu, in a crowded room and after many levels, and whether its pictures come in time.</summary>
internal sealed class MemoryBench(GameWindow window)
{
    private const string Room = "BenchCrowd";
    private const int LevelChanges = 30;

    private readonly Rehearsal mPlay = new(window);
    private readonly PageFrames mFrames = new(window.Textures);
    /// <summary>
    /// Highest working set in bytes since the last fade-in, read once at the end of each Play.
    /// </summary>
    private long mMostResident;
    /// <summary>
    /// Highest texture total in bytes since the last fade-in, read after each frame that Play runs.
    /// </summary>
    private long mMostTextures;

    public static void Run()
    {
        using var content = new BenchContent();
        Resources.Supply($"scenes/{Room}.xml", Crowd());
        // Without a sound card, sounds are only decoded for a listener.
        SoundEngine.Listener = static _ => { };
        try
        {
            using var window = new GameWindow("Benchmark");
            new MemoryBench(window).Measure();
        }
        finally
        {
            SoundEngine.Listener = null;
        }
    }

    private void Measure()
    {
        mPlay.Load("Menu");
        WaitForFadeIn();
        Play(10);
        Print("resident in the menu", mMostResident, 450);

        GoTo(Room);
        ShowEveryAnimation();
        Print("resident with the intern and the four largest creatures", mMostResident, 700);
        Print("of which textures", mMostTextures, 350);

        ChangeLevels();
        mFrames.Print();
    }

    // Deaths too, each for the first time, and all five sheets start something new in the same frame.
    private void ShowEveryAnimation()
    {
        var sprites = World.FindAll<AtlasSprite>().Where(sprite => sprite.Owner.Name == "Sheet").ToArray();
        // Each animation gets two turns, plain at even i and mirrored at odd i. The sprite with
        // the most animations sets the count and the others start over: at i = 7 a sprite with
        // five shows number 3 mirrored, one with three shows number 0.
        for (var i = 0; i < 2 * sprites.Max(sprite => sprite.AnimationCount); i++)
        {
            var seconds = 0f;
            foreach (var sprite in sprites)
            {
                var animation = sprite.GetAnimation(i / 2 % sprite.AnimationCount);
                sprite.Stop();
                sprite.Play(animation.Name, mirrorX: i % 2 == 1);
                seconds = Math.Max(seconds, animation.Duration);
            }
            // The longest animation just started sets the wait, cut to one second.
            Play(Math.Min(seconds, 1));
        }
    }

    // The third and the last change lead to the same level.
    private void ChangeLevels()
    {
        var levels = Directory.GetFiles(Resources.PathOf("scenes"), "Nivell*.xml")
            .Select(file => Path.GetFileNameWithoutExtension(file)).Order().ToArray();
        var third = 0L;
        for (var change = 1; change <= LevelChanges; change++)
        {
            // Change 1 takes index 0 and the list wraps: with four levels, change 5 is index 0
            // again. The last change counts as 3, so that both readings compared below come from
            // the same level.
            GoTo(levels[((change == LevelChanges ? 3 : change) - 1) % levels.Length]);
            Play(2);
            if (change == 3)
                third = mMostResident;
        }
        var ratio = (double)mMostResident / third;
        var what = $"after {LevelChanges} changes of level, against after the third";
        Console.WriteLine($"{(ratio <= 1.05 ? "ok  " : "BIG ")} {what,-58} " +
            $"{ratio,8:0.000} of 1.05 ({mMostResident / 1e6:0} against {third / 1e6:0} MB)");
    }

    private void GoTo(string level)
    {
        var left = GameManager.GetInstance().GetManagerController();
        GameManager.GetInstance().LoadLevel(level, LevelMode.REGULAR, 0.1f);
        // The variable is not assigned again, so unless it was null from the start, the wait ends
        // when the old controller itself begins to compare equal to null. Without this step the
        // checks in WaitForFadeIn could still pass on the level being left.
        mPlay.WaitUntil(() => left == null, level);
        WaitForFadeIn();
    }

    private void WaitForFadeIn()
    {
        mPlay.WaitUntil(
            () => ManagerController.LevelIsLoaded && GameManager.GetInstance().IsNotResetingOrLoadingNextLevel(), "the fade-in");
        mMostResident = mMostTextures = 0;
    }

    private void Play(float seconds)
    {
        for (var end = Time.SinceStart + seconds; Time.SinceStart < end;)
        {
            mFrames.Begin();
            window.RunOnce();
            mFrames.End();
            mMostTextures = Math.Max(mMostTextures, window.Textures.Bytes);
        }
        mMostResident = Math.Max(mMostResident, Environment.WorkingSet);
    }

    private static void Print(string what, long bytes, int goal) =>
        Console.WriteLine($"{(bytes / 1e6 <= goal ? "ok  " : "BIG ")} {what,-58} {bytes / 1e6,8:0} MB of {goal} MB");

    private static string Crowd()
    {
        // An atlas counts as large by the pixels of its pages together, summed as long so that
        // they cannot overflow an int.
        var largest = Directory.GetFiles(Resources.PathOf("sprites/creatures"), "*.atlas")
            .Select(file => $"creatures/{Path.GetFileNameWithoutExtension(file)}")
            .OrderByDescending(name => SpriteAtlas.Load(name)!.Pages.Sum(page => (long)page!.Width * page.Height)).Take(4);
        var text = new StringBuilder("""<scene><object template="Roots/Level"/><tilemap>""").AppendLine().AppendLine(new string('#', 13));
        for (var row = 0; row < 5; row++)
            text.AppendLine($"#{new string('.', 11)}#");
        text.AppendLine(new string('#', 13)).AppendLine("""</tilemap><object template="Characters/Vavove" name="Vavove" tile="6,2"/>""");
        // The intern comes fifth, and the sheets stand 200 units apart, from x = 680 to x = 1480.
        foreach (var (place, sheet) in largest.Append("characters/intern").Index())
            text.AppendLine($"""<object name="Sheet" at="{680 + 200 * place},560,-394"><AtlasSprite Atlas="{sheet}"/></object>""");
        return text.Append("</scene>").ToString();
    }
}
