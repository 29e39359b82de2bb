using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Points at the spider beyond the edge of the screen. It cannot be tapped.</summary>
public class HudAraneaOutOfScreen : HudVavoveOutOfScreen
{
    /// <summary>The spider counts as seen when a point this far beside it is on the screen.</summary>
    public float mShowOffsetX = 250;
    public float mShowOffsetY = 250;

    private LogicAranea? mAranea;

    protected override void CalculateLogicToFollow() => mLogicToFollow = mAranea = World.FindFirst<LogicAranea>();

    protected override bool CalculateIfTouchable() => false;

    protected override void CenterCam() { }

    protected override bool CalculateIfVisible()
    {
        if (mAranea == null || !mAranea.IsEnabled() || !mAranea.HasToShowOutOfScreen() || mForceHidden || mGameManager.HasToUpdateCameraWhenPaused())
            return false;
        // The end of a pause puts the sign back in use, also in the middle of a scene.
        if (!mGameManager.mCanControlMainPlayer)
            return false;
        var place = mAranea.GetGraphicsWorldPosition();
        return !IsSeen(0, mShowOffsetY) && !IsSeen(0, -mShowOffsetY) && !IsSeen(mShowOffsetX, 0) && !IsSeen(-mShowOffsetX, 0);

        bool IsSeen(float x, float y) => mHudManager.IsWorldAreaInScreenPoint(place + new Vector3(x, y, 0));
    }
}
