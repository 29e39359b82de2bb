using System.Numerics;

namespace NightShift.Game;

/// <summary>The small portrait of the main menu, at the left end of the speech box.</summary>
public class HudCutsceneDialogsPictureMainMenu : HudCutsceneDialogsPicture
{
    private const float FromLeftEnd = 105;
    private const int ExtraHideDelay = 8;

    private static readonly Layout sLayout = new(
        "Dialog", new(148, 148), 0.3f, new(0, -2), new(134, 134), Vector2.Zero, new(134, 146), new(0, -6));

    private int mExtraHideDelay;

    protected override Layout FindLayout() => sLayout;

    public override void ResetLevel()
    {
        base.ResetLevel();
        mExtraHideDelay = 0;
    }

    /// <summary>Where it waits before it slides away, it waits some frames longer than the large one.</summary>
    public override void UpdateShowAnimation()
    {
        base.UpdateShowAnimation();
        if (mDoingShow)
            mExtraHideDelay = ExtraHideDelay;
        else if (mHideDelayed <= 1 && mExtraHideDelay > 0)
            (mHideDelayed, mExtraHideDelay) = (mHideDelayed + 1, mExtraHideDelay - 1);
    }

    public override void SetPosition()
    {
        positionOffset.X = HudCutsceneDialogsTextMainMenu.GetWidth(mCameraManager.mAspectRatio) - FromLeftEnd;
        base.SetPosition();
    }
}
