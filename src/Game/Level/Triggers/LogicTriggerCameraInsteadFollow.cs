/*
 * Makes the intern's camera show mNodeToGo while the zone is active. UpdateIdle takes the camera
 * over, UpdateActivated takes it again if another zone has let it go, and gives it back when the
 * intern is gone. Enable and Disable may give it back too, outside these changes of state. Without
 * an intern the state stays as it is.
 */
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
    /// <summary>
    /// The name of mZoom as text, which is what SetLevelDefaultZoom takes; it is read once, in
    /// Initialize.
    /// </summary>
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

    /// <summary>
    /// While a script hides the intern off screen, a zone meant for the intern alone counts as
    /// empty, wherever the intern's body is.
    /// </summary>
    private bool HasToActivate() => !(mOnlyAffectsVavove && mLuaModule.mForceHideVavoveOutOfScreen) && CheckCollisions();

    private void SetZoomIfNeeded()
    {
        if (mChangeDefaultLevelZoom && mCameraManager != null)
            mCameraManager!.SetLevelDefaultZoom(mDefaultZoom);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        _ when mVavove == null => currentState,
        LogicState.Idle => UpdateIdle(),
        LogicTriggerState.Activated => UpdateActivated(mVavove),
        _ => currentState,
    };

    private StatePair UpdateIdle()
    {
        // A zone for the whole scene enters without a look at its contacts, and for the same
        // reason UpdateActivated never leaves it.
        if (!mAffectAllScene && !HasToActivate())
            return currentState;
        SetZoomIfNeeded();
        Enter(aHasToCount: true, aHasToTryFollow: false);
        return To(LogicTriggerState.Activated);
    }

    private StatePair UpdateActivated(LogicVavove intern)
    {
        // The intern left another zone while still in this one.
        if (intern.mLastTrigger == null && intern.GetNodeToFollow() != mNodeToGo
            && (!intern.mPathBlocked || mLuaModule.mForceHideVavoveOutOfScreen))
        {
            SetZoomIfNeeded();
            // The entry was already counted in UpdateIdle, so this one asks not to be counted;
            // instead it asks to try following.
            Enter(aHasToCount: false, aHasToTryFollow: true);
        }
        if (mAffectAllScene || HasToActivate())
            return currentState;
        // False goes with the rule that the level keeps the zoom it was given on entry.
        Leave(aHasToChangeZoom: false);
        return To(LogicState.Idle);
    }

    private void Enter(bool aHasToCount, bool aHasToTryFollow) =>
        mVavove!.SetCameraToFollowInstead(true, mNodeToGo, this, aHasToCount, aHasToTryFollow, mChangeDefaultLevelZoom);

    private void Leave(bool aHasToChangeZoom) =>
        mVavove!.SetCameraToFollowInstead(false, mNodeToGo, this, true, false, aHasToChangeZoom);

    public override void Enable()
    {
        // Lets go only if no zone holds the camera or it shows another point. Taking it over is
        // left to the state updates.
        if (mVavove != null && HasToActivate() && (mVavove!.mLastTrigger == null || mVavove.GetNodeToFollow() != mNodeToGo))
        {
            SetZoomIfNeeded();
            Leave(mChangeDefaultLevelZoom);
        }
        base.Enable();
    }

    public override void Disable()
    {
        // Switching the zone off does not pass through UpdateActivated, so the camera is given
        // back here, before the base class disables the trigger.
        if (mVavove != null && HasToActivate())
            Leave(aHasToChangeZoom: false);
        base.Disable();
    }
}
