namespace NightShift.Game;

/// <summary>Objects that a game event takes out of the level or brings into it.</summary>
public partial class LogicInGame
{
    private bool HasDeactivateEvent => DeactivateIfGameEvent.Length > 0;

    private bool HasActivateEvent => OnlyActivateIfGameEvent.Length > 0;

    /// <summary>Chooses the state to start in; events that already happened count.</summary>
    private void ApplyGameEvents()
    {
        var isHeldBack = false;
        if (HasDeactivateEvent)
        {
            mGameManager.SubscribeOnGameEvent(DeactivateIfGameEvent, this);
            isHeldBack = mGameManager.GameEventHappened(DeactivateIfGameEvent);
            if (isHeldBack)
            {
                SetInitialState(LogicState.Deactivated);
                mGameManager.AddDesactivatedByGameEventHappened(DeactivateIfGameEvent, this);
            }
            else
            {
                SetIdleInitialState();
                mGameManager.RemoveDesactivatedByGameEventHappened(DeactivateIfGameEvent, this);
            }
        }
        if (!HasActivateEvent)
            return;
        mGameManager.SubscribeOnGameEvent(OnlyActivateIfGameEvent, this);
        if (mGameManager.GameEventHappened(OnlyActivateIfGameEvent))
        {
            if (!isHeldBack)
                SetIdleInitialState();
            mGameManager.RemoveDesactivatedByGameEventThatHasNotHappened(OnlyActivateIfGameEvent, this);
        }
        else
        {
            SetInitialState(LogicState.Deactivated);
            mGameManager.AddDesactivatedByGameEventThatHasNotHappened(OnlyActivateIfGameEvent, this);
        }
    }

    /// <summary>Enables the object although an event would hold it back.</summary>
    public void EnableEvenIfGameEvents()
    {
        SetIdleInitialState();
        base.Enable();
    }

    public void OnGameEventHappened(string aEvent)
    {
        if (HasDeactivateEvent && aEvent == DeactivateIfGameEvent && IsEnabled())
        {
            Disable();
            mGameManager.AddDesactivatedByGameEventHappened(DeactivateIfGameEvent, this);
        }
        if (HasActivateEvent && aEvent == OnlyActivateIfGameEvent && !IsEnabled())
        {
            if (!HasDeactivateEvent || !mGameManager.GameEventHappened(DeactivateIfGameEvent))
                mGameManager.ResetGameObject(this);
            mGameManager.RemoveDesactivatedByGameEventThatHasNotHappened(OnlyActivateIfGameEvent, this);
        }
    }

    public void OnRemoveEventHappened(string aEvent)
    {
        if (HasDeactivateEvent && aEvent == DeactivateIfGameEvent && !IsEnabled())
        {
            if (!HasActivateEvent || mGameManager.GameEventHappened(OnlyActivateIfGameEvent))
                mGameManager.ResetGameObject(this);
            mGameManager.RemoveDesactivatedByGameEventHappened(DeactivateIfGameEvent, this);
        }
        if (HasActivateEvent && aEvent == OnlyActivateIfGameEvent && IsEnabled())
        {
            Disable();
            mGameManager.AddDesactivatedByGameEventThatHasNotHappened(OnlyActivateIfGameEvent, this);
        }
    }

    public override void DisableDueToLevelMode()
    {
        base.DisableDueToLevelMode();
        if (HasDeactivateEvent)
            mGameManager.UnsubscribeOnGameEvent(DeactivateIfGameEvent, this);
        if (HasActivateEvent)
            mGameManager.UnsubscribeOnGameEvent(OnlyActivateIfGameEvent, this);
    }
}
