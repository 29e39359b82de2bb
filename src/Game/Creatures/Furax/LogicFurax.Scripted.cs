/*
 * Carries out what scripts ask for: walking to a place, standing still, guarding a tile or riding
 * in another object. The public methods set up targets and flags and change the state; the
 * matching Update methods then run it and return the next state. A guard walks to its tile, takes
 * the given facing and stays until prey can be reached directly or EndGuard is called. Requests
 * that change the state are ignored once it is dead.
 */
using System.Numerics;

namespace NightShift.Game;

// What scripts make it do: walk, stand, guard a tile, ride in something.
public partial class LogicFurax
{
    /// <summary>
    /// Place of the sprites relative to the object that it rides in.
    /// </summary>
    private static readonly Vector2 sSeat = new(7, 40);

    /// <summary>A script has it in hand, and it looks for no prey.</summary>
    private bool mIsDoingWalkToPosition;

    private bool mHasSetParent;
    private Tile? mGuardTile;
    private Orientation8 mGuardOrientation;
    private bool mReachedGuardTile;
    private bool mForceEndGuard;

    public override void WalkToPosition(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        // Clears the facing left by an earlier walk, which would otherwise be taken up at the end
        // of this one.
        mDirectionToSetWhenFinishedWalkToPosition = Orientation8.Default;
        mIsDoingWalkToPosition = true;
        SetNewState(To(LogicFuraxState.WalkToPosition));
        // The mask has to be set before the search, which uses it to tell what blocks the way.
        SetPathfindLayerMask(MaskForWalking);
        SearchPathfind(aTarget.GetGraphicsWorldPosition());
    }

    public void Stop()
    {
        mIsDoingWalkToPosition = true;
        SetStateIfAlive(LogicFuraxState.Stop);
    }

    public void Continue() => SetStateIfAlive(LogicState.Idle);

    /// <summary>It keeps to that tile until nothing is shut between it and some prey.</summary>
    public void SetGuard(LogicInGame aPosition, Orientation8 aOrientation)
    {
        if (IsDead())
            return;
        (mGuardTile, mGuardOrientation) = (aPosition.GetCurrentTile(), aOrientation);
        GiveUpDoor();
        // Old prey and direct paths are dropped, or a way found before the order could end the
        // guard at once.
        mCurrentTargetWithPath = null;
        mPathToDirectTarget.StopPathfind();
        mPathToDirectTargetSearch.StopPathfind();
        CalmDownInto(LogicFuraxState.GuardUntilDirectPath);
    }

    /// <summary>
    /// Only a request, acted on at the next UpdateGuard. EnterGuard clears the flag, so a call
    /// before the guard has begun is lost.
    /// </summary>
    public void EndGuard() => mForceEndGuard = true;

    public void DisablePhysics() => mPhysicsComponent?.Disable();

    public void EnablePhysics() => mPhysicsComponent?.Enable();

    public override void SetParent(LogicInGame aParent)
    {
        if (IsDead())
            return;
        mHasSetParent = true;
        // It is carried now, and its own body must not push against the carrier.
        DisablePhysics();
        // Drool lies at a depth of 0.02 and the body at 0.01, both with the same seat.
        HangSprites(aParent.GetObjectToParent(), new Vector3(sSeat, 0.01f), new Vector3(sSeat, 0.02f));
        SetNewState(UnTransformInto(LogicFuraxState.InsideShip));
    }

    private StatePair UpdateScriptedWalk()
    {
        if (!IsThinking())
            SetWalkAnimation();
        // Prey that it bumps into comes before the script's goal, so this is tested before
        // arrival.
        if (HasCollidedWithTarget())
            return GetTransformStateIfNeeded(!mIsTransformed, LogicFuraxState.Attack);
        if (!IsOnItsWay)
        {
            SetDirectionAfterWalkIfNeeded();
            return BackToIdle(wasTransformed: false);
        }
        if (HasPathfind() && !IsThinking())
            ProcessPathfindOrWait();
        return currentState;
    }

    private StatePair UpdateStop()
    {
        if (!IsThinking())
            SetIdleAnimation();
        // Standing still does not make it harmless: whoever touches it is attacked.
        return HasCollidedWithTarget() ? GetTransformStateIfNeeded(true, LogicFuraxState.Attack) : currentState;
    }

    private void EnterGuard()
    {
        GiveUpDoor();
        mCurrentTargetWithPath = null;
        // Has the direct path worked out afresh, so that UpdateGuard judges by what is open now.
        mHasToResetDirectPath = mForceCanThink = true;
        mReachedGuardTile = mForceEndGuard = false;
        SetPathfindLayerMask(MaskForWalking | mGameManager.LayerMaskFuraxCoordinated);
        StopPathfind();
    }

    private StatePair UpdateGuard()
    {
        if (Interruption(AtDoorsBreathingTwice) is { } next)
            return next;
        if (AddressesColleague())
            return To(LogicFuraxState.Speak);
        // Tested before the walk to the post, so prey can draw it away even if it never got there.
        if ((mHasDirectPath && mCanChase) || mForceEndGuard)
            return LeavePost();
        if (!mReachedGuardTile && HasNonIntermediatePathfind())
        {
            ProcessPathfindOrWait();
            return currentState;
        }
        // On its way but without a finished path, it is still searching, and just idles until the
        // result is in.
        if (!IsOnItsWay)
            TakeUpPost();
        SetIdleAnimation();
        return currentState;
    }

    private void TakeUpPost()
    {
        // Without a guard tile, its present place counts as the post.
        if (!mReachedGuardTile && mGuardTile is not null && GetCurrentTile() != mGuardTile)
        {
            SetPathfindLayerMask(mPathToCurrentTarget.GetLayerMask());
            SearchPathfind(mGuardTile);
            return;
        }
        // Stays true until the next EnterGuard, so it does not walk back if something pushes it
        // off the tile.
        mReachedGuardTile = true;
        SetRotation(mGuardOrientation);
    }

    private StatePair LeavePost()
    {
        mForceEndGuard = false;
        // After EndGuard there may be no prey within reach, and then it goes idle instead of
        // chasing.
        if (!CanRunAtTarget)
            return BackToIdle(wasTransformed: false);
        // One that wants to talk goes calm, the other in its fierce form; both chase.
        return WantsToTalk
            ? GetUnTransformStateIfNeeded(mIsTransformed, LogicFuraxState.Chase)
            : GetTransformStateIfNeeded(!mIsTransformed, LogicFuraxState.Chase);
    }
}
