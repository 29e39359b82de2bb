using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The handle of a three-way switch follows the finger, and snaps to the nearest stop when it is let go.</summary>
public class HudElementSwitch : HudElementDeviceSlider
{
    private LogicSwitch mLogicSwitch = null!;

    protected override LogicSliderDevice Device => mLogicSwitch;

    public override void Initialize()
    {
        mLogicSwitch = GetComponentInParent<LogicSwitch>()!;
        base.Initialize();
    }

    public override void ResetLevel()
    {
        mWasConnected = false;
        base.ResetLevel();
        InitMinsAndMaxPositions();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SliderPosition = StopOf(mLogicSwitch.GetCurrentRemoteConnections());
        EnableSwitchWheelsDependingOnPosition();
    }

    /// <summary>Of two that are equally near, the earlier.</summary>
    public RemoteConnections GetClosestConnector(Vector2 aPosition) =>
        ThreeOutputs.All.ToArray().MinBy(output => Vector2.Distance(StopOf(output), aPosition));

    protected override void Play(string animation) => base.Play(mLogicSwitch.IsSideways ? SpriteNames.Get(animation, "X") : animation);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        var isConnected = mLogicSwitch.IsActivated();
        if (isConnected && mHasTouch)
            Drag();
        else if (isConnected || mWasConnected)
            Rest(hasLostPower: !isConnected);
        mWasConnected = isConnected;
        EnableSwitchWheelsDependingOnPosition();
        return currentState;
    }

    private void Drag()
    {
        Gesture(ActivateTabletMode.PressStart);
        if (mHasToGetNewInitialPosition)
            mLogicSwitch.SetTransitionState();
        mHasToGetNewInitialPosition = false;
        DragTo(mClicksInfo[0].mClickPosition);
    }

    private void Rest(bool hasLostPower)
    {
        Play("Idle");
        Gesture(ActivateTabletMode.PressEnd);
        // Goes by the drag and not by the last frame's touch, which a pause can swallow.
        if (hasLostPower || !mHasToGetNewInitialPosition)
            mLogicSwitch.SetRemoteConnections(GetClosestConnector(SliderPosition));
        mHasToGetNewInitialPosition = true;
    }

    private Vector2 StopOf(RemoteConnections output) => mLogicSwitch.GetSliderConnectionPosition(output).ToVector2();

    private void InitMinsAndMaxPositions()
    {
        var (a, b, c) = (StopOf(RemoteConnections.A), StopOf(RemoteConnections.B), StopOf(RemoteConnections.C));
        mMins = Vector2.Min(a, Vector2.Min(b, c));
        mMaxs = Vector2.Max(a, Vector2.Max(b, c));
    }

    private void EnableSwitchWheelsDependingOnPosition()
    {
        var axis = mLogicSwitch.Axis;
        mLogicSwitch.ShowHints(Vector2.Dot(mMaxs - SliderPosition, axis) > 1, Vector2.Dot(SliderPosition - mMins, axis) > 1);
    }
}
