/*
 * Spins and drifts the child that carries the picture. RecalculateSpeeds scales the configured
 * speeds and derives the direction at level start, and ResetLevel picks the current speed, so both
 * must come before the updates. UpdateGraphics then calls Spin and Drift; Drift moves
 * mBasePosition along with the child, because a scrolling layer is placed from that base
 * afterwards.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Spinning and drifting through space.
public partial class GraphicsObject
{
    /// <summary>This far outside the level it comes back on the other side.</summary>
    private const float WrapMargin = 500;

    private Vector2 mDisplacementWaterDirection;
    private float mCurrentDisplacementSpeed;

    /// <summary>Turns the designer's speeds into world units, in place: only for freshly written ones.</summary>
    public bool RecalculateSpeeds()
    {
        var c = ConfigureGraphics;
        if (c.EnableDisplacement)
        {
            RecalculateDisplacementAngle();
            c.DisplacementSpeed *= DisplacementUnit;
            c.DisplacementStartSpeed *= DisplacementUnit;
            if (c.HasStartSpeed)
                c.DisplacementStartSpeedDisacceleration *= DisaccelerationUnit;
        }
        if (c.EnableRotation)
            c.RotationSpeed *= RotationUnit;
        return c.EnableDisplacement || c.EnableRotation;
    }

    public void RecalculateDisplacementAngle()
    {
        ref var angle = ref ConfigureGraphics.DisplacementAngle;
        // One turn at most is corrected, and the result is written back to the configuration: 400
        // becomes 40, -90 becomes 270.
        if (angle > 360)
            angle -= 360;
        else if (angle < 0)
            angle += 360;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        // Sine goes to X and cosine to Y, so 0 points up and 90 points right.
        mDisplacementWaterDirection = new Vector2(sin, cos);
    }

    public void SetAfterStartSpeedState() => mCurrentDisplacementSpeed = ConfigureGraphics.DisplacementSpeed;

    private void Spin()
    {
        var child = mGraphicsChildObject.Transform;
        var step = ConfigureGraphics.RotationSpeed * Time.Delta;
        child.LocalAngles = new Vector3(0, 180, child.LocalAngles.Z + (ConfigureGraphics.RotateLeft ? -step : step));
    }

    private void Drift()
    {
        var c = ConfigureGraphics;
        // Slows down to the cruising speed and stops there: from 90 to 30 at 10 a second takes six
        // seconds.
        if (c.HasStartSpeed && mCurrentDisplacementSpeed > c.DisplacementSpeed)
            mCurrentDisplacementSpeed = MathF.Max(
                c.DisplacementSpeed, mCurrentDisplacementSpeed - Time.Delta * c.DisplacementStartSpeedDisacceleration);
        var step = new Vector3(mDisplacementWaterDirection * mCurrentDisplacementSpeed * Time.Delta, 0);
        var place = mGraphicsChildObject.Transform.Position + step;
        mBasePosition += step;
        if (mTileMapGame != null)
        {
            var bounds = mTileMapGame.GetBounds();
            if (Wrap(ref place.X, step.X, bounds.leftBound, bounds.rightBound))
                mBasePosition.X = place.X;
            if (Wrap(ref place.Y, step.Y, bounds.bottomBound, bounds.topBound))
                mBasePosition.Y = place.Y;
        }
        mGraphicsChildObject.Transform.Position = place;
    }

    /// <summary>
    /// Only the edge it is heading for counts, so a picture just put at the opposite limit isn't
    /// sent back. With bounds 0 to 1000, one moving right wraps at 1501 to -500.
    /// </summary>
    private static bool Wrap(ref float place, float direction, float low, float high)
    {
        if (direction > 0 && place > high + WrapMargin)
            place = low - WrapMargin;
        else if (direction <= 0 && place < low - WrapMargin)
            place = high + WrapMargin;
        else
            return false;
        return true;
    }
}
