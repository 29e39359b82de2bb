using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>A running game with somebody in front of it, who keeps count of what happens.</summary>
public sealed class Stage
{
    /// <summary>Seconds that the longest scene of the story may take.</summary>
    public const float LongestScene = 300;

    private bool mWasDead;
    private bool mWasReset;
    private bool mWasReseting;
    private bool mWasInScene;

    public Stage(Rehearsal play)
    {
        Play = play;
        Hand = new Hand(this);
        Eyes = new Eyes(play);
        play.Stepped += Watch;
    }

    public static GameManager Game => GameManager.GetInstance();

    public static LogicVavove Intern => Game.mVavove != null ? Game.mVavove : throw new ProofFailure("there is no intern here");

    /// <summary>No level loads or resets, and nothing fades.</summary>
    public static bool IsSettled => !Scenes.IsLoadPending && ManagerController.LevelIsLoaded && Game.IsNotResetingOrLoadingNextLevel();

    public Rehearsal Play { get; }

    public Hand Hand { get; }

    public Eyes Eyes { get; }

    /// <summary>The scene that the present way began in.</summary>
    public string Scene { get; private set; } = "";

    /// <summary>He has died, and no line has said so yet.</summary>
    public bool HasUnspokenDeath { get; set; }

    /// <summary>Where he has died in a scene, when nobody could help him. No level may do that.</summary>
    public List<string> HelplessDeaths { get; } = [];

    /// <summary>The level has begun again since the last deed.</summary>
    public bool HasRestarted { get; set; }

    /// <summary>In the frame of each reset, the first one of a level included.</summary>
    public event Action? WasReset;

    /// <summary>Starts a scene and waits until its picture is there.</summary>
    public void Open(string scene, bool isCompleted = false)
    {
        if (isCompleted)
        {
            Open("Menu");
            DataSaveManager.GetInstance().OnLevelStartLoad(scene, GameManager.GetLevelChapter(scene), GameManager.GetLevelNumber(scene));
            Complete(scene);
            Game.LoadLevel(scene, LevelMode.REGULAR, 0);
        }
        else
        {
            Play.Load(scene);
        }
        Arrive(scene);
    }

    /// <summary>Waits for a scene that the game is on its way to.</summary>
    public void Arrive(string scene)
    {
        Until(() => Scenes.ActiveName == scene && IsSettled, $"the scene {scene}", LongestScene);
        Scene = scene;
        HasUnspokenDeath = HasRestarted = false;
    }

    /// <summary>Sits through scenes, resets and whatever else takes the controls away.</summary>
    public void AwaitControl() => Until(() => IsSettled && Game.mCanControlMainPlayer, "the controls", LongestScene);

    public void Until(Func<bool> condition, string what, float seconds = 30)
    {
        if (!Await(condition, seconds))
            throw new ProofFailure($"waited {seconds} s in vain for {what}");
    }

    /// <summary>False when the time ran out.</summary>
    public bool Await(Func<bool> condition, float seconds)
    {
        for (var end = Time.SinceStart + seconds; !condition(); Play.Step())
        {
            if (Time.SinceStart > end)
                return false;
        }
        return true;
    }

    private static void Complete(string scene)
    {
        Game.SetPersistentEventHappened(LogicTriggerLoadLevel.GetExitEvent(scene));
        // Who has been here does not hear the opening again.
        foreach (var script in Directory.EnumerateFiles(Resources.PathOf("scripts"), $"{Path.GetFileName(scene)}-*_LUA.txt"))
            Game.SetPersistentEventHappened($"Seen {Path.GetFileName(script).Replace("_LUA.txt", "")}");
        if (GameDataLoaderModule.GetInstance().GetLevelInfoData().GetValueOrDefault(scene)?.mNextLevel is { } next &&
            GameManager.GetLevelChapter(next) >= 0)
            DataSaveManager.GetInstance().OnLevelStartLoad(next, GameManager.GetLevelChapter(next), GameManager.GetLevelNumber(next));
    }

    private void Watch()
    {
        if (Game == null)
            return;
        var isDead = ManagerController.LevelIsLoaded && !Game.IsLoadingLevel() && Game.mVavove != null && Game.mVavove.IsDead() &&
            (Game.mVavove.IsEnabled() || Game.IsResetingLevel());
        HasUnspokenDeath |= isDead && !mWasDead;
        if (isDead && !mWasDead && mWasInScene)
            HelplessDeaths.Add($"{Scenes.ActiveName}, frame {Time.FrameCount}: {Report.Of(Game.mVavove!)}");
        mWasDead = isDead;
        mWasInScene = IsSettled && LuaModule.GetInstance().IsHoldingControl() && !Game.mIsLeavingLevel;
        var isReset = Game.IsResetLevelCutsceneFrames();
        if (isReset && !mWasReset)
        {
            HasRestarted = true;
            WasReset?.Invoke();
        }
        mWasReset = isReset;
        // A slow picture may hold all of those frames.
        var isReseting = Game.IsResetingLevel();
        HasRestarted |= mWasReseting && !isReseting;
        mWasReseting = isReseting;
    }
}
