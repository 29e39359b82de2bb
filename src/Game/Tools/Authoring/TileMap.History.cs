/*
 * Records edits of cells as steps and plays them back. An edit calls BeginActionStore once, then
 * AddUndo and AddRedo for each cell; OnUndo and OnRedo move mCurrentIndex and pass a step to
 * Apply, which writes the cells and has their groups baked again. Both lists must keep the same
 * number of steps, since one index serves both.
 */
using System.Diagnostics.CodeAnalysis;

namespace NightShift.Game;

// Undo and redo. Step i has the old contents of its cells in one list and the new ones in the other.
public sealed partial class TileMap
{
    private List<List<ActionNode>>? mUndoList;
    private List<List<ActionNode>>? mRedoList;

    /// <summary>The last step that is applied.</summary>
    private int mCurrentIndex;

    [MemberNotNull(nameof(mUndoList), nameof(mRedoList))]
    public void ResetActionStore()
    {
        mUndoList = [];
        mRedoList = [];
        mCurrentIndex = 0;
    }

    /// <summary>Opens a step for an edit. What was undone before can no longer be redone.</summary>
    public void BeginActionStore()
    {
        if (mUndoList is null || mRedoList is null)
            ResetActionStore();
        // With steps 0 to 2 and two of them undone, mCurrentIndex is 0, so steps 2 and 1 go. At
        // -1, with everything undone, all go.
        for (var i = mUndoList.Count - 1; i > mCurrentIndex; i--)
        {
            mUndoList.RemoveAt(i);
            mRedoList.RemoveAt(i);
        }
        // A current step with nothing recorded is used again, so an edit that changed nothing
        // leaves no blank undo.
        if (mUndoList.Count > 0 && mUndoList[mCurrentIndex].Count == 0 && mRedoList[mCurrentIndex].Count == 0)
            return;
        mUndoList.Add([]);
        mRedoList.Add([]);
        mCurrentIndex = mUndoList.Count - 1;
    }

    /// <summary>Keeps <paramref name="aTile"/> itself: hand over a copy of the cell's old content, once a step.</summary>
    public void AddUndo(
        TileMap aTileMap, TileMapGame aTileMapGame, TileLayer aTileLayer, TileInstance aTile, int aIndex,
        int aPosX, int aPosY, int aGroupX, int aGroupY, bool aIsPaintings, int aLayerPaintings) =>
        Record(ref mUndoList, new(
            aTileMap, aTileMapGame, aTileLayer, aTile, aIndex, aPosX, aPosY, aGroupX, aGroupY, aIsPaintings, aLayerPaintings));

    /// <summary>The same for the cell's new content.</summary>
    public void AddRedo(
        TileMap aTileMap, TileMapGame aTileMapGame, TileLayer aTileLayer, TileInstance aTile, int aIndex,
        int aPosX, int aPosY, int aGroupX, int aGroupY, bool aIsPaintings, int aLayerPaintings) =>
        Record(ref mRedoList, new(
            aTileMap, aTileMapGame, aTileLayer, aTile, aIndex, aPosX, aPosY, aGroupX, aGroupY, aIsPaintings, aLayerPaintings));

    public void OnUndo()
    {
        // The index drops after the step is taken, and reaches -1 once step 0 is undone.
        if (mUndoList is { Count: > 0 } && mCurrentIndex >= 0)
            Apply(mUndoList[mCurrentIndex--]);
    }

    public void OnRedo()
    {
        // At -1 this starts again with step 0; on the last step Count equals mCurrentIndex + 1 and
        // nothing is left to redo.
        if (mRedoList is { Count: > 0 } && mRedoList.Count != mCurrentIndex + 1)
            Apply(mRedoList[++mCurrentIndex]);
    }

    public void UndoAll()
    {
        while (mUndoList is { Count: > 0 } && mCurrentIndex >= 0)
            OnUndo();
    }

    /// <summary>
    /// The list comes by ref because BeginActionStore may replace it; steps then reads the new
    /// list.
    /// </summary>
    private void Record(ref List<List<ActionNode>>? steps, ActionNode node)
    {
        // Recording with no open step, as after undoing everything, drops the whole history and
        // starts afresh.
        if (steps is null || mCurrentIndex < 0 || mCurrentIndex >= steps.Count)
        {
            mUndoList = mRedoList = null;
            BeginActionStore();
        }
        // Compares through ActionNode.Equals, which goes by the tile's parameters, so a copy
        // counts as the same tile.
        var isRepeated = mCurrentIndex > 0 && steps![mCurrentIndex - 1] is [var first, ..] && first == node;
        if (!isRepeated)
            steps![mCurrentIndex].Add(node);
    }

    private static void Apply(List<ActionNode> step)
    {
        var groups = new Dictionary<TRedrawGroupControlKey, CRedrawGroupControlValue>();
        foreach (var node in step)
        {
            // A clone goes into the map, so later edits of the cell cannot alter the history.
            // Nodes run in recorded order, and the last one for a cell wins.
            node.TileLayer.tileData![node.Index] = node.Tile.Clone();
            var key = new TRedrawGroupControlKey(node.GroupX, node.GroupY);
            if (groups.TryGetValue(key, out var changes))
                changes.Add(node.TileMap, node.TileMapGame, node.TileLayer, node.IsPaintings, node.LayerPaintings);
            else
                groups[key] = new(node.TileMap, node.TileMapGame, node.TileLayer, node.IsPaintings, node.LayerPaintings);
        }
        // Runs after all cells are written, with one entry per group however many of its cells
        // changed.
        TileLayerUtil.CheckAndRedrawGroups(groups);
    }
}
