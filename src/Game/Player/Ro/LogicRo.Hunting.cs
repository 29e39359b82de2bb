using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Choosing food, and eating it.
public partial class LogicRo
{
    private const float DistanceToBite = 120;
    private const int FrameOfBite = 2;

    /// <summary>A search for the way to one creature; of two for each, the second goes round the others.</summary>
    private readonly record struct Food(LogicInGame Creature, KM_Path Path);

    private readonly List<Food> mFood = [];
    private KM_Path mFoodPath = null!;
    private LogicInGame? mTarget;
    private LogicInGame? mHeldPrey;
    private bool mAutonomousMode;
    private bool _attackDone;

    public void Attack(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        Follow(aTarget);
        mTarget = aTarget;
        mHasToCollideWithFollow = true;
        UpdatePathToFollowTarget();
    }

    /// <summary>True once after each bite.</summary>
    public bool AttackDone()
    {
        var isDone = _attackDone;
        _attackDone = false;
        return isDone;
    }

    public override void SetAutonomous(bool aIsAutonomous)
    {
        mAutonomousMode = aIsAutonomous;
        if (aIsAutonomous)
            return;
        StopPathfind();
        if (!IsDead())
            SetNewState(To(LogicState.Idle));
    }

    /// <summary>Nothing that is rolled up or under current.</summary>
    public bool IsCorrectTarget(LogicInGame? aTarget) => aTarget != null && !aTarget.IsDead() && aTarget.mType switch
    {
        InGameType.Fulgidus => !aTarget.Check("IsShocked"),
        InGameType.Orbis => !aTarget.Check("IsInBall"),
        _ => true,
    };

    private void GetTargets()
    {
        mTarget = null;
        mFood.Clear();
        foreach (var creature in LogicCreature.FindAllOfKinds(InGameType.Orbis))
        {
            mFood.Add(new Food(creature, CreatePath(ObstaclesExceptCharacters)));
            mFood.Add(new Food(creature, CreatePath(ObstaclesExceptCharacters | mGameManager.LayerMaskCharacters)));
        }
    }

    /// <summary>Sets off for the nearest food, by the way it has to walk.</summary>
    private bool FoodInSight()
    {
        if (!mAutonomousMode)
            return false;
        Food? nearest = null;
        Food? fallback = null;
        var least = float.MaxValue;
        foreach (var food in mFood)
        {
            if (!food.Creature.IsEnabled() || !IsCorrectTarget(food.Creature))
                continue;
            if (food.Path.IsSearchingPathfind() || !food.Path.HasPathfind())
            {
                food.Path.FindPathfind(food.Creature);
            }
            else if (food.Path.IsIntermediatePosition() || EndsBesideFood(food.Path))
            {
                fallback = food;
            }
            else if (food.Path.GetPathLength() < least)
            {
                least = food.Path.GetPathLength();
                nearest = food;
            }
        }
        if ((nearest ?? fallback) is not { } chosen)
            return false;
        mFoodPath.ClonePath(chosen.Path);
        mPath!.ClonePath(mFoodPath);
        mPath.ForceHasPath();
        mTarget = chosen.Creature;
        foreach (var food in mFood)
            food.Path.StopPathfind();
        return true;
    }

    /// <summary>A search that keeps clear of creatures keeps clear of the food too, and is the shorter for it.</summary>
    private bool EndsBesideFood(KM_Path aPath) =>
        aPath.mTilesPath.LastOrDefault() != mTilemapModule.GetTile(aPath.GetEndPositionRequested());

    private bool HasCaughtSomething()
    {
        // What has died of something else would keep it jumping.
        if (mTarget != null && mTarget.IsDead())
            mTarget = null;
        if (mTarget != null)
        {
            var isNear = mTarget.mType == InGameType.Orbis
                && Vector2.Distance(mTarget.GetPosition().ToVector2(), GetPosition().ToVector2()) < DistanceToBite;
            if (isNear || HasCollidedWith(mTarget))
                return true;
        }
        if (!HasCollidedWith(InGameType.Orbis) || mLogicInGameCollided == null || mLogicInGameCollided.Check("IsInBall"))
            return false;
        mTarget = mLogicInGameCollided;
        return true;
    }

    private void EnterAttack()
    {
        if (!IsCorrectTarget(mTarget))
        {
            SetNewState(To(LogicState.Idle));
            return;
        }
        mHeldPrey = mTarget!;
        mHeldPrey.BlockMovement();
        _attackDone = false;
        PlayAttack();
    }

    /// <summary>Called away before the bite, it must not leave its prey rooted to the spot.</summary>
    private void LetGoOfUnharmedPrey()
    {
        if (mHeldPrey != null)
            mHeldPrey.UnBlockMovement();
        mHeldPrey = null;
    }

    private StatePair UpdateAttack(StatePair aWanted)
    {
        mHasToBlockTileForClick = true;
        if (!_attackDone && mTarget != null && mSprite.GetCurrentFrame() > FrameOfBite)
        {
            LogicBabas.CreateDieBaba(this, mTarget);
            _attackDone = true;
            mTarget = mHeldPrey = null;
            mFollowTarget = null;
        }
        return mSprite.animationDone ? To(LogicState.Idle) : aWanted;
    }
}
