using System.Numerics;

namespace NightShift.Game;

/// <summary>A hint at the top of the screen. Its letters shrink until it fits on one page.</summary>
public class HudCutsceneTutorialsText : HudSpriteResizableXTextBox
{
    private const float SmallestLetters = 0.5f;

    public override void Initialize()
    {
        positionOffset = new Vector2(0, 420);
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

    public override void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled) => SetLayout(1920, 0.255f, 0.255f, 860, 10);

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
