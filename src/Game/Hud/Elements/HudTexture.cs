/*
 * Sizes a HUD element by the bounds of its renderer's shared mesh, and measures it again whenever
 * that mesh is swapped.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>An element drawn by a mesh with a picture.</summary>
public class HudTexture : HudWithGraphics
{
    private MeshRenderer? meshFilter;

    public override void Initialize()
    {
        // Must precede the base call, which measures the graphic and derives the slide range from
        // its height.
        meshFilter = GetComponent<MeshRenderer>();
        base.Initialize();
    }

    public override void RecalculateGraphicDimensions() =>
        graphicDimensions = meshFilter?.SharedMesh is { } mesh ? mesh.Bounds.Size.ToVector2() : Vector2.One;

    public virtual void SetMesh(Mesh mesh)
    {
        if (meshFilter != null)
            meshFilter.SharedMesh = mesh;
        RecalculateGraphicDimensions();
        RecalculateTransforms();
    }

    public MeshRenderer? GetMesh() => meshFilter;
}
