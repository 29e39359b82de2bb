namespace NightShift.Game;

/// <summary>What a designer sets on a piece of scenery.</summary>
public sealed class CConfigureGraphics
{
    public GraphicsZ GraphicsZ = GraphicsZ.CASCO_0;
    public bool ReverseX;
    public bool ReverseY;

    /// <summary>Share of the picture that is cut away, and the side that stays.</summary>
    public float TruncatePerc;
    public OrientationBasic TruncateFrom = OrientationBasic.Left;

    public bool StartsDisabled;

    public bool EnableRotation;
    public float RotationSpeed = 1;
    public bool RotateLeft;

    /// <summary>Drifts in a straight line and comes back on the other side of the level.</summary>
    public bool EnableDisplacement;
    public float DisplacementSpeed = 1;

    /// <summary>In degrees: 0 is up, 90 right.</summary>
    public float DisplacementAngle = 45;

    /// <summary>Starts each round faster and slows down.</summary>
    public bool HasStartSpeed;
    public float DisplacementStartSpeed = 1;
    public float DisplacementStartSpeedDisacceleration = 1;

    /// <summary>Fades with the camera's distance and zoom; an axis with a distance of 0 doesn't count.</summary>
    public bool UseCameraLightController;
    public float distanceFactorX = 1500;
    public float distanceFactorY = 1500;
    public float distanceFactorTransitionX = 500;
    public float distanceFactorTransitionY = 500;

    /// <summary>Shows near the camera; otherwise far from it.</summary>
    public bool showWhenNear = true;

    /// <summary>Scripts fade it in and out.</summary>
    public bool UseCutsceneLightController;
    public bool startsHidden;

    /// <summary>Shafts of light that move over the first two pictures.</summary>
    public bool UseUnderwaterEffect;
    public float UnderwaterWaveFactor = 1;
    public float UnderwaterMovementFactor = 1;
}
