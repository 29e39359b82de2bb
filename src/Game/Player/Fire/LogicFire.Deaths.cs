using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Who may kill it, how each death looks, and the reset that every one of them owes the level.
public partial class LogicFire
{
    private const float ShockTime = 2;

    private static readonly Vector2 sSizeInVoid = new(227, 312);
    private static readonly Vector2 sSizeDissolved = new(220, 312);
    private static readonly Vector2 sSizeEaten = new(220, 311.5f);
    private static readonly Vector2 sMiddleOfScreen = new(0.8f, 0.8f);
    protected static readonly Vector2 sSizeInShock = new(255.6f, 352.8f);

    private bool mIsDyingByVoid;

    /// <summary>A spider has begun to take it.</summary>
    private bool mKillByAranea;

    /// <summary>A reset is owed.</summary>
    private bool mHasToResetLevel;

    /// <summary>The goo of a worm has reached the ground.</summary>
    private bool mHasSetDieByBabasSecondPart;
    private int mTimesDiedThisLevel;
    private LogicInGame? mBabasKiller;
    private float mShockTime;

    public int GetNumberOfDeaths() => mTimesDiedThisLevel;

    public void ResetNumberOfDeaths() => mTimesDiedThisLevel = 0;

    public override bool IsDead() => !IsEnabled() || State
        is LogicState.Deactivated or LogicFireState.Die or LogicFireState.ResetLevel or LogicFireState.DieByBabas
        or LogicFireState.DieByFlame or LogicFireState.DieByOsculum or LogicFireState.DieByParvus
        or LogicFireState.DieByVoid or LogicFireState.DyingByVoid or LogicFireState.DieByShock;

    public override void KillMe() => SetNewState(Pair(LogicFireState.Die));

    public override void KillByAranea() => KillMe();

    public override void KillByAraneaStart()
    {
        mKillByAranea = true;
        mSprite.SetSize(sSize * 0.8f);
        PlayDeath();
    }

    public override void KillByParvus() => DieOnce(LogicFireState.DieByParvus);

    public override void KillByFlame() => DieOnce(LogicFireState.DieByFlame);

    public override void KillByShock() => DieOnce(LogicFireState.DieByShock);

    public override void KillByOsculum() => DieOnce(LogicFireState.DieByOsculum);

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        if (State is LogicState.Deactivated or LogicFireState.ResetLevel or LogicFireState.DieByBabas)
            return;
        mBabasKiller = aKiller;
        SetNewState(Pair(LogicFireState.DieByBabas));
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        FinishDead(mBabasKiller is { mType: InGameType.Sagitta }, aOrientation);
        StopForcedDisplacement();
    }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller)
    {
        if (State is not (LogicState.Deactivated or LogicFireState.ResetLevel or LogicFireState.DieByFlame))
            SetNewState(Pair(LogicFireState.DieByFlame));
    }

    public override void KillByFlameEnd(LogicFlame aFlame, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        SetNewState(Pair(LogicFireState.ResetLevel));
        StopForcedDisplacement();
    }

    public override void KillByVoidStart()
    {
        if (IsEnabled())
            SetNewState(Pair(LogicFireState.DyingByVoid));
    }

    public override void KillByVoidEnd()
    {
        if (IsEnabled())
            SetNewState(Pair(LogicFireState.DieByVoid));
    }

    public override void KillByVoid(LogicVoidFlyingObject? aPiece, bool aInstant)
    {
        if (!IsEnabled())
            return;
        base.KillByVoid(aPiece, aInstant);
        DriftInVoid();
    }

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        if (!IsDead())
            LogicFlame.CreateDieFlame(this, this);
    }

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrap(aTrap, aCollision);
        LogicBabas.CreateDieBaba(aTrap, this);
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        SetNewState(Pair(LogicFireState.Die));
    }

    private void DieOnce(int aState)
    {
        if (!IsDead())
            SetNewState(Pair(aState));
    }

    private void StartDeath(int aState)
    {
        switch (aState)
        {
            case LogicFireState.Die:
                DieCommonActions();
                if (mKillByVoid)
                    DriftInVoid();
                else
                    PlayDeath();
                break;
            case LogicFireState.DieByBabas:
                DieCommonActions();
                PlayDeath();
                mHasSetDieByBabasSecondPart = mBabasKiller is not { mType: InGameType.Vermis };
                if (!mHasSetDieByBabasSecondPart && mBabasKiller!.GetOrientation8() is Orientation8.Right or Orientation8.Left)
                    ScaleSprite(0.9f);
                break;
            case LogicFireState.DieByFlame:
                if (mLogicVoidFlyingObject is { } piece)
                    ForceOutSideVoid(piece, EndVoidMode.Ignore);
                DieCommonActions();
                PlayDeath();
                break;
            case LogicFireState.DieByOsculum:
                DieCommonActions();
                mSprite.SetAnimation("DieByOsculum");
                break;
            case LogicFireState.DieByParvus:
                DieCommonActions();
                mSprite.SetAnimation("DieParvus");
                break;
            case LogicFireState.DieByShock:
                mShockTime = 0;
                DieCommonActions();
                mSprite.SetAnimation("DieShock");
                break;
            case LogicFireState.DyingByVoid or LogicFireState.DieByVoid:
                if (aState == LogicFireState.DyingByVoid)
                    ShowWhereItDies();
                SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
                DriftInVoid();
                break;
            case LogicFireState.ResetLevel:
                StartResetLevel();
                break;
            default:
                LogUnknownState("ChangeState", aState);
                break;
        }
    }

    private void DieCommonActions()
    {
        _fxDie?.Play();
        if (mGameManager.mVavove != null)
            mGameManager.mVavove.OnRoIsDead(this);
        mHasToBlockTileForClick = true;
        mTimesDiedThisLevel++;
        mGameManager.DoGameAction(EGameAction.ControlDisable);
        ShowWhereItDies();
        mPhysicsMovableGuided?.Disable();
    }

    private void ShowWhereItDies()
    {
        if (!mHudManager.IsWorldAreaInScreenQuad(GetPosition(), mSprite.GetSize(), true, sMiddleOfScreen))
            mCameraManager.CameraFollowTarget(this, mCameraManager.Default(), mCameraManager.ReturnFromOutOfScreenSpeed());
    }

    // What it died of is still the current state.
    private void StartResetLevel()
    {
        ShowWhereItDies();
        mHasToBlockTileForClick = true;
        mIsDyingByVoid = State is LogicFireState.DieByVoid or LogicFireState.DyingByVoid;
        if (mIsDyingByVoid)
        {
            DriftInVoid();
        }
        else if (State == LogicFireState.DieByShock)
        {
            mSprite.SetAnimation("DieShock");
            mSprite.SetSize(sSizeInShock);
        }
        else
        {
            mSprite.Disable();
        }
        mHasToResetLevel = true;
        AskForReset();
        if (mIsDyingByVoid)
            SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
    }

    // Scripts can block resets, and the last one may not be over yet.
    private bool CanAskForReset =>
        mHasToResetLevel && !mGameManager.mResetLevelBlocked && mGameManager.IsNotResetingOrLoadingNextLevel();

    private void AskForReset()
    {
        if (!CanAskForReset)
            return;
        mHasToResetLevel = false;
        mGameManager.DoGameAction(EGameAction.ResetLevel);
    }

    private StatePair UpdateDeath()
    {
        switch (State)
        {
            case LogicFireState.Die:
                return Pair(LogicFireState.ResetLevel);
            case LogicFireState.DieByOsculum:
                mSprite.SetSize(sSizeEaten);
                return HideWhenDone();
            case LogicFireState.DieByParvus:
                if (!mSprite.animationDone && mSprite.GetCurrentFrame() >= 9 && mSprite.GetWidth() == sSize.X)
                    mSprite.SetSize(sSizeDissolved);
                return HideWhenDone();
            case LogicFireState.DieByShock:
                mShockTime += Time.Delta;
                return mShockTime >= ShockTime ? Pair(LogicFireState.ResetLevel) : currentState;
            case LogicFireState.DyingByVoid or LogicFireState.DieByVoid:
                UpdateInsideVoid();
                DriftInVoid();
                return State == LogicFireState.DieByVoid ? Pair(LogicFireState.ResetLevel) : currentState;
            case LogicFireState.DieByBabas:
                UpdateDieByBabas();
                return currentState;
            case LogicFireState.ResetLevel:
                return UpdateResetLevel();
            case LogicFireState.DieByFlame or LogicFireState.EndWaterTongue
                or LogicFireState.Attack or LogicFireState.Follow or LogicFireState.DoAttackAnimation:
                return currentState;
            default:
                LogUnknownState("UpdateState", State);
                return currentState;
        }
    }

    private StatePair HideWhenDone()
    {
        if (!mSprite.animationDone)
            return currentState;
        mSprite.Disable();
        return Pair(LogicFireState.ResetLevel);
    }

    private StatePair UpdateResetLevel()
    {
        if (mIsDyingByVoid)
            UpdateInsideVoid();
        if (!CanAskForReset || !CameraIsreadyForResetLevel())
            return currentState;
        mGameManager.SetNextResetIsInterferences();
        AskForReset();
        return Deactivated;
    }

    private bool CameraIsreadyForResetLevel() => mCameraManager.CameraHasFinishedTransition()
        || (mCameraManager.GetCameraFollowTarget() is { } followed && followed != this);

    // The worm pulls it down: from behind it is hidden, else it shrinks.
    private void UpdateDieByBabas()
    {
        if (mBabasKiller is not { mType: InGameType.Vermis } worm)
            return;
        var facing = worm.GetOrientation8();
        if (!mHasSetDieByBabasSecondPart)
        {
            if (!worm.HasToSetDieGroundPosition())
                return;
            mHasSetDieByBabasSecondPart = true;
            if (facing == Orientation8.Up)
                mSprite.Disable();
            else
                ScaleSprite(facing == Orientation8.Down ? 0.7f : 0.6f);
        }
        if (mSprite.IsEnabled() && facing != Orientation8.Down)
            mSprite.Shrink(500, 140);
    }

    private void FinishDead(bool aIsFlattened, Orientation8 aOrientation)
    {
        if (State == LogicFireState.ResetLevel)
            return;
        SetNewState(Pair(LogicFireState.ResetLevel));
        if (!aIsFlattened)
            return;
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.GROUND_2);
        if (aOrientation is Orientation8.Up or Orientation8.Down)
        {
            mSprite.SetOffset(Vector3.Zero);
            mSprite.SetSize(sSizeDissolved);
        }
        else if (aOrientation != Orientation8.Default)
        {
            mSprite.SetOffset(new Vector3(0, mGraphicsTileSyncInterface?.Offset.Y ?? 0, 0));
            mSprite.SetSize(258, 163);
        }
        mSprite.Enable();
        mSprite.SetAnimation("Xafat", -1, aOrientation, false, SpriteNamesOrientationMode.XUpDown);
    }

    private void PlayDeath() => mSprite.SetAnimation("Die", GetOrientation8(), SpriteNamesOrientationMode.XUpDown);

    private void DriftInVoid()
    {
        mSprite.SetSize(sSizeInVoid);
        mSprite.SetAnimation("DieVoid");
    }

    private void ScaleSprite(float aFactor) => mSprite.SetSize(mSprite.GetSize() * aFactor);

    private void SetSyncLayer(GraphicsZ aLayer)
    {
        if (mGraphicsTileSyncInterface is not null)
            mGraphicsTileSyncInterface.PositionType = aLayer;
    }
}
