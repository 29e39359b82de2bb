namespace NightShift.Game;

/// <summary>
/// What hazards and killers tell the object. By default a kill counts and disables it;
/// characters and creatures die in ways of their own.
/// </summary>
public partial class LogicInGame
{
    // Sets, because a hazard may report itself again while it still touches.
    protected HashSet<LogicGas>? mLogicGasHS;
    protected HashSet<LogicFlame>? mLogicFlameHS;
    protected HashSet<LogicPincho>? mLogicPinchoHS;
    protected HashSet<LogicWaterTongue>? mLogicWaterTongueHS;

    protected bool mIsInsideBestiolaTrap;

    private void CreateTables()
    {
        _WTColBouncer = new CollisionBouncer();
        mLogicGasHS = [];
        mLogicFlameHS = [];
        mLogicPinchoHS = [];
        mLogicWaterTongueHS = [];
    }

    private void ClearTables()
    {
        mLogicFlameHS?.Clear();
        mLogicPinchoHS?.Clear();
        mLogicGasHS?.Clear();
        mLogicWaterTongueHS?.Clear();
        _WTColBouncer?.Reset();
    }

    public virtual void KillByParvus() => KillMe();

    public virtual void KillByFlame() => KillMe();

    public virtual void KillByShot() => KillMe();

    public virtual void KillByShock() => KillMe();

    public virtual void KillByOrbisRoll() => KillMe();

    public virtual void KillMe()
    {
        mGameManager.AddKillToCount(mType);
        Disable();
    }

    public virtual bool HasToSetDieGroundPosition() => false;

    /// <summary>Killers with an animation call the first hook when they strike and the second when the victim is gone.</summary>
    public virtual void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) { }

    public virtual void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        KillMe();
        StopForcedDisplacement();
    }

    public virtual void KillBySplashStart(LogicWaterSplash aSplash, LogicInGame? aKiller) { }

    public virtual void KillBySplashEnd(LogicWaterSplash aSplash, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        KillMe();
        StopForcedDisplacement();
    }

    public virtual void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller)
    {
        mPhysicsMovableGuided?.Disable();
        KillByFlame();
    }

    public virtual void KillByFlameEnd(LogicFlame aFlame, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        Disable();
        StopForcedDisplacement();
    }

    public virtual void KillByVoidStart() { }

    public virtual void KillByVoidEnd() => KillByVoid();

    public virtual void KillByOsculum() => KillMe();

    public virtual void KillByVoid()
    {
        KillMe();
        StopForcedDisplacement();
    }

    public virtual void KillByAranea() => KillMe();

    public virtual void KillByAraneaStart() { }

    public virtual void NotifyEnterGas(LogicGas aGas, CollisionInfo? aCollision)
    {
        if (IsFirst(mLogicGasHS, aGas))
            OnInsideGas();
    }

    public virtual void OnInsideGas() { }

    public virtual void NotifyExitGas(LogicGas aGas, CollisionInfo? aCollision)
    {
        if (WasLast(mLogicGasHS, aGas))
            OnOutsideGas();
    }

    public virtual void OnOutsideGas() { }

    public virtual bool IsInsideGas() => mLogicGasHS is { Count: > 0 };

    public virtual void NotifyEnterPinchos(LogicPincho aPincho, CollisionInfo? aCollision)
    {
        if (IsFirst(mLogicPinchoHS, aPincho))
            OnInsidePinchos(aPincho);
    }

    public virtual void OnInsidePinchos(LogicPincho aPincho) { }

    public virtual void NotifyExitPinchos(LogicPincho aPincho, CollisionInfo? aCollision)
    {
        if (WasLast(mLogicPinchoHS, aPincho))
            OnOutsidePinchos();
    }

    public virtual void OnOutsidePinchos() { }

    public bool IsInsidePincho() => mLogicPinchoHS is { Count: > 0 };

    /// <summary>Water in any form keeps flames off.</summary>
    public virtual void NotifyEnterFlame(LogicFlame aFlame, CollisionInfo? aCollision)
    {
        if (mIsInsideWaterTongue || IsInsideWater() || IsDoingWaterTongueOrBounce)
            return;
        if (IsFirst(mLogicFlameHS, aFlame))
            OnInsideFlames();
    }

    public virtual void OnInsideFlames() { }

    public virtual void NotifyExitFlame(LogicFlame aFlame, CollisionInfo? aCollision)
    {
        if (WasLast(mLogicFlameHS, aFlame))
            OnOutsideFlames();
    }

    public virtual void OnOutsideFlames() { }

    public bool IsInsideFlame() => mLogicFlameHS is { Count: > 0 };

    public void ForceOutisdeFlame() => mLogicFlameHS?.Clear();

    private static bool IsFirst<T>(HashSet<T>? aHazards, T aHazard) =>
        aHazards is not null && aHazards.Add(aHazard) && aHazards.Count == 1;

    private static bool WasLast<T>(HashSet<T>? aHazards, T aHazard) =>
        aHazards is not null && aHazards.Remove(aHazard) && aHazards.Count == 0;

    /// <summary>Whether a guard's shot kills it.</summary>
    public virtual bool HasToDieBySoldier() => false;

    public virtual void OnShotBySoldier(CollisionInfo? aCollision) { }

    public virtual void OnBestiolaExplosion(CollisionInfo? aCollision) { }

    public virtual void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision) { }

    public virtual void OnBestiolaTrapStart(LogicBestiolaTrap aTrap, CollisionInfo? aCollision) => ForceInsideBestiolaTrap();

    public bool IsInsideBestiolaTrap() => mIsInsideBestiolaTrap;

    public void ForceInsideBestiolaTrap() => mIsInsideBestiolaTrap = true;

    /// <summary>Whoever is washed against a black hunter is attacked.</summary>
    public void CheckFuraxCollisionInsideWaterTongue()
    {
        if (!IsDead() && HasCollidedWith(InGameType.BlackFurax))
            mLogicInGameCollided?.ForceAttack(this);
    }
}
