using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Whoever speaks covers the lower left of the screen, and his words the bottom. When the intern is there the view leans
// aside, also beyond the edge of the level, and comes back when nothing covers him.
public partial class CameraManager
{
    private const string Speaker = "HudCutsceneDialogsPicture";
    private const float LeaningSpeed = 5;

    /// <summary>From the edge of the frame to his middle, and from its top to his middle, on a screen 1080 high.</summary>
    private static readonly Vector2 sRoomForHim = new(40, 10);

    /// <summary>From the bottom of the screen to above the words.</summary>
    private const float WordsHeight = 320;

    private Vector2 mLeaning;

    private void UpdateLeaning()
    {
        var wanted = FindLeaning();
        if (mLeaning == wanted)
            return;
        var position = GetCameraPosition();
        mLeaning = Vector2.Distance(mLeaning, wanted) < 1
            ? wanted
            : Vector2.Lerp(mLeaning, wanted, 1 - MathF.Exp(-LeaningSpeed * Time.Delta));
        SetPosition(position);
    }

    private Vector2 FindLeaning()
    {
        var him = mGameManager.mVavove;
        if (mGameManager.mIsMenuLevel || him == null || !him.IsEnabled() || !CameraHasFinishedTransition() || IsFarViewActive()
            || !mHudManager.IsHudElementActive(Speaker) || mHudManager.GetHudElement(Speaker) is not HudCutsceneDialogsPicture speaker)
            return Vector2.Zero;
        var place = (him.GetPosition() - GetCameraPosition()).ToVector2() / mZoom;
        var half = baseViewPortSize / 2 / mZoom;
        if (MathF.Abs(place.X) > half.X || MathF.Abs(place.Y) > half.Y)
            return Vector2.Zero;
        var frame = speaker.GetGraphicDimensions() / mZoom - half + sRoomForHim;
        var overWords = MathF.Max(0, WordsHeight - half.Y + sRoomForHim.Y - place.Y);
        if (place.X >= frame.X || place.Y >= frame.Y)
            return new Vector2(0, -overWords) * mZoom;
        var (upwards, sideways) = (new Vector2(0, frame.Y - place.Y), new Vector2(frame.X - place.X, overWords));
        return -(upwards.LengthSquared() < sideways.LengthSquared() ? upwards : sideways) * mZoom;
    }
}
