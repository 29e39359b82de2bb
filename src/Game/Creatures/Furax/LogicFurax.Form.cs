/*
 * Switches it between calm and fierce and shows its thoughts. TransformInto and UnTransformInto
 * store the state to go on to and lead into a state of change, whose enter method starts the
 * animation and whose update waits for its end. mIsTransformed turns true as the change to fierce
 * begins, but false only when calming down is over. Thoughts are queued in mHasToDoThinkAnimation;
 * UpdateThinking takes them off one by one, and DoThinkAnimation decides whether each may show.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Its two forms, calm and fierce, and its thinking. Changing form is a state of its own, on the way into another.
public partial class LogicFurax
{
    private const float LeastTimeBetweenThoughts = 2;

    /// <summary>It is fierce from the start, and stays so.</summary>
    public bool mStartsTransformed;

    /// <summary>But only until it first has to flee.</summary>
    public bool mDeactivateStartsTransformedOnEscape;

    /// <summary>It stops to think when it changes its mind, not only when made to.</summary>
    public bool mDoThinkingAnimation;

    /// <summary>
    /// What ResetForm restores, because a flight may have cleared mStartsTransformed in the
    /// meantime.
    /// </summary>
    private bool mStartsTransformedAfterReset;
    private bool mIsTransformed;
    private bool mForceTransform;

    /// <summary>It had the form already that it is changing to.</summary>
    private bool mAlreadyWasTransformed;

    private bool mStateBeforeIdleWasTransformed;
    /// <summary>
    /// Set through TransformInto just before the change and read in both its enter and update
    /// methods; entering Transform without it would lead to the state of an earlier change.
    /// </summary>
    private int mStateAfterTransform;
    private int mStateAfterUnTransform;

    /// <summary>Thoughts still to show.</summary>
    private int mHasToDoThinkAnimation;

    /// <summary>
    /// Seconds until a row of thoughts begins; 0 means that none is due.
    /// </summary>
    private float mTimetoDoThink3;
    private double mTimeForLastThinkAnimation;
    private bool mForceCanThink;
    /// <summary>
    /// Overrides the rest between thoughts as well, and leaves out the roar.
    /// </summary>
    private bool mForceCanThinkEvenWithNoTime;
    private bool mIgnoreNextThink;

    public bool IsTransformed() => mIsTransformed;

    /// <summary>
    /// Only leaves a request, which the next ChangeOfFormDue takes.
    /// </summary>
    public virtual void PlayTransform() => mForceTransform = true;

    public void ActivateStartsTransformed() => mStartsTransformed = mStartsTransformedAfterReset = true;

    public void DeactivateStartsTransformed() => mStartsTransformed = mStartsTransformedAfterReset = false;

    /// <summary>
    /// A single thought is the last of its row, so UpdateThinking does not force it: it needs
    /// mDoThinkingAnimation or a force left over, and the rest between thoughts.
    /// </summary>
    public void ForceThink() => mHasToDoThinkAnimation = 1;

    /// <summary>The hunt is over: each begins to wonder at a moment of its own.</summary>
    public virtual void Force3Thinks()
    {
        if (!IsDead())
            SetNewState(To(LogicState.Idle));
        if (!mIsTransformed)
            PlayTransform();
        // A random start for each keeps the pack from thinking in step.
        mTimetoDoThink3 = Dice.Range(0.2f, 0.8f);
    }

    public static void Force3ThinksAll()
    {
        foreach (var furax in sAllFurax)
        {
            if (!furax.IsDead())
                furax.Force3Thinks();
        }
    }

    // A reset stops the sprite without ending or replacing what it shows; only the request is forgotten.
    public bool IsThinking() => mSprite.GetCurrentAnimation() is "ThinkUp" or "ThinkDown" or "ThinkX"
        && !mSprite.IsAnimationDone() && mSprite.GetLastAnimationWithInfix().Length > 0;

    private void ResetForm()
    {
        mIsTransformed = mForceTransform = mStateBeforeIdleWasTransformed = false;
        mStartsTransformed = mStartsTransformedAfterReset;
    }

    private void ResetThinking()
    {
        mForceCanThink = mForceCanThinkEvenWithNoTime = mIgnoreNextThink = false;
        mHasToDoThinkAnimation = 0;
        mTimetoDoThink3 = 0;
        // Makes the time since the last thought infinite, so the first one is not held back.
        mTimeForLastThinkAnimation = double.NegativeInfinity;
    }

    private StatePair TransformInto(int state)
    {
        mStateAfterTransform = state;
        return To(LogicFuraxState.Transform);
    }

    private StatePair UnTransformInto(int state)
    {
        mStateAfterUnTransform = state;
        return To(LogicFuraxState.UnTransform);
    }

    /// <summary>
    /// One that is fierce from the start skips the change and goes straight to the state.
    /// </summary>
    private StatePair GetTransformStateIfNeeded(bool isNeeded, int state) =>
        isNeeded && !mStartsTransformed ? TransformInto(state) : To(state);

    private StatePair GetUnTransformStateIfNeeded(bool isNeeded, int state) =>
        isNeeded && !mStartsTransformed ? UnTransformInto(state) : To(state);

    /// <summary>
    /// Looks at the form alone, so even one that starts fierce calms down here, unlike in
    /// GetUnTransformStateIfNeeded.
    /// </summary>
    private void CalmDownInto(int state) => SetNewState(mIsTransformed ? UnTransformInto(state) : To(state));

    /// <summary>It is fierce while nothing stands between it and its prey.</summary>
    private StatePair? ChangeOfFormDue()
    {
        // While it wants to talk, a clear way to a living target is no reason to turn fierce; to a
        // dead one it is.
        var seesPrey = mHasDirectPath && (!WantsToTalk || mCurrentTargetWithPath!.IsDead());
        if (mForceTransform || (!mIsTransformed && (seesPrey || mStartsTransformed)))
        {
            // The request is used up whatever the state; the change itself happens only in the
            // states listed below, and leads back to the same one.
            mForceTransform = false;
            if (State is LogicFuraxState.Chase or LogicFuraxState.ChaseWaitingForOpenDoorIdle
                or LogicFuraxState.ChaseWaitingForOpenDoorWalk or LogicFuraxState.WalkToPosition or LogicFuraxState.Stop)
            {
                return TransformInto(State);
            }
        }
        // The or joins only the states, so the three conditions before it hold for all of them.
        // Chase is not listed: there it stays fierce although the direct way is lost.
        var calmsDown = mIsTransformed && !mStartsTransformed && !mHasDirectPath
            && State is LogicFuraxState.ChaseWaitingForOpenDoorIdle or LogicFuraxState.ChaseWaitingForOpenDoorWalk
                or LogicFuraxState.EscapeToShower or LogicFuraxState.Escape or LogicFuraxState.WalkToPosition
                or LogicFuraxState.ChaseOpenDoorWithTerminalActivate or LogicFuraxState.Stop;
        return calmsDown ? UnTransformInto(State) : null;
    }

    private void EnterTransform()
    {
        mFxWalk?.Stop();
        // Has to be read before mIsTransformed is set below, or each change would look as if it
        // had been made already.
        mAlreadyWasTransformed = mIsTransformed || mStartsTransformed;
        if (mIsTransformed)
        {
            SetIdleAnimation();
        }
        else
        {
            mGameManager.ForceHudEffect();
            if (!GameManager.IsDLC)
                ShowTransformation();
        }
        mIsTransformed = true;
        // A chase starts with the change, not after it, so the door goal is dropped here.
        if (mStateAfterTransform != LogicFuraxState.Chase)
            return;
        GiveUpDoor();
        TakeUpChase();
    }

    private void ShowTransformation()
    {
        mSprite.SetAnimation("Transform");
        PlayRoar(mFxRugido1);
        StartBabasAnimation();
        // The roar has already shown its mood, so the next change of goal passes without a
        // thought.
        mIgnoreNextThink = true;
        CreateBigBaba();
    }

    private StatePair UpdateTransform()
    {
        if (IsChangingForm)
            return currentState;
        StandAfterChange();
        return To(mStateAfterTransform);
    }

    private void EnterUnTransform()
    {
        mFxWalk?.Stop();
        ResetBabasVolumeFactor();
        // Here the mark means that it was calm already, the reverse of EnterTransform, so
        // ShowsChange can serve both directions.
        mAlreadyWasTransformed = !mIsTransformed;
        if (!mIsTransformed)
            SetIdleAnimation();
        else if (!GameManager.IsDLC)
            ShowCalmingDown();
    }

    private void ShowCalmingDown()
    {
        PlayOutsideDucts(mFxUnTransform);
        mSprite.SetAnimation("UnTransform");
    }

    private StatePair UpdateUnTransform()
    {
        if (IsChangingForm)
            return currentState;
        // Only now is it calm; until the animation ends, IsTransformed still answers true.
        mIsTransformed = false;
        mHasToResetSearchTarget = true;
        StandAfterChange();
        return To(mStateAfterUnTransform);
    }

    // In chapters 6 to 8 the change takes a single frame.
    private bool ShowsChange => !GameManager.IsDLC && !mAlreadyWasTransformed;

    /// <summary>
    /// A change that is not shown is over at the first update, without waiting for the sprite.
    /// </summary>
    private bool IsChangingForm => ShowsChange && !mSprite.IsAnimationDone();

    private void StandAfterChange()
    {
        if (!ShowsChange)
            return;
        SetLookAtDown();
        SetIdleAnimation();
    }

    private void UpdateThinking(bool isDead)
    {
        if (mTimetoDoThink3 > 0)
        {
            mTimetoDoThink3 -= Time.Delta;
            // The last of a row is not forced, so one that does not think by itself needs one more.
            if (mTimetoDoThink3 <= 0)
                mHasToDoThinkAnimation = mDoThinkingAnimation ? 3 : 4;
        }
        // Runs down even for the dead, and holds queued thoughts back while above 0. In that time
        // a second change of mind can still cancel the first.
        mCurrentTimeBeforeGoToDoorWalk = MathF.Max(mCurrentTimeBeforeGoToDoorWalk - Time.Delta, 0);
        if (mCurrentTimeBeforeGoToDoorWalk > 0 || isDead || mHasToDoThinkAnimation <= 0 || IsThinking())
            return;
        // From 3 the count goes to 2, 1 and 0: two forced thoughts and a last one that needs
        // mDoThinkingAnimation. From 4, three are forced and the last does not show without that
        // setting.
        mForceCanThink |= --mHasToDoThinkAnimation > 0;
        DoThinkAnimation();
    }

    /// <summary>
    /// Goes past the queue and the setting, but not past the rest. If it comes too soon the force
    /// remains and serves the next thought.
    /// </summary>
    private void ThinkNow()
    {
        mForceCanThink = true;
        DoThinkAnimation();
    }

    private void DoThinkAnimation()
    {
        // The rest has to be longer than 2 seconds: after 1.5 even a forced thought is refused,
        // unless the override is set.
        var hasRested = Time.SinceStart - mTimeForLastThinkAnimation > LeastTimeBetweenThoughts;
        if (!mForceCanThinkEvenWithNoTime && !((mForceCanThink || mDoThinkingAnimation) && hasRested))
            return;
        mForceCanThink = false;
        if (NextTile is { } next)
            LookAt(next);
        if (!GameManager.IsDLC)
            SetLookAtDown();
        SetThinkingAnimationReal();
        StartBabasAnimation();
        if (!mForceCanThinkEvenWithNoTime)
            PlayRandomRugido();
        // Noted only when the queue is empty, so the thoughts of one row can follow each other
        // without the rest.
        if (mHasToDoThinkAnimation == 0)
            mTimeForLastThinkAnimation = Time.SinceStart;
    }
}
