namespace NightShift.Game;

/// <summary>
/// Joins the tops of all walls into one surface with a rounded rim. A front face lifts the near edge of a top,
/// and the top reaches a little into the room behind, so edges do not follow the grid: each column of tiles is cut
/// into slices at every height where this column or one beside it begins or ends, and each slice gets its pictures.
/// </summary>
public sealed class WallTops
{
    /// <summary>Height of a front face, in tiles.</summary>
    public const float Face = 0.95f;

    /// <summary>How far a top reaches into the tile behind: the feet of someone in its middle stay in sight.</summary>
    public const float Overhang = 0.25f;

    /// <summary>Width of the rim in the drawing.</summary>
    private const float Band = 0.15f;

    private const float Tiny = 0.001f;

    private readonly ShipPlan mPlan;
    private readonly Func<int, PieceMesh> mMeshOfRow;
    private readonly Func<int, int, bool> mIsWall;
    private readonly List<(float From, float To)>[] mSpans;

    // They reach into the columns beside them, so they come last.
    private readonly List<(PieceMesh Mesh, string Picture, float X, float Y)> mInnerCorners = [];

    /// <param name="isWall">Which tiles have a top, if not the walls of the plan.</param>
    public WallTops(ShipPlan plan, Func<int, PieceMesh> meshOfRow, Func<int, int, bool>? isWall = null)
    {
        mIsWall = isWall ?? plan.IsWall;
        mPlan = plan;
        mMeshOfRow = meshOfRow;
        mSpans = new List<(float, float)>[plan.Columns];
        for (var x = 0; x < plan.Columns; x++)
            mSpans[x] = FindSpans(x);
    }

    public void Lay()
    {
        for (var x = 0; x < mPlan.Columns; x++)
        {
            foreach (var span in mSpans[x])
                LayColumn(x, span.From, span.To);
        }
        foreach (var (mesh, picture, x, y) in mInnerCorners)
            mesh.Add(picture, x, y);
    }

    private List<(float From, float To)> FindSpans(int x)
    {
        var spans = new List<(float From, float To)>();
        for (var y = 0; y < mPlan.Rows; y++)
        {
            if (!mIsWall(x, y))
                continue;
            var from = mIsWall(x, y - 1) ? y : y + Face;
            var to = mIsWall(x, y + 1) ? y + 1 : y + 1 + Overhang;
            if (spans.Count > 0 && MathF.Abs(spans[^1].To - from) < Tiny)
                spans[^1] = (spans[^1].From, to);
            else
                spans.Add((from, to));
        }
        return spans;
    }

    private bool IsTop(int x, float y)
    {
        if (x < 0 || x >= mPlan.Columns)
            return false;
        foreach (var (from, to) in mSpans[x])
        {
            if (y > from && y < to)
                return true;
        }
        return false;
    }

    private void LayColumn(int x, float from, float to)
    {
        var cuts = new List<float> { from, to };
        for (var y = (int)from + 1; y < to; y++)
            cuts.Add(y);
        AddCuts(x);
        AddCuts(x - 1);
        AddCuts(x + 1);
        cuts.Sort();
        for (var i = 1; i < cuts.Count; i++)
        {
            if (cuts[i] - cuts[i - 1] > Tiny)
                LaySlice(x, cuts[i - 1], cuts[i], from, to);
        }

        void AddCuts(int column)
        {
            if (column < 0 || column >= mPlan.Columns)
                return;
            foreach (var span in mSpans[column])
            {
                Cut(span.From);
                Cut(span.To);
            }
        }

        void Cut(float end)
        {
            foreach (var y in (ReadOnlySpan<float>)[end - Band, end, end + Band])
            {
                if (y > from && y < to)
                    cuts.Add(y);
            }
        }
    }

    private void LaySlice(int x, float bottom, float top, float from, float to)
    {
        var middle = (bottom + top) / 2;
        var edge = middle < from + Band ? "S" : middle > to - Band ? "N" : "";
        // The near rim lies on the front face, so both are one surface.
        var mesh = mMeshOfRow(RowOf(x, edge == "S" ? from + Tiny : middle));
        var left = SideOf(x, -1, middle, edge);
        var right = SideOf(x, 1, middle, edge);
        if (left is null && right is null)
        {
            LayMiddle(x, x + 1);
            return;
        }
        LaySide(left, "W", x, x);
        LayMiddle(x + Band, x + 1 - Band);
        LaySide(right, "E", x + 1, x + 1 - Band);

        void LayMiddle(float l, float r)
        {
            var area = new TileArea(l, bottom, r, top);
            if (edge == "")
                mesh.Add(FillOf(x, (int)middle), x + 0.5f, (int)middle + 0.5f, area);
            else
                mesh.Add($"TopEdge{edge}", x + 0.5f, edge == "N" ? to : from + Band, area);
        }

        void LaySide(SideKind? kind, string side, float rim, float start)
        {
            var area = new TileArea(start, bottom, start + Band, top);
            switch (kind)
            {
                case SideKind.Edge when edge == "":
                    mesh.Add($"TopEdge{side}", start, middle, area);
                    break;
                case SideKind.Edge:
                    mesh.Add($"TopCorner{edge}{side}", start, edge == "N" ? to : from + Band, area);
                    break;
                case SideKind.InnerNear or SideKind.InnerFar:
                    // Fills the whole corner, and rounds the floor beyond it. It joins the rim beside it, so the nearer row draws it.
                    var beside = x + (side == "W" ? -1 : 1);
                    var end = EndBeside(beside, middle, kind == SideKind.InnerFar);
                    var nearer = mMeshOfRow(Math.Min(RowOf(x, middle), RowOf(beside, middle)));
                    mInnerCorners.Add((nearer, $"TopInner{(kind == SideKind.InnerFar ? "N" : "S")}{side}", rim, end));
                    break;
                default:
                    LayMiddle(start, start + Band);
                    break;
            }
        }
    }

    // The part of a top that reaches over the floor behind belongs to the row in front.
    private int RowOf(int x, float y) => mIsWall(x, (int)y) ? (int)y : (int)y - 1;

    private enum SideKind
    {
        Edge,
        InnerNear,
        InnerFar,
    }

    /// <summary>None where the surface simply goes on.</summary>
    private SideKind? SideOf(int x, int dx, float middle, string edge)
    {
        if (!IsTop(x + dx, middle))
            return SideKind.Edge;
        if (edge != "")
            return null;
        if (!IsTop(x + dx, middle + Band))
            return SideKind.InnerFar;
        return IsTop(x + dx, middle - Band) ? null : SideKind.InnerNear;
    }

    private float EndBeside(int x, float y, bool above)
    {
        foreach (var (from, to) in mSpans[x])
        {
            if (y > from && y < to)
                return above ? to : from;
        }
        return y;
    }

    private string FillOf(int x, int row) => mPlan.Dice.Chance(x, row, 50, 0.16f) ? "TopFill2" : "TopFill1";
}
