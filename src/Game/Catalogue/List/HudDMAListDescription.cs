using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A block of text in the catalogue, as high as its lines. Below a title it is pressed and focused together with that.</summary>
public class HudDMAListDescription : HudDMAListElement
{
    /// <summary>The box of the text, on a screen 1080 high.</summary>
    public Vector2 TextQuadSize = new(750, 210);

    public Vector2 mTextMargin = new(20, 0);
    public bool mAdjustHeigthToText = true;

    internal HudDMAListTitle? mTitle;
    internal HudDMAArrow? mArrow;

    protected DialogText mDialogText = null!;

    public override void Initialize()
    {
        mDialogText = Part<DialogText>();
        TextQuadSize *= Transform.LocalScale.ToVector2();
        mDialogText.SetDialogsMaxSize(TextQuadSize);
        mDialogText.SetHudElementToFollowForSwitchKeysOffset(this);
        mDialogText.SetGraphicsZForSwitchKeys(Order);
        base.Initialize();
    }

    public override void InitializeTexts() => textMesh = mDialogText.GetTextMesh();

    public override void SetInitialCharacterSize() => mDialogText.SetFontSize(ByDeviceSize(1.6f, 1.3f, 1.2f));

    public override void SetNewFont()
    {
        base.SetNewFont();
        mDialogText.SetNewFontOnlySize();
    }

    public override void SetScale() => Transform.LocalScale = relativeScale;

    public Vector2 GetTextDialogMaxSize() => (TextQuadSize - 2 * mTextMargin) * mCameraManager.mZoom;

    public override void RecalculateGraphicDimensions()
    {
        graphicDimensions = mGameManager.GetDeviceSize() == DeviceSize.Large
            ? textMesh.Bounds.Size.ToVector2()
            : TextQuadSize * mCameraManager.mZoom;
        mDialogText.SetDialogsMaxSize(GetTextDialogMaxSize());
    }

    public override void SetText(string text, bool aProcessTags)
    {
        if (!IsEnabled())
            return;
        if (mAdjustHeigthToText)
            TextQuadSize.Y = float.PositiveInfinity;
        RecalculateGraphicDimensions();
        mDialogText.Enable();
        mDialogText.SetText(text);
        // The list needs the height now, not in two frames.
        mDialogText.ForceFillText();
        mDialogText.UpdateNow();
        mDialogText.UpdateNow();
        if (mAdjustHeigthToText)
            TextQuadSize.Y = textMesh.Bounds.Size.Y / mCameraManager.mZoom;
        RecalculateGraphicDimensions();
    }

    public override float GetHudHeight() => TextQuadSize.Y;

    public override float GetHudWidth() => TextQuadSize.X;

    public virtual bool HasBeenClickedByCursor() => mClicksInfo[0] is { mHasClickInfo: true, mTouchId: ETouchId.Touch_Click };

    public override void ForceUpdateTextColor(StatePair state)
    {
        base.ForceUpdateTextColor(state);
        mTitle?.ForceUpdateTextColor(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        Normal or Over when mHasTouch || (IsTitleTouched && !mTitle!.HasLockedTouch()) => ToSub(Clicked),
        Normal or Over => ToSub(IsPointedAt(this) || IsPointedAt(mTitle) ? Over : Normal),
        Clicked when !mHasTouch && !IsTitleTouched => ToSub(HasFocus ? Over : Normal),
        _ => currentState,
    };

    private bool IsTitleTouched => mTitle != null && mTitle.IsClickedDownOrStay();

    /// <summary>Has the focus, or the pointer over it.</summary>
    protected bool IsPointedAt(HudElement? row) =>
        row != null && row.IsEnabled() && (mHudManager.IsFocusedHudElement(row) || (GameManager.IsTVMode && row.IsOverHudElement()));

    protected override void ChangeState(StatePair newState)
    {
        if (newState == Deactivated)
            mDialogText.DeactivateKeysIfNeeded();
        else if (newState.subState == Over)
            TakeFocus();
        base.ForceUpdateTextColor(newState);
    }

    /// <summary>Not from beyond the frame, where nobody would see it.</summary>
    protected void TakeFocus()
    {
        if (CanBeFocusedNow())
            mHudManager.SetFocus(this, false);
    }
}
