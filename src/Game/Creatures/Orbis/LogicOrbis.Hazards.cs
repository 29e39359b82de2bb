/*
 * Turns outside events into states: entering or leaving water, being caught in a stream, and the
 * ways to die. The handlers choose a state, the Enter methods set sprites and sounds for it, and
 * the fish in a stream can still bite what touches it. Death states count as dead from their first
 * moment, while GoAfter times their passage to Deactivated with the shared mCurrentTime.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Water coming and going, streams, and its deaths.
public partial class LogicOrbis
{
    private const float TimeShocked = 2;

    private float _dieAudioLength;
    /// <summary>
    /// While set, leaving water only informs the sprite and leaving a stream only stops its sound;
    /// neither changes the state.
    /// </summary>
    private bool mIsBeingReset;

    /// <summary>
    /// Includes a disabled fish and one whose death is still playing, so callers such as
    /// WalkToPosition ignore it during the whole death.
    /// </summary>
    public override bool IsDead() => !IsEnabled() || State is LogicState.Deactivated or LogicOrbisState.Die
        or LogicOrbisState.Shocked or LogicOrbisState.DieByBabas or LogicOrbisState.DieByFlame;

    public bool CanBeKilledByShock() => State != LogicOrbisState.Roll;

    public override void KillByShock()
    {
        if (CanBeKilledByShock())
            SetStateUnlessGone(LogicOrbisState.Shocked);
    }

    public override void KillMe() => SetStateUnlessGone(LogicOrbisState.Die);

    public void StartDead() => SetStateIfAlive(LogicOrbisState.Die);

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) => SetStateIfAlive(LogicOrbisState.DieByBabas);

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => SetStateUnlessGone(LogicOrbisState.DieByFlame);

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        LogicFlame.CreateDieFlame(this, this);
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        mSprite.OnInsideWater();
        // Inside a stream or during the reset cutscene there is no time for the transformation, so
        // it goes straight to the state that SwimOn gives.
        var isAtOnce = mIsInsideWaterTongue || mGameManager.IsResetLevelCutsceneFrames();
        SetStateIfAlive(isAtOnce ? SwimOn.mainState : LogicOrbisState.TransformToWater);
    }

    public override void OnOutsideWater()
    {
        mSprite.OnOutsideWater();
        if (mIsBeingReset)
            return;
        base.OnOutsideWater();
        SetStateIfAlive(mGameManager.IsResetLevelCutsceneFrames() ? LogicState.Idle : LogicOrbisState.TransformToFloor);
    }

    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        // Keeps a repeated call from entering the state again, which would restart its animation
        // and sound.
        if (State != LogicOrbisState.InsideWaterTongue)
            SetStateIfAlive(LogicOrbisState.InsideWaterTongue);
        mHasToStartBounceWhenTongueEnds = false;
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        // Stopped before the early return, so the loop can't outlast the stream when the fish is
        // dead or being reset.
        _fxSwimAgainstWater?.Stop();
        if (mIsBeingReset || IsDead())
            return;
        StopPathfind();
        SetNewState(To(IsInsideWater() ? LogicOrbisState.PatrolMove : LogicOrbisState.TransformToFloor));
    }

    /// <summary>No stream carries it: it swims against them.</summary>
    public override void InitInsideWaterTongue() => StopPathfind();

    public override void UpdateInsideWaterTongue() { }

    private void EnterStream()
    {
        _fxSwimAgainstWater?.Play();
        StopSwimLoops();
        mSpriteSombra.SetAnimation(BigShadow);
        // State is the one being left. In these four the fish needs no transformation and shows
        // the attack loop at once; from the rest it first transforms, and UpdateInStream waits for
        // the end of that.
        mJustEnterAttack = State is not (LogicOrbisState.Attack or LogicOrbisState.InsideWaterTongue or LogicOrbisState.MakeAttack
            or LogicOrbisState.TransformToWater);
        if (!mJustEnterAttack)
        {
            PlayUpstream("WaterAttack");
            return;
        }
        MakeRipple();
        mSprite.ForceEndAnimation();
        PlayUpstream(IsOnFloorOrGettingThere ? "FloorTransformToAttack" : "WaterTransformToAttack");
    }

    private StatePair UpdateInStream()
    {
        // Called for its effects only: searches go on and mFoodPath and mTarget stay fresh, but no
        // charge starts from within a stream.
        FoodInSight();
        if (mJustEnterAttack && mSprite.IsAnimationDone())
        {
            mJustEnterAttack = false;
            PlayUpstream("WaterAttack");
        }
        return HasCaughtPrey() ? StartBite() : currentState;
    }

    /// <summary>
    /// Faces against the flow of the stream tile under the fish: a step oriented Right gives Left.
    /// With no stream, or no step on its tile, it keeps its own orientation. The facing is set only
    /// when an animation starts, not each frame.
    /// </summary>
    private void PlayUpstream(string animation)
    {
        var facing = GetOrientation8();
        foreach (var step in mWaterTongue != null ? mWaterTongue.TilesPath : [])
        {
            if (step.tile == GetCurrentTile())
                facing = GetReverseOrientation(step.orientation);
        }
        mSprite.SetAnimation(animation, facing, SpriteNamesOrientationMode.XUpDown);
    }

    private void EnterDeactivated()
    {
        StopPathfind();
        mSpriteSombra.Disable();
        StopAllFx();
    }

    private void StopForGood()
    {
        StopAllFx();
        mPhysicsMovableGuided?.Disable();
    }

    private void EnterDie()
    {
        StopForGood();
        mSprite.Disable();
        mSpriteSombra.Disable();
        // GoAfter adds to this timer, which other states use as well, so it must start from zero.
        mCurrentTime = 0;
    }

    private void EnterDieByFlame()
    {
        StopForGood();
        mFxDieByFlame?.Play();
    }

    private void EnterShocked()
    {
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        // Must precede the death sound, since StopAllFx stops _fxDie too.
        StopForGood();
        _fxDie?.Play();
        mCurrentTime = 0;
        mSprite.SetSize(mSpriteScaleFactor * new Vector2(163.84616f, 226.15385f));
        // State still names what the fish was doing when struck, which picks the matching body and
        // shadow; states not listed get the floor picture.
        var (body, shadow) = State switch
        {
            LogicOrbisState.Attack or LogicOrbisState.SlowDown or LogicOrbisState.InsideWaterTongue or LogicOrbisState.MakeAttack =>
                ("ShockedWaterTransform", BigShadow),
            LogicOrbisState.PatrolMove or LogicOrbisState.TransformToWater => ("ShockedWater", SmallShadow),
            _ => ("ShockedFloor", BigShadow),
        };
        mSprite.SetAnimation(body);
        mSpriteSombra.SetAnimation(shadow);
    }

    /// <summary>
    /// Adds a frame's time on each call, so it belongs once in an update. With 2 seconds and frames
    /// of 0.5, the fourth call returns Deactivated.
    /// </summary>
    private StatePair GoAfter(float seconds) => (mCurrentTime += Time.Delta) >= seconds ? Deactivated : currentState;
}
