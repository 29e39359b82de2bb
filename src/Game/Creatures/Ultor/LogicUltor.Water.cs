/*
 * Handles the two kinds of water: a flood, with its start, stay and end states, and a stream,
 * which holds the creature in a single state. The On... callbacks choose the state, and the stream
 * wins when both apply. The Enter... methods look at the state being left to decide which
 * animations are still needed. ChangeState calls EndWaterEffects before entering a new state, so
 * splash and sounds last no longer than the state that started them.
 */
using System.Numerics;

namespace NightShift.Game;

// In a flood it stands and smells one tile far; against a stream it stands fast.
public partial class LogicUltor
{
    private LogicWaterSplash? mWaterSplash;
    /// <summary>
    /// True once the charging pose may play; until then the change into it is still running.
    /// </summary>
    private bool mHasDoneWaterTongueStart;
    /// <summary>
    /// True once the charging form is undone, so that only "SmellStart" is left to wait for.
    /// </summary>
    private bool mHasDoneInsideWaterStart;
    private bool mDoesNotNeedInsideWaterStart;

    /// <summary>It left the water facing away, and so has nothing to play backwards.</summary>
    private bool mHasToTurn;

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        // During a reset the creature is put straight into the settled state, without the start
        // animation; OnOutsideWater does the same with Idle.
        if (!mIsInsideWaterTongue)
            SetStateIfAlive(mGameManager.IsResetLevelCutsceneFrames() ? LogicUltorState.InsideWater : LogicUltorState.InsideWaterStart);
        else if (State != LogicUltorState.InsideWaterTongue)
            SetStateIfAlive(LogicUltorState.InsideWaterTongue);
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        SetStateIfAlive(mGameManager.IsResetLevelCutsceneFrames() ? LogicState.Idle : LogicUltorState.InsideWaterEnd);
    }

    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        // Entering the state a second time would start its animation, sound and splash again.
        if (State != LogicUltorState.InsideWaterTongue)
            SetStateIfAlive(LogicUltorState.InsideWaterTongue);
        // Comes after the base call, so that whatever that set doesn't stand.
        mHasToStartBounceWhenTongueEnds = false;
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        // A reset says so to everybody, wet or not.
        if (IsDead() || mGameManager.IsResetLevelCutsceneFrames())
            return;
        // A path from before the stream no longer matters; the next state starts without one.
        StopPathfind();
        SetNewState(To(IsInsideWater() ? LogicUltorState.InsideWaterStart : LogicUltorState.TransformToIdle));
    }

    private void EndWaterEffects()
    {
        // The splash is both disabled and forgotten, so a second call finds nothing to do.
        if (mWaterSplash != null)
            mWaterSplash.Disable();
        mWaterSplash = null;
        _fxHold?.Stop();
        _fxInsideWater?.Stop();
    }

    private void EnterInsideWaterStart()
    {
        FillPosibleTargets();
        mFxWalk.Stop();
        // False if it comes in charging form, that is from a chase, a hit, the change to it, or a
        // stream; then "Untransform" has to play first.
        mHasDoneInsideWaterStart = !(IsChaseState || State is LogicUltorState.TransformToChase or LogicUltorState.InsideWaterTongue);
        // From Chase it plays "Untransform", then "SmellStart". From Idle facing down it plays
        // only "SmellStart". From Idle facing any other way it plays neither, and the first update
        // moves on to InsideWater.
        mDoesNotNeedInsideWaterStart = mHasDoneInsideWaterStart && GetOrientation8() != Orientation8.Down;
        if (!mHasDoneInsideWaterStart)
        {
            ForceLookAtDown();
            PlayTransformation("Untransform");
        }
        else if (!mDoesNotNeedInsideWaterStart)
        {
            PlayUpright("SmellStart");
        }
        UpdateTrails();
    }

    private StatePair UpdateInsideWaterStart()
    {
        // Prey cuts the start short, whichever animation is playing.
        if (CanChaseTarget())
            return To(LogicUltorState.Smell);
        // Starts the second animation before the test below, which then asks about "SmellStart"
        // and not about "Untransform".
        if (!mHasDoneInsideWaterStart && mSprite.IsAnimationDone())
        {
            mHasDoneInsideWaterStart = true;
            PlayUpright("SmellStart");
            ForceLookAtDown();
        }
        return mDoesNotNeedInsideWaterStart || mSprite.IsAnimationDone() ? To(LogicUltorState.InsideWater) : currentState;
    }

    private void EnterInWater()
    {
        mFxWalk.Stop();
        _fxInsideWater?.Play();
        // The sizes are set before the animation that is drawn with them.
        mSprite.SetTurnSizes(new Vector2(250, 379.23f), new Vector2(250, 379.23f), new Vector2(259.23f, 379.23f));
        mSprite.SetAnimation("Water", GetOrientation8(), SpriteNamesOrientationMode.XUpDown);
    }

    /// <summary>
    /// Touch goes before smell: a victim in contact is struck at once, and only if nothing comes of
    /// that does it look for one to sniff.
    /// </summary>
    private StatePair UpdateInWater() => StrikeWhoTouches() ?? (CanChaseTarget() ? To(LogicUltorState.Smell) : currentState);

    /// <summary>
    /// Null if nobody touches it, or if StrikeUnlessShut gives no state; the callers then carry on
    /// with their own choice.
    /// </summary>
    private StatePair? StrikeWhoTouches() => FindTouched(sVictimKinds) is { } prey ? StrikeUnlessShut(prey) : null;

    private void EnterInsideWaterEnd()
    {
        FillPosibleTargets();
        // Only when it faces down does "SmellStart" run backwards; otherwise the next update goes
        // to Idle at once, unless there is prey.
        mHasToTurn = GetOrientation8() != Orientation8.Down;
        if (mHasToTurn)
            PlayCalm("Idle");
        else
            PlayUpright("SmellStart", isReversed: true);
    }

    private StatePair UpdateInsideWaterEnd() =>
        CanChaseTarget() ? To(LogicUltorState.Smell) : mHasToTurn || mSprite.IsAnimationDone() ? To(LogicState.Idle) : currentState;

    private void EnterStream()
    {
        _fxHold?.Play();
        mFxWalk.Stop();
        ForceLookAtDown();
        // From a chase, a hit or the flood's settled state the charging pose comes without a
        // transformation.
        mHasDoneWaterTongueStart = IsChaseState || State == LogicUltorState.InsideWater;
        // From TransformToChase or InsideWaterStart no new animation is started; UpdateInStream
        // waits for the one that is running.
        if (!mHasDoneWaterTongueStart && State is not (LogicUltorState.TransformToChase or LogicUltorState.InsideWaterStart))
            PlayTransformation("Transform");
        mWaterSplash = LogicWaterSplash.CreateNewWaterSplashDie(GetPosition() + new Vector3(0, 55, 0), aDontKill: true);
    }

    private StatePair UpdateInStream()
    {
        mHasDoneWaterTongueStart |= mSprite.IsAnimationDone();
        if (mHasDoneWaterTongueStart)
        {
            ForceLookAtDown();
            PlayCharge();
        }
        // Scent isn't followed here: short of a strike, it stays until a callback or other outside
        // change ends the state.
        return StrikeWhoTouches() ?? currentState;
    }
}
