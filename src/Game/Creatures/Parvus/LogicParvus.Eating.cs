/*
 * Carries a swarm through a meal, from the first touch until the prey is gone. TurnTo stores the
 * prey in mAlienCollided and AttackFor picks one of three attack states; the entry method of that
 * state calls StartMeal and kills, and its update method stays with the prey until it is disabled,
 * then returns AfterMeal. Since the entry methods read mAlienCollided, it must be set before the
 * state changes. A spider's skull outlasts its meal: once Bite has stored it, UpdateInsideVoid
 * steers by it.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Its meals. A worm it follows as it bursts, a shell takes long, and a spider's skull it rides out of the ship.
public partial class LogicParvus
{
    private const float SkullHeight = 166;

    /// <summary>Seconds that prey takes to die; they ask these.</summary>
    public static float mAttackTimeStatic = 5, mAttackTimeSagittaStatic = 15;

    /// <summary>
    /// Seconds into a meal at which it drools. A shell uses all four, an ordinary attack just the
    /// first.
    /// </summary>
    private static readonly float[] sDroolTimes = [1.8f, 4.7f, 7.1f, 9.5f];

    /// <summary>The level's last swarm sets them for all.</summary>
    public float mAttackTime = 5, mAttackTimeSagitta = 15;

    /// <summary>
    /// What it is eating now. In a shell meal this may be a passer-by, while mSagitta keeps hold of
    /// the shell.
    /// </summary>
    private LogicInGame? mAlienCollided;
    private LogicInGame? mSagitta;
    private LogicInGame? mAraneaSkull;
    /// <summary>
    /// Remembers that the skull has been seen enabled, which tells a skull that has gone from one
    /// that has not yet appeared.
    /// </summary>
    private bool mSkullHasBeenEnabled;
    private float mTimeAttacking;
    /// <summary>
    /// Where the current leg of the path began; Fly measures its gathering of speed from there.
    /// </summary>
    private Tile? mLastPathFindTile;

    private StatePair AfterMeal => To(mIsInsideVoid ? LogicParvusState.InsideVoid : LogicParvusState.Excited);

    /// <summary>
    /// Flies one leg towards the next tile of the path and ignores both parameters. On arrival the
    /// current tile becomes the start of the next leg, so speed builds up anew on each.
    /// </summary>
    public override void ProcessAlternativePathFind(Vector3 aDirection, bool aHasToIgnoreSpeedAndTime)
    {
        if (mPath?.GetTileIAmGoing(true) is { } next
            && Fly(next.GetTileCenterWorldPosition(), Speed, mLastPathFindTile?.GetTileCenterWorldPosition()))
            mLastPathFindTile = GetCurrentTile();
    }

    public override void UpdateInsideVoid()
    {
        if (mAraneaSkull == null)
        {
            base.UpdateInsideVoid();
            return;
        }
        mHasToLateUpdateVoid = false;
        var isFlying = mAraneaSkull.IsEnabled();
        mSkullHasBeenEnabled |= isFlying;
        // With no tile beneath it, the swarm is merely disabled; if the skull vanishes while there
        // still is one, the swarm dies. Otherwise it follows, 166 lower in Y once the skull is
        // enabled: a skull at Y 500 gives a goal of 334.
        if (GetCurrentTile() is null)
            Disable();
        else if (mSkullHasBeenEnabled && !isFlying)
            KillMe();
        else
            MoveToTargetPositionByDirection(mAraneaSkull.GetPosition().ToVector2() - new Vector2(0, isFlying ? SkullHeight : 0), Speed, true);
    }

    /// <summary>
    /// The intern (Vavove) is not listed, so code that also cares about him has to test for him
    /// separately.
    /// </summary>
    private static bool IsPrey(LogicInGame thing) => thing.mType is InGameType.Sagitta or InGameType.Vermis or InGameType.VermisTail
        or InGameType.Ultor or InGameType.Soldier or InGameType.Furax or InGameType.Fire or InGameType.RandomGuy
        or InGameType.ProfessorOstrak or InGameType.Aranea;

    private static bool IsThere([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] LogicInGame? prey) => prey != null && prey.IsEnabled();

    private static StatePair AttackFor(LogicInGame prey) => To(prey.mType switch
    {
        InGameType.Sagitta => LogicParvusState.AttackSagitta,
        InGameType.Vermis or InGameType.VermisTail => LogicParvusState.AttackVermis,
        _ => LogicParvusState.Attack,
    });

    /// <summary>
    /// A contact that is just ending is still in the list, but no longer counts as a touch.
    /// </summary>
    private static LogicInGame? GetTouched(CollisionInfo contact) =>
        contact.colPhase == CollisionPhase.CollisionExit ? null : contact.otherPhysics.GetLogicAssociated();

    /// <summary>Dead or alive. Of a spider it takes the trigger for the body.</summary>
    private LogicInGame? FindTouchedPrey()
    {
        if (mPhysicsComponent is null)
            return null;
        foreach (var contact in mPhysicsComponent.GetCollisions())
        {
            if (GetTouched(contact) is { } other && IsPrey(other)
                && (contact.otherObject.Layer != triggerLayer || other.mType == InGameType.Aranea))
                return other;
        }
        return null;
    }

    private LogicInGame? FindOtherPrey() => FindTouchedPrey() is { } prey && prey != mAlienCollided ? prey : null;

    private StatePair? AttackTouchedPrey() => FindTouchedPrey() is { } prey ? TurnTo(prey) : null;

    /// <summary>
    /// Changes mAlienCollided at once, so the caller should also return the state it gets, unless
    /// that state is already running.
    /// </summary>
    private StatePair TurnTo(LogicInGame prey)
    {
        mAlienCollided = prey;
        return AttackFor(prey);
    }

    /// <summary>
    /// Shared by the three attacks. The new starting point and the zeroed clock make both the
    /// flight's speed ramp and the drool times begin again with each meal.
    /// </summary>
    private void StartMeal()
    {
        mFuraxBlocker.Enabled = false;
        mInitialJumpPosition = Place;
        mTimeAttacking = 0;
        StartFrenzy();
        PlaceOn(GraphicsZ.EFECTOS_INTERIOR_0, Correction, Correction);
        mFxEat?.Play();
    }

    private void Bite(LogicInGame prey)
    {
        if (prey.mType == InGameType.Aranea && prey.GetHead() is LogicAraneaBone skull)
            mAraneaSkull = skull;
        prey.KillByParvus();
    }

    private void RiseTo(LogicInGame prey) => mTargetOffset =
        prey.mType is InGameType.Ultor or InGameType.Furax or InGameType.Fire or InGameType.Aranea ? RaisedOffset : NormalOffset;

    /// <summary>True when the meal has just got to one of these times.</summary>
    private bool Chews(ReadOnlySpan<float> times)
    {
        // Also advances the clock, so it may be called only once a frame. A time counts in the
        // single frame that crosses it: going from 1.79 to 1.81 answers true for 1.8, and the next
        // frame does not.
        var before = mTimeAttacking;
        mTimeAttacking += Time.Delta;
        foreach (var time in times)
        {
            if (before < time && mTimeAttacking >= time)
                return true;
        }
        return false;
    }

    private void DroolOn(LogicInGame prey)
    {
        var place = prey.GetPosition() + new Vector3(0, 50 - GetGraphicsPositionParamsBaseCorrection(), 0);
        LogicBabas.CreateNewBaba(place)?.SetBigBabas(1.3f + Dice.Value, 0, GraphicsZ.EFECTOS_INTERIOR_0);
        mFxDrool?.Play();
    }

    private void EnterAttack()
    {
        StartMeal();
        // Without prey the meal still starts, but UpdateAttack ends it through IsThere, unless
        // other prey is touched by then.
        if (mAlienCollided == null)
            return;
        Bite(mAlienCollided);
        RiseTo(mAlienCollided);
        PlaceOverSkull();
    }

    private StatePair UpdateAttack()
    {
        if (Chews(sDroolTimes.AsSpan(0, 1)) && mAlienCollided != null)
            DroolOn(mAlienCollided);
        if (FindOtherPrey() is { } other)
        {
            // Prey that needs another kind of attack takes over the meal. Prey of the same kind is
            // bitten in passing, and neither the clock nor mAlienCollided changes.
            if (AttackFor(other) != currentState)
                return TurnTo(other);
            Bite(other);
        }
        // Waits for the prey to be disabled, not for its death, since it is killed right at the
        // start.
        if (!IsThere(mAlienCollided))
            return AfterMeal;
        if (mIsInsideVoid)
            UpdateInsideVoid();
        else
            Fly(mAlienCollided.GetPosition().ToVector2(), Speed, mInitialJumpPosition);
        return currentState;
    }

    private void EnterAttackVermis()
    {
        StartMeal();
        mLastPathFindTile = GetCurrentTile();
        var path = mPath!;
        path.StopPathfind();
        // The old path has been dropped, so this tile begins the new one; the worm's explosion
        // then receives the same path object.
        if (mAlienCollided?.GetCurrentTile() is { } tile)
            path.AddTileAtTheEnd(tile);
        path.ForceHasPath();
        (mAlienCollided as LogicVermis)?.KillByMultiExplosion(path, this);
        (mAlienCollided as LogicVermisTail)?.KillByMultiExplosion(path, this);
        path.ForceHasPath();
    }

    private StatePair UpdateAttackVermis()
    {
        if (FindOtherPrey() is { } other)
        {
            var isSmallFry = AttackFor(other).mainState == LogicParvusState.Attack;
            (isSmallFry ? other : mAlienCollided)?.KillByParvus();
            // TurnTo runs inside the condition on purpose of its side effect. A second worm yields
            // the state already running, so the meal goes on with the new prey and no new entry; a
            // shell yields a different one and leaves.
            if (!isSmallFry && TurnTo(other) is var next && next != currentState)
                return next;
        }
        // Both must hold: the worm is gone and the path has been flown to its end.
        if (!IsThere(mAlienCollided) && !HasPathfind())
            return AfterMeal;
        ProcessPathfind();
        return currentState;
    }

    private void EnterAttackSagitta()
    {
        StartMeal();
        mSagitta = mAlienCollided;
        mSagitta?.KillByParvus();
    }

    /// <summary>Whoever comes by meanwhile is eaten on the side.</summary>
    private StatePair UpdateAttackSagitta()
    {
        if (!IsThere(mAlienCollided))
        {
            // The passer-by is finished, so it returns to the shell and measures its speed from
            // here.
            mAlienCollided = mSagitta;
            mTargetOffset = NormalOffset;
            mInitialJumpPosition = Place;
        }
        // Unlike the other meals this one skips the dead, so a passer-by already eaten does not
        // draw it back.
        if (FindOtherPrey() is { } other && !other.IsDead() && other != mSagitta)
        {
            if (AttackFor(other).mainState == LogicParvusState.AttackVermis)
            {
                mAlienCollided?.KillByParvus();
                return TurnTo(other);
            }
            // Another shell becomes the main meal and restarts the drool times; smaller prey
            // leaves the clock running.
            if (other.mType == InGameType.Sagitta)
                (mSagitta, mTimeAttacking) = (other, 0);
            DroolOn(other);
            other.KillByParvus();
            mAlienCollided = other;
        }
        if (Chews(sDroolTimes) && mAlienCollided != null)
        {
            mFxExcited?.ResetFadeOutAfterTime();
            DroolOn(mAlienCollided);
        }
        if (!IsThere(mSagitta))
            return AfterMeal;
        // mAlienCollided cannot be null here: it is either prey that is still there or the shell
        // checked just above.
        Fly(mAlienCollided!.GetPosition().ToVector2(), 2 * Speed, mInitialJumpPosition);
        return currentState;
    }
}
