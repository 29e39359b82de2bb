/*
 * Moves the creature curled up, on a chase, on the way back and on errands. The Enter methods
 * start sound, picture and path, and the Update methods test for obstacles and victims and return
 * the next state. HasCollidedWithObstacle remembers what was hit in mLastCollision so that it is
 * not hit twice in a row, and KillsHuman tells whether a kill ends the chase. Most routes finish
 * in TransformWalkOpen, where it uncurls.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The roll: whom it kills, what it bounces off, and the way back.
public partial class LogicSagitta
{
    private const float RollSoundStart = 0.6f;

    private static readonly Vector2 sReachOfBounce = new(66, 44);

    /// <summary>
    /// Bestiola, Furax and BossLeftArm are also in mNotObstacles, so it kills them and rolls on. A
    /// Soldier is not, so he dies and turns it back as well.
    /// </summary>
    private static readonly InGameType[] sVictims =
    [
        InGameType.Vavove, InGameType.Fire, InGameType.BossLeftArm, InGameType.Soldier, InGameType.Furax, InGameType.RandomGuy,
        InGameType.Bestiola,
    ];

    private readonly List<InGameType> mNotObstacles =
    [
        InGameType.Bestiola, InGameType.Furax, InGameType.BestiolaTrap, InGameType.Wall, InGameType.Shower, InGameType.Flame,
        InGameType.Gas, InGameType.Parvus, InGameType.BossLeftArm,
    ];

    /// <summary>What it has just bounced off does not stop it again.</summary>
    private LogicInGame? mLastCollision;

    /// <summary>
    /// Lets a second creature in the same collision see that the cloud has been made.
    /// </summary>
    private bool mCreatedBounceEffectThisFrame;
    private bool mHasSetToLastLogicPosition;

    /// <summary>Back to where it was before its last step: somebody stronger stands in its way.</summary>
    public void SetToLastPosition()
    {
        MoveToPosition(mPath!.GetLastLogicPosition().ToVector2(), true, true);
        mHasSetToLastLogicPosition = true;
    }

    /// <summary>In this frame.</summary>
    public bool HasSetToLastLogicPosition() => mHasSetToLastLogicPosition;

    public override void WalkToPosition(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        SetLookAtDirectionAfterWalkToPosition(Orientation8.Default);
        // Entering the state starts the closing; the search comes after it, and
        // UpdateWalkToPositionClose waits for both.
        SetNewState(To(LogicSagittaState.WalkToPositionClose));
        SearchPathfind(aTarget.GetGraphicsWorldPosition());
    }

    private void ResetRolling()
    {
        mHasSetToLastLogicPosition = mNextSearchMaxPriority = false;
        mLastCollision = null;
        mPath?.SetPriority(0);
        StopPathfind();
    }

    private void EnterCurlingUp()
    {
        mFxClose?.Play();
        mGameManager.ForceHudEffect();
        RestartInfraredPath();
        StartClosing();
    }

    private void StartRolling()
    {
        PlayWalk();
        PlayRollSound();
    }

    private StatePair UpdateChase()
    {
        PlayWalk();
        // Before the kill: a dead guard is no obstacle any more.
        var hasHit = HasCollidedWithObstacle();
        // A kill that ends the chase goes before the obstacle. Running into a guard, KillsHuman
        // returns false, and the hit noted while he was alive sends it back.
        if (KillsHuman())
            return To(LogicSagittaState.AttackEnd);
        if (hasHit)
            return To(LogicSagittaState.ReturnToInitialChasePosition);
        // Having a path clears the memory, so the same obstacle can stop it again later.
        if (HasPathfind())
            mLastCollision = null;
        else
            SetPathfindRecalculateBlocked(false);
        return FollowPath();
    }

    private void EnterRollingBack()
    {
        StartRolling();
        RestartInfraredPath();
        ReversePathfind();
    }

    private void EnterRollingToTile()
    {
        StartRolling();
        RestartInfraredPath();
        if (GetCurrentTile() is { } tile)
            SearchPathfind(tile);
    }

    private StatePair UpdateReturn(int afterObstacle)
    {
        PlayWalk();
        var hasHit = HasCollidedWithObstacle();
        if (KillsHuman())
            return To(LogicSagittaState.AttackEnd);
        if (!hasHit && HasPathfind())
            return FollowPath();
        // No path but not finished either: the search is still running, so it waits.
        if (!hasHit && !HasFinishedPathfind())
            return currentState;
        SetPathfindRecalculateBlocked(false);
        // The caller chooses where to go after a hit, so each way back can have its own fallback;
        // a path simply finished leads to uncurling.
        return To(hasHit ? afterObstacle : LogicSagittaState.TransformWalkOpen);
    }

    private StatePair FollowPath()
    {
        if (!HasPathfind())
            return To(LogicSagittaState.TransformWalkOpen);
        ProcessPathfind();
        return currentState;
    }

    private void EnterUncurling()
    {
        // Must precede PlayUncurling, which shows the side kept here; otherwise it could open
        // facing away from its roll.
        KeepSideOfFacing();
        PlayUncurling();
        mFxRoll?.Stop();
    }

    private void EnterWalkToPositionClose()
    {
        ComeLoose();
        mFxRoll?.Stop();
        mFxClose?.Play();
        StartClosing();
    }

    private StatePair UpdateWalkToPositionClose()
    {
        // The closing moves on to its next step only while there is a path. If the search ends
        // without one, it opens again once the current animation is done.
        if (HasPathfind())
            return HasCurledUp() ? To(LogicSagittaState.WalkToPosition) : currentState;
        return mSprite.IsAnimationDone() && !IsSearchingPathfind() ? To(LogicSagittaState.TransformWalkOpen) : currentState;
    }

    private StatePair UpdateWalkToPosition()
    {
        PlayWalk();
        // The result is ignored: on an errand a kill does not stop it.
        KillsHuman();
        if (IsSearchingPathfind() || HasPathfind())
        {
            ProcessPathfind();
            return currentState;
        }
        SetDirectionAfterWalkIfNeeded();
        return To(LogicSagittaState.TransformWalkOpen);
    }

    /// <summary>Kills the first victim that it touches; true when that ends the chase.</summary>
    private bool KillsHuman()
    {
        if (FindTouched(sVictims) is not { } victim)
            return false;
        PlayRollSound();
        mFxStrike?.Play();
        mGameManager.ForceHudEffect();
        LogicBabas.CreateDieBaba(this, victim);
        // The others in sVictims die too, but the chase goes on.
        return victim.mType is InGameType.Vavove or InGameType.Fire or InGameType.RandomGuy;
    }

    private bool HasCollidedWithObstacle()
    {
        if (!HasCollidedWithAnyExcept(mNotObstacles, mLastCollision, false))
            return false;
        // HasCollidedWithAnyExcept leaves what it found in mLogicInGameCollided.
        mLastCollision = mLogicInGameCollided;
        switch (mLastCollision)
        {
            // Two that meet raise one cloud between them.
            case LogicSagitta { mCreatedBounceEffectThisFrame: false } or { mType: InGameType.Vermis or InGameType.VermisTail or InGameType.Ultor }:
                CreateBounceEffect(mFxBounceAlien);
                break;
            case { mType: InGameType.Door or InGameType.SystemDoor }:
                CreateBounceEffect(mFxBounceWall);
                break;
        }
        return true;
    }

    /// <summary>
    /// The flag is set even when there is no sound, because it stands for the cloud.
    /// </summary>
    private void CreateBounceEffect(AudioComponent? sound)
    {
        mCreatedBounceEffectThisFrame = true;
        CreateBounceAhead(sReachOfBounce);
        sound?.Play();
    }

    private void PlayRollSound()
    {
        mFxRoll?.Play();
        // After Play, so that the jump applies to the sound now running and skips its first 0.6
        // seconds.
        mFxRoll?.SetTime(RollSoundStart);
    }
}
