using System.Numerics;

namespace NightShift.Game;

/// <summary>The small portrait of the main menu, at the left end of the speech box.</summary>
public class HudCutsceneDialogsPictureMainMenu : HudCutsceneDialogsPicture
{
    private const float FromLeftEnd = 105;

    private static readonly Layout sLayout = new(
        "Dialog", new(148, 148), 0.3f, new(0, -2), new(134, 134), Vector2.Zero, new(130, 130), Vector2.Zero);

    protected override Layout FindLayout() => sLayout;

    public override void SetPosition()
    {
        positionOffset.X = HudCutsceneDialogsTextMainMenu.GetWidth(mCameraManager.mAspectRatio) - FromLeftEnd;
        base.SetPosition();
    }
}
