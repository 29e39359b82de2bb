/*
 * Compares the engine's frame rate with that of direct Raylib calls for the same crowd of sprites
 * and meshes. Run makes random places and one checkered picture, which both sides use: BuildScene
 * turns them into scene objects, DrawBare into plain textured rectangles. Count then runs each
 * side for a second in turn, and the verdict is the ratio of the two totals. Both draw into the
 * same window, so it must be open before the texture is loaded and until it is unloaded.
 */
using System.Diagnostics;
using System.Numerics;
using NightShift.Engine;
using Raylib_cs;
using Material = NightShift.Engine.Material;
using Mesh = NightShift.Engine.Mesh;

namespace NightShift.Bench;

/// <summary>A crowded scene, drawn through the engine and then by the bare graphics library, in turns.</summary>
internal static class DrawBench
{
    private const int Sprites = 2000;
    private const int Meshes = 100;
    private const int Rounds = 5;
    private const double SecondsPerRound = 1;
    private const int Width = 64;
    private const int Height = 96;
    private const int MeshSide = 166;

    public static void Run()
    {
        GameLoop.Reset();
        App.VSync = false;
        App.TargetFrameRate = 0;
        using var window = new GameWindow("Benchmark");
        // A fixed seed puts the things at the same places in each run, as long as the screen has
        // the same size.
        var random = new Random(1);
        // The first 100 places belong to the meshes and the rest to the sprites; BuildScene and
        // DrawBare both split them by index.
        var places = new Vector2[Sprites + Meshes];
        for (var i = 0; i < places.Length; i++)
            places[i] = new(random.NextSingle() * Screen.Width, random.NextSingle() * Screen.Height);
        var pixels = Checkered(Width * 4, Height);
        BuildScene(places, pixels);

        var image = Raylib.GenImageColor(Width * 4, Height, Raylib_cs.Color.White);
        var texture = Raylib.LoadTextureFromImage(image);
        Raylib.UpdateTexture<byte>(texture, pixels);
        // As smooth as the pictures of the game: rough ones are drawn a quarter faster.
        Raylib.SetTextureFilter(texture, TextureFilter.Bilinear);

        for (var i = 0; i < 30; i++)
            window.RunOnce();
        var (ours, bare) = (0, 0);
        // Taking turns spreads a passing slowdown of the machine over both sides.
        for (var i = 0; i < Rounds; i++)
        {
            ours += Count(window.RunOnce);
            bare += Count(() => DrawBare(places, texture));
        }
        // Both sides ran equally long, so the counts stand for the rates: 2700 frames against 3000
        // give 0.90, which just passes.
        var ratio = (double)ours / bare;
        Console.WriteLine($"{(ratio >= 0.9 ? "ok  " : "SLOW")} {Sprites} sprites and {Meshes} meshes: {ratio:0.00} of the bare library's frame rate, wanted 0.9");
        Console.WriteLine($"     ({ours / (Rounds * SecondsPerRound):0} against {bare / (Rounds * SecondsPerRound):0} frames a second, {window.DrawCallCount} draw calls)");
        // The texture needs the window's graphics context, which goes when the method ends.
        Raylib.UnloadTexture(texture);
        GameLoop.Reset();
    }

    private static int Count(Action draw)
    {
        var frames = 0;
        // The clock is read between frames, so the last one may run past the second and still
        // counts.
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < SecondsPerRound; frames++)
            draw();
        return frames;
    }

    private static void BuildScene(Vector2[] places, byte[] pixels)
    {
        var picture = new Texture("checkered", Width * 4, Height, pixels);
        // The picture is 256 wide and holds four frames of 64, starting at 0, 64, 128 and 192.
        var text = $"page - {Width * 4} {Height}\nanim Walk 12 loop {Width} {Height} {Width / 2} {Height / 2}\n" +
            string.Concat(Enumerable.Range(0, 4).Select(i => $"f 0 {i * Width} 0 {Width} {Height} 0 0\n"));
        var atlas = SpriteAtlas.FromText("checkered", text, _ => picture);
        var material = new Material(picture);
        var mesh = Mesh.CreateQuad(MeshSide, MeshSide);
        new SceneObject("Pump").AddComponent<SpritePump>();
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        // Half the screen's height, with the camera over its middle, makes a world unit a pixel,
        // so the places fit both sides.
        camera.OrthographicSize = Screen.Height / 2f;
        camera.Transform.Position = new Vector3(Screen.Width / 2f, Screen.Height / 2f, -100);
        for (var i = 0; i < places.Length; i++)
        {
            var thing = new SceneObject("Thing");
            // Meshes lie at depth 100, farther from the camera than the sprites, whose depth grows
            // with their height: 7.2 at a height of 720. DrawBare likewise draws the meshes first.
            thing.Transform.Position = new Vector3(places[i], i < Meshes ? 100 : places[i].Y / 100);
            if (i < Meshes)
            {
                var renderer = thing.AddComponent<MeshRenderer>();
                renderer.SharedMesh = mesh;
                renderer.SharedMaterial = material;
                continue;
            }
            var sprite = thing.AddComponent<AtlasSprite>();
            sprite.Atlas = atlas;
            sprite.Play("Walk");
        }
    }

    private static void DrawBare(Vector2[] places, Texture2D texture)
    {
        Raylib.PollInputEvents();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        for (var i = 0; i < places.Length; i++)
        {
            var size = i < Meshes ? new Vector2(MeshSide) : new Vector2(Width, Height);
            // A mesh shows the whole picture; a sprite shows its first frame, since nothing is
            // animated here.
            var source = i < Meshes ? new Rectangle(0, 0, Width * 4, Height) : new Rectangle(0, 0, Width, Height);
            Raylib.DrawTexturePro(texture, source, new Rectangle(places[i], size), size / 2, 0, Raylib_cs.Color.White);
        }
        Raylib.EndDrawing();
    }

    private static byte[] Checkered(int width, int height)
    {
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            // Squares of 8 pixels alternate between 0 and 200. At column 8, row 0 the sum is 1,
            // which gives 200; at column 8, row 8 it is 2, which gives 0.
            var value = (byte)((i % width / 8 + i / width / 8) % 2 * 200);
            pixels.AsSpan(i * 4, 4).Fill(value);
            // Fill has also written the alpha byte, so it is made opaque afterwards.
            pixels[i * 4 + 3] = 255;
        }
        return pixels;
    }
}
