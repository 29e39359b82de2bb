/*
 * Runs the life of one insect as a state machine: it idles hidden, flies in, walks with short
 * stops, and then flies off or is squashed. UpdateState picks the next state each frame, and
 * ChangeState first puts back what the states share and then calls the enter method of the new
 * one. One that was squashed or has left waits in WaitForRespawn and flies in again, unless it was
 * marked to stay away. The two timer fields are reused by nearly all states, so each sets them on
 * entry. The level reset must run PreResetLevel before PostResetLevel, since the first picks the
 * scale that the second applies.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// An insect on the screen itself. It flies in, walks about and is squashed by a tap. They come with a swarm that sits on
/// the intern; one lives in the main menu, where squashing it starts the minigame.
/// </summary>
public partial class HudParvus : HudSprite
{
    /// <summary>
    /// These numbers share one switch with Idle and Deactivated of LogicState, so no two may be
    /// equal.
    /// </summary>
    public sealed class LogicHudParvusState : LogicState
    {
        public const int Walk = 2;
        public const int AttackVavove = 3;
        public const int Die = 4;
        public const int Fly = 5;
        /// <summary>
        /// Hidden, with mCurrentTime counting up to mCurrentMaxTime.
        /// </summary>
        public const int WaitForRespawn = 6;

        /// <summary>It stands and looks for a free way.</summary>
        public const int IdleWalk = 7;

        public const int FlyIn = 8;
        /// <summary>
        /// Crosses the view again and again until another state is set from outside.
        /// </summary>
        public const int AttackVavoveFlying = 9;
    }

    /// <summary>
    /// Must be below zero, because WasSquashedWithin takes a negative time as no squashing at all.
    /// </summary>
    private const float NeverSquashed = -3;
    /// <summary>
    /// Frames of the death animation: taps are caught up to the first, the reflection shows up to
    /// the second.
    /// </summary>
    private const int LastTouchableFrame = 3, LastReflectedFrame = 8;
    private const int Depths = 29;

    public static int sFlyinCount;

    /// <summary>The minigame's score.</summary>
    public static int mTotalKilledMinigame;

    /// <summary>
    /// The squashed picture is larger than the living one, so the size has to change on the way
    /// into Die and out of it.
    /// </summary>
    private static readonly Vector2 sSize = new(290, 325), sSquashedSize = new(653.3333f, 500);
    private static readonly Vector2 sReflectionSize = new Vector2(280, 375) * 0.592f, sReflectionOffset = new(-30, -29.6f);

    /// <summary>The one of the main menu.</summary>
    public bool IsParvusSplasherStarter = true;

    /// <summary>
    /// Also sets the frame on which it looks around and how far ahead it looks.
    /// </summary>
    public int mHudParvusID;

    /// <summary>Seconds until a squashed one comes again.</summary>
    public float mMinRespawnTime = 2, mMaxRespawnTime = 5;

    /// <summary>The side of the square that takes a tap, in play and in menus.</summary>
    public float mQuadSize = 120, mQuadSizeMainMenu = 120;

    public float mParvusScale = 0.85f, mParvusScaleMainMenu = 0.85f;

    private GraphicsSprite mReflection = null!;
    private AudioComponent? mFxEnterOrLeave, mFxSquash;
    /// <summary>
    /// The values in force, picked from the pairs above at each level reset.
    /// </summary>
    private float mQuadSizeReal, mParvusScaleReal = 1;
    private Orientation8 mOrientation = Orientation8.Right;
    /// <summary>
    /// Idle counts the first down to below zero; the other timed states count it up.
    /// </summary>
    private float mCurrentTime, mCurrentMaxTime;
    private double mLastKillTime = NeverSquashed;
    private float mExtraZ;
    /// <summary>
    /// Read when it leaves the view, while it waits to come again and, for all but the starter,
    /// after its death.
    /// </summary>
    private bool mDeactivateAfterDisperse;
    private bool mHasToAttackVavoveOnceFinishedFlyIn;
    private bool mForceFly;
    private bool mFirstUpdate;
    /// <summary>
    /// While set, IsInMainMenu answers yes whatever the game state is.
    /// </summary>
    private bool mIgnoreIsMainMenu;
    private bool mStateWasMenuWhenDieStarted;

    protected override string LogPrefix => "[ LOGIC BUGSHUD ]";

    private bool IsInMainMenu => mIgnoreIsMainMenu || mGameManager.GetCurrentGameState() == GameState.MainMenu;

    private bool IsInMinigame => mGameManager.GetCurrentGameState() == GameState.ParvusSplasherMinigame;

    /// <summary>
    /// Only the starter can be out of place; the others may live in any game state.
    /// </summary>
    private bool IsOutOfPlace => IsParvusSplasherStarter && !IsInMainMenu;

    public override void Initialize()
    {
        base.Initialize();
        (mFxEnterOrLeave, mFxSquash) = (FindSound("FxEntrarSortirPantalla"), FindSound("FxAplastar"));
        mReflection = SpritePart("Reflejo");
        ShowReflection(false);
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        // The size follows the game state at this moment: play has its own values, and everything
        // else takes those of the menu.
        ShowReflection(false);
        (mQuadSizeReal, mParvusScaleReal) = mGameManager.GetCurrentGameState() == GameState.Playing
            ? (mQuadSize, mParvusScale)
            : (mQuadSizeMainMenu, mParvusScaleMainMenu);
        mIgnoreIsMainMenu = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mLastKillTime = NeverSquashed;
        mDeactivateAfterDisperse = false;
        SetSpriteSize(sSize * mParvusScaleReal);
        mDirection = mTargetDirection;
        mFirstUpdate = true;
    }

    public override void Enable()
    {
        // A passing place somewhere in view; SetFlyInPosition replaces it when the insect flies
        // in.
        positionOffset = HalfView * new Vector2(Dice.Range(-1f, 1f), Dice.Range(-1f, 1f));
        mDirection = Vector2.UnitY;
        base.Enable();
        // Enabling makes any element touchable, but this one is still hidden.
        isTouchable = IsVisible();
    }

    public override void UpdateComponent()
    {
        // Done on the first update after a reset and not again until the next one.
        if (mFirstUpdate && IsParvusSplasherStarter)
            DoFirstUpdateStuff();
        mFirstUpdate = false;
        base.UpdateComponent();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        // Comes after the base update, since the reflection copies the position of the insect.
        if (IsVisible())
            PlaceReflection();
        SetClickQuad();
    }

    public override void SetPosition()
    {
        base.SetPosition();
        // Adds to what the base has just set. It relies on the base writing the position afresh,
        // or the depth would grow with each call.
        if (!isMapElement)
            Transform.Position += new Vector3(0, 0, mExtraZ);
    }

    /// <summary>It is drawn heading up.</summary>
    public override void SetRotation() => Transform.LocalAngles = new Vector3(
        0, isMapElement ? 180 : 0, mDirection == Vector2.Zero ? 180 : float.RadiansToDegrees(MathF.Atan2(-mDirection.X, mDirection.Y)));

    public override void SetClickQuad()
    {
        var zoom = mCameraManager.mZoom;
        // Uneven offsets move the middle by half their difference: 10 on the left and 4 on the
        // right shift it by 3.
        var growth = new Vector2(clickQuadOffsetLeft - clickQuadOffsetRight, clickQuadOffsetTop - clickQuadOffsetBottom) / 2;
        SetClickQuad(QuadReference + (growth + positionQuadOffset) * zoom, mQuadSizeReal * zoom * Transform.LocalScale.ToVector2());
    }

    /// <summary>It flies off, and does not come back.</summary>
    public void Disperse()
    {
        MarkDispersed();
        // Those walking or flying in leave at once. In other states only the mark is set, to be
        // read when that state ends.
        if (IsWalking() || IsFlyin())
            SetNewState(To(LogicHudParvusState.Fly));
    }

    /// <summary>It does not come back once it has left by itself.</summary>
    public void DisperseSlow() => mDeactivateAfterDisperse = true;

    public void CancelDeactivateAfterDisperse() => mDeactivateAfterDisperse = false;

    public bool HasToDeactivateAfterDisperse() => mDeactivateAfterDisperse;

    public void AttackVavove()
    {
        // Set before the state is looked at: one that is still flying in reads it on landing and
        // goes to the attack instead of walking.
        mHasToAttackVavoveOnceFinishedFlyIn = true;
        if (IsWalking())
        {
            SetNewState(To(LogicHudParvusState.AttackVavove));
        }
        else if (IsFlyin() && mSprite.mLastAnimation == "Fly")
        {
            // The frame is carried over so that the wings do not jump when the animation is
            // swapped.
            var frame = mSprite.GetCurrentFrame();
            Play("FlyExcited");
            mSprite.SetCurrentFrame(frame);
        }
    }

    public void AttackVavoveFlying() => SetNewState(To(LogicHudParvusState.AttackVavoveFlying));

    public void SetHasToKillToFalse() => mHasToAttackVavoveOnceFinishedFlyIn = false;

    /// <summary>
    /// Read only while it walks or stands; landing clears it.
    /// </summary>
    public void ForceOneFly() => mForceFly = true;

    public void SetIgnoreIsMainMenu() => mIgnoreIsMainMenu = true;

    public void EndIgnoreIsMainMenu() => mIgnoreIsMainMenu = false;

    public bool IsWalking() => State is LogicHudParvusState.Walk or LogicHudParvusState.IdleWalk;

    /// <summary>
    /// Leaves out those in the air, so walkers do not give way to them.
    /// </summary>
    public bool IsOnScreen() => IsWalking() || State == LogicHudParvusState.AttackVavove;

    public bool IsFlyin() => State == LogicHudParvusState.FlyIn;

    /// <summary>
    /// Flying in counts as not ended, as the attack may follow on landing.
    /// </summary>
    public bool HasEndedAttackVavove() => State != LogicHudParvusState.AttackVavove && !IsFlyin();

    public bool IsDisabledOrWaitingForRespawn() => !IsEnabled() || State == LogicHudParvusState.WaitForRespawn;

    /// <summary>
    /// One that flies in but has no free landing yet is enabled and still not visible.
    /// </summary>
    public bool IsVisible() => IsEnabled() && GetRenderer() is { Enabled: true };

    public double GetLastKillTime() => mLastKillTime;

    public bool WasSquashedWithin(float seconds) => mLastKillTime >= 0 && Time.SinceStart - mLastKillTime <= seconds;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicHudParvusState.IdleWalk, LogicHudParvusState.Walk, LogicHudParvusState.AttackVavove, LogicHudParvusState.Die,
            LogicHudParvusState.Fly, LogicHudParvusState.WaitForRespawn, LogicHudParvusState.FlyIn, LogicHudParvusState.AttackVavoveFlying);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Stops ignoring the one that gave way, so that the two can notice each other again.
        if (Time.SinceStart - mTimeForLastIgnore >= mMaxTimeToIgnoreParvus)
            mHudParvusToIgnoreOverlap = null;
        // In Idle the timer goes on falling while the starter is out of place, so it flies in as
        // soon as the menu is back.
        return State switch
        {
            LogicState.Idle => (mCurrentTime -= Time.Delta) < 0 && !IsOutOfPlace ? To(LogicHudParvusState.FlyIn) : currentState,
            LogicHudParvusState.FlyIn => UpdateFlyIn(),
            LogicHudParvusState.Walk => UpdateWalk(),
            LogicHudParvusState.IdleWalk => UpdateIdleWalk(),
            LogicHudParvusState.Fly => UpdateFly(),
            LogicHudParvusState.Die => UpdateDie(),
            LogicHudParvusState.WaitForRespawn => UpdateWaitForRespawn(),
            LogicHudParvusState.AttackVavoveFlying => UpdateCrossing(),
            LogicHudParvusState.AttackVavove or LogicState.Deactivated => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        mSlowDownPerc = 1;
        // State still holds the old state here, so this undoes the squashed size on the way out.
        if (State is LogicHudParvusState.Die or LogicState.Deactivated)
            SetSpriteSize(sSize * mParvusScaleReal);
        // Being shown is the default. It has to come before the switch, because several enter
        // methods hide the insect again.
        Show(true);
        ShowReflection(false);
        mHudParvusToIgnoreOverlap = null;
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: Vanish(); break;
            case LogicHudParvusState.FlyIn: EnterFlyIn(); break;
            case LogicHudParvusState.Walk: EnterWalk(); break;
            case LogicHudParvusState.IdleWalk: EnterIdleWalk(); break;
            case LogicHudParvusState.AttackVavove: Land("AttackVavove"); break;
            case LogicHudParvusState.Fly: TakeOff("Fly"); break;
            case LogicHudParvusState.Die: EnterDie(); break;
            case LogicHudParvusState.WaitForRespawn: EnterWaitForRespawn(); break;
            case LogicHudParvusState.AttackVavoveFlying: EnterCrossing(); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>The starter is a reward for finishing chapters 1 to 5.</summary>
    private void DoFirstUpdateStuff()
    {
        // A ScreenInsects in the scene lets the starter in whatever the progress.
        if ((GameManager.IsDLC || !DataSaveManager.GetInstance().IsGameCompleted()) && World.FindFirst<ScreenInsects>() is null)
        {
            Disable();
            return;
        }
        // Gives the whole swarm the menu's order and click priority. The starter is appended in
        // case it is not in the list.
        foreach (var bug in LogicParvus.sHudParvus.Append(this))
            (bug.clickPriority, bug.Order, bug.initOrder) = (100, GraphicsZ.MENU_14, GraphicsZ.MENU_14);
        isTouchable = true;
        SetClickQuad();
    }

    private void MarkDispersed()
    {
        mDeactivateAfterDisperse = true;
        // Clears the last squashing too, so WasSquashedWithin answers no from now on.
        mLastKillTime = NeverSquashed;
    }

    private void Play(string animation) => mSprite.SetAnimation(animation, mOrientation);

    private void Show(bool isShown)
    {
        isTouchable = isShown;
        SetRendererEnabled(isShown);
    }

    private void ShowReflection(bool isShown) => mReflection.GetSprite()!.Enabled = isShown;

    private void PlaceReflection()
    {
        var scale = mParvusScaleReal * mCameraManager.mZoom;
        mReflection.SetSize(sReflectionSize * scale);
        mReflection.Transform.Position = Transform.Position + new Vector3(sReflectionOffset * scale, 0.001f);
        // The reflection keeps upright while the insect turns.
        mReflection.Transform.Rotation = Quaternion.Identity;
    }

    /// <summary>Each at a depth of its own, so that two never flicker through each other.</summary>
    private void CalculateExtraZ(bool isFlying)
    {
        // Goes round from 1 to 29, as 29 % 29 + 1 is 1 again. It steps at each landing and
        // take-off, not only when flying in.
        sFlyinCount = sFlyinCount % Depths + 1;
        // Walkers get 0.0001 to 0.0029 and flyers 0.000001 to 0.000029, so the two ranges never
        // meet. The starter has a fixed depth.
        mExtraZ = IsParvusSplasherStarter ? -0.02f : sFlyinCount * (isFlying ? 0.000001f : 0.0001f);
    }

    private void Vanish()
    {
        Show(false);
        mParvusWhoIgnoresMe = null;
    }

    /// <summary>The more there are already, the longer it waits.</summary>
    private void EnterIdle()
    {
        // Must come before the count below: ChangeState has just shown this one, and it would
        // count itself.
        Vanish();
        mOrientation = Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right;
        // With two visible there is no wait, with four it is 0.2 to 0.5 seconds, with five or more
        // up to a second. The minigame does not wait.
        mCurrentTime = IsInMinigame ? 0 : LogicParvus.sHudParvus.Count(static bug => bug.IsVisible()) switch
        {
            < 3 => 0,
            < 5 => Dice.Range(0.2f, 0.5f),
            _ => Dice.Range(0.5f, 1f),
        };
    }

    private void Land(string animation)
    {
        ShowReflection(true);
        // Must restart here, since walking and respawning use the same timer.
        mCurrentTime = 0;
        Play(animation);
    }

    private void EnterDie()
    {
        mGameManager.ForceHudEffect();
        // Counts outside the minigame as well; only the starter is left out.
        if (!IsParvusSplasherStarter)
            mTotalKilledMinigame++;
        // Kept from the start, since the game state can change while the animation runs.
        mStateWasMenuWhenDieStarted = IsInMainMenu;
        mLastKillTime = Time.SinceStart;
        mFxSquash?.Play();
        Land("Die");
        SetSpriteSize(sSquashedSize * mParvusScaleReal);
        if (mGameManager.GetVavove() is { } intern && intern != null)
            intern.SetActivateTablet(ActivateTabletMode.OneTime);
    }

    private StatePair UpdateDie()
    {
        if (mSprite.GetCurrentFrame() > LastReflectedFrame)
            ShowReflection(false);
        // Can only switch touch off. From frame 4 on, a tap goes past the dead insect.
        isTouchable &= mSprite.GetCurrentFrame() <= LastTouchableFrame;
        if (!mSprite.IsAnimationDone())
            return currentState;
        // The starter opens the minigame only if it was squashed in the menu, the menu is still
        // there and the level has loaded.
        if (IsParvusSplasherStarter && mStateWasMenuWhenDieStarted && IsInMainMenu && mGameManager.HasFinishedLoadingLevel())
        {
            // Can be true here only while mIgnoreIsMainMenu is set; the running minigame is then
            // started over.
            if (IsInMinigame)
                mGameManager.ReloadState();
            else
                mGameManager.SetGameState(GameState.ParvusSplasherMinigame);
            return Deactivated;
        }
        if (!IsParvusSplasherStarter && mDeactivateAfterDisperse)
            return Deactivated;
        return ComeAgainAfter(IsInMinigame ? 0 : Dice.Range(mMinRespawnTime, mMaxRespawnTime));
    }

    private StatePair ComeAgainAfter(float seconds)
    {
        // EnterWaitForRespawn does not touch this value, so it must be set before the change of
        // state.
        mCurrentMaxTime = seconds;
        return To(LogicHudParvusState.WaitForRespawn);
    }

    private void EnterWaitForRespawn()
    {
        Show(false);
        mCurrentTime = 0;
    }

    private StatePair UpdateWaitForRespawn()
    {
        // Asked before the timer, so one dispersed during its wait goes without flying in again.
        if (mDeactivateAfterDisperse)
            return Deactivated;
        mCurrentTime += Time.Delta;
        // The starter waits on past its time until the main menu is back.
        if (mCurrentTime < mCurrentMaxTime || IsOutOfPlace)
            return currentState;
        Enable();
        return To(LogicHudParvusState.FlyIn);
    }
}
