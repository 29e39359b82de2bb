using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The way into the hard version of a level, live only for who has completed it. It has to be held until it is charged;
/// let go then, it starts its script.
/// </summary>
public class LogicPressButton : LogicMachine
{
    public sealed class LogicPressButtonState : LogicConnectableState
    {
        /// <summary>Pressed for good.</summary>
        public const int Open = 3;

        /// <summary>Charging.</summary>
        public const int Opening = 4;
        public const int Closed = 5;

        /// <summary>Let go too early.</summary>
        public const int Closing = 6;
    }

    public const string tutorialNivellDificil = "HAS_DONE_TUTORIAL_NIVELL_DIFICIL";

    private const string Charge = "Activate";
    private const float ShortestCharge = 0.4f;

    /// <summary>In tiles. From further off a key that was meant for something else would end the play so far.</summary>
    private const float ReachOfTrigger = 1.5f;

    public TextFile? HardLevelLUA;

    /// <summary>Explains the button, once for each profile.</summary>
    public TextFile? HardLevelTutorialLUA;

    private GraphicsSprite mSprite = null!;

    /// <summary>Shows the trigger or the key that holds it; the confirm button never does.</summary>
    private GraphicsSprite? mSwitchWheelUp;
    private string mGlyphL2 = "";
    private AudioComponent? mFxPress;
    private AudioComponent? mFxCharging;
    private HudCantControl? mHudCantControl;
    private LogicFire? mLogicFire;
    private float mCurrentTime;
    private int mCurrentChargeFrame;
    private bool mIsPressed;

    protected override string LogPrefix => "[ LOGIC PRESS BUTTON ]";

    public override void Initialize()
    {
        base.Initialize();
        mSwitchWheelUp = OptionalPart<GraphicsSprite>("GraphicsParentSpriteButton/GraphicsScaler/WheelUpSwitch");
        mStartsDisconnected = false;
        mIsRemoteControlled = false;
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        SetRotationFromOrientation(InitialOrientation, mGraphicsParent, null);
        mFxPress = FindSound("FxPress");
        mFxCharging = FindSound("FxCharging");
    }

    public void InitializeLua()
    {
        if (HardLevelLUA is not null)
            LuaModule.GetInstance().ReadCode(HardLevelLUA, true);
        if (HardLevelTutorialLUA is not null)
            LuaModule.GetInstance().ReadCode(HardLevelTutorialLUA, true);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mLogicFire = World.FindFirst<LogicFire>();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mStartsDisconnected = !mGameManager.ForceHardLevelsUnlockedAndTutorial
            && !DataSaveManager.GetInstance().IsLevelCompleted(GameManager.GetLevelChapter(), GameManager.GetLevelNumber());
        UpdateGlyphs();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIsPressed = false;
        if (mHudCantControl == null)
            mHudCantControl = mHudManager.GetHudElement<HudCantControl>("HudCantControl");
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudElement?.ForceSmallPressButton();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        UpdateGlyphs();
    }

    public void CallHardLevelTutorialCutscene()
    {
        var isDue = !mStartsDisconnected && !mGameManager.DisableEventsMolestos
            && !mGameManager.GameEventHappened(tutorialNivellDificil);
        if (!isDue && !mGameManager.ForceHardLevelsUnlockedAndTutorial)
            return;
        mGameManager.SetPersistentEventHappened(tutorialNivellDificil);
        Run(HardLevelTutorialLUA);
    }

    public override void TryActivateLConnectableDown(bool aUp) => PressByTrigger(aUp, EClickPhase.DOWN);

    public override void TryActivateLConnectableStay(bool aUp) => PressByTrigger(aUp, EClickPhase.STAY);

    public override void TryActivateLConnectableUp(bool aUp) => PressByTrigger(aUp, EClickPhase.UP);

    /// <summary>He stands beside the button.</summary>
    public override bool RLConditions() => mIsPowered && PlayerHasTriggers && mGameManager.mVavove is { IsDestroyed: false } intern &&
        Vector2.Distance(intern.GetPosition().ToVector2(), GetPosition().ToVector2()) < ReachOfTrigger * TileMapElement.TileSize;

    public void Press() => SetPressed(true);

    public void UnPress() => SetPressed(false);

    public void ActivateConnected() => mConnectedTo.ForEach(static device => device.ActivateFunction());

    public void DeactivateConnected() => mConnectedTo.ForEach(static device => device.DeactivateFunction());

    public bool IsActivated() => State is not (LogicState.Deactivated or LogicConnectableState.Disconnected);

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicPressButtonState.Open, LogicPressButtonState.Opening, LogicPressButtonState.Closed, LogicPressButtonState.Closing);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (State >= LogicPressButtonState.Open)
            UpdateZLSprite();
        return State switch
        {
            LogicState.Idle => mIsPowered && mGameManager.mLevelStateFlags != LevelMode.CHALLENGE
                ? To(LogicPressButtonState.Closed)
                : To(LogicConnectableState.Disconnected),
            LogicConnectableState.Disconnected or LogicPressButtonState.Open => currentState,
            LogicPressButtonState.Opening => UpdateOpening(),
            LogicPressButtonState.Closed => mActivateSignalRecieved ? To(LogicPressButtonState.Opening) : currentState,
            LogicPressButtonState.Closing => UpdateClosing(),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        if (State == LogicPressButtonState.Open && mHudCantControl != null)
            mHudCantControl.EndDoNotShowDueToTempDisable();
        UpdateZLSprite();
        switch (newState.subState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicConnectableState.Disconnected: EnterDisconnected(); break;
            case LogicPressButtonState.Open: EnterOpen(); break;
            case LogicPressButtonState.Opening: EnterOpening(); break;
            case LogicPressButtonState.Closed: ShowAtRest("IdleConnected"); break;
            case LogicPressButtonState.Closing: EnterClosing(); break;
            default: LogUnknownState("[ LOGIC PRESS BUTTON  ]", "ChangeState", newState.subState); break;
        }
        // A dead one leaves the floor above it to taps.
        mHudElement?.SetClickQuad();
    }

    private void EnterIdle()
    {
        mIsFunctionActivated = false;
        mCurrentChargeFrame = 0;
    }

    private void EnterDeactivated()
    {
        mCurrentChargeFrame = 0;
        mSwitchWheelUp?.Disable();
    }

    private void EnterDisconnected()
    {
        mIsPowered = false;
        mIsFunctionActivated = false;
        mSwitchWheelUp?.Disable();
        mCurrentChargeFrame = 0;
        mSprite.SetAnimation("IdleDisconnected");
        ShowButton("PressDisconnected");
    }

    private void EnterOpen()
    {
        mFxPress?.Play();
        if (mHudCantControl != null)
            mHudCantControl.DoNotShowDueToTempDisable();
        Run(HardLevelLUA);
        mIsFunctionActivated = true;
        ShowAtRest("IdleActivated");
    }

    private void EnterOpening()
    {
        mCurrentTime = 0;
        mFxCharging?.Play();
        ShowCharge(isReversed: false);
    }

    private StatePair UpdateOpening()
    {
        mCurrentTime += Time.Delta;
        if (VavoveOrFireAreDeadOrIsResetingLevel())
            return To(LogicPressButtonState.Closing);
        if (mActivateSignalRecieved || mCurrentTime < ShortestCharge)
            return currentState;
        return To(mSprite.IsAnimationDone() ? LogicPressButtonState.Open : LogicPressButtonState.Closing);
    }

    private void EnterClosing()
    {
        mFxCharging?.Stop();
        ShowCharge(isReversed: true);
        // It says how it wants to be pressed.
        mHudElement?.MoveUpDown();
    }

    private StatePair UpdateClosing()
    {
        if (mActivateSignalRecieved && !VavoveOrFireAreDeadOrIsResetingLevel())
            return To(LogicPressButtonState.Opening);
        return mSprite.IsAnimationDone() ? To(LogicPressButtonState.Closed) : currentState;
    }

    /// <summary>The charge turns round where it is.</summary>
    private void ShowCharge(bool isReversed)
    {
        if (mSprite.GetCurrentAnimation() == Charge)
            mCurrentChargeFrame = mSprite.GetCurrentFrame();
        mSprite.PlayFrom(Charge, mCurrentChargeFrame, isReversed);
        ShowPressed();
        mIsFunctionActivated = true;
    }

    private void ShowAtRest(string animation)
    {
        mCurrentChargeFrame = 0;
        mSprite.SetAnimation(animation);
        ShowPressed();
    }

    private void ShowPressed() => ShowButton(mIsPressed ? "PressOnHover" : "PressOff");

    private void SetPressed(bool isPressed)
    {
        mIsPressed = isPressed;
        if (!mIsRemoteControlled)
            ShowPressed();
    }

    private void Run(TextFile? script)
    {
        if (script is not null)
            LuaModule.GetInstance().StartExecutingLua(script.Name, this);
    }

    private bool VavoveOrFireAreDeadOrIsResetingLevel()
    {
        if (mLogicFire == null)
            mLogicFire = World.FindFirst<LogicFire>();
        return !mGameManager.IsNotResetingOrLoadingNextLevel()
            || (mLogicFire != null && mLogicFire.IsDead() && mLogicFire.IsEnabled())
            || (mGameManager.mVavove != null && mGameManager.mVavove.IsDead());
    }

    // What was held as he came has to be pressed anew.
    private void PressByTrigger(bool isRightTrigger, EClickPhase phase)
    {
        if (isRightTrigger || mHudElement == null || !RLConditions() ||
            (phase == EClickPhase.STAY && !mHudElement.WasTouched()))
            return;
        var place = mHudElement.Transform.Position.ToVector2();
        mHudManager.SetCurrentWorldClickPosition(place);
        mHudElement.DoClick(ETouchId.AButton, phase, place);
    }

    private void UpdateGlyphs() => mGlyphL2 = InputManager.GetInstance().GetGlyph("ButtonZL");

    private void UpdateZLSprite()
    {
        if (mSwitchWheelUp == null)
            return;
        mSwitchWheelUp.SetEnabled(mGameManager.IsForTriggers(this));
        if (mSwitchWheelUp.IsEnabled())
            mSwitchWheelUp.SetAnimation(mGameManager.IsUsingGamepad() ? mGlyphL2 : "KeyF");
    }
}
