/*
 * Changes the game state through the game state module and adds the side effects for the HUD and
 * input. SetGameState and UnstackGameState both let the module change first and then call
 * OnGameStateEntered with the state now entered. The timed unstack only notes its wait;
 * UpdateTimedUnstack performs it later. Confirmations start in the module, and their wording is
 * then written into one shared HUD text.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Screens and modes of the game: the game manager adds what the rest of the game has to do with a change.
public partial class GameManager
{
    private HudText? mHudConfirmationText;

    public GameState GetCurrentGameState() => mGameStateModule.mCurrentGameState;

    public void SetGameState(GameState aGameState)
    {
        // A state this level lacks is refused before anything is touched: the current state and
        // the input stay as they were, and only a warning is logged.
        if (!GetHasGameStateAtThisLevel(aGameState))
        {
            Log.Warning($"[ GAMEMANAGER ] : SetGameState() : This state doesn't exists at this level : {aGameState}");
            return;
        }
        mInputManager.ForceInvalidateHasTouchedKey();
        mGameStateModule.SetGameState(aGameState);
        OnGameStateEntered(aGameState);
    }

    public GameState UnstackGameState()
    {
        // The module answers with the state it returned to, which gets the same side effects as
        // one set directly.
        var state = mGameStateModule.UnStackState();
        OnGameStateEntered(state);
        return state;
    }

    /// <summary>The same after so many seconds.</summary>
    public void UnstackGameState(float aTime)
    {
        // There is a single timer, so another call before it runs out replaces the wait and starts
        // counting from 0.
        mMustUnstack = true;
        mTotalUnstackTime = aTime;
        mActualUnstackTime = 0;
    }

    public void SetGameStateCutscene() => SetGameState(GameState.Cutscene);

    public void SetGameStatePlaying() => SetGameState(GameState.Playing);

    /// <summary>
    /// Writes only the module's starting state; the current state does not change and no side
    /// effects run.
    /// </summary>
    public void SetInitialGameState(GameState newGameState) => mGameStateModule.mLevelStartingState = newGameState;

    public void SetHasDoneAPlayingGameState() => mHasDoneAPlayingGameState = true;

    public void InitCutsceneGameState() { }

    public bool GetHasGameStateAtThisLevel(GameState aState) => mGameStateModule.GetHasGameStateAtThisLevel(aState);

    public bool IsMenuState() => mGameStateModule.IsMenuState();

    public bool IsSwitchState() => mGameStateModule.IsSwitchState();

    public void SetSwitchStatesAreStacked(bool aStacked) => mGameStateModule.SetSwitchStatesAreStacked(aStacked);

    public void ResetInitialFocus() => mGameStateModule.ResetInitialFocus();

    public void ShowTimeMessage() => mGameStateModule.ShowTimeMessage();

    public void HideTimeMessage() => mGameStateModule.HideTimeMessage();

    public void UpdateLogros() => mGameStateModule.UpdateLogros();

    public void CancelGameStateConfirmation() => mGameStateModule.CancelConfirmation();

    public void ExecuteGameStateConfirmation() => mGameStateModule.ExecuteConfirmation();

    /// <summary>Asks the player, in the words of a text pack.</summary>
    public void StartGameStateConfirmation(
        GameStateModule.DConfirmation aConfirmation, string aTextPack, string aTextId, bool aMustUnstack,
        GameStateModule.DConfirmation? aConfirmationCancel, bool aIsSkipVideo)
    {
        // The confirmation starts even if the HUD has no text element for it; then only the
        // wording is left out.
        mGameStateModule.StartConfirmation(aIsSkipVideo, aConfirmation, aMustUnstack, aConfirmationCancel);
        if (GetConfirmationText() is not { } text)
            return;
        // Both overloads write to the same element, so words forced by an earlier question must be
        // cleared, or they would stand in for the text pack.
        text.forceText = false;
        text.textToForce = "";
        text.textPack = aTextPack;
        text.textID = aTextId;
        text.UpdateText(false);
    }

    /// <summary>Asks the player in these very words.</summary>
    public void StartGameStateConfirmation(
        GameStateModule.DConfirmation aConfirmation, string aMsg, bool aMustUnstack,
        GameStateModule.DConfirmation? aConfirmationCancel, bool aIsSkipVideo)
    {
        mGameStateModule.StartConfirmation(aIsSkipVideo, aConfirmation, aMustUnstack, aConfirmationCancel);
        if (GetConfirmationText() is not { } text)
            return;
        // The pack and id of an earlier question may remain, since forceText puts these words in
        // their place. UpdateText comes last, once the fields are set.
        text.textToForce = aMsg;
        text.forceText = true;
        text.UpdateText(false);
    }

    public HudText? GetConfirmationText()
    {
        // Looked up once and then kept; while the element is not found, each call searches again.
        if (mHudConfirmationText == null)
            mHudConfirmationText = mHudManager.GetHudElement<HudText>("ConfirmationText");
        return mHudConfirmationText;
    }

    public void DoHudClick(Vector2 aScreenPosition, ETouchId aTouchId, EClickPhase aClickPhase) =>
        mHudManager.DoClick(aScreenPosition, aTouchId, aClickPhase);

    /// <summary>A tap walks the intern.</summary>
    public bool CanControlConditions() => !mIsMenuLevel && mCanControlMainPlayer &&
        mHudManager.IsHudElementActive(VavoveController) &&
        mHudManager.GetHudElement(VavoveController) is { mTemporariliyDisabled: false };

    public void ResetToInitialLevelStateHud() => mHudManager.ResetToInitialLevelState();

    /// <summary>
    /// Runs after the module has changed state. Entering the main menu switches off the pause
    /// element, entering play hides the infrared picture, and other states need nothing here.
    /// </summary>
    private void OnGameStateEntered(GameState state)
    {
        if (state == GameState.MainMenu)
            mHudManager.DeactivateHudElement("HudPause");
        else if (state == GameState.Playing)
            HideInfraredPicture();
    }
}
