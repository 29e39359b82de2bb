using NightShift.Engine;

namespace NightShift.Game;

// On the intern: riding along, or killing him. Where the level has insects for the screen, they crawl over it meanwhile.
public partial class LogicParvus
{
    private const float TimeToKill = 1.5f;

    public static readonly List<HudParvus> sHudParvus = [];
    public static readonly List<HudParvus> sHudParvusWhenDie = [];
    public static HudTexture? sHudParvusPantallaRota;

    /// <summary>Insects on the screen while it rides; the upper number is never reached.</summary>
    public int mMinBugsOnHud = 7, mMaxBugsOnHud = 11;

    /// <summary>Those that join them for the kill.</summary>
    public int mMinKillBugsOnHud = 5, mMaxKillBugsOnHud = 7;

    /// <summary>Three ways to be rid of it: so many squashed within so many seconds.</summary>
    public int mNumberOfBugsToDisperseModoA = 4, mNumberOfBugsToDisperseModoB = 4, mNumberOfBugsToDisperseModoC = 4;

    public float mTimeToKillToDisperseModoA = 2, mTimeToKillToDisperseModoB = 2, mTimeToKillToDisperseModoC = 2;

    private bool mDisperseBlocked;
    private bool mDisperseDueToAccelerometer;
    private bool mHasCrashedScreen;

    /// <summary>He carries another swarm already, and this one goes up in it.</summary>
    private bool mHasToDeactivate;

    /// <summary>It has taken his control away and not yet killed him.</summary>
    private bool mOwesKill;

    private LogicVavove? Intern => mGameManager.GetVavove();

    public void BlockDisperse() => mDisperseBlocked = true;

    public void DisperseDueToAccelerometer() => mDisperseDueToAccelerometer = true;

    public void KillVavove() => SetStateIfAlive(LogicParvusState.VavoveKilledByBugs);

    public void ForceOneFly()
    {
        if (State == LogicParvusState.VavoveHasBugs)
            sHudParvus.Find(static bug => bug.IsWalking())?.ForceOneFly();
    }

    private static StatePair LandOnIntern(bool kills) => To(kills ? LogicParvusState.VavoveKilledByBugs : LogicParvusState.VavoveHasBugs);

    private static bool HasToDisperse(float aTime, int aNumber)
    {
        var squashed = 0;
        foreach (var bug in sHudParvus)
            squashed += bug.WasSquashedWithin(aTime) ? 1 : 0;
        return squashed >= aNumber;
    }

    private bool TouchesIntern() => HasCollidedWith(InGameType.Vavove);

    private bool FollowIntern() => Intern is { } intern && Fly(intern.GetPosition().ToVector2(), Speed, start: null);

    private void EnterRiding()
    {
        mDisperseDueToAccelerometer = false;
        PlaceOn(GraphicsZ.PERSONAJES, RidingCorrection, UnderCorrection);
        SetBugsOverVavove();
    }

    private void SetBugsOverVavove()
    {
        SetNextMaxRadiumNormal();
        mTargetOffset = RaisedOffset;
        if (IsInExcitedMood)
            SetAnimation("AttackExcited");
        else
            SitOnIntern();
        mGameManager.ForceHudEffect();
        foreach (var bug in sHudParvus.Take(Dice.Range(mMinBugsOnHud, mMaxBugsOnHud)))
        {
            if (bug.IsEnabled())
                bug.CancelDeactivateAfterDisperse();
            else
                mHudManager.ActivateHudElement(bug);
            bug.UpdateComponent();
        }
        mFuraxBlocker.Enabled = false;
        mHasToDeactivate = Intern?.GetBugs() is { } carried && carried != this;
        if (!mHasToDeactivate)
            Intern?.SetBugs(this);
        FadeOutBuzzes();
        BuzzOnScreen();
    }

    private StatePair UpdateRiding()
    {
        if (HasBeenOverExcited() || IsInExcitedMood)
            return LandOnIntern(kills: true);
        if (CanJumpToTarget(aIgnoreVavove: true))
            return To(LogicParvusState.Jump);
        if (!mDisperseBlocked && (mDisperseDueToAccelerometer
            || HasToDisperse(mTimeToKillToDisperseModoA, mNumberOfBugsToDisperseModoA)
            || HasToDisperse(mTimeToKillToDisperseModoB, mNumberOfBugsToDisperseModoB)
            || HasToDisperse(mTimeToKillToDisperseModoC, mNumberOfBugsToDisperseModoC)))
            return To(LogicParvusState.Disperse);
        return FollowIntern() && mHasToDeactivate ? Deactivated : currentState;
    }

    private void EnterKilling()
    {
        PlaceOn(GraphicsZ.PERSONAJES, RidingCorrection, UnderCorrection);
        if (State != LogicParvusState.VavoveHasBugs)
            SetBugsOverVavove();
        StormScreen();
        StartFrenzy();
        mTargetOffset = RaisedOffset;
        mFxEat?.Play();
        if (Intern is { } intern)
        {
            intern.StopPathfind();
            intern.BlockMovement();
            mGameManager.DoGameAction(EGameAction.ControlDisable);
            intern.ForceAlertDownAnimation();
        }
        (mOwesKill, mHasCrashedScreen, mCurrentTime) = (true, false, 0);
    }

    private void StormScreen()
    {
        foreach (var bug in sHudParvus.Where(static bug => bug.IsEnabled()))
            bug.AttackVavove();
        foreach (var bug in sHudParvusWhenDie.Take(Dice.Range(mMinKillBugsOnHud, mMaxKillBugsOnHud)))
        {
            mHudManager.ActivateHudElement(bug);
            bug.UpdateComponent();
        }
        foreach (var bug in sHudParvusWhenDie)
            bug.AttackVavoveFlying();
    }

    private StatePair UpdateKilling()
    {
        if (mHasToDeactivate && Intern?.GetBugs() is { } carried && carried != this)
        {
            // He stands there without control, so the swarm that stays must finish it.
            if (carried.State != LogicParvusState.VavoveKilledByBugs)
                carried.KillVavove();
            mOwesKill = false;
            return Deactivated;
        }
        FollowIntern();
        mCurrentTime += Time.Delta;
        if (!mHasCrashedScreen && mGameManager.IsVideoPlaying())
        {
            mHasCrashedScreen = true;
            mFxCrack?.Play();
            if (sHudParvusPantallaRota != null)
                mHudManager.ActivateHudElement(sHudParvusPantallaRota);
        }
        if (mCurrentTime > TimeToKill)
            DealKill();
        return currentState;
    }

    private void DealKill()
    {
        if (!mOwesKill)
            return;
        mOwesKill = false;
        Intern?.KillByParvus();
    }

    private void LeaveIntern()
    {
        // Torn away in the middle of it, it would leave him frozen for ever.
        if (!mGameManager.IsResetingLevel())
            DealKill();
        Intern?.RemoveBugs(this);
        if (State != LogicParvusState.VavoveHasBugs)
            return;
        foreach (var bug in sHudParvus.Where(static bug => bug.IsEnabled()))
            bug.Disperse();
        mHudManager.DeactivateHudElement("HudPantallaRota");
    }
}
