using System.Diagnostics;
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Play.Tests;

/// <summary>What really comes out on the screen, and what really comes in from the mouse.</summary>
public sealed class WindowTests : IDisposable
{
    private readonly GameWindow mWindow;
    private readonly Camera mCamera;

    public WindowTests()
    {
        GameLoop.Reset();
        mWindow = new GameWindow("Tests", 640, 360);
        mCamera = new SceneObject("Camera").AddComponent<Camera>();
        mCamera.OrthographicSize = 180;
        mCamera.Transform.Position = new Vector3(320, 180, -100);
        mWindow.RunOnce();
    }

    public void Dispose()
    {
        mWindow.Dispose();
        GameLoop.Reset();
    }

    [Fact]
    public void Near_things_cover_far_ones_clear_ones_blend_and_glows_add()
    {
        Place(100, 100, 0, Color.Red);
        Place(120, 100, 5, Color.Blue);
        Place(300, 100, 0, new Color(1, 1, 1, 0.5f));
        Place(300, 100, 5, Color.Blue);
        Place(500, 100, 0, new Color(0, 0.5f, 0)).IsAdditive = true;
        Place(500, 100, 5, Color.Blue);
        AssertShows(Color.Red, 110, 100);
        AssertShows(Color.Blue, 165, 100);
        AssertShows(new Color(0.5f, 0.5f, 1), 300, 100);
        AssertShows(new Color(0, 0.5f, 1), 500, 100);
        AssertShows(Color.Black, 300, 300);
    }

    // It would only draw plainly.
    [Fact]
    public void Every_shader_compiles()
    {
        Resources.Supply("shaders/Wrong.fs", "vec4 shade() { return nothing; }");
        var folder = Resources.PathOf("shaders");
        var names = Directory.EnumerateFiles(folder, "*.fs", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'));
        List<string> faults = [];
        Log.Faulted += faults.Add;
        foreach (var name in names.Append("Wrong"))
            Place(100, 100, 0, Color.White).SharedMaterial = new Material(Texture.White, Shader.Find(name));
        mWindow.RunOnce();
        Log.Faulted -= faults.Add;
        Assert.Equal(["shaders/Wrong.fs has errors; it draws plainly"], faults);
    }

    [Fact]
    public void A_picture_stands_upright_also_when_a_camera_painted_it()
    {
        var picture = new Texture("flag", 1, 2, [255, 0, 0, 255, 0, 0, 255, 255]) { IsSmooth = false };
        Place(100, 100, 0, Color.White).SharedMaterial = new Material(picture);
        AssertShows(Color.Red, 100, 120);
        AssertShows(Color.Blue, 100, 80);

        var target = new RenderTexture(64, 64);
        var painter = new SceneObject("Painter").AddComponent<Camera>();
        painter.Target = target;
        painter.OrthographicSize = 50;
        painter.Transform.Position = new Vector3(100, 100, -100);
        Place(400, 100, 0, Color.White).SharedMaterial = new Material(target);
        AssertShows(Color.Red, 400, 120);
        AssertShows(Color.Blue, 400, 80);
    }

    [Fact]
    public void A_text_leaves_its_ink_inside_its_bounds()
    {
        var text = new SceneObject("Text").AddComponent<TextMesh>();
        text.Text = "H";
        text.CharacterSize = 10;
        text.Transform.Position = new Vector3(320, 180, 0);
        var bounds = text.Bounds;
        var inked = 0;
        var picture = mWindow.TakeSnapshot();
        for (var x = (int)bounds.Min.X; x < bounds.Max.X; x += 4)
            inked += picture[x, 180].R > 0.5f ? 1 : 0;
        Assert.InRange(inked, 3, bounds.Size.X / 4);
        AssertShows(Color.Black, (int)bounds.Max.X + 10, 180);
    }

    [Fact]
    public void The_window_can_change_its_size()
    {
        var changes = 0;
        Screen.Changed += Count;
        Screen.SetResolution(800, 500, fullScreen: false);
        for (var i = 0; i < 60 && Screen.Width != 800; i++)
            mWindow.RunOnce();
        Screen.Changed -= Count;
        Assert.Equal((800, 500), (Screen.Width, Screen.Height));
        Assert.True(changes > 0);
        Assert.Equal(1.6f, mCamera.Aspect);

        void Count() => changes++;
    }

    [Fact]
    public void A_narrow_window_gets_bars_and_the_game_a_screen_of_four_to_three()
    {
        mCamera.ClearColor = Color.Blue;
        Place(320, 50, 0, Color.Red);
        Screen.SetResolution(640, 680, fullScreen: false);
        for (var i = 0; i < 60 && Screen.Height == 360; i++)
            mWindow.RunOnce();
        Assert.Equal((640, 480), (Screen.Width, Screen.Height));
        mWindow.RunOnce();
        AssertShows(Color.Black, 320, 98);
        AssertShows(Color.Red, 320, 102);
        AssertShows(Color.Blue, 320, 578);
        AssertShows(Color.Black, 320, 582);
        PointAt(100, 160, new Vector2(100, 420));
        Assert.Equal(new Vector2(100, 420), Input.MousePosition);
    }

    [Fact]
    public void A_gamepad_that_has_gone_lets_go_of_its_stick()
    {
        Input.Gamepads[3].LeftStick = Vector2.One;
        mWindow.RunOnce();
        Assert.Equal(Vector2.Zero, Input.Gamepads[3].LeftStick);
    }

    // Only a least time: a slow machine cannot fail it.
    [Fact]
    public void Pictures_never_come_faster_than_asked_for_not_even_after_a_stall()
    {
        var usual = App.TargetFrameRate;
        App.TargetFrameRate = 10;
        Thread.Sleep(300);
        var clock = Stopwatch.StartNew();
        for (var i = 0; i < 6; i++)
            mWindow.RunOnce();
        App.TargetFrameRate = usual;
        Assert.InRange(clock.Elapsed.TotalSeconds, 0.49, double.MaxValue);
    }

    // "click" goes down and up at once, between two pictures.
    [Theory]
    [InlineData("mousedown", "mouseup")]
    [InlineData("click", null)]
    public void A_click_arrives_as_a_finger_where_the_pointer_stands(string first, string? then)
    {
        // A late picture takes several frames, so each frame is asked, not each picture.
        var touched = new SceneObject("Touched").AddComponent<Touched>();
        PointAt(100, 60, new Vector2(100, Screen.Height - 60));
        Point(first, "1");
        Frames(3);
        if (then is not null)
            Point(then, "1");
        Frames(3);
        Assert.Equal([TouchPhase.Began, TouchPhase.Ended], touched.Touches.Select(static touch => touch.Phase).Where(static phase => phase != TouchPhase.Stationary));
        Assert.All(touched.Touches, static touch => Assert.Equal(new Vector2(100, Screen.Height - 60), touch.Position));

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
                mWindow.RunOnce();
        }
    }

    [Fact]
    public void Of_two_clicks_within_a_picture_each_arrives_at_its_place()
    {
        var touched = new SceneObject("Touched").AddComponent<Touched>();
        PointAt(100, 60, new Vector2(100, Screen.Height - 60));
        Point("click", "1", "mousemove_relative", "200", "100", "click", "1");
        for (var i = 0; i < 5; i++)
            mWindow.RunOnce();
        Assert.Equal(
            [(TouchPhase.Began, 100f), (TouchPhase.Ended, 100f), (TouchPhase.Began, 300f), (TouchPhase.Ended, 300f)],
            touched.Touches.Select(static touch => (touch.Phase, touch.Position.X)));
    }

    private void PointAt(int x, int y, Vector2 inGame)
    {
        // The window learns where the pointer stands when it moves: the last test may have left it right there.
        Point("mousemove", "0", "0");
        mWindow.RunOnce();
        // The search fails while the window of the last test is still closing.
        for (var i = 0; i < 50 && Input.MousePosition != inGame; i++)
        {
            Point("search", "--name", "^Tests$", "mousemove", "--window", "%1", $"{x}", $"{y}");
            mWindow.RunOnce();
        }
    }

    private static void Point(params string[] words)
    {
        using var tool = Process.Start("xdotool", words);
        tool.WaitForExit();
    }

    private static MeshRenderer Place(float x, float y, float z, Color color)
    {
        var renderer = new SceneObject("Patch").AddComponent<MeshRenderer>();
        renderer.SharedMesh = Mesh.CreateQuad(100, 100);
        renderer.SharedMaterial = new Material(Texture.White);
        renderer.Color = color;
        renderer.Transform.Position = new Vector3(x, y, z);
        return renderer;
    }

    private void AssertShows(Color expected, int x, int y)
    {
        var shown = mWindow.TakeSnapshot()[x, y];
        Assert.Equal(expected.R, shown.R, 0.02f);
        Assert.Equal(expected.G, shown.G, 0.02f);
        Assert.Equal(expected.B, shown.B, 0.02f);
    }

    private sealed class Touched : Component
    {
        public List<Touch> Touches { get; } = [];

        protected override void OnFrame() => Touches.AddRange(Input.Touches);
    }
}
