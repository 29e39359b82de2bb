using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Lies unseen over a terminal, so that touching the console counts as touching its button.</summary>
public class HudElementTerminalExtra : HudElementInGameButton
{
    /// <summary>At the closest view the zoom is 0, and the margins are divided by it.</summary>
    public float mLeastZoom = 0.01f;

    private LogicTerminal? mLogicTerminal;
    private float mLastZoom;

    public override void Initialize()
    {
        MinOverHudPriority = 2;
        mLogicTerminal = GetComponentInParent<LogicTerminal>();
        Transform.LocalPosition = Vector3.Zero;
        base.Initialize();
    }

    public override void AfterActivateHudElement()
    {
        mLastZoom = mGameManager.GetZoomForHudScaling();
        SetExtraHudElementOffset();
    }

    /// <summary>A finger acts when it lifts, a pointer when it presses.</summary>
    public bool ActivateCondition() =>
        mClicksInfo[0].mHasClickInfo && (mClicksInfo[0].mTouchId == ETouchId.Touch_Click ? mHasTouchDown : mHasTouchUp);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        var zoom = mGameManager.GetZoomForHudScaling();
        if (!Maths.Approximately(zoom, mLastZoom))
            SetExtraHudElementOffset();
        mLastZoom = zoom;
        return currentState;
    }

    private void SetExtraHudElementOffset()
    {
        var a = 0.0445f / MathF.Max(mGameManager.GetZoomForHudScaling(), mLeastZoom);
        (clickQuadOffsetLeft, clickQuadOffsetRight, clickQuadOffsetBottom, clickQuadOffsetTop) = mLogicTerminal?.InitialOrientation switch
        {
            Orientation8.Up => (-5 * a, 0, 10 * a, 10 * a),
            Orientation8.Right or Orientation8.Left => (0, 0, -5 * a, 75 * a),
            Orientation8.Down when mLogicTerminal.mIsDownTerminalUnderPared => (-5 * a, 0, 37 * a, 10 * a),
            Orientation8.Down => (-5 * a, 0, 20 * a, 15 * a),
            _ => (clickQuadOffsetLeft, clickQuadOffsetRight, clickQuadOffsetBottom, clickQuadOffsetTop),
        };
        RecalculateTransforms();
    }
}
