/*
 * Carries the camera through the life of a level and through each frame. SetCameraZ has to run
 * first, since Initialize reads mCamera; Initialize then looks up the other managers, remembers
 * the camera's first size and layer mask and fits the view to the window. The reset methods bring
 * the zoom and its presets back to the level's default. In a frame LateUpdateManager first answers
 * a changed window or zoom, then MoveCamera applies following, transitions and margins, and after
 * that the infrared camera copies the result. Positions go through GetCameraPosition and
 * SetPosition, which keep the leaning apart.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Owns the camera that looks straight at the level's grid. A zoom scale multiplies its first size: larger shows more.
/// Scripts and characters name zooms by a factor from 0 to 1 between the least and the largest scale.
/// </summary>
public partial class CameraManager : BasicManager
{
    private const float DistanceToGrid = 100;

    private static CameraManager mInstance = null!;

    public Camera mCamera = null!;
    public Camera? mInfraredCamera;
    public RenderTexture? rtt;
    public TileMapGame? mTileMapGame;
    public HudMapController? mHudMapController;
    public bool mInfraredHasBeenEnabledThisLevel;

    private GameConstants mGameConstants = null!;
    private GameManager mGameManager = null!;
    private HudManager mHudManager = null!;
    private AudioManager mAudioManager = null!;
    private ManagerController mManagerController = null!;
    private Vector3 mLastCameraPosition;
    private int mNormalLayerMask;
    /// <summary>
    /// While this is set, the dialogs own the culling mask, and the calls for videos and for the
    /// game leave it alone.
    /// </summary>
    private bool mHasSetMaskForChroma;
    private bool mBrokenGlassEnabled;
    private bool mIsFirstFrame = true;

    public static CameraManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    /// <summary>In every scene, before anything else: takes the camera and stands it in front of the grid.</summary>
    public void SetCameraZ()
    {
        // A scene without a CameraMain gets a new one, so mCamera is set even when the method
        // returns early for lack of a tile map.
        mCamera = Owner.FindChild("CameraMain")?.GetComponent<Camera>() ?? new SceneObject("CameraMain", Owner).AddComponent<Camera>();
        mTileMapGame = World.FindFirst<TileMapGame>();
        if (mTileMapGame == null)
            return;
        var position = mCamera.Transform.Position;
        mCamera.Transform.Position = position with { Z = mTileMapGame.Transform.Position.Z - DistanceToGrid };
    }

    public override void Initialize()
    {
        base.Initialize();
        mManagerController = World.FindFirst<ManagerController>()!;
        mAudioManager = AudioManager.GetInstance();
        mHasSetMaskForChroma = false;
        mBrokenGlassEnabled = false;
        mFarViewBlocked = false;
        mCenterLevelNode = GetComponentInChildren<Node>(includeInactive: true);
        mGameConstants = GameConstants.GetInstance();
        mGameManager = GameManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        mHudManager.Initialize();
        // Drops whoever subscribed before; a subscription has to come after Initialize to last.
        mDelegatesOnResolutionChange.Clear();
        InitializeInfraredCamera();
        mZoomFactorChanged = false;
        mZoom = 1;
        // Has to be read before UpdateViewPortSize, where ResizeView overwrites OrthographicSize
        // with this size times mZoom.
        mInitialOrthoSize = mCamera.OrthographicSize;
        mDamping = true;
        UpdateViewPortSize(true);
        StopMovements();
        mFollowTargetOnlyZoomBoundsQuad = default;
        mNormalLayerMask = mCamera.CullingMask;
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        // Without this, an OverrideLevelZoom from the last level would fill the presets of this
        // one.
        mLevelZoomIsOverride = false;
        mManagerController = mGameManager.mManagerController;
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Comes before the list is cleared, so the subscribers are told once more and then have to
        // subscribe anew.
        UpdateViewPortSize(true);
        mLevelChangedZoom = false;
        mDelegatesOnResolutionChange.Clear();
        mCameraZone = default;
        // Runs again because UpdateViewPortSize still used a default that a script had chosen;
        // with mLevelChangedZoom cleared, the controller's default comes back.
        SetupDefaultZooms();
        CameraSetZoom(Default());
        mInfraredHasBeenEnabledThisLevel = false;
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mLastTransitionWasDueToTargetOutOfScreen = false;
        mIgnoreOuterSpaceEffect = false;
        mForceSpaceEffect = false;
        // A request still pending would otherwise be used up by the CameraSetZoom at the end and
        // divide the default zoom by mOrthoFactor.
        mNextZoomIgnoreOrthoFactor = false;
        UpdateOuterSpaceEffectPerc();
        SetCullingMaskForGame();
        mCameraFollowTargetOffset = Vector3.Zero;
        mFarViewBlocked = false;
        mLastCameraPosition = GetCameraPosition();
        // mLevelChangedZoom is not cleared here, so a default named by SetLevelDefaultZoom
        // outlives this reset, unlike the one in ResetToInitialLevelState.
        SetupDefaultZooms();
        StopMovements();
        mBrokenGlassEnabled = false;
        mLastLogicInGameToFollow = null;
        SetupFarViewCamera();
        CameraSetZoom(Default());
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudMapController = mHudManager.IsHudElementActive("HudMapController")
            ? mHudManager.GetHudElement("HudMapController") as HudMapController
            : null;
        UpdateViewPortSize(false);
        UpdateAffectedByZoomStuff(aForce: true);
        UpdateCameraScreenQuad();
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        mTileMapGame = null;
    }

    public override void LateUpdateManager()
    {
        base.LateUpdateManager();
        if (mIsFirstFrame)
        {
            mIsFirstFrame = false;
            UpdateOuterSpaceEffectPerc();
        }
        // The call stores the new width and height, so one resize is answered once. This runs
        // during a pause as well.
        if (Screen.Width != lastScreenWidth || Screen.Height != lastScreenHeight || mZoomFactorChanged)
            UpdateViewPortSize(true);
        if (!mIsPaused || mGameManager.mUpdateCameraWhenPaused)
            MoveCamera();
        CopyCameraToInfrared();
        UpdateCameraScreenQuad();
    }

    // The zoom is applied in the middle, so that the margins below are tested with the view of this frame.
    private void MoveCamera()
    {
        RestoreQuake();
        UpdateFollowTarget();
        UpdateZoomTransition();
        // Kept because the next call clears the flag, while the margins have to be tested after a
        // zoom even if the camera stood still.
        var hasZoomChanged = mZoomFactorChanged;
        UpdateAffectedByZoomStuff();
        UpdatePositionTransition();
        SnapToFollowTarget();
        UpdateQuake();
        if (hasZoomChanged || GetCameraPosition() != mLastCameraPosition)
            SetPosition(TakeCareOfMargins(GetCameraPosition(), mZoom));
        // Stored after the correction, so that a camera at rest skips the margins in the next
        // frame.
        mLastCameraPosition = GetCameraPosition();
        // Limits a scale that the steps above left out of range; the call after it recalculates
        // the HUD again only if that changed the zoom.
        SetZoomFactor(mZoom);
        UpdateAffectedByZoomStuff();
        UpdateLeaning();
    }

    public Camera GetCamera() => mCamera;

    /// <summary>Where it looks, but for the leaning, with which it shows the level.</summary>
    public Vector3 GetCameraPosition() => mCamera.Transform.Position - mLeaning.ToVector3();

    /// <summary>
    /// Adds what GetCameraPosition takes off: with a leaning of 5, a position of 100 puts the
    /// camera at 105 and is read back as 100. A position written straight to the transform would
    /// lose the leaning.
    /// </summary>
    private void SetPosition(Vector3 position) => mCamera.Transform.Position = position + mLeaning.ToVector3();

    public float GetOrthographicSize() => mCamera.OrthographicSize;

    public float GetFarClipPlane() => mCamera.Far;

    /// <summary>During a video only the HUD shows.</summary>
    public void SetCullingMaskForVideos()
    {
        if (!mHasSetMaskForChroma)
            mCamera.CullingMask = mGameManager.LayerMaskUI;
    }

    public void SetCullingMaskForGame()
    {
        if (!mHasSetMaskForChroma)
            mCamera.CullingMask = mNormalLayerMask;
    }

    public void SetCullingMaskDialogsChroma()
    {
        mHasSetMaskForChroma = true;
        mCamera.CullingMask = mGameManager.LayerMaskUI;
    }

    public void EndSetCullingMaskDialogsChroma()
    {
        mHasSetMaskForChroma = false;
        mCamera.CullingMask = mNormalLayerMask;
    }

    public bool HasSetMaskForChroma() => mHasSetMaskForChroma;

    /// <summary>What the infrared camera sees, for HUD elements that show it; none without such a camera.</summary>
    public RenderTexture? GetRenderTexture() => rtt;

    public void SetInfraredEnabledThisLevel() => mInfraredHasBeenEnabledThisLevel = true;

    public bool InfraredHasBeenEnabledThisLevel() => mInfraredHasBeenEnabledThisLevel;

    public void EnableBrokenGlass() => mBrokenGlassEnabled = true;

    public void DisableBrokenGlass() => mBrokenGlassEnabled = false;

    public bool IsBrokenGlassEnabled() => mBrokenGlassEnabled;

    private void InitializeInfraredCamera()
    {
        mInfraredCamera = Owner.FindChild("CameraInfraredRTT")?.GetComponent<Camera>();
        if (mInfraredCamera == null)
            return;
        rtt = new RenderTexture(128, 128);
        mInfraredCamera.Target = rtt;
        mInfraredCamera.Enabled = false;
    }

    private void CopyCameraToInfrared()
    {
        if (mInfraredCamera == null)
            return;
        mInfraredCamera.Transform.Position = mCamera.Transform.Position;
        mInfraredCamera.OrthographicSize = mCamera.OrthographicSize;
        mInfraredCamera.Near = mCamera.Near;
        mInfraredCamera.Far = mCamera.Far;
        mInfraredCamera.Depth = mCamera.Depth;
        // The target is a square of 128 by 128; with the main camera's aspect the picture still
        // covers the same stretch of the level.
        mInfraredCamera.Aspect = mCamera.Aspect;
    }
}
