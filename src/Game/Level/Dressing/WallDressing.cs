using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Raises the walls: front faces with what hangs on them, and tops. Each row of the grid is a surface of its own,
/// so that someone behind a wall is hidden by it and someone in front covers it.
/// A wall that can break is raised twice: for good with its gap, and over that whole, in pieces that the void can hide.
/// </summary>
public sealed class WallDressing(ShipPlan plan, SpriteAtlas faces, SpriteAtlas walls, ShipMaterials materials)
{
    // A face goes on behind the rounded corners of the top.
    private const float FaceEnd = WallTops.Face + 0.12f;

    private static readonly int[] sFaces = [60, 12, 10, 12, 6];

    private readonly PieceMesh?[] mRows = new PieceMesh?[plan.Rows];
    private readonly PieceMesh?[] mBehindFaces = new PieceMesh?[plan.Rows];

    public void Raise(WallDecor decor)
    {
        RaiseFaces();
        for (var x = 0; x < plan.Columns; x++)
            RaiseHull(x);
        foreach (var (picture, x, y) in decor.Hung)
            RowAt(y).Add(picture, x, y + 0.5f);
        new WallTops(plan, RowAt, Stays).Lay();
        ClutterTops();
        for (var y = 0; y < plan.Rows; y++)
        {
            mBehindFaces[y]?.Show($"Faces{y}", ShipDepths.BehindFaces(plan.Map, y));
            mRows[y]?.Show($"Walls{y}", ShipDepths.Walls(plan.Map, y));
        }
        CoverGaps();
    }

    private PieceMesh RowAt(int y) => mRows[y] ??= new(walls, plan.Map);

    private PieceMesh BehindFaces(int y) => mBehindFaces[y] ??= new(faces, plan.Map, materials.LooseFaces);

    private bool Stays(int x, int y) => plan.IsWall(x, y) && !plan.CanBreak(x, y);

    private bool HasFace(int x, int y) => plan.IsWall(x, y) && !plan.IsWall(x, y - 1);

    private void RaiseFaces()
    {
        var cells = new CellSheet(faces, plan, 1, materials.Dry, materials.Floodable);
        foreach (var (x, y) in plan.Tiles)
        {
            if (HasFace(x, y))
                RaiseFace(cells, x, y);
            if (plan.IsAtBreakable(x, y) && Stays(x, y) && !Stays(x, y - 1))
                BehindFaces(y).Add(FaceAt(x, y), x + 0.5f, y + 0.5f);
        }
        cells.Bake(plan.Map.tileHeight + ShipDepths.Faces);
    }

    private void RaiseFace(CellSheet cells, int x, int y)
    {
        cells.Lay(FaceAt(x, y), x, y);
        if (plan.CanBreak(x, y))
            return;
        if (!HasFace(x - 1, y) || !HasFace(x + 1, y) || plan.IsAtBreakable(x, y))
            BehindFaces(y).Add(FaceAt(x, y), x + 0.5f, y + FaceEnd - 0.5f, new TileArea(x, y + WallTops.Face, x + 1, y + FaceEnd));
        var area = new TileArea(x, y, x + 1, y + FaceEnd);
        if (!plan.IsWall(x - 1, y))
            RowAt(y).Add("WallEnd", x + 0.5f, y + 0.5f, area);
        if (!plan.IsWall(x + 1, y))
            RowAt(y).Add("WallEnd", x + 0.5f, y + 0.5f, area, mirrored: true);
    }

    private string FaceAt(int x, int y)
    {
        var look = plan.IsFloor(x, y - 1) ? plan.ThemeAt(x, y - 1).ToString() : "Hull";
        var face = plan.IsTaken(x, y) ? 0 : plan.Dice.Pick(x, y, 60, sFaces); // plain behind things
        return $"Wall{look}{face + 1}";
    }

    // The near side of the ship, below the grid.
    private void RaiseHull(int x) =>
        BehindFaces(0).Add($"WallHull{plan.Dice.Pick(x, -1, 60, sFaces) + 1}", x + 0.5f, 0.5f - WallTops.Face);

    private void CoverGaps()
    {
        var covered = plan.Tiles.Where(tile => plan.IsAtBreakable(tile.x, tile.y)).ToArray();
        if (covered.Length == 0)
            return;
        var whole = new PieceMesh?[plan.Rows];
        new WallTops(plan, y => whole[y] ??= new(walls, plan.Map, materials.Dry)).Lay();
        foreach (var (x, y) in covered)
        {
            // The top of a wall below reaches into the gap.
            var row = plan.CanBreak(x, y) && plan.IsWall(x, y - 1) ? y - 1 : y;
            whole[y]?.Within(new(x, y, x + 1, y + 2)).ShowAsPaintings(new(x, y), isFloor: false, ShipDepths.OverGap(plan.Map, row));
            // Behind the gap a face will show, whose rim reaches into the next row.
            if (plan.CanBreak(x, y - 1) && plan.IsWall(x, y + 1))
                whole[y + 1]?.Within(new(x, y + 1, x + 1, y + 1.2f)).ShowAsPaintings(new(x, y), false, ShipDepths.OverGap(plan.Map, y));
        }
    }

    private void ClutterTops()
    {
        for (var y = 1; y < plan.Rows - 1; y++)
        {
            var hasPipe = plan.Dice.Chance(0, y, 61, 0.3f);
            for (var x = 1; x < plan.Columns - 1; x++)
            {
                if (!IsWideTop(x, y))
                    continue;
                if (hasPipe && (IsWideTop(x - 1, y) || IsWideTop(x + 1, y)))
                    RowAt(y).Add("TopPipeAcross", x + 0.5f, y + 0.5f);
                else if (plan.Dice.Chance(x, y, 62, 0.16f))
                    RowAt(y).Add(DecorCatalogue.OnTops[plan.Dice.Between(x, y, 63, 0, DecorCatalogue.OnTops.Length - 1)], x + 0.5f, y + 0.5f);
            }
        }
    }

    private bool IsWideTop(int x, int y)
    {
        for (var dy = -1; dy <= 1; dy++)
        {
            for (var dx = -1; dx <= 1; dx++)
            {
                if (!Stays(x + dx, y + dy))
                    return false;
            }
        }
        return true;
    }
}
