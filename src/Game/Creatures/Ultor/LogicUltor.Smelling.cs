/*
 * Plays the sniff and the change into the charging form. EnterSmell releases the whiffs at the
 * prey and starts the route; UpdateSmell flies them to the nose and, once none is left, goes on to
 * TransformToChase. Both states keep adding the prey's steps and refreshing the trails, so a prey
 * that runs off meanwhile is still followed. The whiffs are a fixed set of sprites, enabled and
 * disabled but not created here.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The sniff before the charge: whiffs fly from the prey to its nose.
public partial class LogicUltor
{
    private const int Whiffs = 6;
    private const float NoseHeight = 155;

    /// <summary>Stops sniffing at once: a worm that it stands in front of asks for that.</summary>
    public bool mEndSmell;

    /// <summary>Units over which the whiffs are spread at the prey.</summary>
    public float mParticlesStartVariation = 50;

    /// <summary>In thousands of units a second.</summary>
    public float mParticlesSpeed = 1;

    /// <summary>So near the top of its head a whiff is gone.</summary>
    public float mParticleDisableDistance = 30;

    /// <summary>The fastest that a whiff wobbles.</summary>
    public float mMaxParticleSinus = 3;

    /// <summary>
    /// One wobble rate for each whiff, at the same index as its sprite.
    /// </summary>
    private readonly float[] mSmellParticlesSinus = new float[Whiffs];
    /// <summary>
    /// Empty until filled, and it must hold at least Whiffs sprites before EnterSmell runs, since
    /// the release and the flight index it up to Whiffs - 1.
    /// </summary>
    private GraphicsSprite[] mSmellParticles = [];
    private bool mHasDoneSmellStart;

    public void EndSmell() => mEndSmell = true;

    /// <summary>
    /// Needs mChaseTarget to be set, so this state may be entered only after a prey has been found.
    /// </summary>
    private void EnterSmell()
    {
        mFxWalk.DontPlayNextSoundAndStop();
        mFxOlorar?.Play();
        mFxOlorar?.SetTime(0.5f);
        mUnderPulsarEffect = mSmellIsForced = false;
        mForceSmellTarget = null;
        var prey = mChaseTarget!;
        ReleaseSmellParticles(prey.GetGraphicsWorldPosition());
        SetLookAtRotation(prey.GetFloorPhysicsWorldPosition());
        // Must come before the first UpdateSmell, which adds steps and trails to the route that is
        // set up here.
        StartRoute(prey);
        mHasDoneSmellStart = false;
        PlayUpright("SmellStart");
        ForceLookAtDown();
    }

    private StatePair UpdateSmell()
    {
        // Whiffs fly before the choice of the next state, so the one that arrives last still holds
        // the sniff for this frame, and the change comes in the next.
        var isStillFlying = FlySmellParticles();
        // Latched, because once "Smell" plays, IsAnimationDone speaks of that animation and no
        // longer of the start.
        mHasDoneSmellStart |= mSprite.IsAnimationDone();
        if (mHasDoneSmellStart)
        {
            ForceLookAtDown();
            PlayUpright("Smell");
        }
        UpdatePathStartToTarget();
        UpdateTrails();
        // Gas goes before a shower, and both before the end of the sniff; the shower isn't even
        // tested in a frame when gas kills.
        int? next = HasToDieByGas() ? LogicUltorState.DieByGas
            : HasToEscapeFromShower() ? LogicUltorState.EscapeFromShower
            : isStillFlying ? null
            : LogicUltorState.TransformToChase;
        return next is null ? currentState : To(next.Value);
    }

    private void StopSniffing()
    {
        HideSmellParticles();
        if (mFxOlorar != null && mFxOlorar.IsPlaying())
            mFxOlorar.FadeOut();
    }

    /// <summary>
    /// Does nothing while the array is still empty, so it can be called at any time.
    /// </summary>
    private void HideSmellParticles()
    {
        foreach (var whiff in mSmellParticles)
            whiff.Disable();
    }

    private void ReleaseSmellParticles(Vector3 from)
    {
        var depth = mHudManager.GetHudZ(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        for (var i = 0; i < Whiffs; i++)
        {
            var whiff = mSmellParticles[i];
            whiff.Enable();
            whiff.SetSize(new Vector2(Dice.Range(45f, 55f)));
            whiff.Transform.LocalAngles = new Vector3(0, 0, Dice.Value * 360);
            whiff.SetRandomFrame();
            // If Dice.Value runs from 0 to 1, a variation of 50 puts a whiff at most 25 units from
            // the prey on either axis.
            var spread = new Vector2(Dice.Value - 0.5f, Dice.Value - 0.5f) * mParticlesStartVariation;
            whiff.Transform.Position = new Vector3(from.ToVector2() + spread, depth);
            mSmellParticlesSinus[i] = mMaxParticleSinus * Dice.Value;
        }
    }

    /// <summary>False when none was left at the start of this frame.</summary>
    private bool FlySmellParticles()
    {
        // The whiffs live in graphics space, so the nose is measured from the graphics position,
        // not from the physics one.
        var nose = GetGraphicsWorldPosition().ToVector2() + new Vector2(0, NoseHeight);
        var hasFlown = false;
        for (var i = 0; i < Whiffs; i++)
        {
            var whiff = mSmellParticles[i];
            if (!whiff.IsEnabled())
                continue;
            // Set before the whiff can be disabled below, so its last frame counts as flight.
            hasFlown = true;
            var place = whiff.Transform.Position.ToVector2();
            var way = (nose - place).NormalizedOrZero();
            // At speed 1 and a frame of 0.02 seconds this is a step of 20 units.
            place += way * Time.Delta * mParticlesSpeed * 1000;
            // Tested before the wobble is added, so that the sideways swing can't alter the
            // verdict. A zero direction means that the whiff already sits on the nose.
            var hasArrived = way == Vector2.Zero || HasReachedTargetPosition(place, nose, way);
            // The one value goes to both x and y, so the whiff swings along a diagonal, by at most
            // 4 units in a frame of 0.02 seconds at speed 1.
            place += new Vector2((float)Math.Sin(Time.SinceStart * mSmellParticlesSinus[i]) * Time.Delta * mParticlesSpeed * 200);
            whiff.Transform.Position = new Vector3(place, whiff.Transform.Position.Z);
            // The head's top is taken as twice NoseHeight, 310 units above the graphics position.
            // mEndSmell puts out all flying whiffs in one frame, and UpdateSmell moves on in the
            // next.
            if (hasArrived || mEndSmell || Vector2.Distance(place, nose + new Vector2(0, NoseHeight)) < mParticleDisableDistance)
                whiff.Disable();
        }
        return hasFlown;
    }

    private void EnterTransformToChase()
    {
        mFxWalk.DontPlayNextSoundAndStop();
        PlayTransformation("Transform");
        ForceLookAtDown();
        mGameManager.ForceHudEffect();
        mNeedsToUpdatePathToTarget = true;
    }

    /// <summary>
    /// A shower is no longer tested here: apart from gas, only ChargeOnWhenDone decides how it goes
    /// on.
    /// </summary>
    private StatePair UpdateTransformToChase()
    {
        UpdatePathStartToTarget();
        UpdateTrails();
        return HasToDieByGas() ? To(LogicUltorState.DieByGas) : ChargeOnWhenDone();
    }
}
