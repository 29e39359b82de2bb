using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Plays the game for a test: starts a scene, taps, waits, and tells what shows. Without a window, frames have a fixed length,
/// so that the same seed always plays out the same, as fast as the processor allows. With a window it drives the real thing.
/// </summary>
public sealed class Rehearsal
{
    public const float FrameTime = 1 / 60f;

    private readonly Action mRunFrame;
    private readonly CameraView mView = new();

    /// <summary>A fresh game without a window.</summary>
    public Rehearsal(int seed = 1, int width = 1280, int height = 720)
    {
        GameLoop.Reset();
        Dice.Seed(seed);
        Screen.Report(width, height, 0, fullScreen: false);
        mRunFrame = () => GameLoop.RunFrame(FrameTime);
    }

    /// <summary>Whatever the window plays now.</summary>
    public Rehearsal(GameWindow window) => mRunFrame = window.RunOnce;

    private Rehearsal(GameWindow window, bool isHurried) : this(1, Screen.Width, Screen.Height)
    {
        window.StartRehearsal(isHurried);
        IsDrawing = !isHurried;
        mRunFrame = () => window.RunRehearsed(FrameTime, IsDrawing);
    }

    /// <summary>Of a rehearsal that is shown: the next frames are drawn.</summary>
    public bool IsDrawing { get; set; }

    /// <summary>After every frame.</summary>
    public event Action? Stepped;

    /// <summary>All that the main camera shows, from far to near.</summary>
    public IReadOnlyList<Renderer> Visible
    {
        get
        {
            if (Camera.Main is not { } camera)
                return [];
            mView.Collect(camera);
            return Enumerable.Range(0, mView.Count).Select(i => mView[i]).ToArray();
        }
    }

    /// <summary>The texts among it.</summary>
    public IReadOnlyList<string> Texts => Visible.OfType<TextMesh>().Where(t => t.Text.Length > 0).Select(t => t.Text).ToArray();

    /// <summary>A fresh game that plays out as it would without a window, but can be watched. Hurried, it draws only when asked.</summary>
    public static Rehearsal Show(GameWindow window, bool isHurried) => new(window, isHurried);

    /// <summary>Goes to a scene and runs its first frame.</summary>
    public void Load(string scene)
    {
        Scenes.Load(scene);
        Step();
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            mRunFrame();
            Stepped?.Invoke();
        }
    }

    /// <summary>Plays on for that many game seconds.</summary>
    public void Play(float seconds)
    {
        for (var end = Time.SinceStart + seconds; Time.SinceStart < end;)
            Step();
    }

    /// <summary>Plays on until something holds; a test fails here, with what the screen shows, when it never does.</summary>
    public void WaitUntil(Func<bool> condition, string what, float seconds = 30)
    {
        for (var end = Time.SinceStart + seconds; !condition(); Step())
        {
            if (Time.SinceStart > end)
                throw new TimeoutException($"Waited {seconds} s in vain for: {what}. In scene '{Scenes.ActiveName}' shows:\n{Describe()}");
        }
    }

    /// <summary>A short touch at a pixel counted from the lower left corner.</summary>
    public void Tap(Vector2 pixel)
    {
        Input.PressFinger(0, pixel);
        Step(2);
        Input.ReleaseFinger(0, pixel);
        Step(2);
    }

    /// <summary>A short touch on a place in the world.</summary>
    public void TapWorld(Vector3 place) => Tap(MainCamera.WorldToScreen(place));

    /// <summary>A short touch on the middle of what an object shows.</summary>
    public void Tap(SceneObject target)
    {
        if (target.GetComponentInChildren<Renderer>() is not { } shown)
            throw new InvalidOperationException($"'{target.Name}' shows nothing to tap on.");
        TapWorld(shown.Bounds.Center);
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 20)
    {
        Input.PressFinger(0, from);
        Step();
        for (var i = 1; i <= frames; i++)
        {
            Input.MoveFinger(0, Vector2.Lerp(from, to, (float)i / frames));
            Step();
        }
        Input.ReleaseFinger(0, to);
        Step(2);
    }

    public void Press(Key key)
    {
        Input.PressKey(key);
        Step();
        Input.ReleaseKey(key);
        Step();
    }

    /// <summary>One line for each thing that shows, from far to near.</summary>
    public string Describe() => string.Join('\n', Visible.Select(Describe));

    private static Camera MainCamera =>
        Camera.Main ?? throw new InvalidOperationException("No camera shows the scene.");

    private static string Describe(Renderer renderer)
    {
        var center = MainCamera.WorldToScreen(renderer.Bounds.Center);
        var what = renderer switch
        {
            AtlasSprite sprite => $"{sprite.Atlas} {sprite.Current?.Name}:{sprite.Current?.Frame}",
            TextMesh text => $"\"{text.Text}\"",
            _ => renderer.SharedMaterial?.Name ?? "",
        };
        return FormattableString.Invariant($"{center.X,6:0} {center.Y,6:0}  {PathOf(renderer.Owner)}  {what}");
    }

    private static string PathOf(SceneObject target) =>
        target.Parent is { } parent ? $"{PathOf(parent)}/{target.Name}" : target.Name;
}
