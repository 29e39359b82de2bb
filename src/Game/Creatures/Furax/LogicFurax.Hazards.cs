/*
 * Turns what happens to the creature from outside (gas, flame, void, streams, shots, the swarm)
 * into states, and plays those states out. The Kill and On methods mostly just choose a state; the
 * Enter methods then set up sprite and sound, and the Update methods return the state to go on
 * with, which is Deactivated once a death has run its course. DieCommon is shared by the flame,
 * baba, void and gas deaths, while the swarm's death does a smaller clean-up of its own.
 * ResetDeaths has to run before shots are counted, because mCurrentShots starts at 0, which
 * already means death.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Water, streams and the void, and all that kills it.
public partial class LogicFurax
{
    private const string Collapse = "DieByParvus";
    /// <summary>
    /// RattleBonesOnce stays silent up to and including this frame, so the sound comes at frame 8
    /// at the earliest.
    /// </summary>
    private const int LastFrameWithFlesh = 7;
    private const float TimeToCollapseInGas = 2;

    /// <summary>Shots of a guard that kill it.</summary>
    public int mShotsToDie = 1;

    /// <summary>Seconds that it can hold its breath.</summary>
    public float mTimeToDieInsideGas = 3;

    /// <summary>
    /// Shots still to be taken, counted down from mShotsToDie.
    /// </summary>
    private int mCurrentShots;
    private float mCurrentTimeInsideGas;
    private bool mHasCoughed;
    /// <summary>
    /// False while the swarm's victim still speaks, true once its collapse has begun.
    /// </summary>
    private bool mHasSetDieAnimation;
    private bool mHasPlayedOssosFx;

    public override void KillMe()
    {
        // The sound is tied to the same condition as the death, so one that is already deactivated
        // stays silent.
        if (!IsDeactivated)
            PlayOutsideDucts(mFxMorPerBabas);
        SetStateUnlessGone(LogicFuraxState.Die);
    }

    /// <summary>It fights the swarm in its fierce form.</summary>
    public override void KillByParvus()
    {
        if (IsDead())
            return;
        // A transformation under way is not restarted; only its destination changes, and the death
        // follows when it ends.
        if (State == LogicFuraxState.Transform)
            mStateAfterTransform = LogicFuraxState.DieByParvus;
        else
            SetNewState(mIsTransformed ? To(LogicFuraxState.DieByParvus) : TransformInto(LogicFuraxState.DieByParvus));
    }

    public override void KillByFlame() => SetStateIfAlive(LogicFuraxState.DieByFlame);

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        // A second call during this death would enter the state again and replay its sound and
        // animation.
        if (State != LogicFuraxState.DieByBabas)
            SetStateUnlessGone(LogicFuraxState.DieByBabas);
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        // This follows KillByBabasStart, so the change has to work from a dying state, where a
        // test for being alive would block it.
        SetStateUnlessGone(LogicState.Deactivated);
        StopForcedDisplacement();
    }

    public override void KillByVoidStart() => SetStateUnlessGone(LogicFuraxState.DieByVoid);

    public override void KillByVoidEnd() { }

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        if (!IsDeactivated)
            LogicFlame.CreateDieFlame(this, this);
    }

    /// <summary>
    /// With mShotsToDie at 3, the count goes 3, 2, 1, 0 and this turns true after the third shot.
    /// The shot itself changes no state; whoever shoots has to ask here.
    /// </summary>
    public override bool HasToDieBySoldier() => mCurrentShots < 1;

    public override void OnShotBySoldier(CollisionInfo? aCollision) => mCurrentShots--;

    /// <summary>
    /// Goes straight to Die, without the sound that KillMe plays first.
    /// </summary>
    public override void OnBestiolaExplosion(CollisionInfo? aCollision) => SetStateUnlessGone(LogicFuraxState.Die);

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        if (IsDeactivated)
            return;
        LogicBabas.CreateDieBaba(aTrap, this);
        ThinkNow();
    }

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        SetStateIfAlive(LogicFuraxState.InsideVoid);
    }

    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        if (IsDead())
            return;
        // The path belongs to where it was before the void took it, so it is dropped before
        // idling.
        StopPathfind();
        SetNewState(BackToIdle(wasTransformed: false));
    }

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void OnInsideWaterTongue()
    {
        if (IsDead())
            return;
        base.OnInsideWaterTongue();
        // The stream sets the pace from here on, in place of its own walking speed.
        SetSpeedFactor(LogicWaterTongue.GetSpeed());
        SetNewState(To(LogicFuraxState.InsideWaterTongue));
    }

    public override void OnOutsideWaterTongue()
    {
        // The base call comes first, and the tests below read the stream's state after it.
        base.OnOutsideWaterTongue();
        if (IsAtEndOfStream)
            SetStateIfAlive(LogicFuraxState.WaterTongueEnd);
        else if (mIsInsideWaterTongue) // A reset says so too, and must not turn it.
            GetUp();
    }

    public override void OnBounceMiddle() => mSprite.SetAnimation("AttackUp");

    private void ResetDeaths()
    {
        // Refills what the previous life used up. Without it a revived creature would keep its
        // spent shots and lost breath.
        mCurrentShots = mShotsToDie;
        mCurrentTimeInsideGas = 0;
        mHasCoughed = false;
    }

    private void GetUp()
    {
        if (IsDead())
            return;
        ForceLookAtDown();
        SetNewState(To(LogicState.Idle));
    }

    /// <summary>Each call in gas uses up a frame's worth of breath.</summary>
    private bool HasToDieByGas()
    {
        // One call without gas gives all the breath back. Callers set the pace: at the default 3
        // seconds, one call a frame kills after 3 seconds in gas, two calls a frame after 1.5.
        mCurrentTimeInsideGas = HasCollidedWith(InGameType.Gas, aDetectTriggers: true) ? mCurrentTimeInsideGas + Time.Delta : 0;
        if (mCurrentTimeInsideGas < mTimeToDieInsideGas)
            return false;
        // The cough sounds once, although this goes on returning true for as long as it stays in
        // the gas.
        if (!mHasCoughed)
            PlayOutsideDucts(mFxMorPerGas);
        return mHasCoughed = true;
    }

    private void EnterStream()
    {
        InitInsideWaterTongue();
        mSprite.SetAnimation("InsideWaterTongue");
        mFxWalk?.Stop();
        // The same cry as in DieCommon, but no death is counted here.
        PlayOutsideDucts(mFxDie);
    }

    private StatePair UpdateInStream()
    {
        UpdateInsideWaterTongue();
        return currentState;
    }

    private void EnterAdrift()
    {
        mFxWalk?.Stop();
        mStartsTransformed = false;
        // The sprite decides, not mIsTransformed, so that a transformation caught halfway is also
        // seen to calm down.
        if (!mSprite.GetCurrentAnimation().Contains("Transform"))
        {
            SetIdleAnimation();
            return;
        }
        ShowCalmingDown();
        mIsTransformed = false;
    }

    private StatePair UpdateAdrift()
    {
        var animation = mSprite.GetCurrentAnimation();
        // The calming animation may play to its end; anything else that is not a fierce pose is
        // replaced by idling at once.
        if (mSprite.IsAnimationDone() || !(animation.Contains("Transformed") || animation.Contains("UnTransform")))
            SetIdleAnimation();
        UpdateInsideVoid();
        return currentState;
    }

    private void DieCommon()
    {
        PlayOutsideDucts(mFxDie);
        // Keeps the statistics right when one death leads into another state that also ends up
        // here.
        if (CountsAsNewDeath())
            StatsModule.GetInstance().AddFuraxDeath();
        // Prey that it was holding in an attack would otherwise stay unable to move.
        if (mLogicInGameAttacked != null)
            mLogicInGameAttacked.UnBlockMovement();
        mFxWalk?.Stop();
        HideThoughts();
        mPhysicsMovableGuided?.Disable();
    }

    private void EnterDeactivated()
    {
        mFxBabes?.Stop();
        mFxWalk?.Stop();
    }

    private void EnterDieByFlame()
    {
        LeaveVoidAtOnce();
        mFxDieByFlame?.Play();
        DiePuzzled();
    }

    private void EnterDieByBabas()
    {
        PlayOutsideDucts(mFxMorPerBabas);
        DiePuzzled();
    }

    private void DiePuzzled()
    {
        // Set before DoThinkAnimation, which would otherwise be subject to the usual limits on
        // thinking. DieCommon comes last and clears the thought icons.
        mForceCanThinkEvenWithNoTime = true;
        DoThinkAnimation();
        DieCommon();
    }

    private void EnterDieByVoid()
    {
        DieCommon();
        // Moves it to another drawing layer for the fall; one without a tile sync component keeps
        // its depth.
        if (mGraphicsTileSyncInterface is not null)
            mGraphicsTileSyncInterface.PositionType = GraphicsZ.EFECTOS_OVER_THE_TOP_0;
    }

    private void EnterDieByGas()
    {
        mHasPlayedOssosFx = false;
        // In a duct there is nothing to see, so the sprite goes off and UpdateDieByGas deactivates
        // it at its first call.
        if (IsInDuct)
        {
            mSprite.Disable();
        }
        else
        {
            mSprite.SetAnimationTime(Collapse, TimeToCollapseInGas);
            mSprite.SetAnimation(Collapse);
            mFxOssos?.Play();
        }
        DieCommon();
    }

    private StatePair UpdateDieByGas()
    {
        RattleBonesOnce();
        return mSprite.IsEnabled() && !mSprite.IsAnimationDone() ? currentState : Deactivated;
    }

    /// <summary>Its last words and its collapse together take as long as the swarm's meal.</summary>
    private void EnterDieByParvus()
    {
        mFxWalk?.Stop();
        HideThoughts();
        mHasSetDieAnimation = false;
        if (State != LogicFuraxState.Transform)
        {
            // SetSpeakAnimation turns it to face down, hence the length of SpeakDown. If the meal
            // takes 4 seconds and the sentence 1, the collapse is stretched to 3.
            mSprite.SetAnimationTime(Collapse, LogicParvus.mAttackTimeStatic - mSprite.GetAnimationDuration("SpeakDown"));
            SetSpeakAnimation();
            return;
        }
        // Share of the transformation not yet shown. At frame 6 of 8 it is 0.25, so a Transform of
        // 2 seconds takes 0.5 off the collapse. Math.Max avoids dividing by zero when there are no
        // frames.
        var shareLeft = 1 - (float)mSprite.GetCurrentFrame() / Math.Max(mSprite.GetNumberOfFrames("Transform"), 1);
        mSprite.SetAnimationTime(Collapse, LogicParvus.mAttackTimeStatic - mSprite.GetAnimationDuration("Transform") * shareLeft);
        BeginCollapse();
    }

    private StatePair UpdateDieByParvus()
    {
        // The frame number means something only during the collapse; while it speaks, it would
        // count frames of another animation.
        if (mHasSetDieAnimation)
            RattleBonesOnce();
        if (!mSprite.IsAnimationDone())
            return currentState;
        // The first animation to end is the sentence, which leads to the collapse; the second is
        // the collapse, which ends it.
        if (mHasSetDieAnimation)
            return Deactivated;
        BeginCollapse();
        return currentState;
    }

    private void BeginCollapse()
    {
        mSprite.SetAnimation(Collapse);
        mHasSetDieAnimation = true;
        mHasPlayedOssosFx = false;
    }

    private void RattleBonesOnce()
    {
        if (mHasPlayedOssosFx || mSprite.GetCurrentFrame() <= LastFrameWithFlesh)
            return;
        mFxOssos?.Play();
        mHasPlayedOssosFx = true;
    }
}
