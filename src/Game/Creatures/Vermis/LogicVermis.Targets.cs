using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Whom it is after: the nearest human, or when in love the nearest worm.
public partial class LogicVermis
{
    /// <summary>Starts every life in love.</summary>
    public bool mDefaultInLove;

    /// <summary>Seconds that love lasts; 0 is for ever.</summary>
    public float mPulsarEffectTime = 20;

    private List<LogicInGame> mHumanTargets = [];
    private LogicInGame? mVermisTarget;

    /// <summary>Nobody is left, and it chases its own tail.</summary>
    private bool mNullTarget;

    private bool mIsChasingHumans = true;
    private float mCurrentPulsarEffectTime;
    private int mLayerMaskForRayCast;

    private LogicInGame OwnTail => mVermisTails.Count > 0 ? mVermisTails[^1] : this;

    public bool IsFollowing(LogicInGame? aLogicInGame) => mVermisTarget != null && mVermisTarget == aLogicInGame;

    // The dead and those that an event holds back are switched off now, and will be back.
    private void FindHumanTargets() => mHumanTargets = World.FindAll<LogicInGame>(includeInactive: true).FindAll(logic =>
        logic.mType is InGameType.Vavove or InGameType.Fire or InGameType.Soldier
        || (logic.mType == InGameType.RandomGuy && !mIsFinalBoss));

    public void UpdateCurrentTarget()
    {
        if (mHasToDoDetectar)
            return;
        var last = mVermisTarget;
        mVermisTarget = GetVermisTarget();
        if (last != null && !IsDifferentTarget(mVermisTarget, last))
            return;
        StopPathfind();
        if (last == null)
            return;
        mTilesIsSameCircuit = 0;
        mHasToDoDetectar = true;
    }

    public LogicInGame GetVermisTarget() => mIsChasingHumans ? GetClosestHuman() : GetClosestVermis();

    /// <summary>Of two that are equally near, it prefers a change.</summary>
    public LogicInGame GetClosestHuman() => GetClosest(mHumanTargets, changesOnTie: mVermisTarget != null);

    public LogicInGame GetClosestVermis() => GetClosest(mOtherVermis, changesOnTie: false);

    private LogicInGame GetClosest<T>(List<T> candidates, bool changesOnTie) where T : LogicInGame
    {
        var position = GetGraphicsWorldPosition().ToVector2();
        var (best, least) = ((LogicInGame?)null, float.MaxValue);
        foreach (var candidate in candidates)
        {
            if (candidate == null || candidate.IsDead())
                continue;
            var distance = Vector2.Distance(position, candidate.GetGraphicsWorldPosition().ToVector2());
            if (distance < least || (changesOnTie && candidate != mVermisTarget && Maths.Approximately(distance, least)))
                (best, least) = (candidate, distance);
        }
        mNullTarget = best is null;
        return best ?? OwnTail;
    }

    public static bool IsDifferentTarget(LogicInGame a, LogicInGame b) => WholeOf(a) != WholeOf(b);

    private static LogicInGame? WholeOf(LogicInGame logic) => logic.mType == InGameType.VermisTail ? logic.GetHead() : logic;

    /// <summary>The target, or the wall that hides it; only at a crossroads does the worm sense through walls.</summary>
    public Vector3 GetTargetPosition()
    {
        var target = mVermisTarget != null && mVermisTarget.GetCurrentTile() is not null ? mVermisTarget : OwnTail;
        return (mEsCruilla ? FloorOf(target) : GetTargetPositionByCastingRay(GetClosestVermisPartMine(target), target)).ToVector3();
    }

    public LogicInGame GetClosestVermisPartMine(LogicInGame aTarget)
    {
        if (mIsGiantVermis)
            return this;
        var target = FloorOf(aTarget);
        var (best, least) = ((LogicInGame)this, Vector2.Distance(FloorOf(this), target));
        foreach (var tail in mVermisTails)
        {
            var distance = Vector2.Distance(FloorOf(tail), target);
            if (distance < least && tail.Owner.ActiveSelf && tail.IsEnabled())
                (best, least) = (tail, distance);
        }
        return best;
    }

    public Vector2 GetTargetPositionByCastingRay(LogicInGame aFrom, LogicInGame aTarget)
    {
        var target = FloorOf(aTarget);
        var way = target - FloorOf(aFrom);
        var direction = way.NormalizedOrZero().ToVector3();
        var origin = aFrom.GetPhysicsParentTransform().Position with { Z = 0 };
        return direction != Vector3.Zero && Physics.CastRay(origin, direction, way.Length(), mLayerMaskForRayCast, out var hit)
            ? hit.Point.ToVector2()
            : target;
    }

    private static Vector2 FloorOf(LogicInGame logic) => logic.GetFloorGraphicsWorldPosition().ToVector2();

    /// <summary>Where the target stands, seen from that place; within the margin of either axis it is the centre.</summary>
    public Quadrant GetQuadrantFromTargetPosition(Vector2 aReference, int lMargin2)
    {
        if (mVermisTarget == null || mVermisTarget.GetCurrentTile() is not { } target
            || mTilemapModule.GetTile(aReference) is not { } reference)
        {
            return Quadrant.Center;
        }
        var (x, y) = (target.mPosX - reference.mPosX, target.mPosY - reference.mPosY);
        if (Math.Abs(x) <= lMargin2 || Math.Abs(y) <= lMargin2)
            return Quadrant.Center;
        return y < 0 ? (x < 0 ? Quadrant.BottomLeft : Quadrant.BottomRight) : (x < 0 ? Quadrant.TopLeft : Quadrant.TopRight);
    }

    public bool IsInLove() => !mIsChasingHumans;

    public void SetChaseHuman() => mIsChasingHumans = true;

    public void SetInLove()
    {
        OnPulsar();
        UpdateIsChasingHumans();
    }

    public void OnPulsar()
    {
        if (mOtherVermis.Count == 0)
            return;
        mCurrentPulsarEffectTime = 0;
        mIsChasingHumans = false;
    }

    private void UpdatePulsarEffect()
    {
        if (mIsChasingHumans || mPulsarEffectTime <= 0)
            return;
        mCurrentPulsarEffectTime += Time.Delta;
        mIsChasingHumans = mCurrentPulsarEffectTime >= mPulsarEffectTime;
    }

    /// <summary>Love ends with the last other worm.</summary>
    public void UpdateIsChasingHumans()
    {
        if (mOtherVermis.TrueForAll(static other => other.IsDead()))
            mIsChasingHumans = true;
        if (!mIsChasingHumans)
            ShowHeart();
        else if (mSpriteLove.IsEnabled() && !(mBlocked && IsDoingFusion()))
            mSpriteLove.Disable();
    }
}
