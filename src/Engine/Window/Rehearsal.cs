using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Plays the game for a test: starts a scene, taps, waits, and tells what shows. Without a window, the pace sets the length of
/// the frames, so that the same seed always plays out the same, as fast as the processor allows. With a window it drives the
/// real thing.
/// </summary>
public sealed class Rehearsal
{
    public const float FrameTime = 1 / 60f;

    private readonly Pace mPace;
    private readonly Action mRunFrame;
    private readonly CameraView mView = new();

    /// <summary>A fresh game without a window.</summary>
    public Rehearsal(int seed = 1, int width = 1280, int height = 720, Pace? pace = null) : this(seed, width, height, pace, GameLoop.RunToPicture) { }

    /// <summary>Whatever the window plays now.</summary>
    public Rehearsal(GameWindow window) => (mPace, mRunFrame) = (Pace.Perfect, window.RunOnce);

    private Rehearsal(int seed, int width, int height, Pace? pace, Action<float> runFrame)
    {
        GameLoop.Reset();
        Dice.Seed(seed);
        Screen.Report(width, height, 0, fullScreen: false);
        mPace = pace ?? Pace.Perfect;
        var chance = new Random(seed);
        mRunFrame = () => runFrame(mPace.NextFrame(chance));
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
    public static Rehearsal Show(GameWindow window, bool isHurried, Pace? pace = null)
    {
        Rehearsal play = null!;
        play = new Rehearsal(1, Screen.Width, Screen.Height, pace, frameTime => window.RunRehearsed(frameTime, play.IsDrawing)) { IsDrawing = !isHurried };
        window.StartRehearsal(isHurried);
        return play;
    }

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
        EndTap(Time.SinceStart);
        Input.ReleaseFinger(0, pixel);
        Step(2);
    }

    /// <summary>Nobody lets go sooner than a tap takes: plays on until it is that long since the touch began.</summary>
    public void EndTap(double start)
    {
        while (Time.SinceStart < start + mPace.Tap)
            Step();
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

    public void Drag(Vector2 from, Vector2 to, float seconds = 1 / 3f)
    {
        Input.PressFinger(0, from);
        Step();
        Glide(from, to, seconds, static place => Input.MoveFinger(0, place));
        Input.ReleaseFinger(0, to);
        Step(2);
    }

    /// <summary>Moves something evenly from one pixel to another, a bit before each picture.</summary>
    public void Glide(Vector2 from, Vector2 to, float seconds, Action<Vector2> move)
    {
        var start = Time.SinceStart;
        var (last, share) = (start - Time.Delta, 0f);
        while (share < 1)
        {
            // By the next picture, if that takes as long as the last one. What little is left then needs none of its own.
            share = (float)(2 * Time.SinceStart - last - start) / seconds;
            share = share > 0.99f ? 1 : share;
            last = Time.SinceStart;
            move(Vector2.Lerp(from, to, share));
            Step();
        }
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
