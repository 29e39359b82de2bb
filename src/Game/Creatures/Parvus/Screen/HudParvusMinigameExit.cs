/*
 * Runs the button that leaves the minigame after it was held for the length of an animation.
 * Holding leads from Idle to Over, and when Over has played to its end, Finish calls Exit on the
 * game state given through SetGameState. Letting go earlier leads to Back, which plays out and
 * returns to Idle.
 */
namespace NightShift.Game;

/// <summary>Ends the squashing minigame. It must be held, since a player who is after insects taps everywhere.</summary>
public class HudParvusMinigameExit : HudSprite
{
    public sealed class LogicStateHudParvusMinigameExit : LogicState
    {
        public const int Over = 2;
        public const int Finish = 3;
        public const int Back = 4;
    }

    /// <summary>
    /// Without one, Finish still plays but nothing is left.
    /// </summary>
    private GameStateParvusSplasherMinigame? mGS;

    /// <summary>
    /// A request in the game manager counts like a finger that stays down.
    /// </summary>
    private bool IsHeld => mHasTouch || mGameManager.mEndParvusMinigame;

    public void SetGameState(GameStateParvusSplasherMinigame aGameState) => mGS = aGameState;

    protected override void InitializeValidStates() => AddStates(
        LogicState.Deactivated, LogicState.Idle,
        LogicStateHudParvusMinigameExit.Over, LogicStateHudParvusMinigameExit.Finish, LogicStateHudParvusMinigameExit.Back);

    /// <summary>
    /// The order of the arms matters: if Over is done in the frame of letting go, the exit still
    /// goes through.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle when IsHeld => To(LogicStateHudParvusMinigameExit.Over),
        LogicStateHudParvusMinigameExit.Over when mSprite.IsAnimationDone() => To(LogicStateHudParvusMinigameExit.Finish),
        LogicStateHudParvusMinigameExit.Over when !IsHeld => To(LogicStateHudParvusMinigameExit.Back),
        LogicStateHudParvusMinigameExit.Back when mSprite.IsAnimationDone() => To(LogicState.Idle),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        // Read before a new animation replaces it.
        var frame = mSprite.GetCurrentFrame();
        switch (newState.mainState)
        {
            case LogicState.Idle:
                // Drops the request, so that it cannot start Over again by itself.
                mGameManager.CancelEndParvusMiniGame();
                mSprite.SetAnimation("Idle");
                break;
            case LogicStateHudParvusMinigameExit.Over:
                mSprite.PlayFrom("Over", State == LogicStateHudParvusMinigameExit.Back ? frame : 0, isReversed: false);
                break;
            case LogicStateHudParvusMinigameExit.Back:
                // Starts Back at the frame that mirrors Over: with 12 frames and Over at 4, it
                // starts at 7. This fits when both animations have the same number of frames.
                var mirrored = mSprite.GetNumberOfFrames("Back") - 1 - frame;
                mSprite.PlayFrom("Back", State == LogicStateHudParvusMinigameExit.Over ? mirrored : 0, isReversed: false);
                break;
            case LogicStateHudParvusMinigameExit.Finish:
                mSprite.SetAnimation("Finish");
                mGS?.Exit();
                break;
        }
    }
}
