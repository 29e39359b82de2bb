using NightShift.Engine;

namespace NightShift.Game;

// How floors of the level sound, and how they look under water.
public partial class GameManager
{
    private const int WaterRendererSlices = 8;

    private readonly HashSet<string> mMetallicFloorMap = [];

    /// <summary>The drawn pieces of floor by name, while the tables of a level are built.</summary>
    private readonly Dictionary<string, List<Renderer>> mFloorPieces = [];

    public bool IsMetallicFloor() => mMetallicFloorMap.Contains(mCurrentLevelName);

    public bool LevelContainsWater() => mTilemapModule.GetTotalCanBeTurnedIntoWaterCount() > 0;

    public bool LevelContainsInfrared() => mManagerController.LevelHasInfrared;

    public void CalculateMetallicFloorMap() => mMetallicFloorMap.UnionWith(
    [
        "NivellEquip6", "NivellEquip4", "NivellEquip5", "NivellEquip", "NivellEquip7", "NivellEquip3A", "NivellTrampa2",
        "NivellVeloz1PAINT", "NivellVeloz4PAINT", "NivellTemporari2", "NivellFragmentat2", "NivellVeloz5", "NivellFoc2",
        "NivellGas2", "NivellGas4", "NivellRebota1", "NivellAfegit2", "NivellCarnivor1", "NivellPulsacio1", "NivellEstret1",
        "NivellBoig2", "NivellBoig1", "NivellEsquematic2Doble", "NivellEspacial1", "NivellEspacial6", "NivellEspacial9",
        "NivellBoig3", "NivellBoig6", "NivellAracnid2", "NivellAracnid3", "NivellAracnid1", "NivellAracnid4", "NivellEstret2",
        "NivellAfegit3", "NivellTemporari", "Nivell2", "NivellUltorTonto", "NivellBoig5", "NivellBoss2", "NivellBoss1",
        "NivellPlumbing", "NivellBoiler", "NivellFuse", "NivellMail", "NivellAirlock", "NivellOvertime", "NivellAppraisal",
    ]);

    /// <summary>Finds what is drawn on the tiles that can flood, a slice of the columns at a time.</summary>
    public void InitWaterRenderers(int aPhase, int aTotal)
    {
        if (mTilemapModule.GetTileMapGame() is not { } tileMap || tileMap.Owner.FindChild("Graphics") is not { } graphics)
            return;
        if (aPhase == 0)
            CollectFloorPieces(graphics);
        var columns = tileMap.tileMapSizeX / aTotal + 1;
        var end = Math.Min(tileMap.tileMapSizeX, (aPhase + 1) * columns);
        for (var x = aPhase * columns; x < end; x++)
        {
            for (var y = 0; y < tileMap.tileMapSizeY; y++)
            {
                if (tileMap.GetTile(x, y) is { } tile)
                    InitWaterRenderers(tile, x, y);
            }
        }
        if (aPhase == aTotal - 1)
            mFloorPieces.Clear();
    }

    private void InitWaterRenderers(Tile tile, int x, int y)
    {
        switch (tile.GetWaterOptions())
        {
            case WaterTileOptions.PasilloVerticalFlooded:
                LogicWater.sWaterRenderersLEFT[tile] = GetWaterRenderers(x, y, "_LEFT");
                LogicWater.sWaterRenderersRIGHT[tile] = GetWaterRenderers(x, y, "_RIGHT");
                break;
            case WaterTileOptions.CanBeFlooded:
                LogicWater.sWaterRenderers[tile] = GetWaterRenderers(x, y, "");
                break;
        }
    }

    private List<UnderWaterRendererInfo> GetWaterRenderers(int x, int y, string aSufix)
    {
        var found = new List<UnderWaterRendererInfo>();
        foreach (var renderer in mFloorPieces.GetValueOrDefault($"independant_tile_{x}_{y}{aSufix}") ?? [])
        {
            var material = renderer.SharedMaterial;
            UnderWaterShaderManager.GetInstance().AddWaterMaterial(material, renderer, out var water, out var waterFade);
            found.Add(new UnderWaterRendererInfo(renderer, material, water, waterFade));
        }
        return found;
    }

    /// <summary>They lie three levels below the grid's graphics, or one deeper.</summary>
    private void CollectFloorPieces(SceneObject graphics)
    {
        mFloorPieces.Clear();
        foreach (var piece in graphics.Children.SelectMany(c => c.Children).SelectMany(c => c.Children))
        {
            Add(piece);
            foreach (var part in piece.Children)
                Add(part);
        }

        void Add(SceneObject piece)
        {
            if (!piece.Name.StartsWith("independant_tile_", StringComparison.Ordinal) || piece.GetComponent<Renderer>() is not { } renderer)
                return;
            if (!mFloorPieces.TryGetValue(piece.Name, out var pieces))
                mFloorPieces[piece.Name] = pieces = [];
            pieces.Add(renderer);
        }
    }
}
