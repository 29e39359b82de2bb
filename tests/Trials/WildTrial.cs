using NightShift.Engine;
using NightShift.Game;
using NightShift.Proofs;

namespace NightShift.Trials;

/// <summary>
/// Random play in one running game, through the menu and every level in turn. Chance alone would not get far into a level, so
/// each visit begins with some of its winning way. It ends with a pause and a restart by key and finger.
/// </summary>
internal sealed class WildTrial
{
    private const int FramesAVisit = 2000;

    private readonly string[] mScenes;
    private readonly Random mChance;
    private readonly WildPlayer mPlayer;
    private readonly Stage mStage;

    public WildTrial(int seed, IEnumerable<string> levels)
    {
        mScenes = ["Menu", .. levels];
        mChance = new Random(seed);
        mPlayer = new WildPlayer(seed, mScenes);
        mStage = new Stage(mPlayer.Play);
    }

    /// <summary>Of random play; those of the winning ways and the restarts come on top.</summary>
    public int Frames { get; private set; }

    public int Restarts { get; private set; }

    public List<string> Exceptions { get; } = [];

    public List<string> Faults { get; } = [];

    /// <summary>Where pause and restart did not work.</summary>
    public List<string> DeadEnds { get; } = [];

    public List<string> Growth => mPlayer.Growth;

    public List<string> HelplessDeaths => mStage.HelplessDeaths;

    /// <summary>Bytes in use in the menu at the start of each round.</summary>
    public List<long> Memory { get; } = [];

    private static GameManager Game => GameManager.GetInstance();

    private static string Where => $"{Scenes.ActiveName}, frame {Time.FrameCount}";

    /// <summary>Always in English, to compare like with like: the language that chance has chosen may have far more letters.</summary>
    public static long MemoryInUse()
    {
        var texts = TextModule.GetInstance();
        var chosen = texts.GetSelectedLanguage();
        texts.SetSelectedLanguage(Language.English);
        var bytes = GC.GetTotalMemory(forceFullCollection: true);
        texts.SetSelectedLanguage(chosen);
        return bytes;
    }

    /// <summary>An exception ends it: the game would have ended too.</summary>
    public void Run(int frames)
    {
        Log.Faulted += NoteFault;
        try
        {
            for (var visit = 0; Frames < frames; visit++)
                Visit(mScenes[visit % mScenes.Length]);
        }
        catch (Exception exception)
        {
            Exceptions.Add($"{Where}: {exception}");
        }
        Log.Faulted -= NoteFault;
    }

    private void NoteFault(string fault) => Faults.Add($"{Where}: {fault}");

    private void Visit(string scene)
    {
        mStage.Until(() => Stage.IsSettled, "the end of the loading");
        Screen.SetResolution(1280, 720, fullScreen: false);
        Game.LoadLevel(scene, LevelMode.REGULAR, 0);
        mStage.Play.Step(5);
        mStage.Arrive(scene);
        if (scene == "Menu")
            Memory.Add(MemoryInUse());
        else
            PlaySomeOfTheWay(scene);
        var start = Time.FrameCount;
        mPlayer.PlayFor(FramesAVisit);
        Frames += (int)(Time.FrameCount - start);
        PauseAndRestart();
    }

    private void PlaySomeOfTheWay(string level)
    {
        var lines = Campaign.WayOf(level, "win").Lines;
        var performance = new Performance(mStage);
        try
        {
            foreach (var line in lines.Take(mChance.Next(lines.Count)))
                performance.Play(line);
        }
        catch (ProofFailure)
        {
            // The way was written for a new profile and other dice. As far as it went will do.
        }
    }

    private void PauseAndRestart()
    {
        var hasAsked = false;
        for (var end = Time.SinceStart + Stage.LongestScene; Time.SinceStart < end; mStage.Play.Play(0.5f))
        {
            if (!Stage.IsSettled)
                continue;
            if (!Game.GetHasGameStateAtThisLevel(GameState.PauseLogros))
                return;
            var state = Game.GetCurrentGameState();
            if (state == GameState.Confirmation && hasAsked && Confirm())
                return;
            hasAsked = state is GameState.PauseLogros or GameState.PauseDMA;
            if (hasAsked)
                mStage.Play.Tap(World.Find("HudPauseButtonRestart")!);
            else
                mStage.Play.Press(Key.Escape);
        }
        DeadEnds.Add($"{Where}: {Game.GetCurrentGameState()}");
    }

    private bool Confirm()
    {
        mStage.HasRestarted = false;
        mStage.Play.Tap(World.Find("ButtonAccept")!);
        if (!mStage.Await(() => mStage.HasRestarted && Stage.IsSettled && !Game.IsGamePausedAndInMenu(), seconds: 15))
            return false;
        Restarts++;
        return true;
    }
}
