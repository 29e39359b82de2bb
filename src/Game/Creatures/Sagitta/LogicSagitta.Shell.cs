using NightShift.Engine;

namespace NightShift.Game;

// What it fears, and how it shuts itself in.
public partial class LogicSagitta
{
    /// <summary>Tiles of way within which gas or a flame shuts it.</summary>
    public int mProtectTileDistanceFireAndGas = 1;

    /// <summary>The same for the creatures that it fears.</summary>
    public int mProtectTileDistanceAliens = 3;

    /// <summary>Seconds for which a pulsar stuns it.</summary>
    public float mTimeStunt = 5;

    private PhysicsComponent mTriggerEnemyDetector = null!;
    private NearestByPath mDangerSearch = null!;
    private bool mIsInsideActiveShower;
    private float mCurrentTimeStunt;

    /// <summary>A trap holds it, until the reset.</summary>
    private bool mHasToProtect;

    public void OnPulsar()
    {
        mCurrentTimeStunt = 0;
        // The swarm does not let go of it for that.
        if (IsDead() || State == LogicSagittaState.DieByParvus)
            return;
        switch (State)
        {
            case LogicSagittaState.Stunt:
                StayShut();
                break;
            case LogicSagittaState.TransformProtectOpen:
                ShutAgain();
                break;
            default:
                SetNewState(To(LogicSagittaState.Stunt));
                break;
        }
    }

    public override void OnBestiolaTrapStart(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        if (IsDeactivated)
            return;
        base.OnBestiolaTrapStart(aTrap, aCollision);
        if (!IsProtected())
            SetStateIfAlive(LogicSagittaState.TransformProtectClose);
        mHasToProtect = true;
    }

    private void InitializeDangerSearch()
    {
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        mTriggerEnemyDetector.GetMainWrapper()?.SetSphereSize(
            mGameManager.GetTileXSize() * Math.Max(mProtectTileDistanceFireAndGas, mProtectTileDistanceAliens));
        mDangerSearch = new NearestByPath(this, FillEnemyToEscapeFromList, IsValidEnemyToEscapeFrom, SearchDanger);
        mDangerSearch.Probe.SetLayerMask(mGameManager.LayerMaskVentilation | mGameManager.LayerMaskWallsAndHoles);
        mDangerSearch.Probe.SetHasToCheckIfItFits(false);
        mDangerSearch.Shortest.SetHasToCheckIfItFits(false);
    }

    private void ResetShell()
    {
        mIsInsideActiveShower = mHasToProtect = false;
        mDangerSearch.ResetLevel();
    }

    private bool SenseDanger()
    {
        BringAlong(mTriggerEnemyDetector);
        mIsInsideActiveShower = TileZonesController.GetInstance().IsActivatedShowerTile(GetCurrentTile());
        return HasEnemyNear();
    }

    /// <summary>Each call also takes the search one step on.</summary>
    private bool HasEnemyNear()
    {
        mDangerSearch.Step();
        return IsValidEnemyToEscapeFrom(mDangerSearch.Nearest);
    }

    private bool IsInDanger(bool isEnemyNear) => isEnemyNear || IsInsideGas() || mHasToProtect;

    private bool IsValidEnemyToEscapeFrom(LogicInGame? enemy) =>
        IsLiving(enemy) && enemy != this && !(enemy.mType == InGameType.Gas && mIsInsideActiveShower);

    private void FillEnemyToEscapeFromList(List<LogicInGame> dangers)
    {
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            if (contact.colPhase != CollisionPhase.CollisionExit && contact.otherPhysics.GetLogicAssociated() is
                {
                    mType: InGameType.Vermis or InGameType.Gas or InGameType.Flame or InGameType.Ultor or InGameType.Furax
                    or InGameType.Parvus or InGameType.Aranea
                } danger && IsValidEnemyToEscapeFrom(danger) && !dangers.Contains(danger))
                dangers.Add(danger);
        }
    }

    private void SearchDanger(KM_Path probe, LogicInGame danger)
    {
        var reach = danger.mType is InGameType.Gas or InGameType.Flame ? mProtectTileDistanceFireAndGas : mProtectTileDistanceAliens;
        // No path ends on the head of a worm that is stuck.
        if (danger is LogicVermis worm && worm.GetMainWrapper()?.GetLayer() == Layers.Find("BlockedCharacter") && worm.GetTail(0) is { } neck)
            (danger, reach) = (neck, mProtectTileDistanceAliens - 1);
        probe.SetMaxTileLength(reach);
        probe.FindPathfind(danger.GetGraphicsWorldPosition());
    }

    private StatePair ShutOrSit(bool isEnemyNear) => To(IsInDanger(isEnemyNear) ? LogicSagittaState.TransformProtectClose : LogicState.Idle);

    private void EnterShutting()
    {
        mFxRoll?.Stop();
        mFxClose?.Play();
        BlockMovement();
        StartClosing();
    }

    private void EnterProtected()
    {
        BlockMovement();
        Play("Protected");
    }

    private StatePair UpdateProtected() =>
        mHasToDieByParvus ? To(LogicSagittaState.DieByParvus)
        : IsInDanger(HasEnemyNear()) ? currentState
        : To(LogicSagittaState.TransformProtectOpen);

    private void EnterOpening()
    {
        ComeLoose();
        mFxRoll?.Stop();
        KeepSideOfFacing();
        Play("TransformProtect", isReversed: true);
    }

    /// <summary>Whichever way it leaves its shell, it can move again.</summary>
    private void ComeLoose()
    {
        if (!mHasToProtect)
            UnBlockMovement();
    }

    private void EnterStunt()
    {
        mFxRoll?.Stop();
        mCurrentTimeStunt = 0;
        StopPathfind();
        if (State != LogicSagittaState.TransformProtectClose)
            PlayShutting();
    }

    private StatePair UpdateStunt()
    {
        StayShut();
        mCurrentTimeStunt += Time.Delta;
        return mCurrentTimeStunt >= mTimeStunt - mSprite.GetAnimationDuration("TransformProtect")
            ? To(LogicSagittaState.TransformProtectOpen)
            : currentState;
    }

    /// <summary>From the very picture that it had reached while opening.</summary>
    private void ShutAgain()
    {
        var frame = mSprite.GetCurrentFrame();
        mSprite.ForceEndAnimation();
        if (mSprite.IsAnimationDone())
        {
            Play("TransformProtect");
            return;
        }
        SetNewState(To(LogicSagittaState.Stunt));
        mSprite.SetAnimation("TransformProtect", frame, mLastIdleOrientation, false, SpriteNamesOrientationMode.NoInfixButOrientate);
    }
}
