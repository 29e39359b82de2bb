using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A level that is nothing but its grid, drawn with the signs that authors use.</summary>
public abstract class GridFixture : IDisposable
{
    protected const float Size = TileMapElement.TileSize;

    protected TestGame Game { get; } = new();

    protected static TilemapModule Grid => TilemapModule.GetInstance();

    protected static TileMapGame Map => Grid.GetTileMapGame()!;

    protected GridFixture() => Game.Add("legends/default.xml", """
        <legend>
          <tile sign="#" kind="WALL"/><tile sign="."/><tile sign="o" kind="HOLE"/><tile sign="*" option="VoidTile"/>
          <tile sign="~" water="CanBeFlooded"/><tile sign="|" water="PasilloVerticalFlooded"/>
        </legend>
        """);

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>The first line is the top row.</summary>
    protected void Draw(params string[] rows)
    {
        Game.Add("scenes/Grid.xml", $"<scene><tilemap>\n{string.Join('\n', rows)}\n</tilemap></scene>");
        Scenes.Load("Grid");
        GameLoop.RunFrame(TestGame.Frame);
        new SceneObject("Manager").AddComponent<GameManager>();
        Grid.OnStartLevel();
    }

    protected static Tile TileAt(int x, int y) => Map.GetTile(x, y)!;

    protected static Vector2 CenterOf(int x, int y) => TileAt(x, y).GetTileCenterWorldPosition();
}
