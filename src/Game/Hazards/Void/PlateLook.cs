using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A tile's plate as loose pieces show it: whole while it grows back, broken while it flies.</summary>
public sealed record PlateLook(MeshRenderer Laid, Mesh Whole, Mesh Broken, Mesh? Underside)
{
    /// <summary>Infrared gives the ship other materials after the plates were found.</summary>
    public Material? Material => Laid.SharedMaterial;

    /// <summary>Without a broken shape it flies whole.</summary>
    public static PlateLook Of(MeshRenderer laid, Mesh mesh, Mesh? shape)
    {
        // As it is laid, it carries the depth of the floor in its corners.
        var whole = new Mesh(mesh) { Vertices = Array.ConvertAll(mesh.Vertices, static corner => corner with { Z = 0 }) };
        return shape is null
            ? new PlateLook(laid, whole, whole, null)
            : new PlateLook(laid, whole, BrokenPlates.Cut(shape, whole), BrokenPlates.UndersideOf(shape));
    }
}
