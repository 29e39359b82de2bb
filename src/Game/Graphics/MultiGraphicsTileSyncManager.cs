using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Keeps several drawn parts of one object on the grid.</summary>
public class MultiGraphicsTileSyncManager : Component
{
    public List<GraphicsTileSync> GraphicsTileSyncToManage = [];

    /// <summary>Also in scenes without a grid, and off it.</summary>
    public bool mForceUpdateEvenWithNoTilemap;

    private TilemapModule mTileMapModule = null!;

    public void Initialize()
    {
        mTileMapModule = TilemapModule.GetInstance();
        foreach (var sync in GraphicsTileSyncToManage)
            sync.Initialize();
    }

    public void Enable()
    {
        foreach (var sync in GraphicsTileSyncToManage)
        {
            if (mForceUpdateEvenWithNoTilemap || mTileMapModule.CheckPosition(sync.GetFloor2DWorldPosition()))
                sync.Enable();
        }
    }

    public void UpdateGraphicsSync()
    {
        foreach (var sync in GraphicsTileSyncToManage)
            sync.UpdateGraphicsSync();
    }
}
