using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Raises the walls: front faces with what hangs on them, and tops. Each row of the grid is a surface of its own,
/// so that someone behind a wall is hidden by it and someone in front covers it.
/// </summary>
public sealed class WallDressing(ShipPlan plan, SpriteAtlas atlas, TileMapGame map)
{
    // A face goes on behind the rounded corners of the top.
    private const float FaceEnd = WallTops.Face + 0.12f;

    private static readonly int[] sFaces = [60, 12, 10, 12, 6];

    private readonly PieceMesh?[] mRows = new PieceMesh?[plan.Rows];

    public void Raise(WallDecor decor)
    {
        for (var y = 1; y < plan.Rows; y++)
        {
            for (var x = 0; x < plan.Columns; x++)
            {
                if (plan.IsWall(x, y) && !plan.IsWall(x, y - 1))
                    RaiseFace(x, y);
            }
        }
        for (var x = 0; x < plan.Columns; x++)
            RaiseHull(x);
        foreach (var (picture, x, y) in decor.Hung)
            RowAt(y).Add(picture, x, y + 0.5f);
        new WallTops(plan, RowAt).Lay();
        ClutterTops();
        for (var y = 0; y < plan.Rows; y++)
            mRows[y]?.Show($"Walls{y}", Tile.GetFloorZ(map, new(0, y), 0) + 0.0001f);
    }

    private PieceMesh RowAt(int y) => mRows[y] ??= new(atlas, map);

    private void RaiseFace(int x, int y)
    {
        var look = plan.IsSpace(x, y - 1) ? "Hull" : plan.ThemeAt(x, y - 1).ToString();
        var face = plan.IsTaken(x, y) ? 0 : plan.Dice.Pick(x, y, 60, sFaces); // plain behind things
        var area = new TileArea(x, y, x + 1, y + FaceEnd);
        RowAt(y).Add($"Wall{look}{face + 1}", x + 0.5f, y + 0.5f, area);
        if (!plan.IsWall(x - 1, y))
            RowAt(y).Add("WallEnd", x + 0.5f, y + 0.5f, area);
        if (!plan.IsWall(x + 1, y))
            RowAt(y).Add("WallEnd", x + 0.5f, y + 0.5f, area, mirrored: true);
    }

    // The near side of the ship, below the grid.
    private void RaiseHull(int x) =>
        RowAt(0).Add($"WallHull{plan.Dice.Pick(x, -1, 60, sFaces) + 1}", x + 0.5f, 0.5f - WallTops.Face, TileArea.Everywhere);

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
                if (!plan.IsWall(x + dx, y + dy))
                    return false;
            }
        }
        return true;
    }
}
