using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>
/// The game without a window, on a content folder of its own. Levels are written as scene files; what the game
/// misses there it reports and does without.
/// </summary>
public sealed class TestGame : IDisposable
{
    private readonly string mOldRoot = Resources.Root;
    private readonly string mFolder = Directory.CreateTempSubdirectory("night-shift-").FullName;

    public TestGame()
    {
        GameSetup.Forget();
        Resources.Root = mFolder;
        App.DataFolder = Resources.PathOf("saves");
        Screen.SetResolution(1280, 720, fullScreen: false);
        Add("legends/default.xml", """<legend><sign sign="#" kind="WALL"/><sign sign="." kind="WALKABLE"/></legend>""");
        Log.Written += Lines.Add;
    }

    public List<string> Lines { get; } = [];

    public static GameManager Manager => GameManager.GetInstance();

    public static ManagerController Root => Manager.GetManagerController();

    public void Add(string path, string text)
    {
        var file = Resources.PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>Takes files along as the game ships them, by their paths in the content folder.</summary>
    public void AddShipped(params ReadOnlySpan<string> files)
    {
        foreach (var file in files)
            Add(file, File.ReadAllText(Path.Combine(ContentFolder, file)));
    }

    /// <summary>Plays a level of 4980 x 3320 units that is all floor, with the game's own intern in its lower left corner.</summary>
    public void PlayOnEmptyFloor()
    {
        AddShipped(
            "XML/gameStates.xml", "templates/GUI/HUD/HudMapController.xml", "templates/GUI/HUD/HudVavoveController.xml",
            "templates/Characters/Vavove.xml", "templates/Managers/GameManager.xml", "templates/GUI/WalkPositionMarker.xml");
        AddShipped("XML/gameconstants.xml");
        AddLevel("Floor", $"""
            <tilemap>
            {string.Concat(Enumerable.Repeat(new string('.', 30) + "\n", 20))}
            </tilemap>
            <object template="Characters/Vavove" name="Vavove" tile="8,5"/>
            """, """startingGameState="Playing" mLevelGameStates="Playing" mGameManagerPrefab="Managers/GameManager" DefaultLevelCamera="Closest" """);
        Play("Floor");
        RunSeconds(0.5f);
    }

    public static string ContentFolder
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "NightShift.slnx")))
                folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("content");
            return Path.Combine(folder, "content");
        }
    }

    public void AddLevel(string name, string objects = "", string root = "") => Add($"scenes/{name}.xml",
        $"""<scene><object name="Root"><ManagerController {root}/></object>{objects}</scene>""");

    /// <summary>Loads the scene and runs frames until play begins. Answers how many it took.</summary>
    public static int Start(string level)
    {
        Scenes.Load(level);
        GameLoop.RunFrame(Frame);
        return 1 + RunUntil(static () => ManagerController.LevelIsLoaded);
    }

    public const float Frame = 1f / 60;

    public static void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            GameLoop.RunFrame(Frame);
    }

    public static void RunSeconds(float seconds) => Run((int)MathF.Ceiling(seconds / Frame));

    public static int RunUntil(Func<bool> condition)
    {
        for (var frames = 0; frames < 3000; frames++)
        {
            if (condition())
                return frames;
            GameLoop.RunFrame(Frame);
        }
        throw new TimeoutException($"Still waiting after 3000 frames, at loading step {Root.LoadingInstruction}.");
    }

    /// <summary>Starts the level, waits for the picture, and gives control to the player.</summary>
    public static void Play(string level)
    {
        Start(level);
        RunUntil(static () => Manager.IsNotResetingOrLoadingNextLevel());
    }

    public void Dispose()
    {
        Log.Written -= Lines.Add;
        GameSetup.Forget();
        Directory.Delete(mFolder, recursive: true);
        Resources.Root = mOldRoot;
    }
}
