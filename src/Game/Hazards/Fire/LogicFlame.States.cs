using NightShift.Engine;

namespace NightShift.Game;

// The states of a flame on a tile. Those of a flame on a victim stand in LogicFlame.Victims.cs.
public partial class LogicFlame
{
    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicFlameState.Start; state <= LogicFlameState.StandAloneFlameIdle; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Deactivated => currentState,
        LogicFlameState.End => Once(Deactivated),
        _ when IsWet(GetCurrentTile()) => To(LogicFlameState.End),
        LogicState.Idle => currentState,
        LogicFlameState.Start => UpdateStart(),
        LogicFlameState.FlameIdle => UpdateFlameIdle(),
        LogicFlameState.StandAloneFlameStart => UpdateStandAloneStart(),
        LogicFlameState.StandAloneFlameIdle => UpdateStandAloneIdle(),
        LogicFlameState.DieFlameDelay => UpdateDieFlameDelay(),
        LogicFlameState.DieFlameStart => UpdateDieFlameStart(),
        LogicFlameState.DieFlameIdle => UpdateDieFlameIdle(),
        LogicFlameState.DieFlameEnd => UpdateDieFlameEnd(),
        LogicFlameState.AraneaChamuscadaFlame => Once(Deactivated),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        StandUpright();
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicFlameState.Start: EnterStart(mTimeBetweenFlames); break;
            case LogicFlameState.StandAloneFlameStart: EnterStart(mTimeForStandaloneFlame); break;
            case LogicFlameState.FlameIdle or LogicFlameState.StandAloneFlameIdle: EnterFlameIdle(); break;
            case LogicFlameState.End: EnterEnd(); break;
            case LogicFlameState.DieFlameDelay: EnterDieFlameDelay(); break;
            case LogicFlameState.DieFlameStart: EnterDieFlameStart(); break;
            case LogicFlameState.DieFlameIdle: EnterDieFlameIdle(); break;
            case LogicFlameState.DieFlameEnd: EnterDieFlameEnd(); break;
            case LogicFlameState.AraneaChamuscadaFlame: EnterScorch(); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>That state once the animation is over.</summary>
    private StatePair Once(StatePair next) => mSprite.IsAnimationDone() ? next : currentState;

    private void EnterIdle()
    {
        mHasToEndFlame = false;
        Vanish();
    }

    private void EnterDeactivated()
    {
        foreach (var thrower in mFlameThrowers)
            thrower.RemoveFlame(this);
        mFlameThrowers.Clear();
        sFlameInstances.RemoveOwn(GetCurrentTile(), this);
        Vanish();
    }

    private void EnterStart(float timeToSpread)
    {
        Burn();
        SetStartAnimation(false);
        mCurrentTimeBetweenFlames = timeToSpread;
    }

    private StatePair UpdateStart()
    {
        CheckForEnterOrExitFlame();
        UpdateCheckPathsToFountain();
        if (!mHasToCheckPathsToFountain && !mIsTileMapBorder)
            UpdateFlames();
        return Once(To(LogicFlameState.FlameIdle));
    }

    private void EnterFlameIdle()
    {
        Burn();
        SetIdleAnimation();
    }

    private StatePair UpdateFlameIdle()
    {
        mFxFlame?.Play();
        CheckForEnterOrExitFlame();
        UpdateCheckPathsToFountain();
        if (mHasToEndFlame || (!mIsDieFlame && mFlameThrowers.Count == 0))
        {
            mCurrentTimeInIdle = MathF.Max(0, mCurrentTimeInIdle - Time.Delta);
            return To(LogicFlameState.End);
        }
        if (!mIsTileMapBorder)
            UpdateFlames();
        return currentState;
    }

    private StatePair UpdateStandAloneStart()
    {
        CheckForEnterOrExitFlame();
        if (!mIsTileMapBorder)
            UpdateFlames();
        return Once(To(LogicFlameState.StandAloneFlameIdle));
    }

    private StatePair UpdateStandAloneIdle()
    {
        mFxFlame?.Play();
        CheckForEnterOrExitFlame();
        UpdateFlames();
        return currentState;
    }

    private void EnterEnd()
    {
        SetMinimumTimeToDisappear();
        mHasToEndFlame = false;
        if (!mIsDieFlame)
        {
            sContacts.Release(this, mPhysicsComponent);
            mFlameThrowers.Clear();
            mCollider.Enabled = false;
        }
        else if (State != LogicFlameState.End)
        {
            // The water comes too late: the victim waits to hear that it is over.
            FinishVictim();
        }
        SetEndAnimation(false);
    }

    private void Burn()
    {
        mCollider.Enabled = true;
        mSprite.Enable();
        mSpriteOver.Disable();
        mFxFlame?.Play();
    }

    private void Vanish()
    {
        mIsDieFlame = false;
        mSprite.Disable();
        mSpriteOver.Disable();
        mEmbers?.PutOut();
        mCollider.Enabled = false;
        mFxFlame?.Stop();
    }
}
