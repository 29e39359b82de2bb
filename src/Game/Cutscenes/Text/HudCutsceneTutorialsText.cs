using System.Numerics;

namespace NightShift.Game;

/// <summary>A hint at the top of the screen. Its letters shrink until it fits on one page.</summary>
public class HudCutsceneTutorialsText : HudSpriteResizableXTextBox
{
    private const float SmallestLetters = 0.5f;

    /// <summary>Its offset while it shows.</summary>
    public Vector2 mPlace = new(0, 420);

    /// <summary>How much of the box's picture shows on each side of its middle, and the room that this leaves for a line.</summary>
    public float mSideShare = 0.255f, mLineWidth = 860;

    public override void Initialize()
    {
        positionOffset = mPlace;
        base.Initialize();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudManager.DeactivateHudElement(this);
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        ShowTextAgain();
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        MakeRoomInNarrowScreen();
    }

    public override void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled) =>
        SetLayout(1920, mSideShare, mSideShare, mLineWidth, 10);

    public override void SetText(string aText)
    {
        SetFontSizeDependingOnPlatform();
        mDialogText.Enable();
        mDialogText.SetText(aText);
        for (var size = mDialogText.FontSize - 0.05f; mDialogText.GetNumberOfScrolls() > 1 && size > SmallestLetters; size -= 0.05f)
        {
            mDialogText.SetFontSize(size);
            mDialogText.SetText(aText);
        }
        if (mGameManager.GetDeviceSize() == DeviceSize.Small && TextModule.GetInstance().mSelectedLanguage == Language.Russian
            && mDialogText.GetNumberOfLines() > 2)
        {
            mTextMeshDisplacement = new Vector3(10, mTextMeshDisplacementY = 1, 0);
            RecalculateSizes();
        }
        BlockSkipIfNeeded(aText);
        ResetPageTimer();
    }

    public override void SetTouchable()
    {
        base.SetTouchable();
        SetPictureTouchable(true);
    }

    public override void SetNotTouchable()
    {
        base.SetNotTouchable();
        SetPictureTouchable(false);
    }
}
