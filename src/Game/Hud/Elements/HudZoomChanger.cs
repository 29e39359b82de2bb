/*
 * Steps the camera through six zoom presets, one for each touch that ends on it, and writes the
 * preset's name into a text element. The current preset is not stored but found by comparing the
 * camera's zoom with each preset, so sNames and ZoomOf must keep the same order.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A tap zooms to the next preset. The text "HudTextCurrentZoom" names it.</summary>
public class HudZoomChanger : HudTexture
{
    private static readonly string[] sNames = ["Closest", "Closer", "Close", "Far", "Further", "Furthest"];

    private HudText? mHudText;

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudText = World.Find("HudTextCurrentZoom")?.GetComponent<HudText>();
        if (FindPreset() is >= 0 and var preset)
            ShowName(preset);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // A touch that ends while the zoom is between two presets does nothing, because FindPreset
        // then gives -1.
        if (mHasTouchUp && FindPreset() is >= 0 and var preset)
        {
            // Wraps round: from 5, (5 + 1) % 6 gives 0, so the furthest is followed by the
            // closest.
            var next = (preset + 1) % sNames.Length;
            mCameraManager.CameraSetZoomTransition(ZoomOf(next), next == 0 ? mCameraManager.mFast : mCameraManager.mMedium);
            ShowName(next);
        }
        return currentState;
    }

    // None on the way from one to the next.
    private int FindPreset()
    {
        for (var preset = 0; preset < sNames.Length; preset++)
        {
            if (Maths.Approximately(mCameraManager.GetCameraZoom(), ZoomOf(preset)))
                return preset;
        }
        return -1;
    }

    private float ZoomOf(int preset) => preset switch
    {
        0 => mCameraManager.Closest(),
        1 => mCameraManager.Closer(),
        2 => mCameraManager.Close(),
        3 => mCameraManager.Far(),
        4 => mCameraManager.Further(),
        _ => mCameraManager.Furthest(),
    };

    private void ShowName(int preset)
    {
        if (mHudText == null)
            return;
        mHudText.forceText = true;
        mHudText.textToForce = $"Zoom: {sNames[preset]}";
        mHudText.UpdateText(false);
    }
}
