using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Shows one value of a list between two arrows. Below it stand the caption, "Hover", "ButtonLeft" and "ButtonRight".
/// </summary>
public class HudSpriteCombobox : HudSpriteWithCaption
{
    /// <summary>The values are ids of texts in the pack "Menu".</summary>
    public bool mValuesAreFromMenuTextPack;

    /// <summary>Lists the sizes the screen can have; none where it has only one.</summary>
    public bool mIsResolutionCombobox;

    public string[] mValues = [];

    private GraphicsSprite hoverSprite = null!;
    private HudSpriteComboboxButton mButtonRight = null!;
    private HudSpriteComboboxButton mButtonLeft = null!;
    private int mCurrentIndex;

    public override void Initialize()
    {
        if (mIsResolutionCombobox)
            mValues = [];
        base.Initialize();
        hoverSprite = SpritePart("Hover");
        hoverSprite.SetAnimation("Normal");
        mButtonRight = ArrowOf("ButtonRight");
        mButtonLeft = ArrowOf("ButtonLeft");
        Init();
    }

    // Each selector's arrows need names of their own to be known to the HUD manager.
    private HudSpriteComboboxButton ArrowOf(string name)
    {
        var arrow = OptionalPart<HudSpriteComboboxButton>(name + Name) ?? Part<HudSpriteComboboxButton>(name);
        arrow.Name = name + Name;
        if (!arrow.IsInitialized())
            arrow.Initialize();
        return arrow;
    }

    private void Init()
    {
        mCurrentIndex = 0;
        SetButtons();
    }

    public override void Enable()
    {
        base.Enable();
        Init();
        SetCurrentText();
    }

    public override void Disable()
    {
        base.Disable();
        mHudManager.DeactivateHudElement(mButtonRight);
        mHudManager.DeactivateHudElement(mButtonLeft);
    }

    private void SetButtons()
    {
        var distance = new Vector2(0.4f * mSprite.GetSize().X / mCameraManager.mZoom, 0);
        mButtonRight.positionOffset = positionOffset + distance;
        mButtonLeft.positionOffset = positionOffset - distance;
        mButtonRight.RecalculateTransforms();
        mButtonLeft.RecalculateTransforms();
        CheckMargin();
    }

    /// <summary>At each end of the list one arrow is missing.</summary>
    private void CheckMargin()
    {
        if (mValues.Length > 1 && mCurrentIndex < mValues.Length - 1)
            mButtonRight.Activate();
        else
            mButtonRight.Deactivate();
        if (mValues.Length > 1 && mCurrentIndex > 0)
            mButtonLeft.Activate();
        else
            mButtonLeft.Deactivate();
    }

    private void SetCurrentText()
    {
        if (buttonText == null)
            return;
        buttonText.forceText = true;
        buttonText.textToForce = mValues.Length == 0 ? "N/A"
            : mValuesAreFromMenuTextPack ? TextModule.GetInstance().GetTranslatedText("Menu", GetValue())
            : GetValue();
        buttonText.UpdateText(false);
    }

    public int GetIndex() => mCurrentIndex;

    public string GetValue() => mCurrentIndex >= 0 && mCurrentIndex < mValues.Length ? mValues[mCurrentIndex] : "";

    public void SetIndex(int index)
    {
        mCurrentIndex = index;
        SetCurrentText();
        CheckMargin();
    }

    /// <summary>Stays as it is when there is no such value.</summary>
    public void SetValue(string value)
    {
        if (Array.IndexOf(mValues, value) is >= 0 and var index)
            SetIndex(index);
    }

    public void SetToHigherIndex() => SetIndex(mValues.Length - 1);

    public void ChangeValue(int increment) => SetIndex(Math.Max(0, Math.Min(mCurrentIndex + increment, mValues.Length - 1)));

    /// <summary>The value "1280x720" for 1280 and 720, or the last one.</summary>
    public int GetResolutionIndex(int width, int height) =>
        Array.IndexOf(mValues, $"{width}x{height}") is >= 0 and var index ? index : mValues.Length - 1;

    /// <summary>The system's own number of the size shown.</summary>
    public int GetRealResolutionIndex() => 0;

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetCurrentText();
    }

    public override void SetScale()
    {
        base.SetScale();
        if (mButtonLeft != null)
            SetButtons();
        if (hoverSprite != null && !Maths.Approximately(hoverSprite.GetSize(), mSprite.GetSize()))
            hoverSprite.SetSize(mSprite.GetSize());
    }

    public override void SetPosition()
    {
        base.SetPosition();
        if (mButtonLeft != null)
            SetButtons();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        ShowLight(hoverSprite, HasFocus);
    }
}
