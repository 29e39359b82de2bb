using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What can happen to it: fire and explosions wreck it, charged water shocks it, a script spoils it.
public partial class LogicTerminal
{
    private const string Explosion = "Explosion";

    public bool mIgnoreBestiolaExplosions;

    /// <summary>It stays whole although nothing is left for it to drive.</summary>
    public bool mDoNotCrashEvenIfNotConnectedToEnything;

    /// <summary>Seconds from the wreck until its doors burst.</summary>
    public float mTimeUntilCrashedDoorsOpen = 2;

    private float mCurrentTimeUntilCrashedDoorsOpen;
    private bool mOpenDoorsAfterCrash;
    private bool mHasToCrash;

    /// <summary>The water has shocked this one: it signals the group when that is over.</summary>
    private bool mShockPrincipal;

    private GraphicsSprite mSmokeX1 = null!;
    private GraphicsSprite mSmokeX2 = null!;
    private GraphicsTileSync mSmokeX1Sync = null!;
    private SmokePuffs mFirstPuffs = null!;
    private SmokePuffs mSecondPuffs = null!;
    private bool mShowSmoke;

    private bool IsExploding => mSmokeX1.GetLastAnimationWithInfix() == Explosion && !mSmokeX1.IsAnimationDone();

    public new bool IsDestroyed() => State is LogicTerminalState.Crash or LogicTerminalState.CrashIdle;

    public bool IsCrashedOrNotAvailable() => IsDestroyed() || State == LogicTerminalState.Spoiled;

    public bool IsShocked() => State == LogicTerminalState.Shocked;

    public bool HasSmoke() => mShowSmoke;

    /// <summary>It blows up, and its doors burst a little later.</summary>
    public override void Crash() => SetNewState(CrashAndThen(opensDoors: true));

    /// <summary>A wreck at once; its doors stay as they are.</summary>
    public void ForceCrash()
    {
        mOpenDoorsAfterCrash = false;
        SetNewState(To(LogicTerminalState.CrashIdle));
    }

    /// <summary>A device of its group is gone. If it was the last one, the terminal follows.</summary>
    public void SetIfHasToCrash(LogicConnectable aConnectableCrashed)
    {
        if (!mDoNotCrashEvenIfNotConnectedToEnything && IsHudElementTouchable() && GetElementToCopyWithHud(aConnectableCrashed) is null)
            SetNewState(CrashAndThen(opensDoors: false));
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        if (State != LogicTerminalState.Crash && !mIgnoreBestiolaExplosions)
            Crash();
    }

    public override void SetSpoiled() => SetNewState(To(LogicTerminalState.Spoiled));

    /// <param name="aUse">The water itself asks, not another terminal.</param>
    public override void ShockTerminal(bool aUse)
    {
        // A wreck would come out of the shock as good as new.
        if (mGameManager.IsResetLevelCutsceneFrames() || !IsHudElementTouchable())
            return;
        SetNewState(To(LogicTerminalState.Shocked));
        mShockPrincipal = aUse;
        if (aUse)
            ConnectConnectables();
    }

    public override void UnShockTerminal()
    {
        if (mGameManager.IsResetLevelCutsceneFrames())
            return;
        if (IsShocked())
            SetNewState(To(LogicState.Idle));
        if (!mShockPrincipal || !IsHudElementTouchable())
            return;
        // The others are kept from taking the power away while the signal goes round.
        if (!IsOtherTerminalIsConnected())
            mConnectedTerminals.ForEach(static other => other.ShockTerminal(false));
        ConnectConnectables();
        UseTerminal();
        if (!IsOtherTerminalIsConnected())
            mConnectedTerminals.ForEach(static other => other.UnShockTerminal());
        DisconnectConnectables();
    }

    public void CancelShockPrincipal() => mShockPrincipal = false;

    public override void ShowSmoke()
    {
        mShowSmoke = true;
        UpdateSmoke(restart: true);
    }

    public void HideSmoke()
    {
        mShowSmoke = false;
        if (!IsExploding)
            mFirstPuffs.Hide();
        mSecondPuffs.Hide();
    }

    private void InitializeSmoke()
    {
        mSmokeX1Sync = Part<GraphicsTileSync>("GraphicsParentSmokeX");
        mSmokeX1 = Part<GraphicsSprite>("GraphicsParentSmokeX/GraphicsScaler/SmokeSpriteX1");
        mSmokeX2 = Part<GraphicsSprite>("GraphicsParentSmokeX/GraphicsScaler/SmokeSpriteX2");
        (mFirstPuffs, mSecondPuffs) = (new SmokePuffs(mSmokeX1), new SmokePuffs(mSmokeX2));
        mSmokeX1Sync.BasePositionCorrectionGraphics = GetGraphicsPositionParamsBaseCorrection() - 5;
    }

    private void PreResetDamage()
    {
        mShockPrincipal = mHasToCrash = mOpenDoorsAfterCrash = false;
        mSmokeX1.ForceEndAnimation();
    }

    private bool HasToCrash() => mHasToCrash || IsBurning(mValidTile1) || IsBurning(mValidTile2);

    private static bool IsBurning(Tile? tile) => LogicFlame.sFlameInstances.At(tile) is { } flame && !flame.IsFlameEnd();

    private StatePair CrashAndThen(bool opensDoors)
    {
        mOpenDoorsAfterCrash = opensDoors;
        return To(LogicTerminalState.Crash);
    }

    private void EnterCrash()
    {
        mSmokeX1.Enable();
        mSmokeX1.SetSize(400, 385);
        mSmokeX1.SetOffset(Vector3.UnitY * (IsSideways ? 180 : 140));
        mSmokeX1.SetAnimationTime(Explosion, 0.4f * (1 + Dice.Value));
        mSmokeX1.SetAnimation(Explosion, Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right);
        SetSmokeLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        SetTerminalAnimation("CrashStart");
        ReleaseIntern();
        GameManager.HasExplodedSomething = true;
        HandOver(LogicTerminalState.Crash);
    }

    private StatePair UpdateCrash()
    {
        if (mFxFireBroke?.IsPlaying() == false)
            mFxFireBroke.Play();
        return mSprite.IsAnimationDone() ? To(LogicTerminalState.CrashIdle) : currentState;
    }

    private void EnterCrashIdle()
    {
        ReleaseIntern();
        SetTerminalAnimation("CrashIdle");
        DisconnectConnectables();
        mCurrentTimeUntilCrashedDoorsOpen = mTimeUntilCrashedDoorsOpen;
        foreach (var door in Doors)
            door.ShowSmoke();
        HandOver(LogicTerminalState.CrashIdle);
    }

    private StatePair UpdateCrashIdle()
    {
        if (mCurrentTimeUntilCrashedDoorsOpen <= 0)
            return currentState;
        mCurrentTimeUntilCrashedDoorsOpen -= Time.Delta;
        if (mCurrentTimeUntilCrashedDoorsOpen <= 0 && mOpenDoorsAfterCrash)
        {
            foreach (var door in Doors)
                door.Crash();
        }
        return currentState;
    }

    private void EnterShocked()
    {
        _fxShocked?.Play();
        SetTerminalAnimation("Electrocuted");
        mFxFar?.Play();
    }

    private void EnterSpoiled()
    {
        ReleaseIntern();
        SetTerminalAnimation("Disconnected");
        DisconnectConnectables();
        ForEachMachineIfAlone(static device => device.SetSpoiled());
        SetHudButtonAnimation("Destroy");
        HandOver(LogicTerminalState.Spoiled);
    }

    private void UpdateSmoke(bool restart = false)
    {
        if (!mShowSmoke)
            return;
        if (!IsExploding && (restart || mSmokeX1.IsAnimationDone()))
        {
            SetSmokeLayer(GraphicsZ.PERSONAJES);
            Smoke(mFirstPuffs);
        }
        if (restart || mSmokeX2.IsAnimationDone())
            Smoke(mSecondPuffs);
    }

    private void Smoke(SmokePuffs puffs)
    {
        puffs.Place(new Vector2(295, 279));
        puffs.Update(InitialOrientation, restart: true);
    }

    private void SetSmokeLayer(GraphicsZ layer)
    {
        mSmokeX1Sync.PositionType = layer;
        mSmokeX1Sync.UpdateGraphicsSync();
    }
}
