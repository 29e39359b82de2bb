namespace NightShift.Game;

/// <summary>The small speech bubble of the main menu.</summary>
public class HudCutsceneDialogsTextMainMenu : HudCutsceneDialogsText
{
    // From a ratio of width to height on.
    private static readonly (float Ratio, float Total, float Left, float Right, float Width, float OffsetX)[] sLayouts =
    [
        (2.12f, 2339, 0.422f, 0.498f, 1950, 85),
        (2.02f, 2215, 0.422f, 0.498f, 1885, 85),
        (1.85f, 2163, 0.422f, 0.498f, 1820, 85),
        (1.76f, 1920, 0.412f, 0.495f, 1575, 70),
        (1.55f, 1920, 0.412f, 0.395f, 1410, -10),
        (1.45f, 1920, 0.412f, 0.34f, 1310, -70),
        (0, 1920, 0.412f, 0.247f, 1125, -160),
    ];

    public override void SetFontSizeDependingOnPlatform()
    {
        var isSmall = IsSmall;
        mDialogText.SetFontSize(isSmall ? 1.4f : 1.3f);
        mTextBoxHeigth = isSmall ? 100 : 90;
        RecalculateTextMeshDisplacementY();
    }

    public override void RecalculateTextMeshDisplacementY()
    {
        base.RecalculateTextMeshDisplacementY();
        mTextMeshDisplacementY = TextModule.GetInstance().mSelectedLanguage switch
        {
            Language.Russian => -1,
            Language.Japanese => -6,
            Language.SimplifiedChinese => -8,
            _ => -7,
        } + (IsSmall ? 0 : 1);
        mTextMeshDisplacement.Y = mTextMeshDisplacementY;
    }

    public override void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled)
    {
        var ratio = mCameraManager.mAspectRatio;
        var layout = Array.Find(sLayouts, row => ratio > row.Ratio);
        var t = ratio is > 1.61f and <= 1.76f ? 1 + (ratio - 1.777f) / 0.1777f : 0;
        SetLayout(layout.Total, layout.Left, layout.Right + 0.1f * t, layout.Width + 165 * t, layout.OffsetX + 80 * t);
    }

    private bool IsSmall => mGameManager.GetDeviceSize() == DeviceSize.Small;
}
