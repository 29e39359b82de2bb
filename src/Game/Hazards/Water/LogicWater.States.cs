/*
 * Runs the water of one tile as a state machine: StartExpand spreads unseen, Start fills,
 * WaterIdle stands full and goes on spreading, End drains, and Idle waits dry. ChangeState calls
 * the Enter method of the new state, and UpdateState calls the Update method of the present one,
 * which returns the state to be in next. IsFed decides in the first three whether the water may
 * stay. Start and End share mCurrentTime as the clock of their ramps, so it is set to zero on
 * entering and on leaving them.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Filling, standing and draining.
public partial class LogicWater
{
    /// <summary>Seconds into filling or draining.</summary>
    private float mCurrentTime;

    /// <summary>It has been full since it last began to fill.</summary>
    private bool mStarted;

    /// <summary>
    /// Makes water that gives up in StartExpand leave a trace. Idle and WaterIdle clear it, so it
    /// counts for one spread only.
    /// </summary>
    private bool mWasInsideTongue;

    /// <summary>
    /// While this holds, ramps are skipped and water goes straight to full or dry.
    /// </summary>
    private bool IsJustAfterReset => mGameManager.IsResetLevelCutsceneFrames();

    private bool IsFed => IsConnectedToSeaGate() && !IsIsolatedDoor();

    public void StartExpandWater() => Enter(LogicWaterState.StartExpand);

    public void StartWater()
    {
        Enter(LogicWaterState.Start);
        // Going on to WaterIdle here also takes the water off the synchronizer's list, so a loop
        // over that list must expect it to shrink during this call.
        if (IsJustAfterReset)
            GoToIdle();
    }

    public void GoToIdle() => Enter(LogicWaterState.WaterIdle);

    public void EndWater()
    {
        // Compared by number, so the values of the state constants matter here.
        if (State > LogicState.Deactivated)
            SetNewState(To(LogicWaterState.End));
        if (IsJustAfterReset)
            ForceEndWater();
    }

    public void ForceEndWater()
    {
        if (!IsIdleWater())
            SetNewState(To(LogicState.Idle));
    }

    /// <summary>
    /// List.Remove ignores water that is not waiting, so a state may call this without checking.
    /// </summary>
    public void RemoveFromSyncronizer() => mExpandSynchronizer.Remove(this);

    public void SetWasInsideTongue() => mWasInsideTongue = true;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        // A new state needs an entry here and a case in both UpdateState and ChangeState.
        AddStates(LogicWaterState.Start, LogicWaterState.End, LogicWaterState.WaterIdle, LogicWaterState.StartExpand);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Long frames do not count. The timer stops once it is below zero.
        if (Time.Delta < mGameManager.MaxDeltaTimeForUpdates && mTimeSinceSplash >= 0)
            mTimeSinceSplash -= Time.Delta;
        // Both run before the state's own step, and in Idle too, where that step does nothing.
        UpdateFloodLaterals();
        UpdateDefloodLaterals();
        return State switch
        {
            LogicState.Idle => currentState,
            LogicWaterState.StartExpand => UpdateStartExpand(),
            LogicWaterState.Start => UpdateStart(),
            LogicWaterState.WaterIdle => UpdateWaterIdle(),
            LogicWaterState.End => UpdateEnd(),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        if (IsIdleWater() && !mShocked)
            mSpriteShock.Disable();
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicWaterState.StartExpand: EnterStartExpand(); break;
            case LogicWaterState.Start: EnterStart(); break;
            case LogicWaterState.WaterIdle: EnterWaterIdle(); break;
            case LogicWaterState.End: EnterEnd(); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>
    /// Asking for the present state does nothing, so a repeated StartWater does not restart the
    /// ramp.
    /// </summary>
    private void Enter(int state)
    {
        if (State != state)
            SetNewState(To(state));
    }

    /// <summary>
    /// Reached from full, draining or still unseen water, so it undoes everything those may have
    /// left on: list entry, sprites, flooded look, collider, shock and sounds.
    /// </summary>
    private void EnterIdle()
    {
        mWasInsideTongue = false;
        RemoveFromSyncronizer();
        HideSprites();
        SetFloodedGraphics(0);
        mCollider.Enabled = false;
        Unshock();
        _fxShock?.Stop();
        // A script may dry it up without draining.
        _fxWaves?.Stop();
    }

    private void EnterDeactivated()
    {
        mGameManager.UnSubscribeToDoorChanges(this);
        // The pool may now hand it to another tile.
        sWaterInstances.RemoveOwn(GetCurrentTile(), this);
    }

    /// <summary>
    /// Joining the list changes its count, which makes the synchronizer begin its wait again. Only
    /// when no more water joins does it call StartWater.
    /// </summary>
    private void EnterStartExpand()
    {
        HideSprites();
        mSpread.AddAll();
        mExpandSynchronizer.Add(this);
    }

    private StatePair UpdateStartExpand()
    {
        // Comes before IsFed is read, as in Start and WaterIdle, so that the answer rests on the
        // newest check.
        UpdateCheckPathsToFountain();
        if (IsFed)
        {
            if (CanSpread())
                TryCreateNewWaterInAllDirections();
            return currentState;
        }
        // Must happen before Idle is entered, which clears the flag.
        if (mWasInsideTongue && GetCurrentTile() is { } tile)
            LeaveTraceOfStream(tile);
        return To(LogicState.Idle);
    }

    private void LeaveTraceOfStream(Tile tile)
    {
        LogicCharco.CreateNewCharco(tile)?.StartCharco();
        // The turn is asked for before the roll, so also when the roll then decides against a
        // splash.
        if (!TakeTurnToSplash() || Dice.Value >= 0.5f)
            return;
        // Up to 24 from the tile's centre on each axis.
        var place = tile.mCenterWorldPositon + new Vector2(AddRandomSize(48), AddRandomSize(48));
        LogicWaterSplash.CreateNewWaterSplashNormalLittle(place.ToVector3(), Orientation8.Up);
    }

    private void EnterStart()
    {
        if (!IsJustAfterReset)
            _fxFill?.Play();
        mCurrentTime = 0;
        SetFloodedGraphics(0);
        mStarted = false;
        mCollider.Enabled = true;
        ShowChurning(mSprite);
        if (mEnableSpriteOver)
            SetWaterStartOverAnimation(false);
        mSpriteShock.Disable();
        mSpriteBubbles.Disable();
        HideInDuct();
        // Set by hand because CheckTruncate reads State, which would otherwise still be the state
        // being left.
        currentState = To(LogicWaterState.Start);
        CheckTruncate();
    }

    private StatePair UpdateStart()
    {
        UpdateCheckPathsToFountain();
        // An isolated door tile dries at once; any other drains visibly.
        if (!IsFed)
            return To(IsIsolatedDoor() ? LogicState.Idle : LogicWaterState.End);
        // Tested before this frame's time is added, so the frame that reaches 0.5 seconds shows
        // the full level and the next one changes state.
        if (mCurrentTime >= WaterTimeToFade || IsJustAfterReset)
            return EndRamp(1, LogicWaterState.WaterIdle);
        mCurrentTime += Time.Delta;
        SetFloodedGraphics(ShareOfRamp(mCurrentTime));
        return currentState;
    }

    private void EnterWaterIdle()
    {
        _fxWaves?.Play();
        mWasInsideTongue = false;
        // The list is for water still waiting to fill; left on it, this one would be started
        // again.
        RemoveFromSyncronizer();
        mStarted = true;
        mHasSetIdleAnimation = false;
        SetFloodedGraphics(1);
        mSprite.Disable();
        mSpriteShock.Disable();
        mSpriteBubbles.Disable();
        mDoorCut.IsCut = false;
        mCollider.Enabled = true;
        SetIdleAnimation();
        currentState = To(LogicWaterState.WaterIdle);
        CheckTruncate();
        HideInDuct();
    }

    private StatePair UpdateWaterIdle()
    {
        // The strip's start animation has to play out first, except just after a reset, when there
        // is nothing to wait for.
        if (mEnableSpriteOver && mSpriteOver.IsEnabled() && !mHasSetIdleAnimation && (mSpriteOver.animationDone || IsJustAfterReset))
            SetWaterIdleOverAnimation();
        UpdateCheckPathsToFountain();
        UpdateShock();
        // A forced loss skips the drain and dries the tile at once.
        if (!IsFed)
            return To(mSeaGates.WasLastLossForced ? LogicState.Idle : LogicWaterState.End);
        if (mStarted && CanSpread())
            mSpread.TryPending(holdsDownBack: ThereIsEnergyDoorActivated());
        UpdateBubbles();
        return currentState;
    }

    private void EnterEnd()
    {
        _fxDrain?.Play();
        _fxWaves?.Stop();
        RemoveFromSyncronizer();
        // The drain begins at the full level, whichever state it comes from.
        SetFloodedGraphics(1);
        mCurrentTime = 0;
        mSeaGates.Forget();
        mCollider.Enabled = false;
        SetNoRotation();
        // Rolled apart from the puddle below: both come in about 24 of 100 drains, and neither in
        // about 24.
        var isChurning = Dice.Value < 0.4f;
        if (isChurning)
        {
            ShowChurning(mSprite, isReversed: true);
            SetWaterEndOverAnimation();
        }
        HideInDuct();
        // Replaces the End animation just set on the strip, unless a shut door hides it.
        if (isChurning && mEnableSpriteOver)
            SetWaterStartOverAnimation(true);
        mSpriteShock.Disable();
        mSpriteBubbles.Disable();
        if (Dice.Value < 0.6f)
            MakeCharco();
    }

    private StatePair UpdateEnd()
    {
        if (HasToRestartTileFlood())
        {
            // What lies beside it may have run dry meanwhile.
            mSpread.AddAll();
            // Filling starts again from dry, however far the drain had come.
            return EndRamp(0, LogicWaterState.Start);
        }
        mCurrentTime += Time.Delta;
        SetFloodedGraphics(1 - ShareOfRamp(mCurrentTime));
        // Here the time is added before the test, so the state changes in the same frame that
        // reaches 0.5 seconds.
        return mCurrentTime >= WaterTimeToFade || IsJustAfterReset ? EndRamp(0, LogicState.Idle) : currentState;
    }

    /// <summary>
    /// Sets the exact end level, which summed frame times need not hit, and clears the clock for
    /// the next ramp.
    /// </summary>
    private StatePair EndRamp(float level, int next)
    {
        mCurrentTime = 0;
        SetFloodedGraphics(level);
        return To(next);
    }

    /// <summary>
    /// 0.1 seconds gives 0.2; from 0.5 seconds on it stays at 1, so a long frame cannot overshoot.
    /// </summary>
    private static float ShareOfRamp(float seconds) => Math.Clamp(seconds / WaterTimeToFade, 0, 1);
}
