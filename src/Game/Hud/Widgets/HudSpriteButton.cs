using NightShift.Engine;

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

    /// <summary>Its look with the focus.</summary>
    private SpriteAnimation? mLit;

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
        AddSubStates(Over, Clicked);
    }

    public override void OnFocus() => SetNewState(ToSub(Over));

    public override void OnUnFocus() => SetNewState(ToSub(Normal));

    /// <summary>What the button is for.</summary>
    public virtual void DoButtonAction() { }

    public virtual void SetButtonAnimation(string aAnimation, Orientation8 aOrientation) =>
        mSprite.SetAnimation(aAnimation, aOrientation);

    public virtual void PlayFX() => AudioManager.GetInstance().PlayFx(mButtonFxName);

    /// <summary>Let go in this frame, at a time when a click counts.</summary>
    protected bool ClickConditions() => mGameManager.IsNotResetingOrLoadingNextLevel() && mHasTouchUp;

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        Normal or Over when mHasTouch => ToSub(Clicked),
        Normal => IsUnderPointer ? ToSub(Over) : currentState,
        Over => HasFocus || IsUnderPointer ? currentState : ToSub(Normal),
        Clicked => UpdateClicked(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState != LogicState.Idle)
            return;
        switch (newState.subState)
        {
            case Normal: SetButtonAnimation("Normal", mOrientation); break;
            case Over: EnterOver(); break;
            case Clicked: EnterClicked(); break;
        }
    }

    private void EnterOver()
    {
        mHudManager.SetFocus(this, false);
        SetButtonAnimation("Over", mOrientation);
        mLit = mSprite.GetSprite()?.Current;
    }

    private void EnterClicked()
    {
        mHasDoneClickAction = false;
        PlayFX();
        SetButtonAnimation("Clicked", mOrientation);
    }

    private StatePair UpdateClicked()
    {
        mHasDoneClickAction |= mHasTouch && mGameManager.IsNotResetingOrLoadingNextLevel();
        if (ClickConditions())
            ActOrAsk();
        return mHasTouch ? currentState : ToSub(HasFocus ? Over : Normal);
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

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        ShowFocus(currentState == ToSub(Over) && HasFocus);
        mHasDoneClickAction &= mHasTouch;
    }

    /// <summary>It blinks. Between two flashes its ring is faint, not gone: nobody should have to look for it.</summary>
    private void ShowFocus(bool isFocused)
    {
        if (isFocused)
            SetButtonAnimation(IsBlinkOn ? "Over" : "Normal", mOrientation);
        if (mSprite.GetSprite() is { } drawn)
            drawn.Trace = isFocused && !IsBlinkOn ? mLit : null;
    }
}
