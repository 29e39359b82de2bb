namespace NightShift.Game;

/// <summary>What the engine must know of this game before it loads the first scene.</summary>
public static class GameSetup
{
    public static void Prepare()
    {
        GameLayers.Define();
        TileMapElement.Register();
    }
}
