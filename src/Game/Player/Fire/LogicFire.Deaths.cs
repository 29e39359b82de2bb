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

    private readonly WormBite mWormBite = new(WormBite.OfGrownUp);

    private int mTimesDiedThisLevel;
    private LogicInGame? mBabasKiller;
    private float mShockTime;

    public int GetNumberOfDeaths() => mTimesDiedThisLevel;

    public void ResetNumberOfDeaths() => mTimesDiedThisLevel = 0;

    public override bool IsDead() => !IsEnabled() || State
        is LogicState.Deactivated or LogicFireState.Die or LogicFireState.ResetLevel or LogicFireState.DieByBabas
        or LogicFireState.DieByFlame or LogicFireState.DieByOsculum or LogicFireState.DieByParvus
        or LogicFireState.DieByVoid or LogicFireState.DyingByVoid or LogicFireState.DieByShock;

    public override bool IsAboutToRestartLevel => IsEnabled() && IsDead();

    public override void KillMe() => SetNewState(To(LogicFireState.Die));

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
        SetNewState(To(LogicFireState.DieByBabas));
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        FinishDead(mBabasKiller is { mType: InGameType.Sagitta }, aOrientation);
        StopForcedDisplacement();
    }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller)
    {
        if (State is not (LogicState.Deactivated or LogicFireState.ResetLevel or LogicFireState.DieByFlame))
            SetNewState(To(LogicFireState.DieByFlame));
    }

    public override void KillByFlameEnd(LogicFlame aFlame, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        SetNewState(To(LogicFireState.ResetLevel));
        StopForcedDisplacement();
    }

    public override void KillByVoidStart()
    {
        if (IsEnabled())
            SetNewState(To(LogicFireState.DyingByVoid));
    }

    public override void KillByVoidEnd()
    {
        if (IsEnabled())
            SetNewState(To(LogicFireState.DieByVoid));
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
        SetNewState(To(LogicFireState.Die));
    }

    private void DieOnce(int aState)
    {
        if (!IsDead())
            SetNewState(To(aState));
    }

    private void EnterDie()
    {
        DieCommonActions();
        if (mKillByVoid)
            DriftInVoid();
        else
            PlayDeath();
    }

    private void EnterDieByBabas()
    {
        DieCommonActions();
        PlayDeath();
        mWormBite.Start(mSprite, mBabasKiller);
    }

    private StatePair UpdateDieByBabas()
    {
        mWormBite.Update(mSprite, mBabasKiller);
        return currentState;
    }

    private void EnterDieByFlame()
    {
        if (mLogicVoidFlyingObject is { } piece)
            ForceOutSideVoid(piece, EndVoidMode.Ignore);
        DieCommonActions();
        PlayDeath();
    }

    private void EnterDieByOsculum()
    {
        DieCommonActions();
        mSprite.SetAnimation("DieByOsculum");
    }

    private StatePair UpdateDieByOsculum()
    {
        mSprite.SetSize(sSizeEaten);
        return HideWhenDone();
    }

    private void EnterDieByParvus()
    {
        DieCommonActions();
        mSprite.SetAnimation("DieParvus");
    }

    private StatePair UpdateDieByParvus()
    {
        if (!mSprite.animationDone && mSprite.GetCurrentFrame() >= 9 && mSprite.GetWidth() == sSize.X)
            mSprite.SetSize(sSizeDissolved);
        return HideWhenDone();
    }

    private StatePair HideWhenDone()
    {
        if (!mSprite.animationDone)
            return currentState;
        mSprite.Disable();
        return To(LogicFireState.ResetLevel);
    }

    private void EnterDieByShock()
    {
        mShockTime = 0;
        DieCommonActions();
        mSprite.SetAnimation("DieShock");
    }

    private StatePair UpdateDieByShock()
    {
        mShockTime += Time.Delta;
        return mShockTime >= ShockTime ? To(LogicFireState.ResetLevel) : currentState;
    }

    private void EnterDyingByVoid()
    {
        ShowWhereItDies();
        EnterDieByVoid();
    }

    private void EnterDieByVoid()
    {
        SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        DriftInVoid();
    }

    private StatePair UpdateVoidDeath()
    {
        UpdateInsideVoid();
        DriftInVoid();
        return State == LogicFireState.DieByVoid ? To(LogicFireState.ResetLevel) : currentState;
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
    private void EnterResetLevel()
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

    private bool CameraIsreadyForResetLevel() => mCameraManager.CameraHasFinishedTransition()
        || (mCameraManager.GetCameraFollowTarget() is { } followed && followed != this);

    private void FinishDead(bool aIsFlattened, Orientation8 aOrientation)
    {
        if (State == LogicFireState.ResetLevel)
            return;
        SetNewState(To(LogicFireState.ResetLevel));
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

    private void SetSyncLayer(GraphicsZ aLayer)
    {
        if (mGraphicsTileSyncInterface is not null)
            mGraphicsTileSyncInterface.PositionType = aLayer;
    }
}
