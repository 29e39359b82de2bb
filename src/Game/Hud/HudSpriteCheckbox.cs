/*
 * Runs a tick box as a small state machine with a normal, an over and a clicked look, each drawn
 * in a full or an empty variant depending on the ticked flag. UpdateState picks the next sub state
 * from touch, pointer and focus, and ChangeState draws it. A touch that ends in the clicked state
 * either flips the flag at once or hands DoButtonAction to a confirmation. The caption is a child
 * text whose offset is worked out again whenever the box is scaled or placed.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A box to tick, with a caption beside it.</summary>
public class HudSpriteCheckbox : HudSprite
{
    /// <summary>
    /// These three are sub states of main state 0, the only one that ChangeState reacts to.
    /// </summary>
    private const int Normal = 0;
    private const int Over = 2;
    private const int Clicked = 3;

    /// <summary>Takes the first text below it as its caption and keeps it in place.</summary>
    public bool manipulateButtonName = true;

    /// <summary>Asks before it changes.</summary>
    public bool needConfirmation;

    /// <summary><see cref="confirmationTextId"/> is the question itself.</summary>
    public bool idIsForceText;

    public string confirmationTextId = "";

    /// <summary>Ticked.</summary>
    public bool state;

    private HudText? buttonText;

    public override void Initialize()
    {
        base.Initialize();
        Init();
    }

    /// <summary>
    /// Runs on initializing and again on each enabling, so the caption is looked up anew and gets
    /// the box's alignment and offset back. Without a caption the box works alone.
    /// </summary>
    private void Init()
    {
        if (!manipulateButtonName)
            return;
        buttonText = GetComponentInChildren<HudText>(includeInactive: true);
        if (buttonText == null)
            return;
        buttonText.alignment = alignment;
        buttonText.positionOffset = GetPositionOffsetBasedOnAlignment();
        // The caption gives up touches, leaving them to the box.
        buttonText.isTouchable = false;
        buttonText.lockTouchId = false;
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(new StatePair(0, Over));
        validStates.Add(new StatePair(0, Clicked));
    }

    public override void Enable()
    {
        base.Enable();
        Init();
    }

    /// <summary>
    /// For the centre, with a caption 200 wide and a box 60 wide, the offset is (200 + 60) * 0.5 +
    /// 10 = 140. Between two centred graphics that leaves a gap of 10, since the halves take up 100
    /// + 30. The three listed corners add half the box on both axes instead.
    /// </summary>
    private Vector2 GetPositionOffsetBasedOnAlignment() => alignment switch
    {
        HudAlignment.TopLeft or HudAlignment.TopRight or HudAlignment.BottomRight => positionOffset + graphicDimensions / 2,
        HudAlignment.Center => positionOffset + new Vector2((CaptionWidth + graphicDimensions.X) * 0.5f + 10, 0),
        _ => positionOffset,
    };

    private float CaptionWidth => buttonText?.GetRenderer() is { } text ? text.Bounds.Size.X : 0;

    public override void SetScale()
    {
        base.SetScale();
        if (buttonText == null)
            return;
        // Set before the caption is told to rescale, because its width enters the centred offset.
        buttonText.positionOffset = GetPositionOffsetBasedOnAlignment();
        buttonText.ForceSetScale();
    }

    public override void SetPosition()
    {
        base.SetPosition();
        if (buttonText == null)
            return;
        buttonText.positionOffset = GetPositionOffsetBasedOnAlignment();
        buttonText.ForceSetPosition();
    }

    public void SetState(bool isTicked)
    {
        state = isTicked;
        Show("Normal");
    }

    /// <summary>
    /// Flips the flag without drawing; UpdateComponent picks the matching full or empty look when
    /// it next runs. It is also the callback given to the confirmation.
    /// </summary>
    public virtual void DoButtonAction() => state = !state;

    public override void OnFocus() => SetNewState(new StatePair(0, Over));

    public override void OnUnFocus() => SetNewState(new StatePair(0, Normal));

    /// <summary>
    /// Any look other than Normal and Over is drawn as clicked.
    /// </summary>
    private void Show(string look) => mSprite.SetAnimation((state, look) switch
    {
        (true, "Normal") => "FullNormal",
        (true, "Over") => "FullOver",
        (true, _) => "FullClicked",
        (false, "Normal") => "EmptyNormal",
        (false, "Over") => "EmptyOver",
        (false, _) => "EmptyClicked",
    });

    private bool HasFocus => mHudManager.IsFocusedHudElement(this);

    private bool IsUnderPointer => GameManager.IsTVMode && IsOverHudElement();

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        switch (currentState.subState)
        {
            case Normal or Over when mHasTouch:
                // A touch goes first, so it presses the box whether or not the pointer or the
                // focus is on it.
                return new StatePair(0, Clicked);
            case Normal:
                return IsUnderPointer ? new StatePair(0, Over) : currentState;
            case Over:
                // Either the focus or the pointer is enough to stay; both must be gone before it
                // falls back to normal.
                return HasFocus || IsUnderPointer ? currentState : new StatePair(0, Normal);
            case Clicked:
                // Acts when the touch ends, not when it begins, and not while a level is being
                // reset or loaded.
                if (mHasTouchUp && mGameManager.IsNotResetingOrLoadingNextLevel())
                    ActOrAsk();
                return mHasTouch ? currentState : new StatePair(0, HasFocus ? Over : Normal);
            default:
                return currentState;
        }
    }

    private void ActOrAsk()
    {
        AudioManager.GetInstance().PlayFx("FxMenuButton");
        if (!needConfirmation)
            DoButtonAction();
        else if (idIsForceText)
            mGameManager.StartGameStateConfirmation(DoButtonAction, confirmationTextId, true, null, false);
        else
            mGameManager.StartGameStateConfirmation(DoButtonAction, "Confirmation", confirmationTextId, true, null, false);
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState != 0)
            return;
        // Entering this state by pointer also requests the focus.
        if (newState.subState == Over)
            mHudManager.SetFocus(this, false);
        Show(LookOf(newState));
    }

    private static string LookOf(StatePair state) => state.subState switch { Over => "Over", Clicked => "Clicked", _ => "Normal" };

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        // Redraws on each update, since the flag can change without a change of state. The focus
        // goes first: a focused box blinks between over and normal even while it is clicked.
        if (HasFocus)
            Show(IsBlinkOn ? "Over" : "Normal");
        else if (currentState.mainState == 0)
            Show(LookOf(currentState));
    }
}
