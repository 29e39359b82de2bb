using System.Numerics;
using System.Runtime.CompilerServices;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>A room or a level with the content that players get, played in the words of the proofs or looked into.</summary>
public sealed class RoomStage : IDisposable
{
    private const string Sketch = "Sketch";

    private readonly ShippedGame mGame;
    private List<string>? mAtStart;
    private List<string> mAtLastReset = [];

    private RoomStage(ShippedGame game, string scene, int seed, int width, int height = 720, Pace? pace = null)
    {
        mGame = game;
        Stage = new Stage(new Rehearsal(seed, width, height, pace));
        Stage.WasReset += Remember;
        try
        {
            Stage.Open(scene);
        }
        catch (Exception)
        {
            game.Dispose();
            throw;
        }
    }

    public Stage Stage { get; }

    public Rehearsal Frames => Stage.Play;

    public GameManager Manager => Stage.Game;

    public LogicVavove Intern => Stage.Intern;

    public static RoomStage Play(string scene, int seed = 1, int width = 1280, Pace? pace = null) =>
        new(new ShippedGame(), scene, seed, width, pace: pace);

    /// <param name="supply">Stands in for files of the content, before the game starts.</param>
    public static RoomStage Play(string scene, Action supply, int width = 1280, int height = 720)
    {
        var game = new ShippedGame();
        supply();
        return new RoomStage(game, scene, 1, width, height);
    }

    /// <summary>A room with some more objects in it.</summary>
    public static RoomStage PlayWith(string scene, string objects) => Play(scene, () =>
        Resources.Supply($"scenes/{scene}.xml", Resources.ReadText($"scenes/{scene}.xml")!.Replace("</scene>", objects + "</scene>")));

    /// <summary>A level made for one test, of a grid and the objects on it.</summary>
    public static RoomStage Build(string grid, string objects, int seed = 1)
    {
        var game = new ShippedGame();
        // Nobody sizes the pools of a sketch.
        game.AllowFault("the pool of '");
        Resources.Supply($"scenes/{Sketch}.xml", $"<scene><object template='Roots/Level'/><tilemap>\n{grid}\n</tilemap>{objects}</scene>");
        return new RoomStage(game, Sketch, seed, 1280);
    }

    public void Dispose()
    {
        Input.Gamepads[0].IsConnected = false;
        mGame.Dispose();
    }

    /// <inheritdoc cref="FaultWatch.Expect"/>
    public void ExpectFault(string part) => mGame.ExpectFault(part);

    /// <summary>Lines as in a proof, parted by ";" or line ends.</summary>
    public void Do(string lines, [CallerFilePath] string file = "", [CallerLineNumber] int number = 0)
    {
        foreach (var line in lines.Split([';', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            new Performance(Stage).Play(new SourceText(line, Path.GetFileName(file), number));
    }

    public void Wait(float seconds) => Frames.Play(seconds);

    public void HoldKey(Key key, float seconds)
    {
        Input.PressKey(key);
        Wait(seconds);
        Input.ReleaseKey(key);
        Frames.Step(2);
    }

    /// <summary>Holds that button of a gamepad, and lets it go.</summary>
    public void HoldPad(GamepadButton button, float seconds)
    {
        var pad = Input.Gamepads[0];
        var frames = (int)MathF.Ceiling(seconds / Rehearsal.FrameTime);
        pad.IsConnected = true;
        for (var frame = 0; frame < frames + 2; frame++)
        {
            pad.Report(frame < frames ? 1u << (int)button : 0);
            Frames.Step();
        }
    }

    /// <summary>Holds that button of the gamepad, or else the key, and lets the game come to rest.</summary>
    public void Hold(Key key, GamepadButton? button, float seconds = 0.1f)
    {
        if (button is { } pressed)
            HoldPad(pressed, seconds);
        else
            HoldKey(key, seconds);
        Wait(0.4f);
    }

    /// <summary>A failure says where everybody who has a name stands, and in what state.</summary>
    public void Until(Func<bool> condition, string what, float seconds = 30)
    {
        if (!Stage.Await(condition, seconds))
            Assert.Fail($"Waited {seconds} s in vain for: {what}.\n{string.Join('\n', Named().Select(Report.Of))}");
    }

    public T Get<T>(string name) where T : Component => World.FindAll<T>(includeInactive: true).Find(thing => thing.Name == name)
        ?? throw new InvalidOperationException($"There is no {typeof(T).Name} '{name}'.");

    public Tile Tile(int column, int row) => TilemapModule.GetInstance().GetTile(new TilePos(column, row))!;

    public Vector3 PlaceOf(int column, int row) => Tile(column, row).GetTileCenterWorldPosition().ToVector3();

    public Vector2 PixelOf(int column, int row) => Camera.Main!.WorldToScreen(PlaceOf(column, row));

    public bool Shows(string animation) => Stage.Eyes.Shows(animation);

    /// <summary>Resets the level as a death does, or as the action says, and waits for the picture.</summary>
    public void Reset(EGameAction action = EGameAction.ResetLevel)
    {
        if (Stage.IsSettled)
        {
            Stage.HasRestarted = false;
            Manager.DoGameAction(action);
        }
        Until(() => Stage.IsSettled, "the picture is back");
        Assert.True(Stage.HasRestarted, "The level did not reset.");
        Stage.HasUnspokenDeath = false;
    }

    /// <summary>Resets now; states, places, tiles and registries must then be as when the level began.</summary>
    /// <param name="action">Behind a checkpoint only the reset to the initial position can do that.</param>
    /// <param name="except">Names of things and registries that outlive a reset on purpose.</param>
    public void AssertResetRestoresAll(EGameAction action = EGameAction.ResetLevel, params string[] except)
    {
        Reset(action);
        var changes = mAtStart!.Except(mAtLastReset).Select(static line => $"was: {line}")
            .Concat(mAtLastReset.Except(mAtStart!).Select(static line => $"is:  {line}"));
        Mistakes.AssertNone(changes.Where(line => !except.Any(line.Contains)));
    }

    private void Remember()
    {
        mAtLastReset = LevelSnapshot.Take();
        mAtStart ??= mAtLastReset;
    }

    private static IEnumerable<LogicInGame> Named() =>
        World.FindAll<LogicInGame>(includeInactive: true).Where(static thing => !thing.DoNotRegisterLUA && thing.IsInitialized());
}
