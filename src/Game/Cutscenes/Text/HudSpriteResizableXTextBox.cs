using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A speech bubble with a text that is written letter by letter. The text is the first child, with its mesh below.
/// Pages turn with the voice, or when the player skips.
/// </summary>
public class HudSpriteResizableXTextBox : HudSpriteResizableX, IDialogBox
{
    public class DialogControllerState : LogicState
    {
        public const int OnPause = 2;
    }

    /// <summary>Room for the text, in units of a 1920 x 1080 screen.</summary>
    public Vector2 mTextBoxMaxSize = new(1000, 200);

    /// <summary>The button whose presses turn the pages.</summary>
    public HudSkipCutscene? mHudSkipCutscene;

    /// <summary>Where in that room the text begins.</summary>
    public TextAnchor mAnchor = TextAnchor.MiddleCenter;
    public TextAlignment mTextAlignment = TextAlignment.Left;

    protected DialogText mDialogText = null!;
    protected Vector3 mTextMeshDisplacement;
    protected float mTextBoxHeigth;
    protected float mTextMeshDisplacementY;
    protected LuaModule mLuaModule = null!;

    private PageTurner mPages = null!;

    /// <summary>The next layout is taken at once.</summary>
    private bool mWasDisabled = true;
    private bool mDefaultTouchable;

    public override void Initialize()
    {
        mLuaModule = LuaModule.GetInstance();
        mGameManager = GameManager.GetInstance();
        mDefaultTouchable = isTouchable;
        mDialogText = Part<DialogText>();
        mPages = new PageTurner(mDialogText, () => BlockSkipIfNeeded("next page"));
        mDialogText.SetGraphicsZForSwitchKeys(Order);
        base.Initialize();
        SetFontSizeDependingOnPlatform();
        SetDefaultAnimation("Dialog");
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(DialogControllerState.OnPause);
    }

    /// <summary>The layout brings the sizes.</summary>
    public override void SetInitialSize() { }

    public virtual void SetText(string aText)
    {
        mDialogText.Enable();
        mDialogText.SetGraphicsZForSwitchKeys(Order);
        mDialogText.SetText(aText);
        BlockSkipIfNeeded(aText);
        ResetPageTimer();
    }

    public void SetTotalTimeToWriteText(float aTime) => mPages.mTotalTimeToWriteText = aTime;

    public void SetTimeBetweenCharacters(float aTime) => mDialogText.SetTimeBetweenCharacters(aTime);

    public bool GetIsTextEnd() => !IsEnabled() || mDialogText.GetIsTextEnd();

    public void SetIsTextEndToTrue() => mDialogText.SetIsTextEndToTrue();

    public virtual void SetTouchable() => isTouchable = mDefaultTouchable;

    public virtual void SetNotTouchable() => isTouchable = false;

    /// <summary>Fills the page, or turns it.</summary>
    public void ForceNextText() => mPages.mForceNextText = State != DialogControllerState.OnPause;

    public void HideDialog() => mPages.Hide();

    public void ShowDialog() => mPages.Show();

    /// <summary>Room for the text, in the world.</summary>
    public Vector2 GetTextDialogMaxSize() => mTextBoxMaxSize * mCameraManager.mZoom;

    /// <summary>Lays the box out around what else shows.</summary>
    public virtual void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled) => RecalculateSizes();

    public virtual void SetFontSizeDependingOnPlatform()
    {
        var isSmall = mGameManager.GetDeviceSize() == DeviceSize.Small;
        mDialogText.SetFontSize(isSmall ? 1.6f : 1.4f);
        mTextBoxHeigth = isSmall ? 150 : 140;
        RecalculateTextMeshDisplacementY();
    }

    /// <summary>Letters of some languages stand higher than others.</summary>
    public virtual void RecalculateTextMeshDisplacementY()
    {
        mTextMeshDisplacementY = TextModule.GetInstance().mSelectedLanguage switch
        {
            <= Language.Catalan => -11,
            Language.Russian => mGameManager.GetDeviceSize() == DeviceSize.Small ? -15 : 0,
            Language.Japanese => -7,
            Language.SimplifiedChinese => -14,
            Language.Korean => -12,
            _ => mTextMeshDisplacementY,
        };
        mTextMeshDisplacement.Y = mTextMeshDisplacementY;
        SetAnchorAndAlignment();
    }

    protected void RecalculateSizes()
    {
        RecalculateGraphicDimensions();
        SetAnchorAndAlignment();
        RecalculateHudQuad();
        if (!mWasDisabled)
            return;
        mWasDisabled = false;
        ForceToTargetSizes();
    }

    protected void SetLayout(float total, float left, float right, float width, float offsetX)
    {
        SetTargetSizes(total, left, right);
        mTextBoxMaxSize = new Vector2(width, mTextBoxHeigth);
        mTextMeshDisplacement = new Vector3(offsetX, mTextMeshDisplacementY, 0);
        RecalculateSizes();
    }

    internal static void SetPictureTouchable(bool isTouchable)
    {
        var hud = HudManager.GetInstance();
        if (hud.IsHudElementActive("HudCutsceneTutorialsPicture"))
            hud.GetHudElement("HudCutsceneTutorialsPicture")!.isTouchable = isTouchable;
    }

    /// <summary>For a box at the top, where the catalogue's news stand.</summary>
    protected void MakeRoomInNarrowScreen()
    {
        if (mCameraManager.mAspectRatio < 1.45f)
            mHudManager.DeactivateHudElement("HudAlienIconForUpdateDMA");
    }

    protected void ResetPageTimer() => mPages.ResetPageTimer();

    /// <summary>In another language or size, on the page that has what was being read.</summary>
    protected void ShowTextAgain()
    {
        if (!IsEnabled() || mLuaModule.TranslateAgain(mLuaModule.mCurrentTextPackID, mLuaModule.mCurrentTextID) is not { } text)
            return;
        var (page, pages) = (mDialogText.ShownPage, mDialogText.GetNumberOfScrolls());
        SetText(text);
        mDialogText.SetCurrentScrollDialog(page * mDialogText.GetNumberOfScrolls() / pages - 1);
    }

    protected void SetAnchorAndAlignment()
    {
        var mesh = mDialogText.GetTextMesh();
        var (column, row) = ((int)mAnchor % 3, (int)mAnchor / 3);
        mesh.Transform.LocalPosition = new Vector3((column - 1) * mTextBoxMaxSize.X / 2, (1 - row) * mTextBoxMaxSize.Y / 2, 0) + mTextMeshDisplacement;
        mesh.Anchor = mAnchor;
        mesh.Alignment = mTextAlignment;
    }

    public override void SetScale()
    {
        base.SetScale();
        mDialogText.Transform.LocalScale = new Vector3(mCameraManager.mZoom, mCameraManager.mZoom, 1);
    }

    public override void RecalculateHudQuad()
    {
        base.RecalculateHudQuad();
        mDialogText.SetDialogsMaxSize(GetTextDialogMaxSize());
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        RecalculateTextMeshDisplacementY();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetFontSizeDependingOnPlatform();
        SetSizeDependingOnDialogMode(mLuaModule.mDialogMode, mLuaModule.IsSkipEnabled());
        mWasDisabled = true;
        RecalculateSizes();
        SetNewFont();
    }

    public override void ResetLevel()
    {
        mWasDisabled = true;
        base.ResetLevel();
        mPages.Reset();
        RecalculateTextMeshDisplacementY();
        mDialogText.SetText("");
        mDialogText.SetHudElementToFollowForSwitchKeysOffset(this);
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        mDialogText.Disable();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        mDialogText.Disable();
        mWasDisabled = true;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (State != DialogControllerState.OnPause)
            UpdateShowAnimation();
        return mPages.Update(currentState, mHudSkipCutscene);
    }

    /// <summary>A bubble that grows shows its text when it is large enough.</summary>
    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (IsEnabled())
            mDialogText.GetTextMesh().Enabled = !IsDoingSizesIncrAnimation();
    }

    /// <summary>For a moment after a new text a press does not skip it.</summary>
    public virtual void BlockSkipIfNeeded(string aText)
    {
        if (aText.Length > 0 && mHudSkipCutscene != null && mHudManager.IsHudElementActive(mHudSkipCutscene.Name))
            mHudSkipCutscene.BlockSkip();
    }
}
