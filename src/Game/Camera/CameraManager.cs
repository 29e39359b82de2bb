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

    protected override void OnCreated() => mInstance = this;

    public void SetCameraZ() { }

    public bool CameraHasFinishedTransition() => true;

    public void CameraSetPosition(LogicInGame aPosition) { }

    public void CameraSetZoomIngame(float aZoomFactor) { }

    public float GetCameraZoom() => (mZoom - mMinZoomScale) / (mMaxZoomScale - mMinZoomScale);

    public bool IsFarViewActive() => false;

    public bool IsInsideCameraZone(System.Numerics.Vector2 aPosition, float bordersX, float bordersY) => true;

    public void SetLevelDefaultZoom(string aZoom) { }
}
