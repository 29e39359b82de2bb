using System.Numerics;

namespace NightShift.Game;

/// <summary>The camera that looks at the level.</summary>
public partial class CameraManager : BasicManager
{
    private static CameraManager mInstance = null!;

    public bool mLastTransitionWasDueToTargetOutOfScreen;
    public float mZoom = 1;
    public float mMinZoomScale = 1;
    public float mMaxZoomScale = 10;
    public float mMaxInGameZoomScale = 1.6f;
    public float mZoomModificationSpeed;

    public static CameraManager GetInstance() => mInstance;

    protected override void OnCreated()
    {
        mInstance = this;
        mCamera = GetComponent<NightShift.Engine.Camera>() ?? Owner.AddComponent<NightShift.Engine.Camera>();
        adaptedViewPortSize = new System.Numerics.Vector2(1920, 1080);
    }

    public override void Initialize()
    {
        base.Initialize();
        HudManager.GetInstance().Initialize();
    }

    public void SetCameraZ() { }

    public bool CameraHasFinishedTransition() => true;

    public void CameraSetPosition(LogicInGame aPosition) { }

    public void CameraSetZoomIngame(float aZoomFactor) { }

    public float GetCameraZoom() => (mZoom - mMinZoomScale) / (mMaxZoomScale - mMinZoomScale);

    public bool IsFarViewActive() => false;

    public bool IsInsideCameraZone(System.Numerics.Vector2 aPosition, float bordersX, float bordersY) => true;

    public void SetLevelDefaultZoom(string aZoom) { }

    /// <summary>The camera goes after a target.</summary>
    public bool mFollowTarget;

    /// <summary>Width of the screen over its height.</summary>
    public float mAspectRatio = 16f / 9;

    // Speeds of transitions.
    public float mVeryFast;
    public float mFast;
    public float mMedium;

    public LogicInGame? GetCameraFollowTarget() => null;

    public Vector3 GetCameraPosition() => Transform.Position;

    /// <summary>The level's zoom, from 0 for the nearest to 1 for the farthest.</summary>
    public float Default() => GetCameraZoom();

    public float ReturnFromOutOfScreenSpeed() => mFast;

    public bool MapControllerIsCenteringCam() => false;

    public void CameraFollowTarget(LogicInGame aTarget, float aZoomFactor, float aSpeed) { }

    public void CameraStopFollowTarget() { }

    public void CameraStopFollowTargetOnceReached() { }

    public void CameraSetPositionTransition(LogicInGame aTarget, float aSpeed) { }

    public void CameraSetTransition(LogicInGame aTarget, float aZoomFactor, float aSpeed) { }

    public void CameraSetZoomTransition(float aZoomFactor, float aSpeed) { }

    public void SetLastTransitionWasDueToTargetOutOfScreen() => mLastTransitionWasDueToTargetOutOfScreen = true;

    public NightShift.Engine.Camera mCamera = null!;

    public System.Numerics.Vector2 adaptedViewPortSize;

    public NightShift.Engine.RenderTexture? rtt;

    public float Closest() => 0;

    public float Closer() => .1f;

    public float Close() => .2f;

    public float Far() => .3f;

    public float Further() => .4f;

    public float Furthest() => .5f;
}
