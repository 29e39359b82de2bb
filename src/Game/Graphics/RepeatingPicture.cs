using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Lays the picture of a mesh side by side, each copy in the same size however large the mesh is made.
/// A drawing needs the shader "Effects/Repeat" for that.
/// </summary>
public class RepeatingPicture : Component
{
    /// <summary>Of one copy, in world units.</summary>
    public Vector2 Size = Vector2.One;

    private Renderer? mRenderer;

    protected override void OnCreated() => mRenderer = GetComponent<Renderer>();

    protected override void OnLateFrame()
    {
        if (mRenderer != null && mRenderer.SharedMaterial is { } material)
            material.MainTextureScale = mRenderer.Bounds.Size.ToVector2() / Size;
    }
}
