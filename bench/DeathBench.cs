using NightShift.Engine;
using NightShift.Game;
using NightShift.Proofs;

namespace NightShift.Bench;

/// <summary>
/// Whether the pictures of a death come in time. Each way has a freshly loaded scene, so each death is a first one. No clock
/// holds the frames back: there is less time to read ahead than a player's game has.
/// </summary>
internal sealed class DeathBench(GameWindow window, Stage stage)
{
    /// <summary>Nobody dies in this level's opening, so it is skipped.</summary>
    private const string LongOpening = "NivellAigua5";

    /// <summary>Short ways in which the intern meets each of his ends, and then each kind of the others dies.</summary>
    private static readonly (string Scene, string Way)[] sWays =
    [
        ("rooms/Doors", "death"), ("rooms/Gas", "breath"), ("rooms/Flames", "burn"), ("rooms/Shock", "inside"),
        ("rooms/Void", "swept"), ("rooms/Blast", "near"), ("rooms/Guard", "seen"), ("rooms/Swarm", "two"),
        ("rooms/Hull", "caught"), ("rooms/Furax", "caught"), ("rooms/Sagitta", "flames"), ("rooms/WormLove", "dinner"),
        ("rooms/Orbis", "eaten"), ("rooms/OrbisBall", "crushed"), ("rooms/Spore", "beside"), ("rooms/Boss", "caught"),
        ("rooms/Trap", "caught"), ("NivellTasting", "tongue"),
        ("rooms/BestiolaPrey", "trapped"), ("rooms/BlackFurax", "spikes"), ("rooms/Fumes", "fire"), ("rooms/GuardEnds", "flame"),
        ("rooms/WormEnds", "fire"), ("rooms/SpiderYard", "burnt"), ("rooms/Fulgidus", "pool"), (LongOpening, "wrong"),
    ];

    private readonly PageFrames mFrames = new(window.Textures);

    public static void Run()
    {
        using var content = new BenchContent();
        using var window = new GameWindow("Benchmark", 1280, 720);
        var stage = new Stage(Rehearsal.Show(window, isHurried: false));
        stage.Open("Menu");
        var bench = new DeathBench(window, stage);
        foreach (var (scene, way) in sWays)
            bench.Measure(Campaign.WayOf(scene, way));
        bench.mFrames.Print();
    }

    private void Measure(Way way)
    {
        stage.Until(() => Stage.IsSettled, "the end of the restart");
        StoryBench.SecondsToLoad(window, way.Scene);
        stage.Arrive(way.Scene);

        var living = World.FindAll<LogicInGame>()
            .Where(static thing => thing is LogicCreature or LogicVermis or LogicVavove or LogicFire).ToArray();
        var wasDead = Array.ConvertAll(living, static thing => thing.IsDead());
        var (deaths, late, mostAtOnce, longest) = (new SortedSet<string>(), new List<Texture>(), 0, 0.0);
        void Count()
        {
            var frame = mFrames.End();
            (mostAtOnce, longest) = (Math.Max(mostAtOnce, frame.LatePages), Math.Max(longest, frame.ForPages));
            foreach (var (i, thing) in living.Index())
            {
                // A restart switches everybody off.
                if (thing.IsDead() && !wasDead[i] && (thing.IsEnabled() || Stage.IsSettled))
                    deaths.Add($"{thing.GetType().Name["Logic".Length..]} {Report.StateOf(thing)}");
                wasDead[i] = thing.IsDead();
            }
            (App.VSync, App.TargetFrameRate) = (false, 0);
            mFrames.Begin();
        }
        window.Textures.CameLate += late.Add;
        stage.Play.Stepped += Count;
        mFrames.Begin();
        if (way.Scene == LongOpening)
            ScreenWords.Skip(stage);
        new Performance(stage).Play(way);
        // Some ways end as soon as the dying begins.
        stage.Play.Play(1);
        stage.Play.Stepped -= Count;
        window.Textures.CameLate -= late.Add;

        var large = late.Where(static page => page.IsLarge).ToArray();
        Console.WriteLine($"{(deaths.Count == 0 ? "BAD " : large.Length > 0 ? "SLOW" : "ok  ")} {$"{way.Scene} {way.Name}",-27} " +
            $"{late.Count,3} pages on the spot, {mostAtOnce,2} at once, {longest * 1000,3:0} ms at most; " +
            $"died: {string.Join(", ", deaths)}");
        foreach (var page in large)
            Console.WriteLine($"       {page.Name} has {page.Bytes / 1e6:0.0} MB");
    }
}
