using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Which animation shows the intern standing and walking. IsDLC turns the alert looks off.</summary>
public partial class LogicVavove
{
    private static readonly Vector2 sRegularSize = new Vector2(220, 312) * (GameManager.IsDLC ? 1.06f : 1);

    protected SpeakMode mSpeakMode;
    private bool mForceIdleAnimation;
    private bool mForceAlertDownAnimation;
    private bool mForceAlertAnimations;

    /// <summary>Seconds of fright left after an explosion.</summary>
    private float mForceAlertAnimationsTime;

    private bool mIgnoreAlertAnimations;

    private void PreResetLooks()
    {
        mForceAlertDownAnimation = false;
        mForceAlertAnimations = false;
        EndIgnoreAlertAnimations();
        mSpottedBySoldier = 0;
        mEnemyToAlert = null;
        mLastEnemyToAlert = null;
        mIsHidden = false;
        mIsStandingFromHidden = false;
    }

    /// <summary>All animations are asked for by the intern's names; the clone shows others for them.</summary>
    protected virtual string GetOwnAnimation(string aAnimation) => aAnimation;

    public void SetAnimation(string aAnimation) => mSprite.SetAnimation(GetOwnAnimation(aAnimation));

    public void SetAnimation(string aAnimation, Orientation8 aOrientation) =>
        mSprite.SetAnimation(GetOwnAnimation(aAnimation), aOrientation);

    public void SetAnimation(string aAnimation, Orientation8 aOrientation, SpriteNamesOrientationMode aMode) =>
        mSprite.SetAnimation(GetOwnAnimation(aAnimation), aOrientation, aMode);

    public void SetAnimation(
        string aAnimation, Orientation8 aOrientation, SpriteNamesOrientationMode aMode, LogicInGame aFollowed) =>
        mSprite.SetAnimation(GetOwnAnimation(aAnimation), aOrientation, aMode, aFollowed);

    public void SetAnimation(
        string aAnimation, Orientation8 aOrientation, bool aLoopReverse, SpriteNamesOrientationMode aMode) =>
        mSprite.SetAnimation(GetOwnAnimation(aAnimation), aOrientation, aLoopReverse, aMode);

    public void SetAnimation(
        string aAnimation, int aStartFrame, Orientation8 aOrientation, bool aLoopReverse, SpriteNamesOrientationMode aMode) =>
        mSprite.SetAnimation(GetOwnAnimation(aAnimation), aStartFrame, aOrientation, aLoopReverse, aMode);

    public virtual void SetRegularSize() => mSprite.SetSize(sRegularSize.X, sRegularSize.Y);

    public string GetCurrentIdleName() => mSpeakMode.GetIdleName(mSprite, "Vavove");

    public bool IsIdleAnimation() => mSprite.GetCurrentAnimation()
        is "IdleX" or "IdleUp" or "IdleDown" or "IdleXAlert" or "IdleUpAlert" or "IdleDownAlert"
        or "IdleBugsX" or "IdleBugsUp" or "IdleBugsDown";

    public void ForceSpeak() => mSpeakMode = SpeakMode.Force;

    public void ForceNotSpeak() => mSpeakMode = SpeakMode.ForceNot;

    public void EndForceSpeak() => mSpeakMode = SpeakMode.Auto;

    public override void SetRotation(Orientation8 aOrientation)
    {
        var isGesturing = !IsDead() && mIsActivatingTablet && !mKillByVoid;
        if (!isGesturing && IsDead())
            return;
        var last = GetOrientation8();
        base.SetRotation(aOrientation);
        if (GetOrientation8() == last)
            return;
        if (isGesturing)
        {
            // The gesture goes on, seen from another side.
            SetActivateTabletAnimation(mLastTabletMode);
            mSprite.SetCurrentFrame(mSprite.GetNumberOfFrames() - 1);
        }
        else if (!mIsHidden)
        {
            SetIdleAnimation();
        }
    }

    public override void ForceSetRotation(Orientation8 aOrientation)
    {
        if (IsAboutToRestartLevel)
            return;
        base.ForceSetRotation(aOrientation);
        mSprite.ForceEndAnimation();
        SetIdleOrAlert();
    }

    public void ForceAlertDownAnimation()
    {
        mForceAlertDownAnimation = true;
        SetLookAtDown();
    }

    public void ForceAlert() => mForceAlertAnimations = true;

    public void EndForceAlert()
    {
        mForceAlertDownAnimation = false;
        mForceAlertAnimations = false;
    }

    public void IgnoreAlertAnimations() => mIgnoreAlertAnimations = true;

    public void EndIgnoreAlertAnimations() => mIgnoreAlertAnimations = GameManager.IsDLC;

    private void UpdateAlertFromExplosions()
    {
        if (GameManager.HasExplodedSomething)
        {
            GameManager.HasExplodedSomething = false;
            mForceAlertAnimationsTime = 1;
            mForceAlertAnimations = true;
        }
        else if (mForceAlertAnimationsTime > 0)
        {
            mForceAlertAnimationsTime -= Time.Delta;
            if (mForceAlertAnimationsTime <= 0)
                mForceAlertAnimations = false;
        }
    }

    private bool HasToLookAlert => mForceAlertAnimations || (mEnemyToAlert != null && !IsStraightToIntern());

    /// <summary>Standing.</summary>
    public void SetIdleOrAlert()
    {
        if (mIsActivatingTablet)
            return;
        mSprite.SetOffset(Vector3.Zero);
        var frame = mSprite.GetCurrentFrame();
        if (mIgnoreAlertAnimations)
        {
            PlayFacing(GetCurrentIdleName());
        }
        else if (HasToLookDownAlert())
        {
            mSprite.defaultSpritesSidesDirectionIsRight = true;
            SetAnimation("IdleAlertDownCenter");
        }
        else if (HasToLookAlert)
        {
            PlayAlert("IdleAlert", true);
            KeepFrame(frame, "Idle", "Alert");
        }
        else
        {
            PlayFacing(GetCurrentIdleName());
            KeepFrame(frame, "IdleAlert", null);
        }
        SetRegularSize();
    }

    private bool HasToLookDownAlert()
    {
        if (mSprite.mIsDoingTurnAnimation)
            return false;
        if (mForceAlertDownAnimation)
            return true;
        var isFrightened = State == LogicVavoveState.StartBestiolaTongue
            || (mEnemyToAlert is not null && mEnemyToAlert.mType != InGameType.Parvus && IsStraightToIntern());
        return isFrightened && IsLookingAtDown() && !HasBugs() && IsWalkableTile();
    }

    /// <summary>The floor goes on in front of it.</summary>
    private bool IsWalkableTile() => mTilemapModule.GetTile(GetCurrentTile(), 0, -1) is { } below
        && below.IsWalkable() && !mTileZoneController.IsClosedDoorTile(below);

    public void SetWalkOrAlert()
    {
        if (mIsActivatingTablet && mLastTabletMode is not (ActivateTabletMode.PressStart or ActivateTabletMode.TerminalPressStart))
            return;
        SetRegularSize();
        mIsActivatingTablet = false;
        mSprite.SetStringToRemoveForTurns("");
        mSprite.SetOffset(Vector3.Zero);
        var frame = mSprite.GetCurrentFrame();
        if (!mIgnoreAlertAnimations && HasToLookAlert)
        {
            PlayAlert("WalkAlert", false);
            KeepFrame(frame, "Walk", "Alert");
            return;
        }
        PlayFacing("Walk");
        if (!mIgnoreAlertAnimations)
            KeepFrame(frame, "WalkAlert", null);
    }

    private void PlayFacing(string aAnimation)
    {
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        SetAnimation(aAnimation, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);
    }

    // It looks over the shoulder on which the menace is.
    private void PlayAlert(string aAnimation, bool aIsIdle)
    {
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        if (!mSprite.mIsDoingTurnAnimation && mEnemyToAlert != null)
        {
            var isLeft = mEnemyToAlert!.GetPosition().X < GetPosition().X;
            var facing = GetOrientation8();
            if (facing == Orientation8.Down)
            {
                mSprite.defaultSpritesSidesDirectionIsRight = !isLeft;
                if (aIsIdle)
                    mSprite.SetOffset(isLeft ? Vector3.Zero : new Vector3(-8, 0, 0));
            }
            else if (facing == Orientation8.Up && !aIsIdle && !isLeft
                && mEnemyToAlert.GetCurrentTile()?.mPosY > GetCurrentTile()?.mPosY)
            {
                mSprite.defaultSpritesSidesDirectionIsRight = false;
            }
        }
        SetAnimation(aAnimation, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);
    }

    // Breath and steps go on when the look changes.
    private void KeepFrame(int aFrame, string aLastContains, string? aLastLacks)
    {
        if (!mSprite.animationDone && !mSprite.mIsDoingTurnAnimation && mSprite.mLastAnimation.Contains(aLastContains)
            && (aLastLacks is null || !mSprite.mLastAnimation.Contains(aLastLacks)))
            mSprite.SetCurrentFrame(aFrame);
    }

    public void SetVoidAnimation(bool aIgnoreTablet)
    {
        if (mIsActivatingTablet && !aIgnoreTablet)
            return;
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        SetAnimation("DieVoid");
    }
}
