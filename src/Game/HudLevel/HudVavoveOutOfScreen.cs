using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Shows at the edge of the screen where the intern is while the camera looks elsewhere. A tap brings the camera back.
/// The child "Arrow" turns around the sign; where both go is in HudVavoveOutOfScreen.Placement.cs.
/// </summary>
public partial class HudVavoveOutOfScreen : HudSprite
{
    public float mScaleLARGE = 0.6f;
    public float mScaleMEDIUM = 0.8f;
    public float mScaleSMALL = 1;

    public bool mForceHidden;

    protected LogicInGame? mLogicToFollow;

    private HudMapController? mHudMapController;
    private LogicCursor? mLogicCursor;
    private GraphicsSprite mArrow = null!;
    private Renderer? myArrowRenderer;
    private bool mHiddenOnPause;

    public override void Initialize()
    {
        mGameManager = GameManager.GetInstance();
        mHiddenOnPause = false;
        InitializeSprite();
        mInitSize = mSprite.GetSize();
        mArrow = SpritePart("Arrow");
        myArrowRenderer = mArrow.GetRenderer();
        mArrowInitSizeReal = mArrow.GetSize();
        SetSizeDependingOnDeviceSize();
        base.Initialize();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetSizeDependingOnDeviceSize();
        RecalculateTransforms();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        CalculateLogicToFollow();
        if (mLogicToFollow is not LogicVavove || mSprite.GetSprite() is not { } sprite)
            return;
        // The sign outlives its level.
        sprite.Atlas = SpriteAtlas.Load(mLogicToFollow is LogicClon ? "hud/away-clone" : "hud/away");
        mSprite.SetAnimation("Intern");
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mHudMapController = World.FindFirst<HudMapController>();
        mLogicCursor = World.FindFirst<LogicCursor>();
        // The end of the pause in which the player chose to start over must not bring it back.
        mHiddenOnPause = mForceHidden &= LuaModule.GetInstance().mForceHideVavoveOutOfScreen;
    }

    public override void Enable()
    {
        base.Enable();
        SetVisible(false);
    }

    public override void Pause()
    {
        base.Pause();
        mHiddenOnPause = mForceHidden;
    }

    public override void Unpause()
    {
        base.Unpause();
        mForceHidden = mHiddenOnPause;
    }

    public void ForceHide() => mForceHidden = true;

    public void EndForceHide() => mForceHidden = false;

    public bool IsForceHidden() => mForceHidden;

    protected virtual void CalculateLogicToFollow() => mLogicToFollow = mGameManager.mVavove;

    protected virtual bool CalculateIfTouchable()
    {
        if (mForceHidden || mGameManager.HasToUpdateCameraWhenPaused() || mGameManager.mVavove is not { IsDestroyed: false } intern)
            return false;
        return !mHudManager.IsWorldAreaInScreenPoint(intern.GetGraphicsWorldPosition())
            && mGameManager.mCanControlMainPlayer && !intern.mPathBlocked && !intern.IsInsideElevator();
    }

    protected virtual bool CalculateIfVisible() =>
        isTouchable && !mForceHidden && mGameManager.mCanControlMainPlayer && mGameManager.mTimeSinceDisableControl >= 0.1f;

    protected virtual void CenterCam()
    {
        if (mHudMapController != null)
            mHudMapController.CenterCamToVavove();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (!IsFollowing)
        {
            isTouchable = false;
            SetVisible(false);
            return currentState;
        }
        if (HasBeenTouchDown())
            mGameManager.ForceHudEffect();
        if (mHasTouchUp)
            CenterCam();
        isTouchable = CalculateIfTouchable();
        return currentState;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        var wasVisible = myRenderer is { Enabled: true };
        var isVisible = IsFollowing && CalculateIfVisible();
        SetVisible(isVisible && !(mLogicCursor != null && mLogicCursor.mHideHud));
        if (isVisible && !wasVisible)
            SetPosition();
        SetClickQuad();
    }

    private bool IsFollowing => mLogicToFollow != null && mLogicToFollow.IsEnabled();

    private void SetVisible(bool isVisible)
    {
        if (myRenderer != null)
            myRenderer.Enabled = isVisible;
        if (myArrowRenderer != null)
            myArrowRenderer.Enabled = isVisible;
    }
}
