namespace NightShift.Game;

/// <summary>A text that acts when it is let go.</summary>
public abstract class HudActingTextButton : HudTextButton
{
    /// <summary>Sounds when it is pressed.</summary>
    protected virtual bool HasSound => false;

    protected abstract void Act();

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (SubState != Over)
            return base.UpdateState(ref rHasToForceNewState);
        if (mHasTouchUp && mGameManager.IsNotResetingOrLoadingNextLevel())
            Act();
        // What it did may have taken it off the screen.
        return mHasTouch || !IsEnabled() ? currentState : ToSub(Normal);
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (HasSound && newState == ToSub(Over))
            PlayFX();
    }
}
