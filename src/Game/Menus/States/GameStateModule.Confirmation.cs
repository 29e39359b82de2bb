namespace NightShift.Game;

// Questions to the player, and where the focus starts on each screen.
public sealed partial class GameStateModule
{
    private const int LevelRows = 4;
    private const int LevelColumns = 5;

    private DConfirmation? mConfirmation;
    private DConfirmation? mConfirmationCancel;
    private bool mMustUnstack = true;
    private bool mNextConfirmationStateIsSureOrLater;
    private GameState mLastSetInitialFocusedElementLastState;

    /// <summary>Opens the question over the current screen; the game manager writes its text.</summary>
    public void StartConfirmation(bool aIsSkipVideo, DConfirmation aConfirmation, bool aMustUnstack, DConfirmation? aConfirmationCancel)
    {
        mConfirmation = aConfirmation;
        mConfirmationCancel = aConfirmationCancel;
        mMustUnstack = aMustUnstack;
        mGameManager.SetGameState(aIsSkipVideo ? GameState.SkipVideo : GameState.Confirmation);
        SetLabel<HudAcceptConfirmationButton>("ButtonAccept", mNextConfirmationStateIsSureOrLater ? "Sure" : "Accept");
        SetLabel<HudCancelConfirmationButton>("ButtonCancel", mNextConfirmationStateIsSureOrLater ? "Later" : "Cancel");
        mNextConfirmationStateIsSureOrLater = false;
    }

    private void SetLabel<T>(string name, string textId) where T : HudSpriteButton
    {
        if (mHudManager.GetHudElement<T>(name) is not { } button || button.GetComponentInChildren<HudText>(includeInactive: true) is not { } label)
            return;
        label.textID = textId;
        label.UpdateText(false);
        button.UpdateTextAfterChangeFont();
    }

    /// <summary>Yes. Who asked whether to skip a video closes that question himself.</summary>
    public void ExecuteConfirmation()
    {
        if (mCurrentGameState != GameState.SkipVideo && mMustUnstack)
            mGameManager.UnstackGameState();
        mConfirmation?.Invoke();
    }

    /// <summary>No.</summary>
    public void CancelConfirmation()
    {
        if (mCurrentGameState != GameState.SkipVideo)
            mGameManager.UnstackGameState();
        else if (mHudManager.mHudCantControl != null)
            mHudManager.mHudCantControl.ForceBlockSkip();
        mConfirmationCancel?.Invoke();
    }

    /// <summary>The next question, and only that one, is answered with "Sure" or "Later".</summary>
    public void SetNextConfirmationStateIsSureOrLater() => mNextConfirmationStateIsSureOrLater = true;

    public void ResetInitialFocus() => SetInitialFocusedElement(mLastSetInitialFocusedElementLastState);

    private void SetInitialFocusedElement(GameState aLastState)
    {
        mLastSetInitialFocusedElementLastState = aLastState;
        if (mHudElementToFocusWhenUnstack != null && mHudManager.IsHudElementActive(mHudElementToFocusWhenUnstack.Name))
        {
            mHudManager.SetFocus(mHudElementToFocusWhenUnstack, true);
            return;
        }
        mHudElementToFocusWhenUnstack = null;
        switch (mCurrentGameState)
        {
            case GameState.Playing:
                mHudManager.SetFocusedElementToNull();
                break;
            case GameState.MainMenu:
                FocusFirstActive("ButtonContinue", "ButtonContinueSmall");
                break;
            case GameState.SelectLevel:
                FocusLevelButton();
                break;
            case GameState.PauseLogros:
                Focus(aLastState == GameState.PauseDMA ? "HudPauseLogrosButton" : "HudPauseButtonContinue");
                break;
            case GameState.InitLanguage:
                Focus(LanguageButton(TextModule.GetInstance().GetSelectedLanguage()));
                break;
            case GameState.SelectProfile:
                if (!FocusFirstActive("ButtonAcceptProfile", "ButtonAcceptProfileBig"))
                    FocusChosen<HudSelectProfileButton>(static button => DataSaveManager.GetInstance().IsProfileSelected(button.mProfileNum));
                break;
            case GameState.Options:
                FocusFirstActive("ButtonSelectLanguageBig", "ButtonSelectLanguageSmall");
                break;
            case GameState.OptionsGraphics:
                Focus("ButtonApply");
                break;
            case GameState.OptionsLanguage:
                FocusChosen<HudSelectLanguageButton>(static button => button.mLanguage == TextModule.GetInstance().GetSelectedLanguage());
                break;
            case GameState.PauseDMA:
                if (!FocusFirstActive("HudPauseDMAScrollBarBackground"))
                    Focus("HudPauseDMAButton");
                break;
            case GameState.Confirmation:
                // Where profiles are deleted, a hasty press should do no harm.
                if (!FocusFirstActive("ButtonUnderstood"))
                    Focus(mGameManager.mIsMenuLevel && mHudManager.IsHudElementActive("ButtonProfile1Delete") ? "ButtonCancel" : "ButtonAccept");
                InputManager.GetInstance().ForcePressUp();
                break;
            case GameState.SkipVideo:
                Focus("ButtonAccept");
                break;
            case GameState.OptionsSound:
                Focus("SliderMusic");
                break;
            case GameState.OptionsControl:
                Focus("SliderSensibility");
                break;
            case >= GameState.SwitchCenterCursor and <= GameState.SwitchControlProController:
                Focus("SwitchElementsMark");
                break;
        }
    }

    private void Focus(string name) => mHudManager.SetFocus(mHudManager.GetHudElement(name), true);

    private bool FocusFirstActive(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            if (!mHudManager.IsHudElementActive(name))
                continue;
            Focus(name);
            return true;
        }
        return false;
    }

    /// <summary>Where the player chooses, a hasty press leaves all as it is.</summary>
    private void FocusChosen<T>(Predicate<T> isChosen) where T : HudElement =>
        mHudManager.SetFocus(mHudManager.GetActivatedHudElementsList().OfType<T>().FirstOrDefault(button => isChosen(button)), true);

    private static string LanguageButton(Language language) => language switch
    {
        Language.Spanish => "ButtonLanguageSpanish",
        Language.French => "ButtonLanguageFrench",
        Language.Italian => "ButtonLanguageItalian",
        Language.Deutsch => "ButtonLanguageGerman",
        Language.Russian => "ButtonLanguageRussian",
        Language.Japanese => "ButtonLanguageJapanese",
        Language.SimplifiedChinese => "ButtonLanguageChinese",
        Language.Korean => "ButtonLanguageKorean",
        _ => "ButtonLanguageEnglish",
    };

    /// <summary>The level played last, else the first one.</summary>
    private void FocusLevelButton()
    {
        HudElement? last = null;
        for (var i = 0; i < LevelRows * LevelColumns; i++)
        {
            if (mHudManager.GetHudElement<HudSelectLevelButton>($"ButtonLevel_{i / LevelColumns}_{i % LevelColumns}") is { } button &&
                button.CanBeFocusedNow() && button.IsLastLevelPlayed())
                last = button;
        }
        last ??= mHudManager.GetHudElement("ButtonLevel_0_0") is { } first && first.CanBeFocusedNow() ? first : null;
        if (last != null)
            mHudManager.SetFocus(last, true);
        else
            FocusFirstActive("ButtonBackLevelBig", "ButtonBackLevelSmall");
    }
}
