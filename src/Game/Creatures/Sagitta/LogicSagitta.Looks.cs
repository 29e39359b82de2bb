/*
 * Chooses and chains the animations. Play shows a picture on the side kept in
 * mLastIdleOrientation, while PlayWalk follows the real heading. mLastAnimation remembers how far
 * a chain has come: UpdateIdleAnimation uses it to glance aside and back, and StartClosing with
 * HasPlayedAll to run the closing, which therefore needs a call on each update.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Its animations. Closing is three in a row: it starts, looks about, and tucks itself in.
public partial class LogicSagitta
{
    private const float TimeOfLook = 0.11f;
    private const float TimeToCurlUp = 0.30666f;
    private const float TimeToUncurl = 0.41666f;

    /// <summary>The step of a row of animations that has been started last.</summary>
    private string mLastAnimation = "";

    /// <summary>The side that it shows while it does not roll.</summary>
    private Orientation8 mLastIdleOrientation;

    /// <summary>
    /// Counts down, despite its name, to the next turn of the head.
    /// </summary>
    private float mCurrentTimeSinceLastIdleLookAnimation;
    private float mOriginalWalkAnimationTime;

    private void ResetLooks()
    {
        // Takes back the slower roll that a death in the void leaves behind.
        SetWalkTime(mOriginalWalkAnimationTime);
        ChooseSide();
        SetClosingTimes();
        HideInfraredPath();
    }

    private void RestoreLook()
    {
        // One that the void has carried off the grid has no row to be sorted by.
        var isOnGrid = mTilemapModule.CheckPosition(GetBaseGraphicsWorldPosition2D());
        SetGraphicsPositionParams(GetGraphicsPositionParamsBaseCorrection(), mGraphicsPositionParamsZ, isOnGrid);
        SetSize(isInStream: false);
    }

    private void SetSize(bool isInStream)
    {
        mSprite.SetSize(isInStream ? 271 : 239, 258);
        // The wider stream picture is also shifted by 30, and goes back to 0 with the normal size.
        mSprite.Transform.LocalPosition = new Vector3(0, isInStream ? 30 : 0, 0);
    }

    private void StartIdleAnimation()
    {
        Play("IdleDown");
        mCurrentTimeSinceLastIdleLookAnimation = 1 + 4 * Dice.Value;
    }

    private void UpdateIdleAnimation()
    {
        if (mSprite.GetCurrentAnimation() is var shown and ("IdleDown" or "IdleX"))
        {
            if ((mCurrentTimeSinceLastIdleLookAnimation -= Time.Delta) > 0)
                return;
            mLastAnimation = shown;
            // The side may change only while it looks down. On the way back from IdleX the same
            // side has to be kept, or the reversed turn would start from the wrong one.
            if (shown == "IdleDown")
                ChooseSide();
            Play("IdleDownToX", isReversed: shown == "IdleX");
        }
        else if (mSprite.IsAnimationDone() && mLastAnimation == "IdleDown")
        {
            Play("IdleX");
            mCurrentTimeSinceLastIdleLookAnimation = 0.5f + Dice.Value;
        }
        else if (mSprite.IsAnimationDone())
        {
            StartIdleAnimation();
        }
    }

    /// <summary>
    /// Records the step as well as playing it, since HasPlayedAll finds the next one from that
    /// record.
    /// </summary>
    private void StartClosing() => Play(mLastAnimation = "IdleToLook");

    private bool HasCurledUp() => HasPlayedAll("TransformWalk");

    private bool HasPlayedAll(string last)
    {
        if (!mSprite.IsAnimationDone())
            return false;
        if (mLastAnimation == last)
            return true;
        // For the closing this gives IdleToLook, Look, TransformWalk, one step per finished
        // animation, and true only once the last is done. From any other step it goes straight to
        // the last.
        mLastAnimation = mLastAnimation == "IdleToLook" ? "Look" : last;
        // Uncurling stretches the time of the same animation, so the closing time must be set
        // again before it plays forward.
        if (mLastAnimation == "TransformWalk")
            SetClosingTimes();
        Play(mLastAnimation);
        return false;
    }

    private void PlayUncurling()
    {
        // Plays the closing backwards and slower, 0.41666 in place of 0.30666.
        mSprite.SetAnimationTime("TransformWalk", TimeToUncurl);
        Play("TransformWalk", isReversed: true);
    }

    private void PlayShutting() => Play(IsReallyProtected() ? "Protected" : "TransformProtect");

    private void StayShut()
    {
        // TransformProtect is left to finish before the lasting picture takes over.
        if (mSprite.IsAnimationDone())
            Play("Protected");
    }

    private void PlayWalk() => mSprite.SetAnimation("Walk", GetOrientation8(), SpriteNamesOrientationMode.XUpDown, this);

    private void Play(string animation, bool isReversed = false) =>
        mSprite.SetAnimation(animation, mLastIdleOrientation, isReversed, SpriteNamesOrientationMode.NoInfixButOrientate);

    private void ChooseSide() => mLastIdleOrientation = Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right;

    private void KeepSideOfFacing() => mLastIdleOrientation = IsLookingAtLeft() ? Orientation8.Left : Orientation8.Right;

    private void SetClosingTimes()
    {
        mSprite.SetAnimationTime("Look", TimeOfLook);
        mSprite.SetAnimationTime("TransformWalk", TimeToCurlUp);
    }

    private void SetWalkTime(float seconds)
    {
        foreach (var animation in (ReadOnlySpan<string>)["WalkUp", "WalkDown", "WalkX"])
            mSprite.SetAnimationTime(animation, seconds);
    }
}
