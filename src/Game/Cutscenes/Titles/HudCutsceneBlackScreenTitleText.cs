/*
 * Sends a chapter title to the HudChapterTitle card and writes a subtitle under it when
 * HudSubtitle says the selected language needs one. SetText gives the card its text at once but
 * only stores the subtitle; UpdateState asks the card on each update and calls SetSubtitle when it
 * has finished appearing. SetTextId has to come before SetText, which looks up the English title
 * by those ids. PageTurner decides the state that UpdateState returns, and LateUpdateComponent
 * fits the band to the letters.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// How scripts reach the title of a chapter. The card has Latin letters only: for other scripts it shows the English
/// title, and this writes the player's own below it.
/// </summary>
public class HudCutsceneBlackScreenTitleText : HudTexture, IDialogBox
{
    public class DialogControllerState : LogicState
    {
        public const int OnPause = 2;
    }

    private const string SkipButton = "HudSkipCutscene";

    /// <summary>Its own mesh shows as a box behind the subtitle.</summary>
    public bool mUseTutorialsBox;

    /// <summary>A band behind the subtitle, as large as its letters.</summary>
    public bool mUseTutorialsTextBackground = true;

    public Vector2 mTutorialsBoxMargin = new(46, 40);
    public Vector2 mTutorialsBackgroundMargin = new(25, 25);
    public Vector2 mTutorialsMaxSizeIfBoxNotUsed = new(1000, 200);
    public TextAnchor mAnchor = TextAnchor.UpperLeft;
    public TextAlignment mTextAlignment = TextAlignment.Left;

    private DialogText mDialogText = null!;
    private PageTurner mPages = null!;
    private TextMesh mTextMesh = null!;
    private Renderer mTutorialsBackground = null!;
    private HudSkipCutscene? mHudSkipCutscene;

    /// <summary>Waits for the card to stand still.</summary>
    private string mSubtitleToSet = "";

    /// <summary>
    /// Read only by SetText, to find the English title for the card.
    /// </summary>
    private string mTextID = "", mTextDataID = "";

    /// <summary>
    /// Asked anew at each use, so a change of language counts from the next call on.
    /// </summary>
    private static bool NeedsSubtitle => HudSubtitle.IsNeeded(TextModule.GetInstance().GetSelectedLanguage());

    // The HUD's list makes its elements in any order.
    private HudChapterTitle? mChapterTitle => mHudManager.GetHudElement<HudChapterTitle>("HudChapterTitle");

    /// <summary>
    /// The margin comes off both sides: 1000 x 200 with a margin of 46 x 40 leaves 908 x 120.
    /// </summary>
    private Vector2 RoomForText => graphicDimensions - 2 * mTutorialsBoxMargin;

    /// <summary>From the middle of a box to its anchor, in halves of the box.</summary>
    private Vector2 ToAnchor => new((int)mAnchor % 3 - 1, 1 - (int)mAnchor / 3);

    public override void Initialize()
    {
        mDialogText = Part<DialogText>("Text");
        mDialogText.SetFontSize(1.8f);
        mPages = new PageTurner(mDialogText, BlockSkip);
        mTextMesh = mDialogText.GetTextMesh();
        mTutorialsBackground = Part<MeshRenderer>("Background");
        base.Initialize();
        // Puts the text's anchor on the matching corner, edge or middle of the room. An anchor of
        // value 0 gives ToAnchor (-1, 1), so a room of 908 x 120 puts it at (-454, 60).
        mTextMesh.Transform.LocalPosition = new Vector3(ToAnchor * RoomForText / 2, 0.1f);
        (mTextMesh.Anchor, mTextMesh.Alignment) = (mAnchor, mTextAlignment);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(DialogControllerState.OnPause);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mPages.Reset();
        ShowBoxes(true);
        // CheckSkipCutsceneIsActive looks the button up only while the field is null, so it is
        // cleared first.
        mHudSkipCutscene = null;
        CheckSkipCutsceneIsActive();
    }

    // A reset drops the script that would have taken it away.
    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudManager.DeactivateHudElement(this);
    }

    public void SetTextId(string aTextID, string aTextDataID) => (mTextID, mTextDataID) = (aTextID, aTextDataID);

    public void SetText(string aText)
    {
        // Stays empty when no subtitle is needed, and UpdateState then leaves the text alone.
        mSubtitleToSet = NeedsSubtitle ? aText : "";
        mChapterTitle?.SetText(NeedsSubtitle ? TextModule.GetInstance().GetTranslatedText(mTextDataID, mTextID, Language.English) : aText);
        if (!NeedsSubtitle)
            mChapterTitle?.SetNeedsSubtitle(false);
        // An empty text leaves the skip button as it is.
        if (aText.Length > 0)
            BlockSkip();
        mPages.ResetPageTimer();
    }

    /// <summary>Scripts never wait for it.</summary>
    public bool GetIsTextEnd() => true;

    public bool GetIsClickedTop() => true;

    public void SetTotalTimeToWriteText(float aTime) => mPages.mTotalTimeToWriteText = aTime;

    public void SetTimeBetweenCharacters(float aTime) => mDialogText.SetTimeBetweenCharacters(aTime);

    /// <summary>
    /// A request made during a pause is dropped, and it clears an earlier one too.
    /// </summary>
    public void ForceNextText() => mPages.mForceNextText = State != DialogControllerState.OnPause;

    public void HideDialog() => mPages.Hide();

    public void ShowDialog() => mPages.Show();

    public void SetTouchable() => HudSpriteResizableXTextBox.SetPictureTouchable(isTouchable = true);

    public void SetNotTouchable() => HudSpriteResizableXTextBox.SetPictureTouchable(isTouchable = false);

    public void CheckSkipCutsceneIsActive()
    {
        if (mHudSkipCutscene == null && mHudManager.IsHudElementActive(SkipButton))
            mHudSkipCutscene = mHudManager.GetHudElement<HudSkipCutscene>(SkipButton);
    }

    public Vector2 GetTextDialogMaxSize() => RoomForText * mCameraManager.mZoom;

    /// <summary>
    /// Translates the current text again and runs it through SetText, so the card also starts over.
    /// Without a translation the old text stays.
    /// </summary>
    public override void SetNewFont()
    {
        base.SetNewFont();
        var scripts = LuaModule.GetInstance();
        if (IsEnabled() && scripts.TranslateAgain(scripts.mCurrentTextPackID, scripts.mCurrentTextID) is { } text)
            SetText(text);
    }

    /// <summary>
    /// Without the box the mesh has no say in the room for the text; the fixed size counts instead.
    /// </summary>
    public override void RecalculateGraphicDimensions()
    {
        if (mUseTutorialsBox)
            base.RecalculateGraphicDimensions();
        else
            graphicDimensions = mTutorialsMaxSizeIfBoxNotUsed;
    }

    public override void RecalculateHudQuad()
    {
        base.RecalculateHudQuad();
        // The limit contains the zoom, so it is passed on again with each new quad.
        mDialogText.SetDialogsMaxSize(GetTextDialogMaxSize());
    }

    /// <summary>The relative scale holds the zoom already.</summary>
    public override void SetScale() => Transform.LocalScale = new(relativeScale.ToVector2(), 1);

    /// <summary>Letters face the camera as they are.</summary>
    public override void SetRotation() { }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mUseTutorialsTextBackground)
            UpdateTextBackground();
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        // The text stays off until SetSubtitle turns it on, or an old subtitle would show while
        // the card is still flickering.
        mDialogText.Disable();
        ShowBoxes(true);
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        mDialogText.Disable();
        ShowBoxes(false);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // SetSubtitle empties the string, so this happens once for each text.
        if (mSubtitleToSet != "" && mChapterTitle is { } card && card.HasFinished())
            SetSubtitle(card);
        return mPages.Update(currentState, mHudSkipCutscene);
    }

    private void SetSubtitle(HudChapterTitle card)
    {
        mDialogText.Enable();
        // The language may have changed since SetText, so the need is checked again and the text
        // goes off if it is gone.
        mDialogText.SetText(NeedsSubtitle ? mSubtitleToSet : "");
        mDialogText.SetNewFontOnlySize();
        if (!NeedsSubtitle)
            mDialogText.Disable();
        card.SetNeedsSubtitle(NeedsSubtitle);
        mSubtitleToSet = "";
    }

    private void BlockSkip()
    {
        // The button may have been found earlier and be inactive by now, so both are checked.
        if (mHudSkipCutscene != null && mHudManager.IsHudElementActive(SkipButton))
            mHudSkipCutscene.BlockSkip();
    }

    private void ShowBoxes(bool areShown)
    {
        SetRendererEnabled(areShown && mUseTutorialsBox);
        mTutorialsBackground.Enabled = areShown && mUseTutorialsTextBackground;
    }

    private void UpdateTextBackground()
    {
        var (size, zoom, band) = (mTextMesh.Bounds.Size.ToVector2(), mCameraManager.mZoom, mTutorialsBackground.Transform);
        // The text hangs from its anchor, so its middle lies half its size away: with ToAnchor
        // (-1, 1) and letters of 400 x 60 the band moves by (200, -30) from the anchor.
        band.Position = new Vector3(PlanePosition - ToAnchor * size / 2 + mTextMesh.Transform.LocalPosition.ToVector2() * zoom, 0);
        // Setting the world position also changed the local depth, so the depth is put back
        // afterwards.
        band.LocalPosition = band.LocalPosition with { Z = -0.05f };
        // The bounds include the zoom, which is divided out again. Without letters the scale is
        // zero, or the margin alone would show as a small patch.
        band.LocalScale = size is { X: > 0, Y: > 0 } ? new Vector3((size + mTutorialsBackgroundMargin) / zoom, 1) : Vector3.Zero;
    }
}
