using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// How much of the level the window shows, and who wants to know when the window changes.
public partial class CameraManager
{
    public delegate void DelegateOnResolutionChange();

    private readonly record struct TDelegateOnResolutionChange(DelegateOnResolutionChange Delegate, int Priority);

    private const float Wide = 1.7777778f;

    /// <summary>Size of the view in world units.</summary>
    public Vector2 baseViewPortSize;
    public Vector2 adaptedViewPortSize;
    public float mAspectRatio;

    private readonly List<TDelegateOnResolutionChange> mDelegatesOnResolutionChange = [];
    private float mInitialOrthoSize;
    private float mOrthoFactor = 1;
    private int lastScreenWidth;
    private int lastScreenHeight;

    public float GetAspectRatio() => mAspectRatio;

    public Vector2 GetAdaptedViewPortSize() => adaptedViewPortSize;

    public Vector2 GetBaseViewPortSize() => baseViewPortSize;

    /// <summary>Fits the view to the window; after a change of resolution also all zooms, limits and HUD elements.</summary>
    public void UpdateViewPortSize(bool aIsDueToResolutionChange)
    {
        var wasFarView = mGameManager.IsFarview();
        var preset = aIsDueToResolutionChange ? FindPreset(mZoomTransition ? mZoomTarget : mZoom) : null;
        lastScreenWidth = Screen.Width;
        lastScreenHeight = Screen.Height;
        mAspectRatio = (float)lastScreenWidth / lastScreenHeight;
        mOrthoFactor = mGameManager.mIsMenuLevel ? 1 : GetOrthoFactor(GetResolutionMode(), mAspectRatio);
        ResizeView();
        if (!aIsDueToResolutionChange)
        {
            UpdateAffectedByZoomStuff(aForce: true);
            return;
        }

        SetupDeviceZooms();
        SetupDefaultZooms();
        SetupFarViewCamera();
        // By index: a subscriber may leave the list while it is told.
        for (var i = 0; i < mDelegatesOnResolutionChange.Count; i++)
            mDelegatesOnResolutionChange[i].Delegate();
        UpdateAffectedByZoomStuff(aForce: true, aIsDueToResolutionChange: true);
        if (preset is not null && !mZoomTransition)
            CameraSetZoom(preset());
        else
            SetZoomFactor(mZoom);
        if (mZoomTransition)
            mZoomTarget = LimitZoom(preset is null ? mZoomTarget : ToScale(preset()));
        if (wasFarView)
            DoFarViewTransition();
        SetPosition(TakeCareOfMargins(GetCameraPosition(), mZoom));
    }

    /// <summary>Applies a changed zoom to the camera and the HUD.</summary>
    public void UpdateAffectedByZoomStuff(bool aForce = false, bool aIsDueToResolutionChange = false)
    {
        if (!mZoomFactorChanged && !aForce)
            return;
        ResizeView();
        mHudManager.RecalculateTransformsForAllHudElements(aIsDueToResolutionChange);
        mZoomFactorChanged = false;
    }

    /// <summary>Lower priorities are told first.</summary>
    public void SubscribeDelegateOnChangeResolution(DelegateOnResolutionChange aDelegate, int aPriority)
    {
        if (mDelegatesOnResolutionChange.Exists(d => d.Delegate == aDelegate))
            return;
        var next = mDelegatesOnResolutionChange.FindIndex(d => d.Priority > aPriority);
        mDelegatesOnResolutionChange.Insert(next < 0 ? mDelegatesOnResolutionChange.Count : next, new(aDelegate, aPriority));
    }

    public void RemoveDelegateOnChangeResolution(DelegateOnResolutionChange aDelegate)
    {
        var index = mDelegatesOnResolutionChange.FindIndex(d => d.Delegate == aDelegate);
        if (index >= 0)
            mDelegatesOnResolutionChange.RemoveAt(index);
    }

    /// <summary>Narrow windows see less of a level's width; this factor gives some of it back.</summary>
    public static float GetOrthoFactor(ResolutionModes mode, float aspectRatio) => mode switch
    {
        ResolutionModes.Res_16_9 => Wide / aspectRatio,
        ResolutionModes.Res_16_10 when aspectRatio <= 1.65f => Wide / aspectRatio,
        ResolutionModes.Res_3_2 when aspectRatio <= 1.55f => 1.6f / aspectRatio,
        ResolutionModes.Res_4_3 when aspectRatio <= 1.45f => 1.5f / aspectRatio,
        _ => 1,
    };

    private ResolutionModes GetResolutionMode() => mGameManager.GetDeviceSize() switch
    {
        DeviceSize.Medium when mManagerController.MediumHasDifferentMinResolution => mManagerController.MinResolutionWideCameraMEDIUM,
        DeviceSize.Small when mManagerController.SmallHasDifferentMinResolution => mManagerController.MinResolutionWideCameraSMALL,
        _ => mManagerController.MinResolutionWideCamera,
    };

    private void ResizeView()
    {
        mCamera.OrthographicSize = mInitialOrthoSize * mZoom;
        var height = 2 * mCamera.OrthographicSize;
        baseViewPortSize = adaptedViewPortSize = new Vector2(height * mAspectRatio, height);
    }

    // The preset itself is kept, not its scale, which the new window may change. A small level may not allow all of it.
    private Func<float>? FindPreset(float zoom)
    {
        if (Approximately(zoom, LimitZoom(mDefaultZoom)))
            return Default;
        if (Approximately(zoom, mFarZoom))
            return Far;
        if (Approximately(zoom, mFurtherZoom))
            return Further;
        if (Approximately(zoom, mFurthestZoom))
            return Furthest;
        if (Approximately(zoom, mCloseZoom))
            return Close;
        if (Approximately(zoom, mCloserZoom))
            return Closer;
        return Approximately(zoom, mClosestZoom) ? Closest : null;
    }

    private static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);
}
