/*
 * Gathers the changes of one group as parallel lists, so that the group can be handled once for
 * all of them. TileMap's Apply creates one for the first change under a TRedrawGroupControlKey,
 * calls Add for later ones, and passes the table to TileLayerUtil.CheckAndRedrawGroups.
 */
namespace NightShift.Game;

/// <summary>The changes in one group of cells; item i of each list belongs to change i.</summary>
public sealed class CRedrawGroupControlValue
{
    public readonly List<TileMapGame> TilemapsGame = [];
    public readonly List<TileMap> Tilemaps = [];
    public readonly List<TileLayer> Layers = [];
    public readonly List<bool> IsPaintings = [];
    public readonly List<int> LevelPaintings = [];
    /// <summary>
    /// Neither Init nor Clear sets this back, so a reused object keeps its last value.
    /// </summary>
    public bool HasToRedraw = true;

    public CRedrawGroupControlValue(
        TileMap aTileMap, TileMapGame aTileMapGame, TileLayer aLayer, bool aIsPaintings, int aLevelPaintings) =>
        Add(aTileMap, aTileMapGame, aLayer, aIsPaintings, aLevelPaintings);

    public void Init(TileMap aTileMap, TileMapGame aTileMapGame, TileLayer aLayer, bool aIsPaintings, int aLevelPaintings)
    {
        Clear();
        Add(aTileMap, aTileMapGame, aLayer, aIsPaintings, aLevelPaintings);
    }

    /// <summary>
    /// Appends to every list, repeats included, which keeps the indices aligned; a new list needs a
    /// line here and in Clear.
    /// </summary>
    public void Add(TileMap aTileMap, TileMapGame aTileMapGame, TileLayer aLayer, bool aIsPaintings, int aLevelPaintings)
    {
        TilemapsGame.Add(aTileMapGame);
        Tilemaps.Add(aTileMap);
        Layers.Add(aLayer);
        IsPaintings.Add(aIsPaintings);
        LevelPaintings.Add(aLevelPaintings);
    }

    public void Clear()
    {
        TilemapsGame.Clear();
        Tilemaps.Clear();
        Layers.Clear();
        IsPaintings.Clear();
        LevelPaintings.Clear();
    }
}
