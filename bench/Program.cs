using NightShift.Bench;
using NightShift.Proofs;
using NightShift.Trials;

if (args is [EndlessSaver.Word, var folder, var place])
    EndlessSaver.Run(folder, place);

// Each benchmark prints what it measured beside what it should reach. Name some to run only these.
(string Name, Action Run)[] benchmarks =
[
    // First, while the program has not yet taken memory for anything else.
    ("memory", MemoryBench.Run),
    ("objects", ObjectBench.Run),
    ("physics", PhysicsBench.Run),
    ("paths", PathBench.Run),
    ("level", LevelBench.Run),
    ("ship", ShipBench.Run),
    ("hud", HudBench.Run),
    ("catalogue", CatalogueBench.Run),
    ("faces", FaceBench.Run),
    ("devices", DeviceBench.Run),
    ("hazards", HazardBench.Run),
    ("creatures", CreatureBench.Run),
    ("guards", GuardBench.Run),
    ("scripts", ScriptBench.Run),
    ("sound", SoundBench.Run),
    ("drawing", DrawBench.Run),
    ("play", PlayBench.Run),
    ("story", () => StoryBench.Run([.. args.Where(Campaign.Levels.Contains)])),
    ("spectacle", HazardBench.RunInWindow),
    ("start", StartBench.Run),
    ("wild", TrialBench.PlayAtRandom),
    ("kills", TrialBench.Kill),
    ("damage", TrialBench.Damage),
];

foreach (var (name, run) in benchmarks)
{
    if (args.Length > 0 && !args.Contains(name))
        continue;
    Console.WriteLine($"== {name}");
    run();
}
