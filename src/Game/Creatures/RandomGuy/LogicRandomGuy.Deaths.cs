/*
 * Handles how this character dies and what it does in the void. The Kill and On methods are called
 * from outside and mostly just ask for a state. The Enter methods then set up sprite, sound and
 * movement once, and the Update methods run while the state lasts. An Ostrak takes another way
 * through the void and ends in OstrakFinish.
 */
namespace NightShift.Game;

// Goo, flames, tongues, blasts and the void. None of them resets the level: that is for the script to notice.
public partial class LogicRandomGuy
{
    private readonly WormBite mWormBite = new(WormBite.OfGrownUp);
    /// <summary>
    /// Given in KillByBabasStart and used by the bite for as long as it lasts.
    /// </summary>
    private LogicInGame? mBabasKiller;
    private AudioComponent? mFxDieByFlame;

    /// <summary>
    /// Being disabled counts as dead, whatever the state.
    /// </summary>
    public override bool IsDead() => !IsEnabled() || State
        is LogicState.Deactivated or LogicRandomGuyState.Die or LogicRandomGuyState.DieByBabas or LogicRandomGuyState.DieByFlame
        or LogicRandomGuyState.DieByOsculum or LogicRandomGuyState.DieByParvus;

    public override void KillMe() => SetStateIfAlive(LogicRandomGuyState.Die);

    public override void KillByFlame() => SetStateIfAlive(LogicRandomGuyState.DieByFlame);

    public override void KillByOsculum() => SetStateIfAlive(LogicRandomGuyState.DieByOsculum);

    /// <summary>
    /// Does not ask whether it is alive, so it also replaces another death.
    /// </summary>
    public override void KillByParvus() => SetNewState(To(LogicRandomGuyState.DieByParvus));

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        // A second bite does not restart the first or change its killer.
        if (State is LogicState.Deactivated or LogicRandomGuyState.DieByBabas)
            return;
        // Must be set before the state, because EnterDieByBabas hands it to the bite.
        mBabasKiller = aKiller;
        SetNewState(To(LogicRandomGuyState.DieByBabas));
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        // The bite has no end of its own; this call is what finishes it.
        SetStateUnlessGone(LogicState.Deactivated);
        StopForcedDisplacement();
    }

    public override void KillByVoid(LogicVoidFlyingObject? aPiece, bool aInstant)
    {
        // An Ostrak ignores this and comes to its end through InsideVoid.
        if (!mIsOstrak)
            base.KillByVoid(aPiece, aInstant);
    }

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        // Asked after the base call, so one that is dead by then gets no flame.
        if (!IsDead())
            LogicFlame.CreateDieFlame(this, this);
    }

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        SetStateIfAlive(LogicRandomGuyState.InsideVoid);
    }

    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        // InsideVoid does not count as dead, so one that gets out alive goes back to Idle.
        SetStateIfAlive(LogicState.Idle);
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        SetStateUnlessGone(LogicRandomGuyState.Die);
    }

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrap(aTrap, aCollision);
        LogicBabas.CreateDieBaba(aTrap, this);
    }

    private void EnterDeactivated()
    {
        // Frees the tile for clicks, while the deaths that go through Fall keep it blocked.
        mHasToBlockTileForClick = false;
        StopPathfind();
        mSprite.Disable();
        mPhysicsMovableGuided?.Disable();
    }

    /// <summary>
    /// Shared by the deaths: it stays where it is, its tile is blocked for clicks and nothing
    /// guides it any more.
    /// </summary>
    private void Fall()
    {
        mHasToBlockTileForClick = true;
        mPhysicsMovableGuided?.Disable();
    }

    private void EnterDie()
    {
        Fall();
        mSprite.Disable();
    }

    private void EnterDieByBabas()
    {
        mWormBite.Start(mSprite, mBabasKiller);
        Fall();
    }

    private StatePair UpdateDieByBabas()
    {
        mWormBite.Update(mSprite, mBabasKiller);
        return currentState;
    }

    private void EnterDieByFlame()
    {
        // Comes first, so that it burns outside the void.
        LeaveVoidAtOnce();
        mFxDieByFlame?.Play();
        Fall();
    }

    private void EnterDieByOsculum()
    {
        mSprite.SetAnimation("DieByOsculum");
        Fall();
    }

    private void EnterInsideVoid()
    {
        mHasToBlockTileForClick = false;
        // An Ostrak does not stay in this state: entering it already asks for the next one.
        if (mIsOstrak)
            mNewStateToSet = To(LogicRandomGuyState.OstrakFinish);
        else
            Show(GetCurrentIdleName());
    }

    private StatePair UpdateInVoid()
    {
        // Runs first, and death is asked about after it, so that no idle pose is put on a dead
        // body.
        UpdateInsideVoid();
        return mIsOstrak || IsDead() ? currentState : KeepPose(GetCurrentIdleName());
    }

    private StatePair UpdateOstrakFinish()
    {
        // Set again each frame, and the state never leaves by itself.
        mGraphicsTileSync.PositionType = GraphicsZ.ASSETS_CASCO_0;
        UpdateInsideVoid();
        return currentState;
    }
}
