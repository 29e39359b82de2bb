/*
 * Lets the player choose among three outputs and switches the devices of each colour to match.
 * SetRemoteConnections puts the handle on a stop and sets the state; ChangeState then calls Route,
 * which plays the sound, sends the collected devices through Drive and sets the lights.
 * SetTransitionState marks the handle as held, and nothing is routed meanwhile. Initialize works
 * out the stops in LayOut; LeastPull and GetSliderConnectionPosition read them and fail before
 * that. ResetToInitialLevelState has to collect the devices before PostResetLevel selects the
 * default output.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A three-way switch: the stop at which the player lets go of its handle decides which colours are on.</summary>
public class LogicSwitch : LogicSliderDevice
{
    /// <summary>Second numbers of its states; the first says whether it has power.</summary>
    public sealed class LogicSwitchState : LogicConnectableState
    {
        public const int RemoteConnectA = ThreeOutputs.RemoteConnectA;
        public const int RemoteConnectB = ThreeOutputs.RemoteConnectB;
        public const int RemoteConnectC = ThreeOutputs.RemoteConnectC;

        /// <summary>The handle is held; all stays as it was.</summary>
        public const int Transition = 6;
    }

    public RemoteConnections mDefaultRemoteConnection;
    public SwitchMode mSwitchMode;
    public ConnectableColor mConnectableColorA;
    public ConnectableColor mConnectableColorB;
    public ConnectableColor mConnectableColorC;

    /// <summary>The stops as seen from the plate, when it faces up. Facing down turns them round.</summary>
    public Vector3 mSliderConnectionPositionA;
    public Vector3 mSliderConnectionPositionB;
    public Vector3 mSliderConnectionPositionC;

    /// <summary>The same when it faces right.</summary>
    public Vector3 mSliderConnectionPositionRightOrientationA;
    public Vector3 mSliderConnectionPositionRightOrientationB;
    public Vector3 mSliderConnectionPositionRightOrientationC;

    /// <summary>From a stop across to the light of its colour.</summary>
    public float mIndicatorDistance;

    private readonly ThreeOutputs mOutputs = new();
    /// <summary>
    /// Offsets from the plate, indexed by the number of the output, so their order must be that of
    /// RemoteConnections.
    /// </summary>
    private Vector3[] mStops = [];
    /// <summary>
    /// A light that is missing leaves null in its place, so the index still matches the output.
    /// </summary>
    private HudElementConnectableButton?[] mIndicators = [];
    private GraphicsSprite mSprite = null!;
    private AudioComponent? mFxChange;
    private Vector2 mHudButtonInitialSize;

    protected override string LogPrefix => "[ LOGIC SWITCH ]";

    // Past the middle between two stops: the shortest tap moves it by one.
    protected override float LeastPull => 0.55f * Vector3.Distance(mStops[0], mStops[1]);

    public override void Initialize()
    {
        base.Initialize();
        InitializeSlider<HudElementSwitch>();
        mSprite = Part<GraphicsSprite>(Scaler + "Sprite");
        mSprite.SetSize(467, 567.7f);
        mIsRemoteControlled = false;
        mIndicators = [.. Enumerable.Range(1, 3).Select(number => OptionalPart<HudElementConnectableButton>($"HudElement{number}"))];
        mFxChange = FindSound("FxChange");
        LayOut();
        // Read after LayOut, which swaps width and height when the switch lies sideways; read
        // earlier, GrowWithZoom would bring the upright area back.
        mHudButtonInitialSize = SliderElement.Transform.LocalScale.ToVector2();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mOutputs.Collect(ColorOf, static device => device.mDisconnectWhenRemoteAndNotFunctionActivated = true);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mSprite.SetAnimation(IsSideways ? "IdleX" : "Idle");
        // They would take the touch that is meant for the handle.
        foreach (var indicator in mIndicators)
            indicator?.SetForceNotTouchable(true);
        SetRemoteConnections(mDefaultRemoteConnection);
    }

    /// <summary>
    /// Goes by the first number only, so holding the handle does not change the answer.
    /// </summary>
    public override bool IsActivated() => State == LogicState.Idle;

    /// <summary>
    /// While the handle is held this is false, and so are the tests for B and C, since Transition
    /// is none of the three.
    /// </summary>
    public bool IsConnectedA() => SubState == LogicSwitchState.RemoteConnectA;

    public bool IsConnectedB() => SubState == LogicSwitchState.RemoteConnectB;

    public bool IsConnectedC() => SubState == LogicSwitchState.RemoteConnectC;

    public RemoteConnections GetCurrentRemoteConnections() => ThreeOutputs.OutputOf(SubState);

    public void SetRemoteConnections(RemoteConnections aOutput)
    {
        // Without this step, a change made from code would leave the handle on the old stop.
        Slider.Transform.Position = GetSliderConnectionPosition(aOutput);
        SetNewState(new StatePair(State, ThreeOutputs.SubStateOf(aOutput)));
    }

    public void SetTransitionState() => SetNewState(new StatePair(State, LogicSwitchState.Transition));

    public Vector3 GetSliderConnectionPosition(RemoteConnections aOutput) => mSprite.Transform.Position + mStops[(int)aOutput];

    /// <summary>
    /// Whatever is neither 1 nor 2 counts as C.
    /// </summary>
    public override ConnectableColor GetConnectableColor(string aInfix) =>
        ColorOf(aInfix switch { "1" => RemoteConnections.A, "2" => RemoteConnections.B, _ => RemoteConnections.C });

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        // Relies on the numbers from RemoteConnectA to Transition being consecutive. The pairs
        // with Disconnected allow a change of stop without power, because SetRemoteConnections and
        // SetTransitionState keep the first number.
        for (var subState = LogicSwitchState.RemoteConnectA; subState <= LogicSwitchState.Transition; subState++)
            validStates.AddRange(ToSub(subState), new StatePair(LogicConnectableState.Disconnected, subState));
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // A zoom value of 0.5 makes handle and touch area 1.5 times as large; under remote control
        // they keep their plain size.
        if (IsEnabled() && mGameManager.mUpdateButtonSizeWithZoom)
            GrowWithZoom(mIsRemoteControlled ? 1 : 1 + mGameManager.GetZoomForHudScaling());
        return SubState > LogicSwitchState.Transition ? UnknownState() : currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        // Transition meets neither test, so devices and lights keep the last choice while the
        // handle is held.
        if (ThreeOutputs.IsOutput(newState.subState))
            Route(ThreeOutputs.OutputOf(newState.subState));
        else if (newState.subState > LogicSwitchState.Transition)
            LogUnknownState(LogPrefix, "Changetate", newState.subState);
    }

    private ConnectableColor ColorOf(RemoteConnections output) =>
        output switch { RemoteConnections.A => mConnectableColorA, RemoteConnections.B => mConnectableColorB, _ => mConnectableColorC };

    private void Route(RemoteConnections selected)
    {
        // Selecting the default output after a reset also ends up here, and must make no sound
        // during the fade.
        if (!mGameManager.mDoingResetFadeOut)
            mFxChange?.Play();
        foreach (var output in ThreeOutputs.All)
        {
            var isOn = ThreeOutputs.IsOn(output, selected, mSwitchMode);
            foreach (var device in mOutputs[output])
                Drive(device, isOn);
            mIndicators[(int)output]?.SetButtonAnimation(isOn ? "BinaryConnectedBig" : "BinaryDisconnected");
        }
    }

    private static void Drive(LogicConnectable device, bool isOn)
    {
        // These two types need power as well as the signal. Power comes before the signal when
        // switching on and goes after it when switching off, so the device is not signalled after
        // its power has been cut.
        var goesByPower = device.mType is InGameType.FlameThrower or InGameType.Magnet;
        if (isOn && goesByPower)
            device.PowerOn();
        if (isOn)
            device.ActivateFunction();
        else
            device.DeactivateFunction();
        if (!isOn && goesByPower)
            device.PowerOff();
    }

    private void GrowWithZoom(float growth)
    {
        // Starts from the stored size, not the present one; this can run each frame, and the
        // growth would pile up.
        SliderElement.Transform.LocalScale = new Vector3(mHudButtonInitialSize * growth, 1);
        Slider.SetSize(HudElementDeviceSlider.SliderSize * growth);
    }

    /// <summary>The plate stays upright for its light's sake; what lies on it is placed by the facing.</summary>
    private void LayOut()
    {
        mStops = IsSideways
            ? [mSliderConnectionPositionRightOrientationA, mSliderConnectionPositionRightOrientationB,
                mSliderConnectionPositionRightOrientationC]
            : [mSliderConnectionPositionA, mSliderConnectionPositionB, mSliderConnectionPositionC];
        // Relies on the order of Orientation8. Left takes the stops for facing right and turns
        // them round: (120, 0, 0) becomes (-120, 0, 0).
        if (InitialOrientation is >= Orientation8.DownRight and <= Orientation8.Left)
            mStops = [.. mStops.Select(static stop => stop * new Vector3(-1, -1, 1))];

        // Plate and lights share the distance: with 200, an upright plate moves 100 to the left
        // and each light sits 100 to the right of its stop's offset. The plate's position is
        // changed in place, so this method must run only once.
        var across = (IsSideways ? Vector3.UnitY : Vector3.UnitX) * mIndicatorDistance;
        mSprite.Transform.LocalPosition -= across / 2;
        for (var i = 0; i < mIndicators.Length; i++)
        {
            if (mIndicators[i] is { } indicator)
                indicator.Transform.LocalPosition = mStops[i] + across / 2;
        }
        if (!IsSideways)
            return;
        var area = SliderElement.Transform.LocalScale;
        SliderElement.Transform.LocalScale = new Vector3(area.Y, area.X, 1);
        // Swapping X and Y takes a hint from (0, 200) to (200, 0). It is the same for left and
        // right, as Axis is, so the hint for up stays at the end that counts as up.
        foreach (var hint in Owner.FindChild(Hints)?.Children ?? [])
            hint.Transform.LocalPosition = new Vector3(hint.Transform.LocalPosition.Y, hint.Transform.LocalPosition.X, 0);
    }
}
