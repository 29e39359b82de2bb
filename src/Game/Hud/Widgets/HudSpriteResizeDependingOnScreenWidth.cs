namespace NightShift.Game;

/// <summary>A box that spans the screen, with a picture for each shape of screen.</summary>
public class HudSpriteResizeDependingOnScreenWidth : HudSpriteResizableX
{
    private const float DesignHeight = 1080;

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetInitialSize();
    }

    public override void SetInitialSize()
    {
        var total = mCameraManager.mAspectRatio switch
        {
            > 2.12f => 2339,
            > 2.02f => 2215,
            > 1.85f => 2163,
            _ => 1920,
        };
        var size = mHudManager.GetHudSize();
        var part = 0.5f * MathF.Min(1, size.X / size.Y / (total / DesignHeight));
        SetTargetSizes(total, part, part);
        ForceToTargetSizes();
    }
}
