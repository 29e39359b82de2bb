namespace NightShift.Game;

/// <summary>
/// A button with a picture for each state and perhaps a caption. It sounds when it is pressed and acts when it is
/// let go; subclasses say what in <see cref="DoButtonAction"/>.
/// </summary>
public class HudSpriteButton : HudSpriteWithCaption
{
    /// <summary>Asks before it acts.</summary>
    public bool needConfirmation;

    /// <summary>A yes also closes the screen on top.</summary>
    public bool confirmationMustUnstack = true;

    /// <summary><see cref="confirmationTextId"/> is the question itself.</summary>
    public bool idIsForceText;

    public string confirmationTextId = "";

    public string mButtonFxName = "FxMenuButton";

    /// <summary>Mirrors the picture.</summary>
    public Orientation8 mOrientation = Orientation8.Right;

    protected GameStateModule mGameStateModule = null!;

    /// <summary>It was pressed while the level was neither loading nor starting anew.</summary>
    protected bool mHasDoneClickAction;

    public override void Initialize()
    {
        base.Initialize();
        mGameStateModule = GameStateModule.GetInstance();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(new StatePair(0, Over));
        validStates.Add(new StatePair(0, Clicked));
    }

    public override void OnFocus() => SetNewState(new StatePair(0, Over));

    public override void OnUnFocus() => SetNewState(new StatePair(0, Normal));

    /// <summary>What the button is for.</summary>
    public virtual void DoButtonAction() { }

    public virtual void SetButtonAnimation(string aAnimation, Orientation8 aOrientation) =>
        mSprite.SetAnimation(aAnimation, aOrientation);

    public virtual void PlayFX() => AudioManager.GetInstance().PlayFx(mButtonFxName);

    /// <summary>Let go in this frame, at a time when a click counts.</summary>
    protected bool ClickConditions() => mGameManager.IsNotResetingOrLoadingNextLevel() && mHasTouchUp;

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        switch (currentState.subState)
        {
            case Normal:
                return mHasTouch ? State(Clicked) : IsUnderPointer ? State(Over) : currentState;
            case Over:
                return mHasTouch ? State(Clicked) : HasFocus || IsUnderPointer ? currentState : State(Normal);
            case Clicked:
                mHasDoneClickAction |= mHasTouch && mGameManager.IsNotResetingOrLoadingNextLevel();
                if (ClickConditions())
                    ActOrAsk();
                return mHasTouch ? currentState : State(HasFocus ? Over : Normal);
            default:
                return currentState;
        }

        static StatePair State(int state) => new(0, state);
    }

    protected virtual void ActOrAsk()
    {
        if (!needConfirmation)
            DoButtonAction();
        else if (idIsForceText)
            mGameManager.StartGameStateConfirmation(DoButtonAction, confirmationTextId, confirmationMustUnstack, null, false);
        else
            mGameManager.StartGameStateConfirmation(DoButtonAction, "Confirmation", confirmationTextId, confirmationMustUnstack, null, false);
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState != 0)
            return;
        switch (newState.subState)
        {
            case Normal:
                SetButtonAnimation("Normal", mOrientation);
                break;
            case Over:
                mHudManager.SetFocus(this, false);
                SetButtonAnimation("Over", mOrientation);
                break;
            case Clicked:
                mHasDoneClickAction = false;
                PlayFX();
                SetButtonAnimation("Clicked", mOrientation);
                break;
        }
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (currentState == new StatePair(0, Over) && HasFocus)
            SetButtonAnimation(IsBlinkOn ? "Over" : "Normal", mOrientation);
        mHasDoneClickAction &= mHasTouch;
    }
}
