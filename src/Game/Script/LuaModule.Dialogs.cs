/*
 * Shows, fills and hides the boxes that scripts use for speech, tutorials, achievements, titles
 * and credits, and the background image. A script sets mDialogMode, CreateDialog brings up what
 * belongs to that mode, GetDialog answers the box that is then meant, and DeactivateDialog takes
 * the boxes away, except for the credits, which DisableAllCredits ends. FindHudElements fills the
 * fields that hold the boxes; a box that was not found stays null and is passed over. Whether a
 * box is active is asked of mHudManager by name, not read from these fields.
 */
using System.Text.RegularExpressions;

namespace NightShift.Game;

// The text boxes of a scene. Which one the commands mean is the dialog mode.
public partial class LuaModule
{
    private const string TutorialsText = "HudCutsceneTutorialsText";
    private const string AchievementText = "HudCutsceneAchievementUnlockedText";
    private const string SmallText = "HudCutsceneDialogsTextSmall";
    private const string BlackScreenTitleText = "HudCutsceneBlackScreenTitleText";
    private const string ChapterTitle = "HudChapterTitle";
    private const string BackgroundImage = "HudCutsceneBackgroundImage";

    /// <summary>Stays as the last script set it, for later scripts and levels too.</summary>
    public DialogMode mDialogMode;

    /// <summary>Pack and id of the text that the boxes show; they look it up again when the language changes.</summary>
    public string mCurrentTextPackID = "", mCurrentTextID = "";

    /// <summary>
    /// Only while this is set does GetTextFunctionsData look for tags; otherwise a text comes back
    /// unchanged.
    /// </summary>
    public bool mTextWithDataTags;
    /// <summary>
    /// Raised when CreateDialog shows a black screen title and lowered by DeactivateDialog.
    /// </summary>
    public bool mChapterTitleActive;
    /// <summary>
    /// Held as the base type, so the two music fade methods cast it and do nothing for a box of
    /// another type.
    /// </summary>
    public HudSpriteResizableXTextBox? mHudCutsceneDialogsText;

    private HudCutsceneDialogsPicture? mHudCutsceneDialogsPicture;
    private HudCutsceneTutorialsText? mHudCutsceneTutorialsText;
    private HudCutsceneAchievementUnlockedText? mHudCutsceneAchievementUnlockedText;
    /// <summary>
    /// Set by ShowNextCredits. It keeps the previous block when there is no free one left.
    /// </summary>
    private HudCutsceneCreditsText? mLastCreditText;
    /// <summary>
    /// The script that called CreateDialog last, even if its mode shows no box.
    /// </summary>
    private Cutscene? mCutsceneUsingDialog;
    /// <summary>
    /// Wait here until CreateDialog has activated the title's box and can pass them on.
    /// </summary>
    private string mBlackScreenTextID = "", mBlackScreenTextPackID = "";

    public string GetDialogTextName() => "HudCutsceneDialogsText" + MenuEnding;

    public string GetDialogTextPicture() => "HudCutsceneDialogsPicture" + MenuEnding;

    /// <summary>
    /// A menu level has boxes of its own: there the speech box is "HudCutsceneDialogsTextMainMenu".
    /// The names thus change with mIsMenuLevel and are put together on each use.
    /// </summary>
    private string MenuEnding => mGameManager.mIsMenuLevel ? "MainMenu" : "";

    /// <summary>
    /// Shows nothing yet; the title appears with the next CreateDialog, provided the mode is still
    /// the same.
    /// </summary>
    public void SetIsBlackScreenTitleText(string aTextPackID, string aTextID)
    {
        mDialogMode = DialogMode.BlackScreenTitle;
        (mBlackScreenTextPackID, mBlackScreenTextID) = (aTextPackID, aTextID);
    }

    public void SetTextIDS(string aTextPackID, string aTextID) => (mCurrentTextPackID, mCurrentTextID) = (aTextPackID, aTextID);

    /// <summary>Shows the box of the current mode. It goes when this script ends.</summary>
    public void CreateDialog()
    {
        // Noted before the mode is looked at, so the boxes pass to this script in the modes that
        // only hide something, too.
        mCutsceneUsingDialog = mCurrentCutsceneExecuting;
        switch (mDialogMode)
        {
            case DialogMode.Dialog:
                DoShowAnimationIfNotAdded(GetDialogTextName());
                DoShowAnimationIfNotAdded(GetDialogTextPicture());
                ShowSpeech();
                break;
            case DialogMode.DialogHideFace:
                DoShowAnimationIfNotAdded(GetDialogTextName());
                HideActive(mHudCutsceneDialogsPicture);
                // Called even if the picture is not active, in which case HideActive has done
                // nothing.
                mHudCutsceneDialogsPicture?.EndDelay();
                ShowSpeech();
                break;
            // No box comes up in this mode: the speech box and the face are hidden, and the delays
            // are set to 0.
            case DialogMode.HideAllButPlayVoice:
                HideSpeech();
                break;
            case DialogMode.Tutorial:
                DoShowAnimationIfNotAdded(TutorialsText);
                // Is given Dialog instead of the current mode, as are the achievement and credits
                // boxes; ShowSpeech alone passes on mDialogMode.
                mHudCutsceneTutorialsText?.SetSizeDependingOnDialogMode(DialogMode.Dialog, IsSkipEnabled());
                break;
            case DialogMode.AchievementUnlocked:
                // Whoever is speaking has lost the boxes to this script: his line would stay for good.
                HideSpeech();
                DoShowAnimationIfNotAdded(AchievementText);
                mHudCutsceneAchievementUnlockedText?.SetSizeDependingOnDialogMode(DialogMode.Dialog, IsSkipEnabled());
                break;
            case DialogMode.BlackScreenTitle:
                mHudManager.ActivateHudElement(BlackScreenTitleText);
                mHudManager.ActivateHudElement(ChapterTitle);
                mChapterTitleActive = true;
                mHudManager.EnableCantControlSign();
                // The text is set after the box has been activated, with the ids that
                // SetIsBlackScreenTitleText stored.
                Find<HudCutsceneBlackScreenTitleText>(BlackScreenTitleText)?.SetTextId(mBlackScreenTextID, mBlackScreenTextPackID);
                break;
            case DialogMode.Credits:
                ShowNextCredits();
                break;
        }
    }

    /// <summary>
    /// Boxes held in fields leave with their hide animation, the two title elements are deactivated
    /// directly. Neither the credits nor mDialogMode is touched, so GetDialog goes on answering for
    /// the same mode.
    /// </summary>
    public void DeactivateDialog()
    {
        HideActive(mHudCutsceneTutorialsText);
        HideActive(mHudCutsceneAchievementUnlockedText);
        HideActive(mHudCutsceneDialogsText);
        DeactivateDialogsPicture();
        mHudManager.DeactivateHudElement(BlackScreenTitleText);
        FindActive<HudChapterTitle>(ChapterTitle)?.Deactivate();
        mChapterTitleActive = false;
    }

    public void DeactivateDialogsPicture() => HideActive(mHudCutsceneDialogsPicture);

    /// <summary>The box of the current mode, if the scene has it.</summary>
    public HudElement? GetDialog() => mDialogMode switch
    {
        DialogMode.Tutorial => mHudManager.GetHudElement(TutorialsText),
        DialogMode.BlackScreenTitle => mHudManager.GetHudElement(BlackScreenTitleText),
        DialogMode.AchievementUnlocked => mHudManager.GetHudElement(AchievementText),
        DialogMode.Credits => mLastCreditText,
        _ => mHudManager.GetHudElement(GetDialogTextName()),
    };

    /// <summary>
    /// Leaves out the credits, the small text and the face picture: none of them makes a dialog
    /// active by itself.
    /// </summary>
    public bool IsDialogActive() => mHudManager.IsHudElementActive(GetDialogTextName()) || mHudManager.IsHudElementActive(TutorialsText) ||
        mHudManager.IsHudElementActive(AchievementText) || mHudManager.IsHudElementActive(BlackScreenTitleText);

    /// <summary>The same, but not for one that is sliding away.</summary>
    public bool IsDialogStaying() => mHudManager.IsHudElementActive(BlackScreenTitleText) ||
        IsStaying(GetDialogTextName()) || IsStaying(TutorialsText) || IsStaying(AchievementText);

    /// <summary>There is a text that a tap can move on.</summary>
    public bool IsHudTextActive() => IsSpeechActive() || mHudManager.IsHudElementActive(TutorialsText);

    public void StartIgnoreCutsceneMusicFade() => (mHudCutsceneDialogsText as HudCutsceneDialogsText)?.StartIgnoreCutsceneMusicFade();

    public void EndIgnoreCutsceneMusicFade() => (mHudCutsceneDialogsText as HudCutsceneDialogsText)?.EndIgnoreCutsceneMusicFade();

    public void DisableAllCredits()
    {
        // Goes through the whole list, whether a block is shown or not.
        foreach (var credits in HudCutsceneCreditsText.sHudCutsceneCredits)
            mHudManager.DeactivateHudElement(credits);
    }

    /// <summary>Fills the box with the achievement that is being told of.</summary>
    public void ShowAchievementUnlockedIcon()
    {
        // The box is null until FindHudElements has found one, and there is nothing to fill then.
        if (mHudCutsceneAchievementUnlockedText is not { } box)
            return;
        box.SetLogroIcon(mGameManager.GetLogroCutsceneIcon());
        box.SetTitleText(mGameManager.GetLogroCutsceneTitle());
        box.SetText(mGameManager.GetLogroCutsceneDescription());
    }

    /// <summary>The box saves this achievement of the level when it lights up.</summary>
    public void SetLogroToUnlock(string aId)
    {
        if (mHudCutsceneAchievementUnlockedText != null)
            mHudCutsceneAchievementUnlockedText.SetLogroToUnlock(aId);
    }

    /// <summary>The credits block shown last, while the credits run.</summary>
    public HudCutsceneCreditsText? GetCredits() => mDialogMode == DialogMode.Credits ? mLastCreditText : null;

    /// <summary>Puts the player's numbers in place of tags such as "{(InternDeaths)}".</summary>
    public string GetTextFunctionsData(string aText) => !mTextWithDataTags
        ? aText
        : DataTag().Replace(aText, static tag => StatsModule.GetInstance().GetDataByTag(tag.Groups[1].Value));

    /// <summary>A text that a script has shown, in the language of now. The ids outlive their level, its texts do not.</summary>
    public string? TranslateAgain(string aTextPackID, string aTextID) =>
        TextModule.GetInstance().GetText(aTextPackID, aTextID) is { } text ? GetTextFunctionsData(text.GetTranslatedText()) : null;

    /// <summary>
    /// The group takes what stands between "{(" and ")}", so "{(InternDeaths)}" gives
    /// "InternDeaths". It needs at least two characters: "{(A)}" does not match and stays in the
    /// text.
    /// </summary>
    [GeneratedRegex(@"{\((.[^}]+)\)}")]
    private static partial Regex DataTag();

    public void SetBackgroundImage(string aMesh, string aMaterial)
    {
        // Both names are needed. If either is empty, the image is activated all the same but given
        // null for mesh and material.
        var hasPicture = aMesh.Length > 0 && aMaterial.Length > 0;
        var mesh = hasPicture ? Load(mMeshResources, GetCorrectResourcePath(aMesh.Replace(".obj", "")), Engine.Mesh.Load) : null;
        var material = hasPicture ? Load(mMaterialResources, GetCorrectResourcePath(aMaterial.Replace(".mat", "")), Engine.Material.Load) : null;
        // Comes before GetBackgroundImage, so that the image is active when it gets its picture.
        mHudManager.ActivateHudElement(BackgroundImage);
        if (GetBackgroundImage() is { } image)
            image.SetPicture(mesh, material);
        // Needs a running script, as the mark is kept on it; DeactivateBackgroundImage goes by
        // this mark.
        mCurrentCutsceneExecuting!.mHasBackgroundImageActivated = true;
    }

    public HudCutsceneBackgroundImage? GetBackgroundImage() => Find<HudCutsceneBackgroundImage>(BackgroundImage);

    public void DeactivateBackgroundImage()
    {
        // Only a script that has set the image itself takes it away. For another script, or with
        // none running, the image stays.
        if (mCurrentCutsceneExecuting is not { mHasBackgroundImageActivated: true } cutscene)
            return;
        mHudManager.DeactivateHudElement(BackgroundImage);
        cutscene.mHasBackgroundImageActivated = false;
    }

    /// <summary>
    /// Without an active image the transition counts as finished, so a wait for it does not hang.
    /// </summary>
    public bool HasFinishedackgroundImageTransition() =>
        FindActive<HudCutsceneBackgroundImage>(BackgroundImage) is not { } image || image.HasFinishedDisplayTransition();

    /// <summary>
    /// Counts the small text as speech, which IsDialogActive does not.
    /// </summary>
    private bool IsSpeechActive() => mHudManager.IsHudElementActive(GetDialogTextName()) || mHudManager.IsHudElementActive(SmallText);

    /// <summary>
    /// False for a box that is not active as well as for one in its hide animation.
    /// </summary>
    private bool IsStaying(string box) => FindActive<HudWithGraphics>(box) is { } shown && !shown.IsDoingHideAnimation();

    private void ShowSpeech()
    {
        mHudManager.EnableCantControlSign();
        // Gets the real mode, so the box can tell speech with a face from speech without one.
        mHudCutsceneDialogsText?.SetSizeDependingOnDialogMode(mDialogMode, IsSkipEnabled());
    }

    private void HideSpeech()
    {
        HideActive(mHudCutsceneDialogsText);
        HideActive(mHudCutsceneDialogsPicture);
        // Runs even if neither element was active.
        SetDelaysTo0();
    }

    private void ShowNextCredits()
    {
        foreach (var credits in HudCutsceneCreditsText.sHudCutsceneCredits)
        {
            // Takes the first block that is not in use: with the first two of the list enabled,
            // the third one is shown. If all are enabled, no block is added and GetDialog still
            // answers the last one.
            if (credits.IsEnabled())
                continue;
            mHudManager.ActivateHudElement(credits);
            credits.SetSizeDependingOnDialogMode(DialogMode.Dialog, IsSkipEnabled());
            mLastCreditText = credits;
            break;
        }
        // Stands behind the loop, so the delays are set to 0 even when no block was free.
        SetDelaysTo0();
    }

    private void HideActive(HudElement? element)
    {
        // A field can still hold an element that is no longer active, so the manager is asked
        // before the hide animation starts.
        if (element != null && mHudManager.IsHudElementActive(element.Name))
            element.DoHideAnimation();
    }

    /// <summary>
    /// Uses the menu names or the plain ones according to mIsMenuLevel at this moment, so that has
    /// to be set before.
    /// </summary>
    private void FindHudElements()
    {
        FindHudElement(ref mHudSkipCutscene, "HudSkipCutscene");
        FindHudElement(ref mHudCutsceneDialogsText, GetDialogTextName());
        FindHudElement(ref mHudCutsceneDialogsPicture, GetDialogTextPicture());
        FindHudElement(ref mHudCutsceneTutorialsText, TutorialsText);
        FindHudElement(ref mHudCutsceneAchievementUnlockedText, AchievementText);
        FindHudElement(ref mHudCountdown, "HudCountdown");
    }

    /// <summary>
    /// If nothing is found under the name, the field keeps what it held before instead of becoming
    /// null.
    /// </summary>
    private void FindHudElement<T>(ref T? found, string name) where T : HudElement => found = Find<T>(name) ?? found;
}
