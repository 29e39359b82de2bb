namespace NightShift.Game;

/// <summary>What somebody says, at the bottom of the screen. Music steps back while it shows.</summary>
public class HudCutsceneDialogsText : HudSpriteResizableXTextBox
{
    /// <summary>The bubble's width and its two halves, the room for the text and its shift, with and without a face and the skip button.</summary>
    private readonly record struct Layout(float Total, float Left, float Right, float Width, float OffsetX);

    // From a ratio of width to height on; each with the layouts Dialog + skip, Dialog, without face + skip, without face.
    private static readonly (float Ratio, Layout[] Layouts)[] sLayouts =
    [
        (2.12f, [new(2339, 0.285f, 0.405f, 1410, 150), new(2339, 0.285f, 0.5f, 1630, 260), new(2339, 0.5f, 0.405f, 1920, -115), new(2339, 0.5f, 0.5f, 2150, 10)]),
        (2.02f, [new(2215, 0.271f, 0.4f, 1295, 150), new(2215, 0.271f, 0.5f, 1530, 260), new(2215, 0.5f, 0.4f, 1820, -95), new(2215, 0.5f, 0.5f, 2030, 10)]),
        (1.98f, [new(2163, 0.271f, 0.394f, 1280, 150), new(2163, 0.271f, 0.5f, 1530, 260), new(2163, 0.5f, 0.394f, 1760, -85), new(2163, 0.5f, 0.5f, 1985, 10)]),
        (1.76f, [new(1920, 0.239f, 0.385f, 1050, 150), new(1920, 0.239f, 0.5f, 1275, 262), new(1920, 0.5f, 0.385f, 1500, -100), new(1920, 0.5f, 0.5f, 1700, 10)]),
        (1.55f, [new(1920, 0.239f, 0.283f, 855, 55), new(1920, 0.239f, 0.385f, 1030, 150), new(1920, 0.5f, 0.283f, 1320, -195), new(1920, 0.5f, 0.385f, 1480, -100)]),
        (1.45f, [new(1920, 0.297f, 0.228f, 860, -52), new(1920, 0.297f, 0.34f, 1060, 50), new(1920, 0.5f, 0.228f, 1230, -250), new(1920, 0.5f, 0.34f, 1450, -142)]),
        (0, [new(1920, 0.299f, 0.135f, 697, -148), new(1920, 0.299f, 0.247f, 905, -41), new(1920, 0.5f, 0.135f, 1080, -335), new(1920, 0.5f, 0.247f, 1290, -230)]),
    ];

    private const float WideRatio = 1.76f;
    private const float NarrowRatio = 1.61f;

    private bool mIgnoreCutseneFade;

    /// <summary>Music stays as loud as it is.</summary>
    public void StartIgnoreCutsceneMusicFade()
    {
        mIgnoreCutseneFade = true;
        mAudioManager.EndCutscene();
    }

    public void EndIgnoreCutsceneMusicFade() => mIgnoreCutseneFade = false;

    public override void Enable()
    {
        base.Enable();
        if (!mIgnoreCutseneFade)
            mAudioManager.StartCutscene();
    }

    public override void Disable()
    {
        base.Disable();
        mAudioManager.EndCutscene();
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

    public override void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled)
    {
        if (aDialogMode is not (DialogMode.Dialog or DialogMode.DialogHideFace))
        {
            RecalculateSizes();
            return;
        }
        var ratio = mCameraManager.mAspectRatio;
        if (aSkipEnabled && ratio > WideRatio)
            mLuaModule.EndHidePause();
        var index = (aDialogMode == DialogMode.Dialog ? 0 : 2) + (aSkipEnabled ? 0 : 1);
        var layout = Find(ratio, index);
        if (ratio is > NarrowRatio and <= WideRatio)
        {
            // Between the two shapes it slides from one to the other.
            var (wide, t) = (Find(WideRatio + 0.01f, index), 1 + (ratio - 1.777f) / 0.1777f);
            layout = layout with
            {
                Right = float.Lerp(layout.Right, wide.Right, t),
                Width = float.Lerp(layout.Width, wide.Width, t),
                OffsetX = float.Lerp(layout.OffsetX, wide.OffsetX, t),
            };
        }
        SetLayout(layout.Total, layout.Left, layout.Right, layout.Width, layout.OffsetX);

        static Layout Find(float ratio, int index) => Array.Find(sLayouts, row => ratio > row.Ratio).Layouts[index];
    }
}
