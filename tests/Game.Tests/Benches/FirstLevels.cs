using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Base of tests that play the first levels.</summary>
public class FirstLevels : IDisposable
{
    private readonly ShippedGame mGame = new();

    protected Rehearsal Play { get; private set; } = null!;

    protected static GameManager Manager => GameManager.GetInstance();

    protected static LogicVavove Intern => Manager.mVavove!;

    public void Dispose()
    {
        mGame.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Start(string level)
    {
        Play = new Rehearsal(seed: 5);
        Play.Load(level);
        Play.WaitUntil(() => ManagerController.LevelIsLoaded && Manager.IsNotResetingOrLoadingNextLevel(), level);
    }

    protected static Vector2 PixelOf(int column, int row) => Camera.Main!.WorldToScreen(PlaceOf(new TilePos(column, row)));

    protected static Vector3 PlaceOf(TilePos tile) =>
        TilemapModule.GetInstance().GetTile(tile)!.GetTileCenterWorldPosition().ToVector3();

    /// <summary>Some sprite plays that animation.</summary>
    protected bool Shows(string animation) => Play.Visible.OfType<AtlasSprite>().Any(sprite => sprite.Current?.Name == animation);
}
