using NightShift.Engine;

namespace NightShift.Game;

/// <summary>While the intern is in here the camera shows a fixed point instead of following.</summary>
public class LogicTriggerCameraInsteadFollow : LogicTrigger
{
    /// <summary>Holds wherever the intern is.</summary>
    public bool mAffectAllScene;

    /// <summary>The point to show.</summary>
    public Node? mNodeToGo;

    /// <summary>From here on the level is seen from <see cref="mZoom"/>.</summary>
    public bool mChangeDefaultLevelZoom;

    public DefaultCameras mZoom;

    private LogicVavove? mVavove;
    private LuaModule mLuaModule = null!;
    private CameraManager? mCameraManager;
    private string mDefaultZoom = "";

    public override void Initialize()
    {
        base.Initialize();
        mVavove = World.FindFirst<LogicVavove>();
        mLuaModule = LuaModule.GetInstance();
        mCameraManager = World.FindFirst<CameraManager>();
        mDefaultZoom = mZoom.ToString();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mVavove = World.FindFirst<LogicVavove>();
    }

    private bool HasToActivate() => !(mOnlyAffectsVavove && mLuaModule.mForceHideVavoveOutOfScreen) && CheckCollisions();

    private void SetZoomIfNeeded()
    {
        if (mChangeDefaultLevelZoom && mCameraManager != null)
            mCameraManager!.SetLevelDefaultZoom(mDefaultZoom);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mVavove == null)
            return currentState;
        switch (currentState.mainState)
        {
            case LogicState.Idle when mAffectAllScene || HasToActivate():
                SetZoomIfNeeded();
                Enter(aHasToCount: true, aHasToTryFollow: false);
                return Activated;
            case LogicTriggerState.Activated:
                // The intern left another zone while still in this one.
                if (mVavove!.mLastTrigger == null && mVavove.GetNodeToFollow() != mNodeToGo
                    && (!mVavove.mPathBlocked || mLuaModule.mForceHideVavoveOutOfScreen))
                {
                    SetZoomIfNeeded();
                    Enter(aHasToCount: false, aHasToTryFollow: true);
                }
                if (mAffectAllScene || HasToActivate())
                    return Activated;
                Leave(aHasToChangeZoom: false);
                return Idle;
            default:
                return currentState;
        }
    }

    private void Enter(bool aHasToCount, bool aHasToTryFollow) =>
        mVavove!.SetCameraToFollowInstead(true, mNodeToGo, this, aHasToCount, aHasToTryFollow, mChangeDefaultLevelZoom);

    private void Leave(bool aHasToChangeZoom) =>
        mVavove!.SetCameraToFollowInstead(false, mNodeToGo, this, true, false, aHasToChangeZoom);

    public override void Enable()
    {
        if (mVavove != null && HasToActivate() && (mVavove!.mLastTrigger == null || mVavove.GetNodeToFollow() != mNodeToGo))
        {
            SetZoomIfNeeded();
            Leave(mChangeDefaultLevelZoom);
        }
        base.Enable();
    }

    public override void Disable()
    {
        if (mVavove != null && HasToActivate())
            Leave(aHasToChangeZoom: false);
        base.Disable();
    }
}
