using System.Numerics;

namespace NightShift.Game;

// How the camera shows this level, for each size of device; those ending in Hard hold in challenge mode.
public partial class ManagerController
{
    /// <summary>The level's zoom.</summary>
    public DefaultCameras DefaultLevelCamera = DefaultCameras.Close;

    public ScrollReferenceMode LevelScrollReferenceMode;
    public Vector2 ScrollReferenceCustomPosition;

    /// <summary>What the far view shows: the whole grid, or a rectangle given by centre and height. Without a height that fits the floor.</summary>
    public DefaultFarViewLimit DefaultFarView;
    public bool DefaultCenterUseTileMapAsCustomQuad = true;
    public Vector2 DefaultCenterFarViewCustomQuad;
    public float DefaultDimensionsFarViewCustomQuad;

    public FarViewLimit SMALLFarView;
    public bool SMALLCenterUseTileMapAsCustomQuad = true;
    public Vector2 SMALLCenterFarViewCustomQuad;
    public float SMALLDimensionsFarViewCustomQuad;
    public bool SMALLHasDifferentDefaultZoom;
    public DefaultCameras SMALLDefaultLevelCamera = DefaultCameras.Close;

    public FarViewLimit MEDIUMFarView;
    public bool MEDIUMCenterUseTileMapAsCustomQuad = true;
    public Vector2 MEDIUMCenterFarViewCustomQuad;
    public float MEDIUMDimensionsFarViewCustomQuad;

    public FarViewLimit LARGEFarView;
    public bool LARGECenterUseTileMapAsCustomQuad = true;
    public Vector2 LARGECenterFarViewCustomQuad;
    public float LARGEDimensionsFarViewCustomQuad;

    public bool HasDifferentCamerasForHardMode;
    public DefaultCameras DefaultLevelCameraHard = DefaultCameras.Close;
    public DefaultFarViewLimit DefaultFarViewHard;
    public bool DefaultCenterUseTileMapAsCustomQuadHard = true;
    public Vector2 DefaultCenterFarViewCustomQuadHard;
    public float DefaultDimensionsFarViewCustomQuadHard;

    public FarViewLimit SMALLFarViewHard;
    public bool SMALLCenterUseTileMapAsCustomQuadHard = true;
    public Vector2 SMALLCenterFarViewCustomQuadHard;
    public float SMALLDimensionsFarViewCustomQuadHard;

    public FarViewLimit MEDIUMFarViewHard;
    public bool MEDIUMCenterUseTileMapAsCustomQuadHard = true;
    public Vector2 MEDIUMCenterFarViewCustomQuadHard;
    public float MEDIUMDimensionsFarViewCustomQuadHard;

    public FarViewLimit LARGEFarViewHard;
    public bool LARGECenterUseTileMapAsCustomQuadHard = true;
    public Vector2 LARGECenterFarViewCustomQuadHard;
    public float LARGEDimensionsFarViewCustomQuadHard;

    /// <summary>The narrowest screen that the wide camera is fitted to.</summary>
    public ResolutionModes MinResolutionWideCamera = ResolutionModes.Res_3_2;
    public bool MediumHasDifferentMinResolution;
    public ResolutionModes MinResolutionWideCameraMEDIUM = ResolutionModes.Res_4_3;
    public bool SmallHasDifferentMinResolution;
    public ResolutionModes MinResolutionWideCameraSMALL = ResolutionModes.Res_4_3;
}
