using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A tile's plate as loose pieces show it: whole while it grows back, broken while it flies.</summary>
public sealed record PlateLook(Material Material, Mesh Whole, Mesh Broken, Mesh? Underside)
{
    /// <summary>Without a broken shape it flies whole.</summary>
    public static PlateLook Of(Mesh laid, Material material, Mesh? shape)
    {
        // As it is laid, it carries the depth of the floor in its corners.
        var whole = new Mesh(laid) { Vertices = Array.ConvertAll(laid.Vertices, static corner => corner with { Z = 0 }) };
        return shape is null
            ? new PlateLook(material, whole, whole, null)
            : new PlateLook(material, whole, BrokenPlates.Cut(shape, whole), BrokenPlates.UndersideOf(shape));
    }
}
