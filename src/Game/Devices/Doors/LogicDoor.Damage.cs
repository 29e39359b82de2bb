using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The ways a door breaks. Crashed or destroyed it is open for good; dented by a hunter or torn by the spider it is stuck.
public partial class LogicDoor
{
    /// <summary>Smokes from the start.</summary>
    public bool mDefaultShowSmoke;

    public bool mIgnoreBestiolaExplosions;

    /// <summary>Seconds from the last hit of the charging hunter until it bursts by itself.</summary>
    public float mTimeToOpenAfterUltorBreak = 10;

    public bool mCreatePiezasRotasForBlackFurax = true;

    /// <summary>What the black hunter knocks out of it; none in a level without one.</summary>
    public LogicPiezasRotasPuerta? mPiezasRotasPuerta;

    private SmokePuffs mSmokeX = null!;
    private SmokePuffs mSmokeUp = null!;
    private GraphicsSprite[] mPieces = [];
    private AudioComponent? mFxCrash;
    private AudioComponent? mFxVoid;
    private WaterBreakState mCurrentWaterBreakState;
    private bool mShowSmoke;
    private bool mNotUsable;
    private bool mDestroyedDueToVoid;
    private bool mBlockDestruction;
    private bool mHasPassedHudButton;
    private bool mIsBrokenByAranea;

    public override bool IsCrashedOrDestroyed() =>
        State is LogicState.Deactivated or (>= LogicDoorState.Crash and <= LogicDoorState.DestroyedByUltor);

    public bool IsCrashed() => State is LogicDoorState.Crash or LogicDoorState.CrashIdle;

    public new bool IsDestroyed() => State is LogicDoorState.DestroyStart or LogicDoorState.DestroyIdle;

    /// <summary>Open for good. No further blow can shut what is left of it.</summary>
    public bool IsWreck() => IsCrashed() || IsDestroyed();

    public override bool IsDead() => IsDestroyed() || !IsEnabled();

    public bool IsDestroyedByUltor() => State == LogicDoorState.DestroyedByUltor;

    public override bool IsDoorHittenByUltor() => IsDestroyedByUltor();

    /// <summary>Also once it has burst, which follows the last hit at once.</summary>
    public bool HasBeenBrokenByAranea() => mIsBrokenByAranea;

    public bool IsDestructionBlocked() => mBlockDestruction;

    public bool HasSmoke() => mShowSmoke;

    /// <summary>Water stands on one side only.</summary>
    public bool HasPressureDifference() =>
        IsFlooded(Orientation8.Up) != IsFlooded(Orientation8.Down) || IsFlooded(Orientation8.Right) != IsFlooded(Orientation8.Left);

    public override void Crash()
    {
        if (!IsCrashedOrDestroyed())
            SetNewState(To(LogicDoorState.Crash));
    }

    public void ForceCrash()
    {
        if (!mIsFunctionActivated)
            Notify(isOpen: true, isForced: true);
        SetNewState(To(LogicDoorState.CrashIdle));
    }

    public void Destroy()
    {
        if (!IsCrashedOrDestroyed() || IsDestroyedByUltor())
            SetNewState(To(LogicDoorState.DestroyStart));
    }

    public void ForceDestroy()
    {
        Notify(isOpen: true, isForced: true);
        SetNewState(To(LogicDoorState.DestroyIdle));
    }

    public void ForceOpenVoidDestroy()
    {
        ForceOpen();
        ForceDestroy();
        ShowSmoke();
    }

    public void SetDestroyedByUltor()
    {
        SetNotUsable();
        SetNewState(To(LogicDoorState.DestroyedByUltor));
    }

    public void SetBrokenByAraneaStart() => SetNewState(To(LogicDoorState.DestroyedByAraneaStart));

    public void SetBrokenByAranea()
    {
        mIsBrokenByAranea = true;
        SetNewState(To(LogicDoorState.DestroyedByAranea));
    }

    public void SetNotUsable()
    {
        mActivateSignalRecieved = mDeactivateSignalRecieved = mIsFunctionActivated = false;
        SetButtonOff(true);
        mNotUsable = mIgnorePowerOff = true;
    }

    /// <summary>A dented door no longer bursts by itself.</summary>
    public void BlockDestruction() => mBlockDestruction = true;

    public void UnBlockDestruction() => mBlockDestruction = false;

    /// <summary>Shows it dented that far, from 0 to 1, and takes its button.</summary>
    public void SetDestroyClosedFrame(float aPerc)
    {
        SetDestroyClosedFrameWithoutAlterDoorFunction(aPerc);
        SetDestroyedHud();
    }

    public void SetDestroyClosedFrameWithoutAlterDoorFunction(float aPerc)
    {
        SetDoorAnimation("UltorDestroy");
        SetCurrentFrameAndDontMove((int)MathF.Round((GetNumberOfFrames() - 1) * aPerc));
        HidePieces();
    }

    /// <summary>Three hits break it, but only with water pressing from one side.</summary>
    public void HitBlackFurax()
    {
        if (!HasPressureDifference())
            return;
        switch (mCurrentWaterBreakState)
        {
            case WaterBreakState.Normal:
                mCurrentWaterBreakState = WaterBreakState.WearOne;
                SetDestroyClosedFrameWithoutAlterDoorFunction(0.33f);
                break;
            case WaterBreakState.WearOne:
                mCurrentWaterBreakState = WaterBreakState.WearTwo;
                SetDestroyClosedFrameWithoutAlterDoorFunction(0.66f);
                break;
            case WaterBreakState.WearTwo:
                mCurrentWaterBreakState = WaterBreakState.Destroyed;
                if (!mShowSmoke)
                    ShowSmoke();
                SetDestroyClosedFrame(1);
                Destroy();
                break;
        }
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        if (State == LogicDoorState.Crash || mIgnoreBestiolaExplosions)
            return;
        ShowSmoke();
        Destroy();
    }

    public override void ShowSmoke()
    {
        mShowSmoke = true;
        mSmokeX.Place(new Vector2(295, 279));
        mSmokeUp.Place(new Vector2(156, 336));
        // A reset has switched on all of them.
        mSmokeX.Hide();
        mSmokeUp.Hide();
        UpdateSmoke(restart: true);
    }

    public void HideSmoke()
    {
        mShowSmoke = false;
        mSmokeX.Hide();
        mSmokeUp.Hide();
    }

    private void InitializeDamage()
    {
        const string front = "GraphicsParentSmokeX/GraphicsScaler/";
        const string side = "GraphicsParentSmokeUp/GraphicsScaler/";
        mSmokeX = new SmokePuffs(Find(front + "SmokeSpriteX1"), Find(front + "SmokeSpriteX2"));
        mSmokeUp = new SmokePuffs(Find(side + "SmokeSpriteUp1"), Find(side + "SmokeSpriteUp2"));
        string[] pieces = [front + "PiecesSpriteX1", front + "PiecesSpriteX2", side + "PiecesSpriteUp1", side + "PiecesSpriteUp2"];
        mPieces = [.. pieces.Select(Find).OfType<GraphicsSprite>()];
        mFxCrash = FindSound("FxCrash");
        mFxVoid = FindSound("FxVoid");
        if (World.FindFirst<LogicBlackFurax>() is null)
            return;
        mIgnoreFuraxBlockers = true;
        if (!mCreatePiezasRotasForBlackFurax || mGameManager.FindTemplate("GameElements/PiezasRotasPuerta") is not { } template)
            return;
        mPiezasRotasPuerta = mGameManager.CreateGameObject(template, $"{Name}-PiezasRotas", mInitialPosition.ToVector3(), Vector3.Zero, false)
            .GetComponent<LogicPiezasRotasPuerta>();
        mPiezasRotasPuerta?.SetInitialPosition(mInitialPosition);

        GraphicsSprite? Find(string path) => OptionalPart<GraphicsSprite>(path);
    }

    private void ResetDamage()
    {
        mBlockDestruction = mDestroyedDueToVoid = mNotUsable = mIgnorePowerOff = false;
        mCurrentWaterBreakState = WaterBreakState.Normal;
    }

    private void UpdateSmoke(bool restart)
    {
        if (mShowSmoke && (IsSideways || InitialOrientation is Orientation8.Up or Orientation8.Down))
            (IsSideways ? mSmokeUp : mSmokeX).Update(InitialOrientation, restart);
    }

    private void HidePieces()
    {
        foreach (var piece in mPieces)
        {
            piece.Disable();
            piece.Transform.LocalPosition = piece.Transform.LocalPosition with { X = 0, Y = 0 };
        }
    }

    private bool IsBesideVoid() => mTilemapModule.GetNearTileHasVoidCount(GetCurrentTile(), false) == 1;

    /// <summary>Opened towards space. The level hears of it only when the door is gone.</summary>
    private StatePair TearOut()
    {
        mNotifyDisabled = mDestroyedDueToVoid = true;
        ShowSmoke();
        return To(LogicDoorState.DestroyStart);
    }

    private void EnterCrash()
    {
        mHasSetAnimation = true;
        Burst();
        SetTilesClicable(mIsFunctionActivated);
        OpenForGood();
        Notify(isOpen: true);
        LetWaterThrough();
    }

    private StatePair UpdateCrash() =>
        IsAnimationDone() || GetCurrentAnimation() == "OpenDisconnected" ? To(LogicDoorState.CrashIdle) : currentState;

    private void EnterDestroyStart()
    {
        Burst();
        foreach (var piece in mPieces)
            piece.ResumeAnim();
        if (mIsFunctionActivated)
            SetCurrentFrame(GetNumberOfFrames() - 1);
        SetTilesClicable(!mIsFunctionActivated);
        OpenForGood();
        Notify(isOpen: true);
        if (mDestroyedDueToVoid)
        {
            mDestroyedDueToVoid = mNotifyDisabled = false;
            mFxVoid?.Play();
        }
        LetWaterThrough();
    }

    private void EnterDestroyIdle()
    {
        EnterWrecked();
        Notify(isOpen: true);
    }

    private void EnterWrecked()
    {
        UnlockAllConnectedDoors();
        PassBigButtonToConnectedDoor();
        SetDoorAnimation("Destroyed");
        SetDestroyedHud();
        SetButtonOff(true);
        SetTilesClicable(true);
        OpenForGood();
    }

    private void EnterDestroyedByUltor()
    {
        PassBigButtonToConnectedDoor();
        mCurrentTime = 0;
        SetDestroyedHud();
    }

    private StatePair UpdateDestroyedByUltor()
    {
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mTimeToOpenAfterUltorBreak && !mBlockDestruction ? To(LogicDoorState.DestroyStart) : currentState;
    }

    private void EnterBrokenByAranea(bool isHeard)
    {
        if (isHeard)
            mFxCrash?.Play();
        // It will never finish its count.
        UnlockAllConnectedDoors();
        SetNotUsable();
        PassBigButtonToConnectedDoor();
    }

    private void Burst()
    {
        SetButtonOff(true);
        mFxCrash?.Play();
        PassBigButtonToConnectedDoor();
        SetDoorAnimation(SpriteNames.Get("DestroyFrom", LookName(mIsFunctionActivated, mIsPowered ? "Connected" : "Disconnected")));
        SetDestroyedHud();
    }

    private void OpenForGood()
    {
        SetSolid(false);
        mIgnorePowerOff = mIsFunctionActivated = true;
    }

    /// <summary>The group must not lose its only button with this door.</summary>
    private void PassBigButtonToConnectedDoor()
    {
        if (mHudMode == ButtonMode.NormalButton && !mHasPassedHudButton)
        {
            foreach (var door in mConnectedDoors)
            {
                if (!door.IsAvailableForTerminal())
                    continue;
                door.mHudMode = ButtonMode.NormalButton;
                door.ForceUpdateHudButtonMode();
                door.ResetHudButtonAnimation();
                mHasPassedHudButton = true;
            }
        }
        foreach (var terminal in mConnectedTerminals)
            terminal.SetIfHasToCrash(this);
    }
}
