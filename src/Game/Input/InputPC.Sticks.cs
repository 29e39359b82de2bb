using System.Numerics;

namespace NightShift.Game;

// The sticks of the gamepad: how far is meant, and which way.
public sealed partial class InputPC
{
    /// <summary>
    /// How far out a worn stick may rest, where a pushed one is back, and where it is pushed. They lie apart, or one that trembles
    /// would be pushed again and again.
    /// </summary>
    private const float StickAtRest = 0.25f, StickBack = 0.33f, StickDown = 0.66f;

    /// <summary>Cosine of 60 degrees: each way reaches so far aside. So up to 30 degrees it is alone, and at a slant there are two.</summary>
    private const float WidthOfWay = 0.5f;

    /// <summary>
    /// Cosine of 49 degrees: rolled further away from its last push, the stick is pushed anew. A little beyond the middle between two
    /// ways, or one that trembles there would be pushed again and again.
    /// </summary>
    private const float WidthOfPush = 0.66f;

    /// <summary>Where the stick has been pushed in this frame. At a slant that is only one way.</summary>
    private Way? mFlick;

    /// <summary>Where it was last pushed, until it has left that side.</summary>
    private Way? mLastFlick;

    private static bool IsPushed(Vector2 stick, Way way) =>
        stick.Length() > StickDown && Vector2.Dot(stick, way.Stick) > WidthOfWay * stick.Length();

    /// <summary>In a menu either stick will do.</summary>
    private Vector2 MenuStick => mPad.LeftStick.Length() > mPad.RightStick.Length() ? mPad.LeftStick : mPad.RightStick;

    // Rolled on to another side it is pushed again, though it has not been back.
    private void ReadFlick()
    {
        var stick = mGameManager.IsMenuState() ? MenuStick : mPad.LeftStick;
        mFlick = null;
        if (mLastFlick is not null && stick.Length() > StickBack && Vector2.Dot(stick, mLastFlick.Stick) > WidthOfPush * stick.Length())
            return;
        var most = 0f;
        foreach (var way in sWays)
        {
            if (stick.Length() > StickDown && Vector2.Dot(stick, way.Stick) is var tilt && tilt > most)
                (mFlick, most) = (way, tilt);
        }
        mLastFlick = mFlick;
    }
}
