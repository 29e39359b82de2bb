/*
 * Replaces positionOffset on medium devices, at initialization and at each resolution update,
 * before the base class does its own part.
 */
namespace NightShift.Game;

/// <summary>A picture of a scene that stands elsewhere on screens of medium size.</summary>
public class HudTextureCutScenePicture : HudTexture
{
    public float mMEDIUM_WIDESCREEN_OFFSETX;
    public float mMEDIUM_WIDESCREEN_OFFSETY;
    public float mMEDIUM_QUADSCREEN_OFFSETX;
    public float mMEDIUM_QUADSCREEN_OFFSETY;

    public override void Initialize()
    {
        // The sizing below reads both managers, so they are fetched before it.
        mGameManager = GameManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        SetSizeDependingOnDeviceSize();
        base.Initialize();
    }

    public override void UpdateResolution()
    {
        SetSizeDependingOnDeviceSize();
        base.UpdateResolution();
    }

    private void SetSizeDependingOnDeviceSize()
    {
        // Other sizes keep the positionOffset they already have.
        if (mGameManager.GetDeviceSize() != DeviceSize.Medium)
            return;
        var view = mCameraManager.GetBaseViewPortSize();
        // Width over height decides: 1024 by 768 gives 1.33, the quadscreen pair; 1920 by 1080
        // gives 1.78, the widescreen pair.
        positionOffset = view.X / view.Y < 1.55f
            ? new(mMEDIUM_QUADSCREEN_OFFSETX, mMEDIUM_QUADSCREEN_OFFSETY)
            : new(mMEDIUM_WIDESCREEN_OFFSETX, mMEDIUM_WIDESCREEN_OFFSETY);
    }
}
