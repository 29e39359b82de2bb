/*
 * Catches and eats whatever touches the spider while it waits at a hole. Each UpdateAbsorb looks
 * for one new contact with HasCollidedWithTarget and passes it to Catch, which stops the prey and
 * lists it in mLogicInGamesToKill. KillAllLogicsToKill empties that list once the bite is far
 * enough along, and is also called when the spider dies. The wait ends when the zone behind the
 * hole has been empty long enough and no bite is running.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// After a break it waits at the hole for as long as somebody is inside.
public partial class LogicAranea
{
    /// <summary>Seconds, half a one at least.</summary>
    public float mTimeToStopAbsorbSinceRoomIsEmpty = 1;

    /// <summary>Scales the goo of a meal and of its death, and how far from them it is.</summary>
    public float mSplashScale = 1;

    /// <summary>
    /// Caught but not yet killed; being listed also keeps prey from being caught twice.
    /// </summary>
    private readonly List<LogicInGame> mLogicInGamesToKill = [];

    private bool IsEating => mSprite.GetCurrentAnimation() == "AbsorbEat";

    private static bool IsFood(InGameType kind) => kind
        is InGameType.Sagitta or InGameType.Vermis or InGameType.VermisTail or InGameType.Vavove or InGameType.Bestiola
        or InGameType.Ultor or InGameType.Soldier or InGameType.Furax or InGameType.Fire or InGameType.RandomGuy;

    private void EnterAbsorb()
    {
        mFxMove?.Stop();
        mHasFinishedBreakWallAndAbsorb = false;
        mCurrentTime = 0;
        SetAbsorbAnimation();
        SetFuegoIdleAnimation();
    }

    private StatePair UpdateAbsorb()
    {
        UpdateRandomFires();
        // Collisions are kept because they are read right after this.
        SnapToTile(resetsCollisions: false);
        if (HasCollidedWithTarget())
            Catch(mLogicInGameCollided!);
        // Has to come before the animation is changed below: IsEating goes by the animation's
        // name, and a finished bite would lose its kill.
        if (mLogicInGamesToKill.Count > 0 && IsEating && (mSprite.GetCurrentFrame() > 1 || mSprite.animationDone))
            KillAllLogicsToKill();
        if (mSprite.animationDone)
            SetAbsorbAnimation();
        if (mTileZoneController.TileZoneHasCharacter(mTileToCheckAfterBreak))
            mCurrentTime = 0;
        else if ((mCurrentTime += Time.Delta) >= mTimeToStopAbsorbSinceRoomIsEmpty && !IsEating)
            return To(LogicState.Idle);
        UpdateAraneaMovements();
        return currentState;
    }

    private bool HasCollidedWithTarget()
    {
        mLogicInGameCollided = null;
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            // A contact that has just ended is no catch.
            var other = contact.colPhase == CollisionPhase.CollisionExit ? null : contact.otherPhysics.GetLogicAssociated();
            if (other == null || !IsFood(other.mType) || other.IsDead() || mLogicInGamesToKill.Contains(other))
                continue;
            mLogicInGameCollided = other;
            return true;
        }
        return false;
    }

    private void Catch(LogicInGame prey)
    {
        prey.BlockMovement();
        mLogicInGamesToKill.Add(prey);
        prey.KillByAraneaStart();
        prey.MoveToLayer(mGameManager.AuxLayer);
        // Prey caught during a bite joins it, and the animation does not start over.
        if (!IsEating)
            SetAbsorbEatAnimation();
        if (prey is LogicVavove { mType: InGameType.Vavove } intern)
            intern.ForceAlertDownAnimation();
    }

    private void KillAllLogicsToKill()
    {
        mGameManager.ForceHudEffect();
        foreach (var prey in mLogicInGamesToKill)
        {
            // Worms are passed over once dead, others only once disabled, so other prey that is
            // already dead but still enabled is finished here. Worms leave no goo.
            var isWorm = prey.mType is InGameType.Vermis or InGameType.VermisTail;
            if (isWorm ? prey.IsDead() : !prey.IsEnabled())
                continue;
            // Read before the kill, so that the goo appears where the prey was.
            var place = prey.GetPosition();
            prey.KillByAranea();
            mFxAttack?.Play();
            mFxBabas?.Play();
            if (isWorm)
                continue;
            Drool(place, isSplash: false);
            Drool(place, isSplash: true);
        }
        mLogicInGamesToKill.Clear();
    }

    /// <summary>A big blob above that place, or a smaller splash somewhere around it.</summary>
    private void Drool(Vector3 place, bool isSplash)
    {
        // Both kinds are raised first; a splash is then moved by up to 150 each way, times the
        // scale.
        place.Y += (150 - GetGraphicsPositionParamsBaseCorrection()) * mSplashScale;
        if (isSplash)
            place += Scatter(150 * mSplashScale);
        var size = (Dice.Value + (isSplash ? 2 : 3)) * mSplashScale;
        if (IsOnGrid(place))
            LogicBabas.CreateNewBaba(place)?.SetBigBabas(size, 0, GraphicsZ.EFECTOS_OVER_THE_TOP_1);
    }

    // It walks close to the edge of the grid, and beyond that nothing has a depth.
    private bool IsOnGrid(Vector3 place) => mTilemapModule.CheckPosition(place.ToVector2());

    private static Vector3 Scatter(float most) => new(Dice.Range(-most, most), Dice.Range(-most, most), 0);
}
