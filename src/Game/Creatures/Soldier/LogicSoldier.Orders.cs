/*
 * Carries out a script's orders, each of which puts him in one of the WalkToPosition states. A
 * walk searches its path first and ends in WalkToPositionIdle, which HasFinishedWalk reports. A
 * shot interrupts the state he is in, and mStateBeforeWalkToPositionShot holds the state that
 * follows when the animation ends. A walk or a stop ordered meanwhile only changes that field, so
 * the shot is played out.
 */
namespace NightShift.Game;

// What scripts make him do. Under orders he neither sees nor hears, and waits for no other guard.
public partial class LogicSoldier
{
    private int mStateBeforeWalkToPositionShot;

    /// <summary>
    /// Compares state numbers, so the order states must lie between these two, and no other state
    /// may.
    /// </summary>
    private bool IsUnderOrders => State is >= LogicSoldierState.WalkToPosition and <= LogicSoldierState.WalkToPositionStopAndShot;

    private bool IsInScriptedShot => State is LogicSoldierState.WalkToPositionShot or LogicSoldierState.WalkToPositionStopAndShot;

    public override void WalkToPosition(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        mDirectionToSetWhenFinishedWalkToPosition = Orientation8.Default;
        EnterAfterShot(LogicSoldierState.WalkToPosition);
        SearchPathfind(aTarget.GetGraphicsWorldPosition());
    }

    public override bool HasFinishedWalk() => State != LogicSoldierState.WalkToPosition && !IsInScriptedShot;

    /// <summary>On a walk he shoots without stopping.</summary>
    public void Shot(LogicInGame? aTarget) => ShootOnOrder(aTarget, State == LogicSoldierState.WalkToPosition
        ? LogicSoldierState.WalkToPositionShot
        : LogicSoldierState.WalkToPositionStopAndShot);

    public void StopAndShot(LogicInGame? aTarget) => ShootOnOrder(aTarget, LogicSoldierState.WalkToPositionStopAndShot);

    /// <summary>The way of a scripted walk is kept for <see cref="Continue"/>.</summary>
    public void Stop()
    {
        // A path from his own duty is dropped here, or Continue would walk it as if it had been
        // ordered.
        if (!IsUnderOrders)
            StopPathfind();
        EnterAfterShot(LogicSoldierState.WalkToPositionIdle);
    }

    public void Continue() => SetStateIfAlive(LogicSoldierState.WalkToPosition);

    /// <summary>Back to his duty.</summary>
    public void EndCutscene() => SetStateIfAlive(LogicState.Idle);

    /// <summary>
    /// Setting the state in the middle of a shot would cut it short, so the order waits: Stop
    /// during WalkToPositionShot makes him idle, not walk on, once the animation is done.
    /// </summary>
    private void EnterAfterShot(int state)
    {
        if (IsInScriptedShot)
            mStateBeforeWalkToPositionShot = state;
        else
            SetStateIfAlive(state);
    }

    private void ShootOnOrder(LogicInGame? target, int state)
    {
        if (target == null || IsDead())
            return;
        AimAt(target, target);
        SetNewState(To(state));
    }

    private StatePair UpdateWalkToPosition()
    {
        if (HasNonIntermediatePathfind())
        {
            ProcessPathfind();
            Play("Walk");
        }
        else if (!IsSearchingPathfind())
        {
            // Reached with no path left and no search pending, so a search that finds nothing also
            // ends the walk.
            SetDirectionAfterWalkIfNeeded();
            return To(LogicSoldierState.WalkToPositionIdle);
        }
        return currentState;
    }

    /// <summary>
    /// State still names the state being left while this runs.
    /// </summary>
    private void EnterScriptedShot(bool isWalking)
    {
        // One shot upon another returns to what came before both.
        if (!IsInScriptedShot)
            mStateBeforeWalkToPositionShot = State;
        if (isWalking)
        {
            mFxWalk?.Stop();
            mHasShot = false;
            Play("WalkShot");
        }
        else
        {
            FaceTarget();
            mSprite.ForceEndAnimation();
            StandAndFire();
        }
        if (mTargetToShot != null)
            mTargetToShot.OnShotBySoldier(mTargetToShotCollisionInfo);
    }

    private StatePair UpdateScriptedShot(bool isWalking)
    {
        FiresAt(isWalking ? mChaseAndShotFrame : mShotFrame);
        CheckKillTarget();
        if (mSprite.IsAnimationDone())
            return To(mStateBeforeWalkToPositionShot);
        // If the path ends before the animation, he finishes the shot where he stands.
        if (isWalking && HasNonIntermediatePathfind())
            ProcessPathfind();
        return currentState;
    }
}
