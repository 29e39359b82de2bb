using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the painter keeps in mind: the map that is edited, and how many templates were made.</summary>
public sealed class PavekManager : Component
{
    private const string ObjectName = "PavekManager";

    private static PavekManager? sInstance;
    private static string mCurrentTileMapName = "";
    private static bool mHasSetName;

    public TileMap? activeTileMap;
    public TileMap? lastTileMap;
    public int objectLayerCount;
    public int templateCount;

    public static PavekManager instance => sInstance != null
        ? sInstance
        : sInstance = World.Find(ObjectName)?.GetComponent<PavekManager>() ?? new SceneObject(ObjectName).AddComponent<PavekManager>();

    public static void ResetName() => (mCurrentTileMapName, mHasSetName) = ("", false);

    public static PavekManager Reset()
    {
        ResetName();
        sInstance = null;
        return instance;
    }

    /// <summary>An empty name only makes it look the name up again.</summary>
    public static void SetTileMapName(string name)
    {
        mHasSetName = name != "";
        if (mHasSetName)
            mCurrentTileMapName = name;
    }

    /// <summary>Until a name is set it is that of the scene's grid, or without a grid <paramref name="editorScene"/>.</summary>
    public static string GetTileMapName(string editorScene)
    {
        _ = instance;
        if (!mHasSetName)
            SetTileMapName(World.FindFirst<TileMapGame>()?.Name.Replace("TileMapGame_", "") ?? editorScene);
        return mCurrentTileMapName;
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(sInstance, this))
            sInstance = null;
    }
}
