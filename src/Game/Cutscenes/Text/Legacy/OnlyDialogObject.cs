using System.Numerics;

namespace NightShift.Game;

/// <summary>Somebody who is nothing but an outline for a speech bubble to point at.</summary>
public class OnlyDialogObject : LogicComponent
{
    public Vector2 GraphicsSize;

    public Vector3 GetGraphicsWorldPosition(OrientationGraphics aOrientation = OrientationGraphics.Center) =>
        Transform.Position + GetRelativeByOrientation(aOrientation);

    public Vector3 GetGraphicsRelativePosition(OrientationGraphics aOrientation = OrientationGraphics.Center) =>
        GetRelativeByOrientation(aOrientation);

    public Vector3 GetRelativeByOrientation(OrientationGraphics aOrientation)
    {
        var (x, y) = aOrientation.Signs();
        return new Vector3(GraphicsSize.X * x, GraphicsSize.Y * y, 0) / 2;
    }
}
