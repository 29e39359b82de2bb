using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Play.Tests;

/// <summary>The scene with one of everything, in the real window.</summary>
public sealed class ShowcaseTests : IDisposable
{
    private readonly GameWindow mWindow;
    private readonly Rehearsal mPlay;

    public ShowcaseTests()
    {
        GameSetup.Forget();
        mWindow = new GameWindow("Showcase");
        mPlay = new Rehearsal(mWindow);
        mPlay.Load("rooms/Showcase");
    }

    public void Dispose()
    {
        mWindow.Dispose();
        GameSetup.Forget();
    }

    [Fact]
    public void Everything_is_there()
    {
        mPlay.Play(0.5f);
        Assert.Empty(ContentProblems.All);
        var shown = mPlay.Visible.Select(r => r.Name).ToArray();
        Assert.Equal("Carpet", shown[0]);
        Assert.Superset(new HashSet<string> { "Title", "Intern", "Mirrored", "Glass", "Wire", "Crate", "Wall" }, shown.ToHashSet());
        var letters = Ink("Title") + Ink("Tongues");
        Assert.True(letters > 50, $"only {letters} light spots where texts should be");
    }

    [Fact]
    public void The_film_moves_and_the_radio_plays_to_its_end()
    {
        var radio = World.Find("Radio")!.GetComponent<AudioSource>()!;
        radio.Play();
        var film = World.Find("Film")!;
        mPlay.WaitUntil(() => film.GetComponent<VideoPlayer>()!.CurrentTime > 0.2f, "the film runs");
        var area = film.GetComponent<Renderer>()!.Bounds;
        var before = Colors(area).ToArray();
        Assert.Contains(before, c => c.R + c.G + c.B > 0.2f);
        mPlay.Play(1);
        Assert.NotEqual(before, Colors(area));
        mPlay.WaitUntil(() => !radio.IsPlaying, "the radio falls silent");
    }

    [Fact]
    public void The_crate_slides_up_to_the_wall()
    {
        var crate = World.Find("Crate")!;
        for (var i = 0; i < 60; i++)
        {
            crate.GetComponent<Body>()!.MoveTo(crate.Transform.Position + new Vector3(30, 0, 0));
            mPlay.Step();
        }
        Assert.Equal(800 - 20 - 50, crate.Transform.Position.X, 1f);
    }

    [Fact]
    public void A_camera_paints_the_intern_on_the_monitor()
    {
        var camera = World.Find("Watcher")!.GetComponent<Camera>()!;
        camera.Target = new RenderTexture(320, 240);
        camera.Enabled = true;
        var monitor = World.Find("Monitor")!.GetComponent<MeshRenderer>()!;
        monitor.SharedMaterial = new Material(camera.Target);
        mPlay.Step(3);
        var suit = 0;
        foreach (var color in Colors(monitor.Bounds))
            suit += color is { R: > 0.9f, G: > 0.5f and < 0.8f, B: < 0.3f } ? 1 : 0;
        Assert.True(suit > 3, "no orange suit on the monitor");
    }

    private int Ink(string name) =>
        Colors(World.Find(name)!.GetComponent<Renderer>()!.Bounds).Count(c => c is { R: > 0.9f, G: > 0.7f });

    // Spots all over an area of the world.
    private IEnumerable<Color> Colors(Bounds area)
    {
        var picture = mWindow.TakeSnapshot();
        for (var y = 1; y < 12; y++)
        {
            for (var x = 1; x < 40; x++)
            {
                var pixel = Camera.Main!.WorldToScreen(area.Min + area.Size * new Vector3(x / 40f, y / 12f, 0));
                yield return picture[(int)pixel.X, (int)pixel.Y];
            }
        }
    }
}
