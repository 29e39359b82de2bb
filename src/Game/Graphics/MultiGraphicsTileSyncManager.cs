using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Drives several tile syncs of one object together.</summary>
public class MultiGraphicsTileSyncManager : Component
{
    public List<GraphicsTileSync> GraphicsTileSyncToManage = [];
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
            if (mForceUpdateEvenWithNoTilemap
                || (mTileMapModule.GetTileMapGame() is not null && mTileMapModule.CheckPosition(sync.GetFloor2DWorldPosition())))
                sync.Enable();
        }
    }

    public void UpdateGraphicsSync()
    {
        foreach (var sync in GraphicsTileSyncToManage)
            sync.UpdateGraphicsSync();
    }
}
