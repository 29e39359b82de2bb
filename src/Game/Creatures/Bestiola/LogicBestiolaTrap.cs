/*
 * Catches whoever steps on the trapped floor and times the trap's collapse. While Idle,
 * UpdateArmed waits out the activation delay and then polls the trigger's contacts; the first
 * catch moves it to Activated, where EnterFired plays the launch sound and spreads extra slime.
 * UpdateFired keeps catching, and each new catch restarts the countdown to Deactivated. The
 * killing is left to the slime: CreateTrapAndBlockMovement passes it the victim, and only without
 * slime does the trap notify the victim itself.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The floor of a room that four tongue creatures have sunk into. It shows in infrared only, holds whoever steps on it
/// for its slime to kill, and then comes apart.
/// </summary>
public class LogicBestiolaTrap : LogicTrigger
{
    /// <summary>Seconds in which it does not catch yet; its room writes them after enabling it.</summary>
    public float mTimeBeforeTrapBecomesActive;

    /// <summary>It has fired.</summary>
    public bool mIsDeactivating;

    /// <summary>A worm is on it, but not yet all of it.</summary>
    public bool mVermisInsideTrap;

    private const float VictimScale = 1.3f;

    /// <summary>
    /// The creatures that form this trap. They supply the launch sound and the first one sets how
    /// long the fired trap lasts; the list is emptied when that time is over.
    /// </summary>
    private readonly List<LogicBestiola> mBestioles = [];
    private readonly List<LogicBestiolaTrapGraphics> mTrapGraphics = [];
    private GraphicsSprite mSprite = null!;
    /// <summary>
    /// Counts the activation delay while Idle and the time since the last catch while Activated.
    /// ChangeState zeroes it, so neither count leaks into the other.
    /// </summary>
    private float mCurrentTime;
    /// <summary>
    /// Position of the latest victim. It is written during the catch, before EnterFired runs,
    /// because SpreadSlime places its bursts in relation to it.
    /// </summary>
    private Vector2 mActivationPosition;

    protected override string LogPrefix => "[ LOGIC BESTIOLA TRAP ]";

    public override void Initialize()
    {
        base.Initialize();
        SetInitialRotation(Quaternion.Identity);
        mSprite = Part<GraphicsSprite>();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        RemoveSlime();
        mBestioles.Clear();
        mSprite.SetEnabled(false);
        mVermisInsideTrap = false;
    }

    public override void Pause()
    {
        base.Pause();
        mSprite.SetEnabled(false);
    }

    public override void Unpause()
    {
        base.Unpause();
        // A trap that has fired or come apart stays hidden after a pause; only an armed one may
        // show again.
        ShowInInfrared(State == LogicState.Idle);
    }

    public void AddBestiola(LogicBestiola aBestiola)
    {
        if (!mBestioles.Contains(aBestiola))
            mBestioles.Add(aBestiola);
    }

    public void SetSpriteSize(float x, float y)
    {
        mSprite.SetSize(x, y);
        mSprite.SetDefaultSizes();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => UpdateArmed(),
        LogicTriggerState.Activated => UpdateFired(),
        LogicState.Deactivated => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        // True only in the Activated state, so it turns false again once the trap is Deactivated
        // or armed anew.
        mIsDeactivating = newState.mainState == LogicTriggerState.Activated;
        mCurrentTime = 0;
        ShowInInfrared(newState.mainState == LogicState.Idle);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterArmed(); break;
            case LogicTriggerState.Activated: EnterFired(); break;
            case LogicState.Deactivated: break;
            default: UnknownState(newState); break;
        }
    }

    private void ShowInInfrared(bool isArmed) => mSprite.SetEnabled(isArmed && mGameManager.IsInfraredActive());

    private void EnterArmed()
    {
        mVermisInsideTrap = false;
        // Arming wipes the delay, so a value written before this state is entered is lost. At 0
        // the trap can catch in its first update.
        mTimeBeforeTrapBecomesActive = 0;
        mSprite.SetAnimation("Idle");
        RemoveSlime();
    }

    private StatePair UpdateArmed()
    {
        // Clamping makes the exact comparison below reliable: with a delay of 0.5, a step from
        // 0.49 to 0.51 is stored as 0.5 and matches. Until then the contacts are not even looked
        // at.
        mCurrentTime = MathF.Min(mCurrentTime + Time.Delta, mTimeBeforeTrapBecomesActive);
        // Refreshed on each armed update, because infrared can be switched on or off while the
        // trap waits.
        ShowInInfrared(true);
        return mCurrentTime == mTimeBeforeTrapBecomesActive && CheckBestiolaTrapCollisions() ? To(LogicTriggerState.Activated) : currentState;
    }

    private void EnterFired()
    {
        PlayLaunch();
        mGameManager.ForceHudEffect();
        SpreadSlime();
    }

    private StatePair UpdateFired()
    {
        mCurrentTime += Time.Delta;
        if (CheckBestiolaTrapCollisions())
        {
            PlayLaunch();
            mCurrentTime = 0;
        }
        // The countdown runs from the last catch, not the first. With no creatures listed, as in a
        // trap that none of them joined, the default time applies.
        if (mCurrentTime < (mBestioles.Count > 0 ? mBestioles[0].mTimeToUntransformAfterActivation : LogicBestiola.DefaultTimeToUntransform))
            return currentState;
        // The sounds must stop before the list is cleared, since afterwards the trap no longer
        // knows whom to tell.
        mBestioles.ForEach(static bestiola => bestiola.StopAudioLaunchTrap());
        mBestioles.Clear();
        return Deactivated;
    }

    private void PlayLaunch() => mBestioles.ForEach(static bestiola => bestiola.PlayAudioLaunchTrap());

    /// <summary>True when it has caught somebody new.</summary>
    private bool CheckBestiolaTrapCollisions()
    {
        var hasCaught = false;
        // By index: who is caught may change the list.
        for (var i = 0; mTrigger != null && i < mTrigger.GetCollisions().Count; i++)
        {
            var contact = mTrigger.GetCollisions()[i];
            if (contact.colPhase != CollisionPhase.CollisionExit && contact.otherObject.Layer != triggerLayer
                && contact.otherPhysics.RecieveLogicInGameNotify && TakeCollided(contact) is { } other)
                hasCaught |= Catch(other, contact);
        }
        return hasCaught;
    }

    private bool Catch(LogicInGame other, CollisionInfo contact)
    {
        switch (other.mType)
        {
            // The condition applies to all the types listed. A victim that is dead or already held
            // ends in the default case and returns false, so lying on the trap does not restart
            // the countdown.
            case InGameType.Sagitta or InGameType.Vavove or InGameType.Ultor or InGameType.Soldier or InGameType.Furax
                or InGameType.Fire or InGameType.RandomGuy when !other.IsDead() && !other.IsInsideBestiolaTrap():
                CreateTrapAndBlockMovement(other, contact);
                return true;
            case InGameType.Vermis or InGameType.VermisTail:
                return CheckIfAllTailsHaveCollided(other, contact);
            case InGameType.Bestiola:
                // In a large room one corner is done before the others; those are no strays.
                if (LogicBestiola.sTilesBestiola.At(other.GetCurrentTile()) is { } stray && !stray.IsBuildingTrap()
                    && !stray.IsTurnedIntoTrap())
                    stray.HideForever(1);
                return false;
            default:
                return false;
        }
    }

    /// <summary>A worm is caught only when every piece of it has been on the trap.</summary>
    private bool CheckIfAllTailsHaveCollided(LogicInGame piece, CollisionInfo contact)
    {
        // The piece is marked first, so that the last one to arrive completes the check below.
        // With a head and three tails, the head and two tails leave mVermisInsideTrap true; the
        // third tail makes it false and the whole worm is caught. Tails that arrive before the
        // head only get marked.
        piece.ForceInsideBestiolaTrap();
        if (piece.GetHead() is not LogicVermis head || head.IsDead() || !head.IsInsideBestiolaTrap())
            return false;
        mVermisInsideTrap = !head.AllTailsAreInsideBestiolaTrap();
        if (mVermisInsideTrap)
            return false;
        CreateTrapAndBlockMovement(head, contact);
        for (var i = 0; i < head.GetTailCount(); i++)
            CreateTrapAndBlockMovement(head.GetTail(i), contact);
        return true;
    }

    private void CreateTrapAndBlockMovement(LogicInGame victim, CollisionInfo contact)
    {
        // The slime receives the victim and the contact because it sends OnBestiolaTrap later,
        // near the end of its standing time.
        victim.OnBestiolaTrapStart(this, contact);
        victim.BlockMovement();
        mActivationPosition = victim.GetPosition().ToVector2();
        // A trap that a script has set in a level without slime still kills.
        if (!AddSlime(mActivationPosition + GetTrapGraphicsDisplacement(victim.mType), VictimScale, 0, victim, contact))
            victim.OnBestiolaTrap(this, contact);
    }

    private static Vector2 GetTrapGraphicsDisplacement(InGameType aType) => new(0, aType switch
    {
        InGameType.Sagitta => 10,
        InGameType.Vavove or InGameType.Fire or InGameType.RandomGuy => 60,
        InGameType.Ultor => 70,
        _ => 0,
    });

    /// <summary>Four more bursts, away from the catch.</summary>
    private void SpreadSlime()
    {
        var centre = GetPosition().ToVector2();
        var middle = mTilemapModule.GetTile(centre);
        // Signs of the quarter in which the victim stands. If the victim is on the middle tile,
        // the bursts take the four diagonal neighbours; otherwise they take the middle and the
        // three other corners. For a victim with smaller x and y than the centre, both signs are
        // -1 and the places are (-1, 1), (0, 0), (1, -1) and (1, 1).
        var (x, y) = (mActivationPosition.X < centre.X ? -1 : 1, mActivationPosition.Y < centre.Y ? -1 : 1);
        TilePos[] places = mTilemapModule.GetTile(mActivationPosition) == middle
            ? [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)]
            : [new(x, -y), new(0, 0), new(-x, y), new(-x, -y)];
        for (var i = 0; i < places.Length; i++)
        {
            if (mTilemapModule.GetTile(middle, places[i].x, places[i].y) is not { } tile)
                continue;
            // The first two places scatter evenly about the tile centre, the last two only towards
            // larger y. These bursts have no victim, so they kill nobody, and random delays keep
            // them from appearing together.
            var scatter = new Vector2(Dice.Range(-30f, 30), i < 2 ? Dice.Range(-30f, 30) : Dice.Range(0f, 60));
            AddSlime(tile.GetTileCenterWorldPosition() + scatter, 0.8f + 0.2f * Dice.Value, Dice.Value, null, null);
        }
    }

    private bool AddSlime(Vector2 place, float scale, float delay, LogicInGame? victim, CollisionInfo? contact)
    {
        if (LogicBestiolaTrapGraphics.CreateNewTrapGraphics(place.ToVector3(), scale, delay, victim, this, contact) is not { } slime)
            return false;
        mTrapGraphics.Add(slime);
        return true;
    }

    private void RemoveSlime()
    {
        foreach (var slime in mTrapGraphics)
        {
            // The pool may have given it to another trap since.
            if (slime != null && slime.IsEnabled() && slime.BelongsTo(this))
                slime.Disable();
        }
        mTrapGraphics.Clear();
    }
}
