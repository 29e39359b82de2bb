using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Stands on a child of a figure's sprite. When the figure is hidden at the very end of a death, a cloud takes its
/// place and blows away, so that nobody just blinks out.
/// </summary>
public sealed class VanishingPuff : Component
{
    /// <summary>Whoever hides the figure learns of the end a frame later at most.</summary>
    private const int FramesToNotice = 2;

    /// <summary>How the names of the figure's deaths begin.</summary>
    public string After = "Die";

    private AtlasSprite? mFigure;
    private AtlasSprite? mCloud;
    private int mFramesLeft;

    protected override void OnCreated()
    {
        mFigure = Owner.Parent?.GetComponent<AtlasSprite>();
        mCloud = GetComponent<AtlasSprite>();
    }

    protected override void OnLateFrame()
    {
        if (mFigure == null || mCloud == null || mFigure.Current is not { } shown)
            return;
        var isOnLastFrame = shown.Frame == shown.FrameCount - 1 && shown.Name.StartsWith(After, StringComparison.Ordinal);
        if (mFigure.IsPlaying || !isOnLastFrame)
            mFramesLeft = mFigure.Enabled ? FramesToNotice : 0;
        else if (mFramesLeft > 0 && !mFigure.Enabled)
        {
            mFramesLeft = 0;
            mCloud.Play(mCloud.Animation);
        }
        else if (mFramesLeft > 0)
            mFramesLeft--;
        mCloud.Enabled = mCloud.IsPlaying;
    }
}
