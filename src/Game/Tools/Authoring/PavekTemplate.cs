using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A block of cells to paint with: a brush, or one side of a <see cref="TileReplacerRule"/>.</summary>
public sealed class PavekTemplate
{
    /// <summary>The cells of one layer.</summary>
    public sealed class TileInstanceSerializable(int aSize)
    {
        public TileInstance[] array = new TileInstance[aSize];

        internal TileInstanceSerializable Clone() => new(0) { array = CloneAll(array) };
    }

    /// <summary>The layers of one level of paintings.</summary>
    public sealed class TileInstanceSerializableList(int aSize = 0)
    {
        public List<TileInstanceSerializable> list = new(aSize);
    }

    public string name = "";

    /// <summary>The lowest layer, row by row from the top.</summary>
    public TileInstance[] selectedTilesList = [];

    public List<TileInstanceSerializable> otherSelectedTilesList = [];
    public List<TileInstanceSerializableList> PaintingsSelected = [];
    public int[] selectedTiles = [];
    public int selectedTilesWidth;
    public TileInstance selectedTile = EmptyCell();
    public TileInstance selectedTileEnd = EmptyCell();
    public bool tilesPicked;
    public bool lFlippedHoritzontal;
    public bool lFlippedVertical;

    public int selectedTilesHeight => selectedTilesWidth == 0 ? 0 : selectedTilesList.Length / selectedTilesWidth;

    public int GetSizeX() => selectedTilesWidth;

    public int GetSizeY() => selectedTilesHeight;

    /// <summary>None beside the block.</summary>
    public TileInstance? GetTileData(int x, int y) =>
        x < 0 || y < 0 || x >= selectedTilesWidth ? null : selectedTilesList.ElementAtOrDefault(x + y * selectedTilesWidth);

    public int GetNumberOfPaintingLayers() => PaintingsSelected.Count;

    public List<TileInstanceSerializable>? GetPaintingsLayerArray(int aPaintingsLayer)
    {
        if (aPaintingsLayer >= PaintingsSelected.Count)
            Log.Error("[ TileMap Editor ] ERROR NOT ENOUGH PAINTING SELECTED ARRAYS " + aPaintingsLayer);
        return PaintingsSelected.ElementAtOrDefault(aPaintingsLayer)?.list;
    }

    public void UpdatePaintingsSelection(int aNumberOfPaintingLayers)
    {
        while (PaintingsSelected.Count < aNumberOfPaintingLayers)
            PaintingsSelected.Add(new());
        while (PaintingsSelected.Count > Math.Max(0, aNumberOfPaintingLayers))
            PaintingsSelected.RemoveAt(PaintingsSelected.Count - 1);
    }

    /// <summary>One empty cell is left.</summary>
    public void Clear()
    {
        selectedTilesWidth = 1;
        selectedTilesList = [EmptyCell()];
        otherSelectedTilesList.Clear();
        foreach (var level in PaintingsSelected)
            level.list.Clear();
        lFlippedHoritzontal = lFlippedVertical = false;
    }

    /// <summary>Of the lowest layer only; its cells keep their column and row.</summary>
    public void Resize(int x, int y)
    {
        var cells = new TileInstance[x * y];
        for (var i = 0; i < cells.Length; i++)
            cells[i] = (i / x < selectedTilesHeight ? GetTileData(i % x, i / x) : null) ?? EmptyCell();
        (selectedTilesList, selectedTilesWidth) = (cells, x);
    }

    /// <summary>The two share no cell afterwards.</summary>
    public void CopyTo(PavekTemplate other, bool lResetFlips)
    {
        other.name = name;
        other.selectedTilesList = CloneAll(selectedTilesList);
        other.otherSelectedTilesList = otherSelectedTilesList.ConvertAll(layer => layer.Clone());
        other.PaintingsSelected = PaintingsSelected.ConvertAll(
            level => new TileInstanceSerializableList { list = level.list.ConvertAll(layer => layer.Clone()) });
        other.selectedTilesWidth = selectedTilesWidth;
        other.tilesPicked = tilesPicked;
        other.selectedTile = selectedTile.Clone();
        other.selectedTileEnd = selectedTileEnd.Clone();
        other.lFlippedHoritzontal = lFlippedHoritzontal && !lResetFlips;
        other.lFlippedVertical = lFlippedVertical && !lResetFlips;
    }

    /// <summary>Becomes a numbered copy of a brush.</summary>
    public void Init(PavekTemplate other)
    {
        other.CopyTo(this, true);
        name = "Template " + PavekManager.instance.templateCount;
    }

    private static TileInstance EmptyCell() => new(TileInstance.Empty, default, default);

    // A layer that was just made has slots without a cell.
    private static TileInstance[] CloneAll(TileInstance[] cells) => Array.ConvertAll(cells, cell => cell?.Clone()!);
}
