using System.Numerics;

namespace NightShift.Game;

/// <summary>A text that the <see cref="DialogText"/> below it breaks into lines. Its letters shrink until all of it shows.</summary>
public class HudParagraph : HudText
{
    private const float SmallestLetters = 0.6f;

    /// <summary>In units of a 1920 x 1080 screen.</summary>
    public Vector2 Room = new(500, 120);

    private DialogText mDialogText = null!;

    public override void Initialize()
    {
        mDialogText = Part<DialogText>();
        base.Initialize();
    }

    public override void SetText(string text, bool aProcessTags)
    {
        if (!IsEnabled())
            return;
        SetScale();
        mDialogText.SetDialogsMaxSize(Room * mCameraManager.mZoom);
        var size = initialCharacterSize;
        do
        {
            mDialogText.SetFontSize(size);
            mDialogText.SetText(text);
            size -= 0.05f;
        }
        while (mDialogText.GetNumberOfScrolls() > 1 && size > SmallestLetters);
    }
}
