using System.Numerics;
using System.Runtime.CompilerServices;

namespace NightShift.Engine;

/// <summary>
/// Finds colliders by place. The plane is cut into square cells that repeat after <see cref="Side"/> of them, so
/// the grid fits a level of any size; strangers from far away are told apart by their exact place.
/// </summary>
internal sealed class ColliderGrid
{
    private const float CellSize = 256;
    private const int Side = 64;

    private readonly List<Collider>[] mCells = new List<Collider>[Side * Side];
    private readonly List<Collider> mAll = [];
    private readonly List<Collider> mHuge = [];

    internal ColliderGrid()
    {
        for (var i = 0; i < mCells.Length; i++)
            mCells[i] = [];
    }

    internal void Add(Collider collider)
    {
        collider.GridIndex = mAll.Count;
        mAll.Add(collider);
        collider.Cells = CellsOf(collider.Min, collider.Max);
        Enter(collider);
    }

    internal void Remove(Collider collider)
    {
        var last = mAll[^1];
        mAll[collider.GridIndex] = last;
        last.GridIndex = collider.GridIndex;
        mAll.RemoveAt(mAll.Count - 1);
        collider.GridIndex = -1;
        Leave(collider);
    }

    /// <summary>After the collider's place or size changed.</summary>
    internal void Update(Collider collider)
    {
        var cells = CellsOf(collider.Min, collider.Max);
        if (cells == collider.Cells)
            return;
        Leave(collider);
        collider.Cells = cells;
        Enter(collider);
    }

    /// <summary>Adds to the list all colliders whose surrounding box touches the given one, each once.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void Find(Vector2 min, Vector2 max, List<Collider> found)
    {
        var cells = CellsOf(min, max);
        if (cells.IsHuge)
        {
            foreach (var collider in mAll)
            {
                if (collider.IsNear(min, max))
                    found.Add(collider);
            }
            return;
        }
        for (var y = cells.Bottom; y <= cells.Top; y++)
        {
            for (var x = cells.Left; x <= cells.Right; x++)
            {
                foreach (var collider in mCells[IndexOf(x, y)])
                {
                    // Whoever lies in several of the cells counts in the first of them only.
                    if (collider.IsNear(min, max) &&
                        x == Math.Max(cells.Left, collider.Cells.Left) && y == Math.Max(cells.Bottom, collider.Cells.Bottom))
                        found.Add(collider);
                }
            }
        }
        foreach (var collider in mHuge)
        {
            if (collider.IsNear(min, max))
                found.Add(collider);
        }
    }

    private void Enter(Collider collider)
    {
        var cells = collider.Cells;
        if (cells.IsHuge)
        {
            mHuge.Add(collider);
            return;
        }
        for (var y = cells.Bottom; y <= cells.Top; y++)
        {
            for (var x = cells.Left; x <= cells.Right; x++)
                mCells[IndexOf(x, y)].Add(collider);
        }
    }

    private void Leave(Collider collider)
    {
        var cells = collider.Cells;
        if (cells.IsHuge)
        {
            mHuge.Remove(collider);
            return;
        }
        for (var y = cells.Bottom; y <= cells.Top; y++)
        {
            for (var x = cells.Left; x <= cells.Right; x++)
                mCells[IndexOf(x, y)].Remove(collider);
        }
    }

    private static int IndexOf(int x, int y) => (y & (Side - 1)) * Side + (x & (Side - 1));

    private static CellRange CellsOf(Vector2 min, Vector2 max) => new(
        (int)MathF.Floor(min.X / CellSize), (int)MathF.Floor(min.Y / CellSize),
        (int)MathF.Floor(max.X / CellSize), (int)MathF.Floor(max.Y / CellSize));

    internal readonly record struct CellRange(int Left, int Bottom, int Right, int Top)
    {
        public bool IsHuge => (long)Right - Left >= Side || (long)Top - Bottom >= Side;
    }
}
