using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Two fingers made by the mouse: they open and close with the wheel, or follow the mouse while the right button is held.
/// </summary>
public static class MousePinch
{
    private const int LeftFinger = 1;
    private const int RightFinger = 2;
    private const float InchesAtRest = 1.5f;
    private const float InchesPerNotch = 0.5f;
    private const float LeastInches = 0.25f;
    private const float InchesPerFrame = 0.06f;
    private const int RestFrames = 8;

    private static Vector2 sCenter;
    private static float sInches;
    private static float sWantedInches;
    private static int sRest;
    private static bool sIsDown;
    private static bool sIsDragged;

    /// <summary>Switch it off where the two fingers would only press things. A pinch that is under way goes to its end.</summary>
    public static bool IsAllowed { get; set; } = true;

    /// <summary>Switch it off where the wheel has a meaning of its own.</summary>
    public static bool FollowsWheel { get; set; } = true;

    /// <summary>The fingers on the screen are these two, also in the frame in which they lift.</summary>
    public static bool IsUnderWay { get; private set; }

    /// <summary>Away from the player opens the fingers, towards the player closes them.</summary>
    internal static void TurnWheel(float notches)
    {
        if (notches == 0 || sIsDragged || !IsAllowed || !FollowsWheel)
            return;
        Start();
        sWantedInches = Math.Max(LeastInches, sWantedInches + notches * InchesPerNotch);
        sRest = RestFrames;
    }

    /// <summary>The right button went down: from now on the distance to this place opens the fingers.</summary>
    public static void StartDrag()
    {
        if (!IsAllowed)
            return;
        Start();
        sIsDragged = true;
    }

    public static void EndDrag()
    {
        sIsDragged = false;
        sRest = 0;
    }

    internal static void Stop()
    {
        sIsDragged = sIsDown = IsUnderWay = false;
        sRest = 0;
    }

    internal static void Advance()
    {
        IsUnderWay = sIsDown;
        if (!sIsDown)
            return;
        if (sIsDragged)
            sInches = sWantedInches = Math.Max(LeastInches, InchesAtRest + (Input.MousePosition.Y - sCenter.Y) * 2 / Screen.Dpi);
        else if (sInches != sWantedInches)
            sInches += Math.Clamp(sWantedInches - sInches, -InchesPerFrame, InchesPerFrame);
        else if (--sRest < 0)
        {
            sIsDown = false;
            Input.ReleaseFinger(LeftFinger, sCenter - Reach);
            Input.ReleaseFinger(RightFinger, sCenter + Reach);
            return;
        }
        Input.MoveFinger(LeftFinger, sCenter - Reach);
        Input.MoveFinger(RightFinger, sCenter + Reach);
    }

    private static Vector2 Reach => new(sInches * Screen.Dpi / 2, 0);

    private static void Start()
    {
        if (sIsDown)
            return;
        sIsDown = true;
        sCenter = Input.MousePosition;
        sInches = sWantedInches = InchesAtRest;
        Input.PressFinger(LeftFinger, sCenter - Reach);
        Input.PressFinger(RightFinger, sCenter + Reach);
    }
}
