using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Working scale, turn, cut and mirroring into a quad whose corners run: upper right, upper left, lower left, lower right.
public partial class GraphicsObject
{
    private const int UpperRight = 0;
    private const int LowerLeft = 2;
    private const int TextureUpperRight = 1;
    private const int TextureLowerLeft = 3;

    private static readonly Vector3 sFacing = new(0, 180, 0);

    private void BakeIntoMesh()
    {
        // A sprite keeps its scale and turn.
        if (mGraphicsChildObject.GetComponent<MeshRenderer>() is not { SharedMesh: { } mesh } renderer)
            return;
        BakeScale();
        if (mesh.Vertices.Length != 4)
            return;
        var c = ConfigureGraphics;
        c.TruncatePerc = Math.Clamp(c.TruncatePerc, 0, 1);
        if (mGraphicsChildObject.Transform.LocalAngles != sFacing || Transform.LocalAngles != Vector3.Zero || c.TruncatePerc > 0)
            BakeCorners(renderer.Mesh);
        if (c.ReverseX || c.ReverseY || c.TruncatePerc > 0)
            renderer.Mesh.TextureCoordinates = GetTextureCorners(renderer.Mesh.TextureCoordinates);
    }

    private void BakeScale()
    {
        var own = Transform.LocalScale;
        var child = mGraphicsChildObject.Transform.LocalScale;
        if (own == Vector3.One && child == Vector3.One)
            return;
        ConfigureGraphics.UnderwaterMovementFactor *= own.X * child.X * 0.5f;
        foreach (var layer in Owner.Children)
        {
            var scale = own * layer.Transform.LocalScale;
            layer.Transform.LocalScale = Vector3.One;
            if (layer.GetComponent<MeshRenderer>() is { SharedMesh: not null } renderer)
                renderer.Mesh.Vertices = Array.ConvertAll(
                    renderer.Mesh.Vertices, v => new Vector3(v.X * scale.X, v.Y * scale.Y, v.Z));
        }
        Transform.LocalScale = Vector3.One;
    }

    private void BakeCorners(Mesh mesh)
    {
        var min = mesh.Vertices[LowerLeft];
        var max = mesh.Vertices[UpperRight];
        var center = (min + max) / 2;
        var cut = (max - min) * ConfigureGraphics.TruncatePerc;
        switch (ConfigureGraphics.TruncateFrom)
        {
            case OrientationBasic.Up:
                min.Y += cut.Y;
                break;
            case OrientationBasic.Down:
                max.Y -= cut.Y;
                break;
            case OrientationBasic.Left:
                max.X -= cut.X;
                break;
            case OrientationBasic.Right:
                min.X += cut.X;
                break;
        }
        var isTurned = Transform.LocalAngles != Vector3.Zero;
        var (sin, cos) = MathF.SinCos(-float.DegreesToRadians(
            isTurned ? Transform.LocalAngles.Z : mGraphicsChildObject.Transform.LocalAngles.Z));
        Vector3[] corners = [max, new(min.X, max.Y, 0), min, new(max.X, min.Y, 0)];
        mesh.Vertices = Array.ConvertAll(corners, corner =>
        {
            var (x, y) = (corner.X - center.X, corner.Y - center.Y);
            return new Vector3(center.X + x * cos - y * sin, center.Y + y * cos + x * sin, 0);
        });
        Transform.LocalAngles = Vector3.Zero;
        mGraphicsChildObject.Transform.LocalAngles = sFacing;
    }

    // "Low" and "high" are the picture's own edges: the pictures are laid on turned about.
    private Vector2[] GetTextureCorners(Vector2[] old)
    {
        var c = ConfigureGraphics;
        var low = old[TextureLowerLeft];
        var high = old[TextureUpperRight];
        var cut = (high - low) * c.TruncatePerc;
        switch (c.TruncateFrom)
        {
            case OrientationBasic.Up:
                low.Y += cut.Y;
                break;
            case OrientationBasic.Down:
                high.Y -= cut.Y;
                break;
            case OrientationBasic.Left:
                low.X += cut.X;
                break;
            case OrientationBasic.Right:
                high.X -= cut.X;
                break;
        }
        if (c.ReverseX)
            (low.X, high.X) = (high.X, low.X);
        if (c.ReverseY)
            (low.Y, high.Y) = (high.Y, low.Y);
        return [new(low.X, high.Y), high, new(high.X, low.Y), low];
    }
}
