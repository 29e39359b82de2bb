using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Ro, the clone's dog: walks and dies as the fire character does, follows whom it is told to, and eats creatures that roll,
/// on a script's word or of its own accord.
/// </summary>
public partial class LogicRo : LogicFire
{
    private static readonly Vector2 sSize = new(255.6f, 228);
    private static readonly Vector2 sSizeInStream = new(255.6f, 248.4f);

    private AudioComponent? _fxEat;
    private AudioComponent? _fxInsideWaterTongue;
    private AudioComponent? _fxMorirClon;
    private bool mplayedonClonDieFX;
    private int mStateBeforeTransform;

    public override void Initialize()
    {
        base.Initialize();
        _fxEat = FindSound("FxEat");
        _fxInsideWaterTongue = FindSound("FxInsideWaterTongue");
        _fxMorirClon = FindSound("FxMorirClon");
        mPathToFollowTarget = CreatePath(ObstaclesExceptCharacters);
        mFoodPath = CreatePath(ObstaclesExceptCharacters);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicFireState.Attack, LogicFireState.Follow, LogicFireState.DoAttackAnimation);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        GetTargets();
        mLevelSagittas = World.FindAll<LogicSagitta>();
        mLevelOrbis = World.FindAll<LogicOrbis>();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mAutonomousMode = false;
        mPathToFollowTarget.ResetLevel();
        foreach (var food in mFood)
            food.Path.ResetLevel();
        mFollowTarget = null;
        mDoingWalkFast = false;
        mplayedonClonDieFX = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        GetTargets();
    }

    /// <summary>Shows its teeth, and goes on with what it did.</summary>
    public void PlayTransform()
    {
        if (IsDead())
            return;
        if (State != LogicFireState.DoAttackAnimation)
            mStateBeforeTransform = State;
        SetNewState(To(LogicFireState.DoAttackAnimation));
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        mSpriteOver?.OnInsideWater();
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        mSpriteOver?.OnOutsideWater();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        CheckFuraxCollisionInsideWaterTongue();
        if (IsInShockedWater() && !IsDead())
            KillByShock();
        LeaveWetTrail();
        var wanted = base.UpdateState(ref rHasToForceNewState);
        if (State != LogicFireState.Attack && !IsDead() && HasCaughtSomething())
            wanted = To(LogicFireState.Attack);
        MournClone();
        return State switch
        {
            LogicFireState.DoAttackAnimation => UpdateAttackAnimation(wanted),
            LogicFireState.Follow => UpdateFollow(wanted),
            LogicFireState.Attack => UpdateAttack(wanted),
            _ => LookForFood(wanted),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        LetGoOfUnharmedPrey();
        SetPathfindLayerMask(WalkMask);
        if (newState.mainState == LogicFireState.ResetLevel)
            return;
        mSprite.SetSize(sSize);
        switch (newState.mainState)
        {
            case LogicFireState.InsideWaterTongue: EnterInsideWaterTongue(); break;
            case LogicFireState.Attack: EnterAttack(); break;
            case LogicFireState.DieByShock: EnterDieByShock(); break;
            case LogicFireState.DoAttackAnimation: PlayAttack(); break;
        }
    }

    private void EnterInsideWaterTongue()
    {
        InitInsideWaterTongue();
        mSprite.SetSize(sSizeInStream);
        mSprite.SetAnimation("InsideWaterTongue");
        SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0);
        _fxInsideWaterTongue?.Play();
    }

    private void EnterDieByShock()
    {
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        mSprite.SetSize(sSizeInShock);
    }

    private StatePair UpdateAttackAnimation(StatePair aWanted)
    {
        if (!mSprite.animationDone)
            return aWanted;
        SetIdleAnimation();
        return To(mStateBeforeTransform);
    }

    private StatePair LookForFood(StatePair aWanted)
    {
        if (!IsDead())
            FoodInSight();
        return aWanted;
    }

    // It fidgets now and then; in between it keeps still.
    protected override void SetIdleAnimation()
    {
        if (Dice.Value < 0.01f)
            mIsIdleStart = true;
        if (mIsIdleStart || mSprite.mIsDoingTurnAnimation || !mSprite.mLastAnimation.StartsWith("Idle", StringComparison.Ordinal))
            base.SetIdleAnimation();
    }

    private void MournClone()
    {
        if (mplayedonClonDieFX || mGameManager.mVavove == null || !mGameManager.mVavove.IsDead())
            return;
        mplayedonClonDieFX = true;
        if (IsDead())
            return;
        _fxMorirClon?.Play();
        SetLookAtRotation(mGameManager.mVavove.GetPosition());
    }

    private void PlayAttack()
    {
        _fxEat?.Play();
        mSprite.SetAnimation("Attack", GetOrientation8(), SpriteNamesOrientationMode.XUpDown, this);
    }

    private int ObstaclesExceptCharacters => WalkMask | mGameManager.LayerMaskVavove;

    private KM_Path CreatePath(int aMask)
    {
        var path = new KM_Path(this);
        path.SetLayerMask(aMask);
        return path;
    }
}
