/*
 * Keeps the zoom as a scale in mZoom and translates it to and from the factor from 0 to 1 that
 * callers pass, by the range from mMinZoomScale to mMaxZoomScale. SetupDeviceZooms fills that
 * range and SetupDefaultZooms the presets, both with mOrthoFactor multiplied in, so both have to
 * run again when the window changes. The setters end in SetZoomFactor, which limits and stores the
 * scale and raises mZoomFactorChanged; the camera and the HUD follow later, in
 * UpdateAffectedByZoomStuff.
 */
namespace NightShift.Game;

// Zoom presets and instant changes of the zoom.
public partial class CameraManager
{
    /// <summary>The widest zoom of the factor range; only scripts get that far.</summary>
    public float mCUTSCENESMaxZoomScale = 10;

    /// <summary>The closest zoom of the factor range.</summary>
    public float mALLMinZoomScale = 1;

    public float mZoom = 1;
    public float mDefaultZoom;
    public float mLevelMaxZoomScale;

    /// <summary>
    /// MaxInGame is in each table at least as large as the values before it, so the in-game limit
    /// does not cut off a preset.
    /// </summary>
    private static readonly ZoomTable sSmall = new(1.1f, 1.2f, 1.2f, 1.5f, 1.6f, 1.6f, MaxInGame: 1.6f, ModificationSpeed: 3);
    private static readonly ZoomTable sMedium = new(1.2f, 1.45f, 1.6f, 1.6f, 1.8f, 2, MaxInGame: 2, ModificationSpeed: 3.15f);
    private static readonly ZoomTable sLarge = new(1.6f, 1.8f, 1.9f, 1.9f, 1.9f, 2.2f, MaxInGame: 3, ModificationSpeed: 4);

    /// <summary>
    /// Scales, not factors, with mOrthoFactor already in them; Closest() and the like turn them
    /// into what CameraSetZoom takes.
    /// </summary>
    private float mClosestZoom;
    private float mCloserZoom;
    private float mCloseZoom;
    private float mFarZoom;
    private float mFurtherZoom;
    private float mFurthestZoom;
    public float mMinZoomScale;
    public float mMaxZoomScale;
    public float mMaxInGameZoomScale;
    private float mMinOutOfAllMaxInGameZooms = 1.6f;
    public float mZoomModificationSpeed;
    private DefaultCameras mLevelDefaultCamera;
    private DefaultCameras mLevelChangedDefaultZoom;
    private bool mLevelChangedZoom;
    private bool mLevelZoomIsOverride;
    /// <summary>
    /// Kept without mOrthoFactor, so that SetupDefaultZooms can multiply it by the factor of a new
    /// window.
    /// </summary>
    private float mOverridenZoomFactor;
    private bool mNextZoomIgnoreOrthoFactor;
    private bool mZoomFactorChanged;

    /// <summary>Sets the zoom at once, up to the level's widest.</summary>
    public void CameraSetZoom(float aZoomFactor)
    {
        // On a medium device with mOrthoFactor 1 the range is 1 to 10, so a factor of 0.1 gives 1
        // + 0.1 * 9 = 1.9, unless mLevelMaxZoomScale is less.
        var scale = LimitZoom(ToScale(aZoomFactor));
        // Presets carry mOrthoFactor; dividing takes it out again for this one call. SetZoomFactor
        // limits the result once more, as it may now lie below mMinZoomScale.
        if (mNextZoomIgnoreOrthoFactor)
            scale /= mOrthoFactor;
        SetZoomFactor(scale);
        mHasToSkipCameraMovement = false;
        mNextZoomIgnoreOrthoFactor = false;
        mLastTransitionWasDueToTargetOutOfScreen = false;
        mLastPositionTargetZoomPerc = -1;
    }

    /// <summary>The same, but no further than the player may zoom in play.</summary>
    public void CameraSetZoomIngame(float aZoomFactor)
    {
        SetZoomFactor(LimitIngameZoom(ToScale(aZoomFactor)));
        mLastTransitionWasDueToTargetOutOfScreen = false;
        mHasToSkipCameraMovement = false;
    }

    public void NextZoomIgnoreOrthoFactor() => mNextZoomIgnoreOrthoFactor = true;

    /// <summary>Makes a preset the level's default by its name, until the level starts over.</summary>
    public void SetLevelDefaultZoom(string aZoomName)
    {
        // Set even for an unknown name, which then pins the present default: GetLevelDefaultCamera
        // returns the stored preset from now on. The current zoom stays until someone sets it.
        mLevelChangedZoom = true;
        // Names only: a number would pass the parser too.
        if (Enum.GetNames<DefaultCameras>().Contains(aZoomName))
        {
            mLevelDefaultCamera = Enum.Parse<DefaultCameras>(aZoomName);
            mDefaultZoom = GetPresetZoom(mLevelDefaultCamera);
        }
        mLevelChangedDefaultZoom = mLevelDefaultCamera;
    }

    /// <summary>One scale for all presets, until the next level.</summary>
    public void OverrideLevelZoom(float aZoom)
    {
        mOverridenZoomFactor = aZoom;
        mLevelZoomIsOverride = true;
        SetAllPresets(aZoom * mOrthoFactor);
    }

    public float GetCameraZoom() => (mZoom - mMinZoomScale) / (mMaxZoomScale - mMinZoomScale);

    public float GetRealZoomFactor() => mZoom;

    public float Default() => ToFactor(mDefaultZoom);

    public float Closest() => ToFactor(mClosestZoom);

    public float Closer() => ToFactor(mCloserZoom);

    public float Close() => ToFactor(mCloseZoom);

    public float Far() => ToFactor(mFarZoom);

    public float Further() => ToFactor(mFurtherZoom);

    public float Furthest() => ToFactor(mFurthestZoom);

    public float GetMaxInGameZoom() => ToFactor(mMaxInGameZoomScale);

    public float GetCameraMaxInGameZoom() => ToFactor(mMinOutOfAllMaxInGameZooms);

    /// <summary>Zoom factor for each unit of a pinch.</summary>
    public float GetZoomModificationSpeed() => mZoomModificationSpeed * mMaxInGameZoomScale / mMaxZoomScale;

    /// <summary>0 at the default zoom, 1 at the level's widest.</summary>
    public float GetZoomPercFromDefault() => GetZoomPercFromDefault(1);

    /// <summary>The same, full half way already.</summary>
    public float GetZoomPercFromDefaultHalf() => MathF.Min(1, GetZoomPercFromDefault(0.5f));

    public bool ZoomFactorIsMin() => mZoom <= mMinZoomScale;

    public bool ZoomFactorIsMax() => mZoom >= mLevelMaxZoomScale;

    public bool ZoomFactorIsCurrentGameMax() => mZoom >= mMaxInGameZoomScale;

    // A level whose widest zoom is its default has no way to go.
    private float GetZoomPercFromDefault(float share)
    {
        // With a default of 1.6, a widest zoom of 4 and a share of 0.5 the range is 1.2, so a zoom
        // of 2.8 already gives 1. Closer than the default the result is negative.
        var range = (mLevelMaxZoomScale - mDefaultZoom) * share;
        return range == 0 ? 0 : (mZoom - mDefaultZoom) / range;
    }

    private float ToScale(float factor) => mMinZoomScale + Math.Clamp(factor, 0, 1) * (mMaxZoomScale - mMinZoomScale);

    private float ToFactor(float scale) => Math.Clamp((scale - mMinZoomScale) / (mMaxZoomScale - mMinZoomScale), 0, 1);

    // The least zoom wins over the level's widest.
    private float LimitZoom(float scale) => MathF.Max(mMinZoomScale, MathF.Min(mLevelMaxZoomScale, scale));

    private float LimitIngameZoom(float scale) => LimitZoom(MathF.Min(mMaxInGameZoomScale, scale));

    private void SetZoomFactor(float scale)
    {
        scale = LimitZoom(scale);
        // An unchanged scale leaves the flag alone. A raised flag costs a recalculation of all HUD
        // elements and, if it is still up when LateUpdateManager starts, a full
        // UpdateViewPortSize(true).
        if (scale == mZoom)
            return;
        mZoom = scale;
        mZoomFactorChanged = true;
        UpdateOuterSpaceEffectPerc();
    }

    private ZoomTable GetZoomTable() => mGameManager.GetDeviceSize() switch
    {
        DeviceSize.Small => sSmall,
        DeviceSize.Medium => sMedium,
        _ => sLarge,
    };

    private void SetupDeviceZooms()
    {
        var table = GetZoomTable();
        // The floor keeps the scale above zero, and ToScale and LimitZoom rely on it as their
        // lower end.
        mMinZoomScale = MathF.Max(mALLMinZoomScale * mOrthoFactor, 0.001f);
        mMaxInGameZoomScale = table.MaxInGame * mOrthoFactor;
        // The larger of the two, so that the player's limit stays inside the factor range even if
        // mCUTSCENESMaxZoomScale is set low.
        mMaxZoomScale = MathF.Max(mCUTSCENESMaxZoomScale, table.MaxInGame) * mOrthoFactor;
        mMinOutOfAllMaxInGameZooms = MathF.Min(sSmall.MaxInGame, MathF.Min(sMedium.MaxInGame, sLarge.MaxInGame));
        // GetZoomModificationSpeed scales this by the in-game share of the range: 3.15 * 2 / 10 =
        // 0.63 on a medium device. mOrthoFactor is in both limits and cancels out.
        mZoomModificationSpeed = table.ModificationSpeed;
    }

    private void SetupDefaultZooms()
    {
        // An override leaves mLevelDefaultCamera as it was and wins over a default named by
        // SetLevelDefaultZoom.
        if (mLevelZoomIsOverride)
        {
            SetAllPresets(mOverridenZoomFactor * mOrthoFactor);
            return;
        }
        var table = GetZoomTable();
        mClosestZoom = table.Closest * mOrthoFactor;
        mCloserZoom = table.Closer * mOrthoFactor;
        mCloseZoom = table.Close * mOrthoFactor;
        mFarZoom = table.Far * mOrthoFactor;
        mFurtherZoom = table.Further * mOrthoFactor;
        mFurthestZoom = table.Furthest * mOrthoFactor;
        mLevelDefaultCamera = GetLevelDefaultCamera();
        // Reads the preset fields, so it has to come after the lines that fill them.
        mDefaultZoom = GetPresetZoom(mLevelDefaultCamera);
    }

    private DefaultCameras GetLevelDefaultCamera()
    {
        // The level's own choice goes first, then the hard mode, then the device size.
        if (mLevelChangedZoom)
            return mLevelChangedDefaultZoom;
        if (UsesHardModeCameras())
            return mManagerController.DefaultLevelCameraHard;
        // Medium devices take the SMALL default too; only large ones are left out.
        return mManagerController.SMALLHasDifferentDefaultZoom && mGameManager.GetDeviceSize() != DeviceSize.Large
            ? mManagerController.SMALLDefaultLevelCamera
            : mManagerController.DefaultLevelCamera;
    }

    private bool UsesHardModeCameras() =>
        mGameManager.mLevelStateFlags == LevelMode.CHALLENGE && mManagerController.HasDifferentCamerasForHardMode;

    private float GetPresetZoom(DefaultCameras preset) => preset switch
    {
        DefaultCameras.Closest => mClosestZoom,
        DefaultCameras.Closer => mCloserZoom,
        DefaultCameras.Close => mCloseZoom,
        DefaultCameras.Far => mFarZoom,
        DefaultCameras.Further => mFurtherZoom,
        DefaultCameras.Furthest => mFurthestZoom,
        _ => mDefaultZoom,
    };

    private void SetAllPresets(float scale) =>
        mClosestZoom = mCloserZoom = mCloseZoom = mFarZoom = mFurtherZoom = mFurthestZoom = mDefaultZoom = scale;
}
