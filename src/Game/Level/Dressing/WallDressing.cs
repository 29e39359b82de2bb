using System.Numerics;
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

    private static readonly int[] sFaces = [60, 25, 15];

    private readonly PieceMesh?[] mRows = new PieceMesh?[plan.Rows];
    private readonly PieceMesh?[] mBehindFaces = new PieceMesh?[plan.Rows];
    private readonly PieceMesh?[] mClutter = new PieceMesh?[plan.Rows];
    private readonly WallMass mMass = new(plan);

    /// <summary>The tint of what is added to a row from now on.</summary>
    private Func<Vector2, Color>? mTint;

    public void Raise(IEnumerable<(string Picture, float X, int Y)> hung, List<TilePos> rimLamps, ShipLight light)
    {
        RaiseFaces();
        foreach (var x in Enumerable.Range(0, plan.Columns).Where(x => plan.IsWall(x, 0)))
            RaiseHull(x);
        foreach (var (picture, x, y) in hung)
        {
            mTint = DecorCatalogue.Glows(picture) ? null : place => light.OfHungDecor(place with { Y = y + 0.5f });
            RowAt(y).Add(picture, x, y + 0.5f);
        }
        mTint = mMass.TintOfTop;
        new WallTops(plan, RowAt, Stays).Lay();
        mMass.Clutter(y => mClutter[y] ??= new(walls, plan.Map) { Tint = mMass.TintOfClutter });
        mTint = _ => Color.Lerp(MoodColours.Of(plan.Mood).Lamp, Color.White, 0.4f);
        foreach (var (x, y) in rimLamps)
        {
            if (!plan.BehindButtons.Contains(new(x, y - 1)))
                RowAt(y - 1).Add("RimLamp", x + 0.5f, y + 0.17f);
        }
        for (var y = 0; y < plan.Rows; y++)
        {
            mBehindFaces[y]?.Show($"Faces{y}", ShipDepths.BehindFaces(plan.Map, y));
            mRows[y]?.Show($"Walls{y}", ShipDepths.Walls(plan.Map, y));
            if (mClutter[y]?.Show($"Clutter{y}", ShipDepths.Clutter(plan.Map, y)) is { } clutter)
                SpareDecor.Mark(clutter, EPerformance.DisableIfNotMedium);
        }
        CoverGaps();
    }

    private PieceMesh RowAt(int y)
    {
        var row = mRows[y] ??= new(walls, plan.Map);
        row.Tint = mTint;
        return row;
    }

    private PieceMesh BehindFaces(int y) => mBehindFaces[y] ??= new(faces, plan.Map, materials.DryFace);

    private bool Stays(int x, int y) => plan.IsWall(x, y) && !plan.CanBreak(x, y);

    private bool HasFace(int x, int y) => plan.IsWall(x, y) && !plan.IsWall(x, y - 1);

    private void RaiseFaces()
    {
        var cells = new CellSheet(faces, plan, 1, materials.DryFace, materials.Face);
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
        var theme = plan.ThemeAt(x, y - 1);
        var isHull = !plan.IsFloor(x, y - 1) || (plan.Mood, theme) is (ShipMood.Cold, ShipTheme.Corridor);
        var face = plan.IsTaken(x, y) ? 0 : plan.Dice.Pick(x, y, 60, sFaces); // plain behind things
        return $"Wall{(isHull ? "Hull" : theme)}{face + 1}";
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
        new WallTops(plan, y => whole[y] ??= new(walls, plan.Map, ShipMaterials.Top) { Tint = mMass.TintOfTop }).Lay();
        foreach (var (x, y) in covered)
        {
            if (plan.CanBreak(x, y) && whole[y] is { } wall)
            {
                wall.Tint = null;
                wall.Add(HasFace(x, y) ? "PaneFace" : "PaneTop", x + 0.5f, y + 0.5f);
            }
            // The top of a wall below reaches into the gap.
            var row = plan.CanBreak(x, y) && plan.IsWall(x, y - 1) ? y - 1 : y;
            whole[y]?.Within(new(x, y, x + 1, y + 2)).ShowAsPaintings(new(x, y), isFloor: false, ShipDepths.OverGap(plan.Map, row));
            // Behind the gap a face will show, whose rim reaches into the next row.
            if (plan.CanBreak(x, y - 1) && plan.IsWall(x, y + 1))
                whole[y + 1]?.Within(new(x, y + 1, x + 1, y + 1.2f)).ShowAsPaintings(new(x, y), false, ShipDepths.OverGap(plan.Map, y));
        }
    }
}
