/*
 * Keeps a vertex buffer and an index buffer on the graphics card, with one vertex array for each
 * page of vertices. Fill must run first: it makes larger buffers through Dispose and Create when
 * the list has outgrown them, then copies the list in. UsePage then selects the array whose page
 * is to be drawn.
 */
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>The graphics card's room for the triangles of one draw list, refilled every time.</summary>
internal sealed unsafe class GpuBuffers : IDisposable
{
    private const int ShortType = 0x1403;

    /// <summary>
    /// Indices have 16 bits and reach only 65,536 vertices, so array p starts reading at vertex p *
    /// PageSize.
    /// </summary>
    private readonly List<uint> mArrays = [];
    private uint mVertices;
    private uint mIndices;
    private int mVertexRoom;
    private int mIndexRoom;

    internal void Fill(DrawList list)
    {
        if (mVertexRoom < list.Vertices.Length || mIndexRoom < list.Indices.Length)
        {
            Dispose();
            // Powers of two spare a growing list from new buffers each time: 1,500 vertices get
            // room for 2,048. Both buffers are remade even if only one was too small.
            mVertexRoom = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)list.Vertices.Length);
            mIndexRoom = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)list.Indices.Length);
            Create();
        }
        // Otherwise the array in use would take these indices for its own.
        Rlgl.DisableVertexArray();
        fixed (Vertex* vertices = list.Vertices)
            Rlgl.UpdateVertexBuffer(mVertices, vertices, list.Vertices.Length * sizeof(Vertex), 0);
        fixed (ushort* indices = list.Indices)
            Rlgl.UpdateVertexBufferElements(mIndices, indices, list.Indices.Length * sizeof(ushort), 0);
    }

    /// <summary>Indices count from the first vertex of a page.</summary>
    internal void UsePage(int page) => Rlgl.EnableVertexArray(mArrays[page]);

    public void Dispose()
    {
        foreach (var array in mArrays)
            Rlgl.UnloadVertexArray(array);
        mArrays.Clear();
        // 0 means that no buffers exist, so a second call does nothing. Fill relies on the ids and
        // the list being reset before Create.
        if (mVertices == 0)
            return;
        Rlgl.UnloadVertexBuffer(mVertices);
        Rlgl.UnloadVertexBuffer(mIndices);
        mVertices = mIndices = 0;
    }

    private void Create()
    {
        for (var first = 0; first < mVertexRoom; first += DrawList.PageSize)
        {
            var array = Rlgl.LoadVertexArray();
            mArrays.Add(array);
            Rlgl.EnableVertexArray(array);
            if (first == 0)
            {
                // Null only reserves the room. All pages share these two buffers, so they are made
                // once.
                mVertices = Rlgl.LoadVertexBuffer(null, mVertexRoom * sizeof(Vertex), true);
                mIndices = Rlgl.LoadVertexBufferElement(null, mIndexRoom * sizeof(ushort), true);
            }
            Rlgl.EnableVertexBuffer(mVertices);
            // A vertex array remembers its own index buffer, so it must be bound for each page.
            Rlgl.EnableVertexBufferElement(mIndices);
            var start = first * sizeof(Vertex);
            // The offsets must match the layout of Vertex, and the indices the locations in
            // GpuShader's VertexCode: place at byte 0, picture place at 12, colour at 20, reach at
            // 24, frame at 28.
            SetAttribute(0, 3, Rlgl.FLOAT, false, start);
            SetAttribute(1, 2, Rlgl.FLOAT, false, start + 12);
            SetAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, start + 20);
            SetAttribute(3, 1, Rlgl.FLOAT, false, start + 24);
            SetAttribute(4, 4, ShortType, true, start + 28);
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>
    /// With isPart, whole numbers arrive as parts of their range: a byte of 51 becomes 0.2. The
    /// settings go to the array enabled at the time.
    /// </summary>
    private static void SetAttribute(uint index, int parts, int type, bool isPart, int offset)
    {
        Rlgl.SetVertexAttribute(index, parts, type, isPart, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }
}
