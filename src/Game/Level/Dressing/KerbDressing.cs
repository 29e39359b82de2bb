using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Raises a kerb wherever water will end on open floor, so that this shows before it comes.</summary>
public sealed class KerbDressing(ShipPlan plan, SpriteAtlas floors, ShipMaterials materials)
{
    /// <summary>In tiles, as the water on a wall.</summary>
    private const float Height = 0.25f;

    private const float Thickness = 0.14f;

    /// <summary>By row. Rims are never dark: they matter for the way of the water.</summary>
    private readonly SortedDictionary<int, (PieceMesh Faces, PieceMesh Rims)> mRows = [];

    public void Raise()
    {
        foreach (var (x, y) in plan.Floor)
        {
            if (plan.HasKerb(x, y, 0, 1))
                RaiseAcross(y + 1, y + 1 + Height, x, x + 1);
            if (plan.HasKerb(x, y, 0, -1))
                RaiseAcross(y, y + Height - Thickness, x, x + 1);
            RaiseAlong(x, y, 1);
            RaiseAlong(x, y, -1);
        }
        foreach (var (row, (faces, rims)) in mRows)
        {
            faces.Show($"KerbFaces{row}", ShipDepths.Kerbs(plan.Map, row));
            rims.Show($"KerbRims{row}", ShipDepths.Kerbs(plan.Map, row) - 0.001f);
        }
    }

    /// <param name="rim">Where the face ends and the rim begins.</param>
    private void RaiseAcross(int border, float rim, float left, float right)
    {
        var (faces, rims) = RowAt(border);
        var middle = MathF.Floor(left) + 0.5f;
        faces.Add("KerbFace", middle, border, new TileArea(left, border, right, rim));
        rims.Add("KerbAcross", middle, rim, new TileArea(left, rim, right, rim + Thickness));
    }

    private void RaiseAlong(int x, int y, int dx)
    {
        if (!plan.HasKerb(x, y, dx, 0))
            return;
        var left = dx > 0 ? x + 1 : x - Thickness;
        var right = left + Thickness;
        // It ends at the foot of a wall: further up it would look like a pane of glass in a passage.
        var endsAtWall = plan.IsWall(x, y + 1) || plan.IsWall(x + dx, y + 1);
        RowAt(y + 1).Rims.Add("KerbAlong", left, y + 0.5f + Height, new TileArea(left, y, right, y + (endsAtWall ? 1 : 2)));
        // Round an outer corner the other kerb goes on.
        if (plan.HasKerb(x, y, 0, 1))
            RowAt(y + 1).Rims.Add("KerbAcross", x + dx + 0.5f, y + 1 + Height, new TileArea(left, y + 1, right, y + 2));
        if (plan.HasKerb(x, y, 0, -1))
            RaiseAcross(y, y + Height - Thickness, left, right);
    }

    private (PieceMesh Faces, PieceMesh Rims) RowAt(int y) =>
        mRows.TryGetValue(y, out var row) ? row : mRows[y] = (new(floors, plan.Map, materials.Floor), new(floors, plan.Map));
}
