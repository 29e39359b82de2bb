/*
 * Chooses how a script's text is shown, creates and removes the text box and the background
 * picture, and answers questions about the game's state. The mode setters only store a choice in
 * mLuaModule.mDialogMode; the box itself comes from CreateDialog and is reached through GetDialog.
 * Game events are kept by name in mGameManager, so setting, asking and removing must use the same
 * string. The remaining questions mostly read a field at the moment of the call, so a script has
 * to ask again to see a change.
 */
namespace NightShift.Game;

// Text boxes, portraits and pictures, and questions about what has happened.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// Stores the mode and nothing more. The other mode setters write the same field, so the last
    /// one called replaces the earlier choice.
    /// </summary>
    public static void SetIsDialogText() => mLuaModule.mDialogMode = DialogMode.Dialog;

    public static void SetIsDialogTextHideFace() => mLuaModule.mDialogMode = DialogMode.DialogHideFace;

    public static void SetIsTutorialText() => mLuaModule.mDialogMode = DialogMode.Tutorial;

    public static void SetHideAllButPlayVoice() => mLuaModule.mDialogMode = DialogMode.HideAllButPlayVoice;

    /// <summary>
    /// Takes the pack and text along with the choice, so it calls a method of mLuaModule where its
    /// neighbours just assign the mode.
    /// </summary>
    public static void SetIsBlackScreenTitleText(string pack, string text) => mLuaModule.SetIsBlackScreenTitleText(pack, text);

    public static void SetIsAchievementUnlockedText() => mLuaModule.mDialogMode = DialogMode.AchievementUnlocked;

    public static void SetIsCreditsText() => mLuaModule.mDialogMode = DialogMode.Credits;

    public static void CreateDialog() => mLuaModule.CreateDialog();

    public static void DeactivateDialog() => mLuaModule.DeactivateDialog();

    /// <summary>
    /// May answer null. The text box commands, such as SetText and GetIsTextEnd, accept that null,
    /// so a script need not test it first.
    /// </summary>
    public static HudElement? GetDialog() => mLuaModule.GetDialog();

    public static bool IsDialogActive() => mLuaModule.IsDialogActive();

    public static void SetHaveTextWithDataTags() => mLuaModule.mTextWithDataTags = true;

    public static void SetZOrderDialogs() => mGameManager.SetZOrderDialogs();

    /// <summary>
    /// Hands the translated string back to the caller and puts nothing on screen; it asks
    /// mTextModule and leaves the dialog untouched.
    /// </summary>
    public static string GetTranslatedText(string pack, string text) => mTextModule.GetTranslatedText(pack, text);

    public static void SetPicture(string speaker, string face) => mLuaModule.SetPicture(speaker, face);

    public static void SetFondo(string place) => mLuaModule.SetFondo(place);

    public static void SetBackgroundImage(string mesh, string material) => mLuaModule.SetBackgroundImage(mesh, material);

    public static HudElement? GetBackgroundImage() => mLuaModule.GetBackgroundImage();

    public static void DeactivateBackgroundImage() => mLuaModule.DeactivateBackgroundImage();

    public static bool HasFinishedackgroundImageTransition() => mLuaModule.HasFinishedackgroundImageTransition();

    public static void AddTutorialPicture(string picture) { }

    /// <summary>
    /// Without credits GetCredits() gives null and the animation is skipped, so a script can call
    /// this in a scene that has none. The two logo commands that follow work the same way.
    /// </summary>
    public static void ShowLogoVeldmark() => mLuaModule.GetCredits()?.SetLogoVeldmarkAnimation();

    public static void ShowLogoQuenlow() => mLuaModule.GetCredits()?.SetLogoQuenlowAnimation();

    public static void ShowLogoKellmoor() => mLuaModule.GetCredits()?.SetLogoKellmoorAnimation();

    public static void ShowAchievementUnlockedIcon() => mLuaModule.ShowAchievementUnlockedIcon();

    public static bool GameEventHappened(string name) => mGameManager.GameEventHappened(name);

    /// <summary>
    /// The name is the key that GameEventHappened asks for and RemoveGameEventHappened takes away.
    /// SetPersistentEventHappened is a separate call for events meant to last longer.
    /// </summary>
    public static void SetGameEventHappened(string name) => mGameManager.SetGameEventHappened(name);

    public static void SetPersistentEventHappened(string name) => mGameManager.SetPersistentEventHappened(name);

    public static void RemoveGameEventHappened(string name) => mGameManager.RemoveGameEventHappened(name);

    /// <summary>
    /// Makes the same call as RemoveGameEventHappened; scripts may use either name.
    /// </summary>
    public static void RemoveGameEvent(string name) => mGameManager.RemoveGameEventHappened(name);

    public static void RegisterHability(string name) => mGameManager.RegisterHability(name);

    /// <summary>
    /// Achievements go straight to the LogrosModule singleton, not through mGameManager as the game
    /// events do. LockLogro is the reverse and takes the same achievement name.
    /// </summary>
    public static void UnlockLogro(string achievement) => LogrosModule.GetInstance().SetLogro(achievement);

    public static void LockLogro(string achievement) => LogrosModule.GetInstance().UnsetLogro(achievement);

    public static bool IsCursorVisible() => mGameManager.mCursor.IsCursorVisible();

    public static bool ApplicationIsFocused() => mGameManager.mApplicationIsFocused;

    public static bool ComesFromNivellBoss1() => mGameManager.mComesFromNivellBoss1;

    public static bool ComesFromNivellSalaNucli() => mGameManager.mComesFromNivellSalaNucli;

    public static bool IsReturningFromGame() => mGameManager.mIsReturningFromGame;

    public static bool IsShowCase() => mGameManager.mIsOnShowCaseMode;

    public static bool IsGamePaused() => mGameManager.mGamePaused;

    public static bool LastLevelWasAlternative() => mGameManager.mLastLevelWasAlternative;

    public static int GetBestiolaKillCount() => mGameManager.GetBestiolaKillCount();

    public static void SetKilledAllClones() => mGameManager.SetKilledAllClones();

    public static void TryRateApp() => mGameManager.TryRateApp();

    public static bool FinishedRateApp() => mGameManager.FinishedRateApp();

    public static bool IsReview() => mGameManager.IsReview();

    public static bool IsNotAnApp() => mGameManager.IsNotAnApp();
}
