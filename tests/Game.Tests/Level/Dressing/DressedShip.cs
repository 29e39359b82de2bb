using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A grid with its dressing, and no game on it.</summary>
public sealed class DressedShip : IDisposable
{
    private readonly LoadedScene mScene;

    public DressedShip(string grid, string objects = "", string name = "Dressed")
    {
        Resources.Supply($"scenes/{name}.xml", $"<scene><tilemap>\n{grid}\n</tilemap>{objects}</scene>");
        mScene = new LoadedScene(name);
        Map = World.FindFirst<TileMapGame>()!;
    }

    public ShippedGame Game { get; } = new();

    public TileMapGame Map { get; }

    public Tile Tile(int x, int y) => Map.GetTile(x, y)!;

    public SceneObject? Part(string path) => Map.Owner.FindChild(path);

    public void Wait(float seconds) => mScene.Play.Play(seconds);

    public void Dispose() => Game.Dispose();
}
