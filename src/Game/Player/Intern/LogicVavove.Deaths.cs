using System.Numerics;

namespace NightShift.Game;

/// <summary>What can kill the intern. Each cause leads into a state of its own, see LogicVavove.DeathStates.cs.</summary>
public partial class LogicVavove
{
    /// <summary>Share of the screen in which a death needs no help of the camera.</summary>
    private static readonly Vector2 sMiddleOfScreen = new(0.8f);
    private static readonly Vector2 sMiddleOfScreenInVoid = new(0.7f);

    private int mCurrentShots;
    private bool mHasDiedThisLevel;

    /// <summary>Whose goo it dies in.</summary>
    private LogicInGame? mBabasKiller;

    private LogicBestiola? mBestiolaKillingMe;

    /// <summary>The spider has bitten.</summary>
    private bool mCanDieByAranea;

    public bool HasDiedThisLevel() => mHasDiedThisLevel;

    private void DieBy(int aState)
    {
        mGameManager.DoGameAction(EGameAction.ControlDisable);
        SetNewState(To(aState));
    }

    /// <summary>Also from the deaths that do not ask <see cref="CanBeKilled"/>.</summary>
    public bool IsSafeInExit => mGameManager.mIsLeavingLevel;

    private void DieUnlessDead(int aState)
    {
        if (!IsDead() && !IsSafeInExit)
            DieBy(aState);
    }

    public override void KillMe()
    {
        if (CanBeKilled())
            StartDead();
    }

    public void StartDead() => DieUnlessDead(LogicVavoveState.Die);

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        KillMe();
    }

    public override void KillByParvus() => DieUnlessDead(LogicVavoveState.DieByParvus);

    public override void KillByOrbisRoll() => DieUnlessDead(LogicVavoveState.DieByOrbisRoll);

    public override void OnInsideGas()
    {
        base.OnInsideGas();
        if (CanBeKilled())
            StartGasDead();
    }

    public void StartGasDead() => DieUnlessDead(LogicVavoveState.StartDieByGas);

    public override void KillByShock()
    {
        if (CanBeKilled())
            SetNewState(To(LogicVavoveState.DieByShock));
    }

    public override void KillByShot()
    {
        if (CanBeKilled())
            SetNewState(To(LogicVavoveState.DieByShot));
    }

    public override void OnShotBySoldier(CollisionInfo? aCollision)
    {
        if (aCollision is not null && mTriggerEnemyDetector is not null
            && ReferenceEquals(aCollision.otherObject, mTriggerEnemyDetector.Owner))
            return;
        base.OnShotBySoldier(aCollision);
        if (!mGameManager.mIsGodModeActive)
            mCurrentShots--;
    }

    public override bool HasToDieBySoldier() => CanBeKilled() && mCurrentShots < 1;

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        if (!CanBeKilled())
            return;
        mBabasKiller = aKiller;
        SetNewState(To(LogicVavoveState.DieByBabas));
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        if (mBabasKiller != null)
            FinishDead(mBabasKiller!.mType, aOrientation, aKiller);
        StopForcedDisplacement();
    }

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrap(aTrap, aCollision);
        if (CanBeKilled())
            LogicBabas.CreateDieBaba(aTrap, this);
    }

    public override void OnBestiolaTrapStart(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrapStart(aTrap, aCollision);
        if (CanBeKilled())
            SetNewState(To(LogicVavoveState.DieByBestiolaTrapStart));
    }

    /// <summary>A tongue has caught it; it is free again if the creature dies or gives up first.</summary>
    public void SetDieByBestiolaState(LogicBestiola aCreature)
    {
        if (IsSafeInExit)
            return;
        mBestiolaKillingMe = aCreature;
        StopPathfind();
        if (State != LogicVavoveState.StartBestiolaTongue)
            SetNewState(To(LogicVavoveState.StartBestiolaTongue));
    }

    /// <summary>It is swallowed: nothing is left to see.</summary>
    public void StartDeadByDisabling()
    {
        if (State != LogicVavoveState.ResetLevel && !IsSafeInExit)
            SetNewState(To(LogicVavoveState.DieByDisabling));
    }

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        if (CanBeKilled())
            LogicFlame.CreateDieFlame(this, this);
    }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller)
    {
        if (CanBeKilled())
            SetNewState(To(LogicVavoveState.DieByFlame));
    }

    public override void KillByFlameEnd(LogicFlame aFlame, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        FinishDead(aKiller?.mType ?? InGameType.Flame, aOrientation, null);
        StopForcedDisplacement();
    }

    public override void KillByFlame()
    {
        if (CanBeKilled())
            DieBy(LogicVavoveState.DieByFlame);
    }

    public override void OnInsidePinchos(LogicPincho aPincho)
    {
        base.OnInsidePinchos(aPincho);
        if (!CanBeKilled())
            return;
        LogicWaterSplash.CreateWaterSplashDie(aPincho, this, false);
        mSprite.Disable();
    }

    public void SetDieByPinchos() => SetNewState(To(LogicVavoveState.DieByPinchos));

    public override void KillByVoid(LogicVoidFlyingObject? aPiece, bool aInstant)
    {
        if (!CanBeKilled())
            return;
        base.KillByVoid(aPiece, aInstant);
        if (!aInstant && mKillByVoid && !IsDead())
            ShowWhere(sMiddleOfScreenInVoid);
    }

    private bool CanDieByVoid => !IsSafeInExit && State is not (LogicState.Deactivated or LogicVavoveState.DieByAranea);

    public override void KillByVoidStart()
    {
        if (CanDieByVoid)
            SetNewState(To(LogicVavoveState.DyingByVoid));
    }

    public override void KillByVoidEnd() => KillByVoid();

    public override void KillByVoid()
    {
        if (CanDieByVoid)
            DieBy(LogicVavoveState.DieByVoid);
    }

    public override void KillByAraneaStart()
    {
        if (!IsDead() && !IsSafeInExit)
            SetNewState(To(LogicVavoveState.DieByAranea));
    }

    public override void KillByAranea() => mCanDieByAranea = true;

    public bool HasToDieByAraneaWeb() => !IsSafeInExit && GetWeb() is { } web && web.IsEnabled();

    private LogicAraneaUtils? GetWeb() =>
        GetCurrentTile() is { } tile && LogicAraneaUtils.sAraneaWebInstances.TryGetValue(tile, out var web) ? web : null;

    /// <summary>Brings the camera when this happens where the player hardly looks.</summary>
    private void ShowWhere(Vector2 aMiddle)
    {
        if (!mHudManager.IsWorldAreaInScreenQuad(GetPosition(), mSprite.GetSize(), true, aMiddle) && mGameManager.mVavove != null)
            mCameraManager.CameraFollowTarget(
                mGameManager.mVavove!, mCameraManager.Default(), mCameraManager.ReturnFromOutOfScreenSpeed());
    }

    /// <summary>Shared by all deaths; some pass through it twice.</summary>
    public virtual void DieCommonActions()
    {
        mHasDiedThisLevel = true;
        mIsActivatingTablet = false;
        StopWalkAndWater();
        DisablePhysics();
        mGameManager.SetLastDeadVavovePosition(GetPosition());
        mCanActivateTerminal = false;
        mGameManager.DoGameAction(EGameAction.ControlDisable);
        ShowWhere(sMiddleOfScreen);
        // The state it comes from is still the current one.
        if (!IsDead())
            StatsModule.GetInstance().AddInternDeath();
        HideWalkPositionMarker();
    }

    /// <summary>The killer has done its part: shows what is left and ends it.</summary>
    public void FinishDead(InGameType aKillerType, Orientation8 aKillOrientation, LogicInGame? aKiller)
    {
        if (State == LogicVavoveState.ResetLevel || IsSafeInExit)
            return;
        SetNewState(To(LogicVavoveState.ResetLevel));
        if (IsFlattenedBy(aKillerType, aKiller))
            ShowFlattened(aKillOrientation);
        else if (aKillerType == InGameType.Vermis && !GameManager.IsDLC)
            mSprite.Disable();
        else if (aKillerType == InGameType.Furax)
            ShowTorn();
    }

    private static bool IsFlattenedBy(InGameType aKillerType, LogicInGame? aKiller) => aKillerType switch
    {
        InGameType.Boss or InGameType.Sagitta => true,
        InGameType.Orbis => aKiller != null && aKiller!.IsInBall(),
        InGameType.Vermis or InGameType.VermisTail => GameManager.IsDLC,
        _ => false,
    };

    private void ShowFlattened(Orientation8 aKillOrientation)
    {
        mGameManager.SetNextResetIsInterferences();
        ShowRenderer(true);
        SetGraphicsPositionParams(-70, GraphicsZ.GROUND_2);
        if (aKillOrientation is Orientation8.Up or Orientation8.Down)
        {
            mSprite.SetOffset(new Vector3(0, -100, 0));
            SetRegularSize();
        }
        else
        {
            mSprite.SetOffset(new Vector3(0, mGraphicsTileSyncInterface?.Offset.Y ?? 0, 0));
            mSprite.SetSize(258, 163);
        }
        mSprite.Enable();
        SetAnimation("Xafat", -1, aKillOrientation, false, SpriteNamesOrientationMode.XUpDown);
        mDontDisableRendererOnResetLevel = true;
    }

    private void ShowTorn()
    {
        ShowRenderer(true);
        SetGraphicsPositionParams(25, GraphicsZ.PERSONAJES);
        mSprite.Enable();
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        mSprite.SetOffset(new Vector3(-13.2f, -14.9f, 0));
        mSprite.SetSize(198.44f, 241.811f);
        SetAnimation("DieAscensor");
    }
}
