using System.Numerics;

namespace NightShift.Engine;

/// <summary>Shows a mesh with a material, from both sides.</summary>
public sealed class MeshRenderer : Renderer
{
    private Mesh? mMesh;
    private bool mHasOwnMesh;

    /// <summary>The mesh as it is, perhaps used by others too.</summary>
    public Mesh? SharedMesh
    {
        get => mMesh;
        set
        {
            mMesh = value;
            mHasOwnMesh = false;
        }
    }

    /// <summary>A mesh of this object alone, to be edited: the first access copies the shared one.</summary>
    public Mesh Mesh
    {
        get
        {
            if (!mHasOwnMesh)
                mMesh = mMesh is null ? new Mesh() : new Mesh(mMesh);
            mHasOwnMesh = true;
            return mMesh!;
        }
        set => SharedMesh = value;
    }

    protected override Bounds LocalBounds => mMesh?.Bounds ?? default;

    /// <summary>A mesh may carry its depth in its vertices.</summary>
    internal override float SortDepth => base.SortDepth + LocalBounds.Center.Z * Transform.World.M33;

    public override void Draw(DrawList list)
    {
        if (mMesh is not { Vertices.Length: > 0 } mesh || SharedMaterial is not { } material)
            return;
        var corners = list.AddTriangles(material, material.MainTexture, mesh.Vertices.Length, mesh.Triangles);
        var world = Transform.World;
        var color = ColorOf(material);
        var (offset, scale) = (material.MainTextureOffset, material.MainTextureScale);
        for (var i = 0; i < corners.Length; i++)
        {
            var uv = i < mesh.TextureCoordinates.Length ? mesh.TextureCoordinates[i] * scale + offset : default;
            corners[i] = new Vertex
            {
                Position = Vector3.Transform(mesh.Vertices[i], world),
                Uv = new Vector2(uv.X, 1 - uv.Y),
                Color = Pack(i < mesh.Colors.Length ? color * mesh.Colors[i] : color),
                Frame = Vertex.WholePicture,
            };
        }
    }
}
