using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Eating a human.
public partial class LogicBestiola
{
    /// <summary>How far above the intern it is put to eat him.</summary>
    public float mAttackLift = 97;

    /// <summary>Scales the goo over a meal, and how high up it is.</summary>
    public float mAttackGooScale = 1;

    private const float TimeToSwallow = 0.5f;
    private const float TimeToEatFire = 1.9f;

    private LogicInGame? mMeal;
    private float mCurrentAttackTime;

    // A meal that is updated after its eater takes the picture of both with it, and would leave one frame empty.
    public override void LateUpdateComponent()
    {
        if (mMeal != null && mMeal is not LogicVavove && !mMeal.IsEnabled())
        {
            DoEndAttackStuff(mMeal);
            SetNewState(To(LogicBestiolaState.TransformToIdle));
        }
        base.LateUpdateComponent();
    }

    private void EnterAttack()
    {
        mFxAttack?.Play();
        mCurrentAttackTime = 0;
        mGameManager.ForceHudEffect();
        StopPathfind();
        mMeal = mObstacleCollided;
        if (mMeal is LogicVavove intern)
        {
            Swallow(intern);
        }
        else if (mMeal != null)
        {
            // The others show in their own pictures how they are eaten.
            mSprite.Disable();
            mMeal.KillByOsculum();
        }
    }

    private void Swallow(LogicVavove intern)
    {
        intern.StartDeadByDisabling();
        // The pictures are named for the way he faces.
        var facing = GetOrientation8() switch
        {
            Orientation8.Right => Orientation8.Left,
            Orientation8.Down => Orientation8.Up,
            Orientation8.Up => intern.GetOrientation8() == Orientation8.Up ? Orientation8.Up : Orientation8.Down,
            _ => Orientation8.Right,
        };
        var place = intern.GetGraphicsWorldPosition().ToVector2();
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        mSprite.SetSize(252.5f, 347.7f);
        mSprite.SetAnimation("Attack", facing, SpriteNamesOrientationMode.XUpDown);
        // Without a lift there is no height of the jump to keep either.
        if (mAttackLift == 0)
            GraphicsOffset = Vector2.Zero;
        SetGraphicsPositionParams(StandingCorrection, GraphicsZ.PERSONAJES);
        MoveToPosition(place + new Vector2(0, mAttackLift), true, true);
        CreateBigBaba((1.45f + 0.25f * Dice.Value) * mAttackGooScale, 0, 205 * mAttackGooScale - mAttackLift, GraphicsZ.EFECTOS_OVER_THE_TOP_0);
    }

    private StatePair UpdateAttack()
    {
        if (mMeal == null)
            return To(LogicBestiolaState.TransformToIdle);
        mCurrentAttackTime += Time.Delta;
        if (mCurrentBigBabas == null)
            Slobber(mMeal.mType);
        if (mCurrentAttackTime > TimeToSwallow)
            FinishIntern();
        if (mMeal.IsEnabled() && !(mMeal.mType == InGameType.Fire && mMeal.IsDead() && mCurrentAttackTime > TimeToEatFire))
            return currentState;
        DoEndAttackStuff(mMeal);
        return To(LogicBestiolaState.TransformToIdle);
    }

    private void Slobber(InGameType meal)
    {
        if (meal is not (InGameType.RandomGuy or InGameType.Vavove))
            return;
        var isIntern = meal == InGameType.Vavove;
        var (size, x, spread) = (1 + 0.5f * Dice.Value, (0.5f - Dice.Value) * 25, 0.5f - Dice.Value);
        var y = isIntern ? 70 + spread * 10 : -100 * mCurrentAttackTime + spread * 25;
        CreateBigBaba(size * mAttackGooScale, x, y * mAttackGooScale, GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        mCurrentBigBabas?.SetBasePositionCorrection(!isIntern ? -166 : Dice.Value > 0.6f ? 40 : -150);
    }

    private void FinishIntern()
    {
        if (mMeal is LogicVavove intern && intern.IsEnabled())
            intern.FinishDead(InGameType.Bestiola, Orientation8.Default, null);
    }

    private void DoEndAttackStuff(LogicInGame victim)
    {
        mSprite.SetEnabled(true);
        MoveToPosition(victim.GetPosition().ToVector2(), true, true);
        SetChaseAnimation();
        SettleHere();
        GraphicsOffset = Vector2.Zero;
        SetGraphicsPositionParams(StandingCorrection, GraphicsZ.PERSONAJES);
    }

    /// <summary>A meal that is cut short is a death all the same.</summary>
    private void LeaveAttack(int next)
    {
        if (mMeal == null)
            return;
        FinishIntern();
        if (next == LogicBestiolaState.DieExplosion && mMeal is not LogicVavove)
            mMeal.Disable();
        mMeal.UnBlockMovement();
        mMeal = null;
        mSprite.SetEnabled(true);
    }
}
