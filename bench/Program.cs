using System.Diagnostics;
using NightShift.Bench;
using NightShift.Proofs;
using NightShift.Trials;

if (args is [EndlessSaver.Word, var folder, var place])
    EndlessSaver.Run(folder, place);

// Each benchmark prints what it measured beside what it should reach. Name some to run only these.
(string Name, Action Run)[] benchmarks =
[
    ("memory", MemoryBench.Run),
    ("deaths", DeathBench.Run),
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
    ("speeds", () => SpeedBench.Run(args)),
    ("wild", TrialBench.PlayAtRandom),
    ("kills", TrialBench.Kill),
    ("damage", TrialBench.Damage),
];

var chosen = benchmarks.Where(benchmark => args.Length == 0 || args.Contains(benchmark.Name)).ToArray();
if (chosen is [var only])
{
    Console.WriteLine($"== {only.Name}");
    only.Run();
    return;
}

// Each in a program of its own, so that none finds the memory taken or the code compiled by another.
foreach (var (name, _) in chosen)
{
    using var program = Process.Start("dotnet", ["exec", typeof(Measure).Assembly.Location, name, .. args.Where(Campaign.Levels.Contains)]);
    program.WaitForExit();
    Environment.ExitCode = program.ExitCode != 0 ? program.ExitCode : Environment.ExitCode;
}
