/*
 * Moves the intern's start to a checkpoint, keeps what was collected, and plays the lift's arrival
 * after a reset. SetCheckpoint stores the new start, the cutscene and the lift's direction. After
 * a reset StartCheckpointElevatorAnimation puts the lift below that start, RaiseResetElevator
 * sends it up once the fade has advanced, and UpdateCheckpointElevatorAnimation ends the animation
 * when it stands on the floor.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A checkpoint moves the intern's start and keeps what was collected; after a reset a lift brings the intern back.
public partial class GameManager
{
    private const float FadeSkipTime = 0.7f;
    private const float FadeSkipTimeToRise = 0.5f;
    private const string ScriptEnding = "_LUA";

    private string mCutSceneToExecuteWhenResetLevel = "";
    /// <summary>
    /// A standing order: resets read it without clearing it, so the lift comes every time until
    /// CancelCheckpointElevator.
    /// </summary>
    private bool mHasTodoResetElevatorAnimation;
    private bool mDoingResetElevatorAnimation;
    /// <summary>
    /// Good for one rise only; RaiseResetElevator clears it.
    /// </summary>
    private bool mHasTodoResetElevatorAnimationAfterWait;

    /// <summary>He starts again somewhere else than in the beginning.</summary>
    public bool HasReachedCheckpoint =>
        mVavove != null && Vector2.Distance(mVavove.GetInitialPosition(), mRealVavoveInitialPosition.ToVector2()) > 1;

    public void SetCheckpoint(LogicInGame aPosition, string aCutSceneToExecuteWhenResetLevel)
    {
        foreach (var item in LogicItem.sAllItems)
            item.SaveItemCollected();
        mLogrosModule.SecureLogros();
        LogicMissile.mMissileLaunchCountAtReset = LogicMissile.mMissileLaunchCount;
        var script = aCutSceneToExecuteWhenResetLevel;
        // "INTRO" becomes "INTRO_LUA", while "INTRO_LUA" stays as it is. An empty name stays empty
        // instead of turning into a bare ending. The comparison minds upper and lower case.
        mCutSceneToExecuteWhenResetLevel = script.Length == 0 || script.EndsWith(ScriptEnding, StringComparison.Ordinal)
            ? script
            : script + ScriptEnding;
        mHasTodoResetElevatorAnimation = true;
        if (mVavove != null)
        {
            // HasReachedCheckpoint measures from this position, so a checkpoint no more than 1
            // away from the real start does not count as reached.
            mVavove.SetInitialPosition(aPosition.GetGraphicsWorldPosition().ToVector2());
            // The lift knows four directions here: the upper diagonals become Up, the lower ones
            // fall to Down.
            SetElevatorDirection(mVavove.GetOrientation8() switch
            {
                Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => Orientation8.Up,
                Orientation8.Right => Orientation8.Right,
                Orientation8.Left => Orientation8.Left,
                _ => Orientation8.Down,
            });
        }
        ShowCheckpointNotification();
    }

    /// <summary>
    /// A direction chosen by one of these calls must come after SetCheckpoint, which sets it anew
    /// from the way the intern faces.
    /// </summary>
    public void CheckpointElevatorUp() => SetElevatorDirection(Orientation8.Up);

    public void CheckpointElevatorRight() => SetElevatorDirection(Orientation8.Right);

    public void CheckpointElevatorDown() => SetElevatorDirection(Orientation8.Down);

    public void CheckpointElevatorLeft() => SetElevatorDirection(Orientation8.Left);

    /// <summary>Later resets go without the lift.</summary>
    public void CancelCheckpointElevator() => mHasTodoResetElevatorAnimation = false;

    public void ShowCheckpointNotification() => GetActiveCheckpointSign()?.Show();

    public void CancelCheckpointNotification() => GetActiveCheckpointSign()?.Hide();

    public void ReturnToLastCheckpoint() => DoGameAction(EGameAction.ResetLevel);

    public void SetLastDeadVavovePosition(Vector3 aPosition)
    {
        if (mLastDeadVavovePosition != null)
            mLastDeadVavovePosition.MoveToPosition(aPosition.ToVector2(), true, true);
    }

    public Node? GetLastDeadVavovePosition() => mLastDeadVavovePosition;

    /// <summary>The last step of every reset.</summary>
    public void StartCheckpointElevatorAnimation()
    {
        if (mResetElevator != null)
        {
            if (mHasTodoResetElevatorAnimation && mVavove != null)
            {
                // The start is set before the reset, so the reset already finds the new place;
                // SetDown follows it and has the last word.
                mResetElevator.SetInitialPosition(mVavove.GetInitialPosition());
                ResetGameObject(mResetElevator);
                mResetElevator.SetDown();
                mDoingResetElevatorAnimation = mHasTodoResetElevatorAnimationAfterWait = true;
            }
            else
                mResetElevator.Disable();
        }
        // Set with or without a lift. RaiseResetElevator waits until this has fallen from 0.7 to
        // 0.5.
        mScreenFade.mSkipTime = FadeSkipTime;
    }

    public void UpdateCheckpointElevatorAnimation()
    {
        // A missing lift counts as arrived, or the animation would never end.
        if (mDoingResetElevatorAnimation && (mResetElevator == null || mResetElevator.IsOnFloor()))
            mDoingResetElevatorAnimation = false;
    }

    /// <summary>It waits below until the picture begins to show.</summary>
    private void RaiseResetElevator()
    {
        if (!mHasTodoResetElevatorAnimationAfterWait || mScreenFade.mSkipTime > FadeSkipTimeToRise)
            return;
        // Cleared before the lift is tested, so a missing one is not tried again at every call.
        mHasTodoResetElevatorAnimationAfterWait = false;
        if (mResetElevator == null)
            return;
        mResetElevator.GoToFloorFromDown();
        mResetElevator.OnSkip();
    }

    private void SetElevatorDirection(Orientation8 direction)
    {
        if (mResetElevator != null)
            mResetElevator.InitialOrientation = direction;
    }

    /// <summary>
    /// Null while the sign is inactive, which turns showing and hiding into no-ops.
    /// </summary>
    private HudCheckpointSign? GetActiveCheckpointSign() =>
        mHudManager.IsHudElementActive("HudCheckpointSign") ? mHudManager.GetHudElement<HudCheckpointSign>("HudCheckpointSign") : null;
}
