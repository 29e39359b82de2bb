/*
 * Keeps a line of text in step with the button's state. UpdateState moves it between Normal and
 * Over as touches come and go, ChangeState then applies what the new state brings (visibility,
 * focus, sound, colour), and UpdateComponent repaints the blink in every update after the base has
 * run.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A button that is only a text; its colour tells its state.</summary>
public class HudTextButton : HudText
{
    public Color NormalColor = Color.Red;
    public Color ClickedColor = Color.Green;
    public Color OverColor = Color.Green;

    /// <summary>A touch brings the focus here.</summary>
    protected virtual bool TakesFocus => true;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(Over, Clicked);
    }

    public void UpdateTextColor() => ForceUpdateTextColor(currentState);

    public virtual void ForceUpdateTextColor(StatePair state)
    {
        // Only main state 0 has colours; in the others ChangeState switches the text off, so there
        // is nothing to paint.
        if (state.mainState != 0)
            return;
        switch (state.subState)
        {
            case Normal: SetTextColor(NormalColor); break;
            case Over: SetTextColor(OverColor); break;
            case Clicked: SetTextColor(ClickedColor); break;
        }
    }

    /// <summary>The focus blinks.</summary>
    public virtual void UpdateOver()
    {
        // Without focus nothing is painted here, so a button that is merely Over keeps the steady
        // colour that ChangeState gave it.
        if (currentState == ToSub(Over) && HasFocus)
            SetTextColor(IsBlinkOn ? OverColor : NormalColor);
    }

    public override void OnFocus() => SetNewState(ToSub(Over));

    public override void OnUnFocus() => SetNewState(ToSub(Normal));

    public void PlayFX() => AudioManager.GetInstance().PlayFx("FxMenuButton");

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        UpdateOver();
    }

    /// <summary>
    /// Clicked falls to the last arm: releasing the touch does not end it, and it stays until a
    /// state is set from elsewhere.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        Normal when mHasTouch => ToSub(Over),
        Over when !mHasTouch => ToSub(Normal),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState != 0)
        {
            textMesh.Enabled = false;
            return;
        }
        // The screen that it has opened may have hidden it.
        if (newState.subState == Normal && !IsStacked())
            textMesh.Enabled = true;
        else if (newState.subState == Over && TakesFocus)
            mHudManager.SetFocus(this, false);
        else if (newState.subState == Clicked)
            PlayFX();
        ForceUpdateTextColor(newState);
    }
}
