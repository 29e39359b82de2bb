/*
 * Collects the vertices and indices of surfaces and forms calls by reordering the indices alone;
 * the vertices stay where they were put. Clear starts a round, Add lets a renderer put in its
 * surfaces through AddQuads or AddTriangles, and Finish, called once a round, chains the pieces
 * into calls and writes out their indices. Surfaces must come in from far to near, since the order
 * of adding counts as the order of drawing.
 */
using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// All surfaces one camera sees, from far to near, as triangles grouped into as few calls as possible.
/// A surface joins an earlier call when nothing drawn in between lies over it.
/// </summary>
public sealed class DrawList
{
    // Vertices are addressed with 16 bits by the graphics card: more of them start a new page.
    internal const int PageSize = 65536;
    /// <summary>
    /// Bounds the work of Assign for each piece: a fitting call further back than this is not
    /// found, and the piece opens a new one.
    /// </summary>
    private const int MostCallsSearched = 48;

    private Vertex[] mVertices = new Vertex[4096];
    private ushort[] mIndices = new ushort[8192];
    private ushort[] mOrdered = new ushort[8192];
    private Piece[] mPieces = new Piece[1024];
    private readonly List<Call> mCalls = [];
    /// <summary>
    /// The place of the next vertex, not the number in use: it also counts those skipped at the end
    /// of a page.
    /// </summary>
    private int mVertexCount;
    private int mIndexCount;
    private int mPieceCount;

    public ReadOnlySpan<Vertex> Vertices => mVertices.AsSpan(0, mVertexCount);

    /// <summary>Three a triangle, counted from the first vertex of the call's page. Valid after <see cref="Finish"/>.</summary>
    public ReadOnlySpan<ushort> Indices => mOrdered.AsSpan(0, mIndexCount);

    public IReadOnlyList<Call> Calls => mCalls;

    public void Clear()
    {
        mVertexCount = mIndexCount = mPieceCount = 0;
        mCalls.Clear();
    }

    /// <summary>The surfaces of a renderer, as far as its cut lets them show.</summary>
    public void Add(Renderer renderer)
    {
        var first = mVertexCount;
        renderer.Draw(this);
        if (renderer.Cut is var (bottom, top))
            Cut(first, Vector3.UnitY, bottom, top);
        if (renderer.CutSides is var (left, right))
            Cut(first, Vector3.UnitX, left, right);
    }

    /// <summary>Room for quads; the caller fills in four corners each, in the order of going round.</summary>
    public Span<Vertex> AddQuads(Material material, Texture? texture, int count)
    {
        var vertices = AddSurface(material, texture, count * 4, count * 6, out var first, out var indices);
        for (int i = 0, corner = first; i < indices.Length; i += 6, corner += 4)
        {
            indices[i] = (ushort)corner;
            indices[i + 1] = (ushort)(corner + 1);
            indices[i + 2] = (ushort)(corner + 2);
            indices[i + 3] = (ushort)corner;
            indices[i + 4] = (ushort)(corner + 2);
            indices[i + 5] = (ushort)(corner + 3);
        }
        return vertices;
    }

    public Span<Vertex> AddTriangles(Material material, Texture? texture, int vertexCount, ReadOnlySpan<int> corners)
    {
        var vertices = AddSurface(material, texture, vertexCount, corners.Length, out var first, out var indices);
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(first + corners[i]);
        return vertices;
    }

    /// <summary>
    /// Reserves room for one piece. The spans point into the shared arrays, which a later surface
    /// may replace when they grow, so they must be filled before the next one is added. They can
    /// still hold values of an earlier round.
    /// </summary>
    private Span<Vertex> AddSurface(Material material, Texture? texture, int vertexCount, int indexCount, out int first, out Span<ushort> indices)
    {
        if (vertexCount > PageSize)
            throw new ArgumentException($"A surface has at most {PageSize} corners.");
        // A surface may not straddle two pages. With 65530 vertices in and 8 to add, the last
        // would be number 65537, on page 1, so the surface starts at 65536 and six places stay
        // unused.
        if (mVertexCount / PageSize != (mVertexCount + vertexCount - 1) / PageSize)
            mVertexCount = (mVertexCount / PageSize + 1) * PageSize;
        Grow(ref mVertices, mVertexCount + vertexCount);
        Grow(ref mIndices, mIndexCount + indexCount);
        Grow(ref mPieces, mPieceCount + 1);
        mPieces[mPieceCount++] = new Piece
        {
            Material = material,
            Texture = texture ?? Texture.White,
            FirstVertex = mVertexCount,
            VertexCount = vertexCount,
            FirstIndex = mIndexCount,
            IndexCount = indexCount,
            Next = -1,
        };
        first = mVertexCount % PageSize;
        indices = mIndices.AsSpan(mIndexCount, indexCount);
        var vertices = mVertices.AsSpan(mVertexCount, vertexCount);
        mVertexCount += vertexCount;
        mIndexCount += indexCount;
        return vertices;
    }

    /// <summary>Cuts the upright rectangles from that vertex on to a band across that axis; their pictures keep their place.</summary>
    private void Cut(int firstVertex, Vector3 axis, float least, float most)
    {
        Span<Vertex> whole = stackalloc Vertex[4];
        for (var first = firstVertex; first + 4 <= mVertexCount; first += 4)
        {
            var corners = mVertices.AsSpan(first, 4);
            // The corners move one by one, so each looks for its partner in a copy that still has
            // the old places.
            corners.CopyTo(whole);
            foreach (ref var corner in corners)
            {
                var place = Vector3.Dot(corner.Position, axis);
                var kept = Math.Clamp(place, least, most);
                if (kept == place)
                    continue;
                // For a side from 0 to 10 and a band from 2 to 10, the corner at 0 moves to 2 and
                // its picture coordinate goes 0.2 of the way to the other end. A rectangle wholly
                // outside the band ends up flat on the band's edge.
                var other = OtherEndOfSide(whole, corner.Position, axis);
                var length = Vector3.Dot(other.Position, axis) - place;
                if (length != 0)
                    corner.Uv = Vector2.Lerp(corner.Uv, other.Uv, Math.Clamp((kept - place) / length, 0, 1));
                corner.Position += axis * (kept - place);
            }
        }
    }

    /// <summary>The corner that lies straight along the axis from that place.</summary>
    private static Vertex OtherEndOfSide(ReadOnlySpan<Vertex> corners, Vector3 place, Vector3 axis)
    {
        var (best, most) = (corners[0], float.MinValue);
        foreach (var corner in corners)
        {
            var way = Vector3.Abs(corner.Position - place);
            // Distance along the axis minus distance across it. In a rectangle 10 wide and 4 high,
            // with the axis upright, the corner itself scores 0, the one above or below it 4, the
            // one beside it -10 and the diagonal one -6.
            var straightness = 2 * Vector3.Dot(way, axis) - way.X - way.Y;
            if (straightness > most)
                (best, most) = (corner, straightness);
        }
        return best;
    }

    /// <summary>Once all surfaces are in: forms the calls.</summary>
    public void Finish()
    {
        for (var i = 0; i < mPieceCount; i++)
            Assign(i);
        if (mOrdered.Length < mIndexCount)
            mOrdered = new ushort[mIndices.Length];
        var written = 0;
        for (var i = 0; i < mCalls.Count; i++)
        {
            var call = mCalls[i];
            var first = written;
            for (var piece = call.FirstPiece; piece >= 0; piece = mPieces[piece].Next)
            {
                ref var source = ref mPieces[piece];
                mIndices.AsSpan(source.FirstIndex, source.IndexCount).CopyTo(mOrdered.AsSpan(written));
                written += source.IndexCount;
            }
            mCalls[i] = call with { FirstIndex = first, IndexCount = written - first };
        }
    }

    /// <summary>
    /// Walks back from the newest call. To join an earlier call is to be drawn before the calls
    /// after it, so the walk ends at the first one the piece overlaps. The match is tested before
    /// the overlap because within its own call the piece still comes last.
    /// </summary>
    private void Assign(int index)
    {
        ref var piece = ref mPieces[index];
        var (min, max) = Extent(piece);
        // Materials without parameters of their own count as equal, so their surfaces can share a
        // call if shader, texture and page agree.
        var material = piece.Material.HasOwnParameters ? piece.Material : null;
        var page = piece.FirstVertex / PageSize;
        for (int i = mCalls.Count - 1, last = Math.Max(0, mCalls.Count - MostCallsSearched); i >= last; i--)
        {
            var call = mCalls[i];
            if (call.Page == page && ReferenceEquals(call.Texture, piece.Texture) &&
                ReferenceEquals(call.Shader, piece.Material.Shader) && ReferenceEquals(call.Material, material))
            {
                mPieces[call.LastPiece].Next = index;
                mCalls[i] = call with { LastPiece = index, Min = Vector2.Min(call.Min, min), Max = Vector2.Max(call.Max, max) };
                return;
            }
            // Boxes that only touch, such as 0 to 10 and 10 to 20, do not overlap. A call's box
            // spans all its pieces and may cover empty space, which can cost an extra call but not
            // the right order.
            if (min.X < call.Max.X && max.X > call.Min.X && min.Y < call.Max.Y && max.Y > call.Min.Y)
                break;
        }
        mCalls.Add(new Call(piece.Material.Shader, piece.Texture, material, page, min, max, index, index, 0, 0));
    }

    private (Vector2 Min, Vector2 Max) Extent(in Piece piece)
    {
        // Stays inside out for a piece without vertices, which then overlaps nothing and leaves
        // the box of a call as it is.
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var vertex in mVertices.AsSpan(piece.FirstVertex, piece.VertexCount))
        {
            var place = new Vector2(vertex.Position.X, vertex.Position.Y);
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }
        return (min, max);
    }

    private static void Grow<T>(ref T[] array, int needed)
    {
        if (array.Length < needed)
            Array.Resize(ref array, Math.Max(needed, array.Length * 2));
    }

    /// <summary>Triangles that go to the graphics card together.</summary>
    public readonly record struct Call(
        Shader Shader, Texture Texture, Material? Material, int Page, Vector2 Min, Vector2 Max,
        int FirstPiece, int LastPiece, int FirstIndex, int IndexCount);

    /// <summary>
    /// A surface, and a link in the chain of its call: Next is the index of the piece drawn after
    /// it, -1 at the end.
    /// </summary>
    private struct Piece
    {
        public Material Material;
        public Texture Texture;
        public int FirstVertex, VertexCount, FirstIndex, IndexCount, Next;
    }
}
