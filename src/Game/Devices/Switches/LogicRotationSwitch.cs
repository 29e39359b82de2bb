/*
 * Steps through three outputs on a timer and switches the devices of each output's colour on or
 * off. While there is power, UpdateState adds up mCurrentTime, calls StartFlicker towards the end
 * and then returns the state of the next output. ChangeState sets the clock back to 0 and calls
 * EnterOutput, which sets needle, devices and lights. SetRemoteConnections picks an output
 * directly and takes the same way through ChangeState. Initialize has to find the parts first, and
 * ResetToInitialLevelState has to collect the devices before Route can reach them.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A switch that turns by itself from A to B to C. Its lamp flickers before each change.</summary>
public partial class LogicRotationSwitch : LogicConnectable
{
    /// <summary>Second numbers of its states; the first says whether it has power.</summary>
    public sealed class LogicRotationSwitchState : LogicConnectableState
    {
        public const int RemoteConnectA = ThreeOutputs.RemoteConnectA;
        public const int RemoteConnectB = ThreeOutputs.RemoteConnectB;
        public const int RemoteConnectC = ThreeOutputs.RemoteConnectC;
    }

    private const string Scaler = "GraphicsParent/GraphicsScaler/";
    private const float DegreesEach = 120;

    /// <summary>What lamp and lights call the outputs, whatever their colours.</summary>
    private static readonly string[] sOutputNames = ["Red", "Yellow", "Green"];

    public RemoteConnections mDefaultRemoteConnection;
    public SwitchMode mRotationSwitchMode;
    public ConnectableColor mConnectableColorA;
    public ConnectableColor mConnectableColorB;
    public ConnectableColor mConnectableColorC;

    /// <summary>Seconds on each output.</summary>
    public float mTimeAtEachPosition = 3;

    /// <summary>Seconds after which the lamp warns.</summary>
    public float mTimeToStartFlicker = 2;

    /// <summary>Of the needle, in degrees against the clock.</summary>
    public float mAngleA = 240;
    public float mAngleB;
    public float mAngleC = 120;

    private readonly ThreeOutputs mOutputs = new();
    private HudElementConnectableButton[] mIndicators = [];
    private GraphicsSprite mNeedleSprite = null!;
    private GraphicsSprite mLightFlickerGraphicsSprite = null!;
    private AudioComponent? mFxChange;
    /// <summary>
    /// Added to each needle angle, so that mAngleA, mAngleB and mAngleC can be given as for a
    /// switch that faces up.
    /// </summary>
    private float mAngleOffset;
    private float mCurrentTime;
    /// <summary>
    /// Lets StartFlicker run once per output; EnterOutput clears it for the next.
    /// </summary>
    private bool mStartFlicker;
    /// <summary>
    /// While false, EnterOutput still sets needle and lights but sends the devices nothing.
    /// </summary>
    private bool mActivateConnectedEnabled = true;
    private bool mSwitchIsPaused;

    protected override string LogPrefix => "[ LOGIC RotationSwitch ]";

    public override void Initialize()
    {
        base.Initialize();
        mNeedleSprite = Part<GraphicsSprite>(Scaler + "Needle");
        mLightFlickerGraphicsSprite = Part<GraphicsSprite>(Scaler + "LightFlicker");
        mIndicators = [.. GetComponentsInChildren<HudElementConnectableButton>(includeInactive: true)];
        mFxChange = FindSound("FxChange");
        // Turns the light and the indicators found above, so it has to come after them.
        InitializeNeedleGraphics();
        InitializeRayos();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mOutputs.Collect(ColorOf, device =>
        {
            device.SetConnectedToRotationSwitch();
            // This can only clear the flag, and does so for devices in the colour of the default
            // output; for others the flag stays as it was.
            device.mDefaultNotActivated &= !IsDefaultColor(device.mConnectableColor);
        });
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mSwitchIsPaused = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        foreach (var indicator in mIndicators)
            indicator.SetForceNotTouchable(true);
        // The devices start as they should; a signal would only make them move.
        mActivateConnectedEnabled = false;
        SetRemoteConnections(mDefaultRemoteConnection);
        // Has to be true again before the clock brings the next change, or the switch would turn
        // without driving its devices.
        mActivateConnectedEnabled = true;
        PlayRandomRayos();
        // With this false, UpdateRayos waits for the quiet time to pass before it shows sparks.
        mRayosOn = false;
    }

    /// <summary>Once the lamp flickers it still goes on to the next output.</summary>
    public void PauseSwitch()
    {
        mRayosSprite.Disable();
        mSwitchIsPaused = true;
    }

    public void ResumeSwitch() => mSwitchIsPaused = false;

    public void SetToA() => SetRemoteConnections(RemoteConnections.A);

    public void SetToB() => SetRemoteConnections(RemoteConnections.B);

    public void SetToC() => SetRemoteConnections(RemoteConnections.C);

    /// <summary>
    /// Keeps the first number, so choosing an output does not alter whether the switch has power.
    /// </summary>
    public void SetRemoteConnections(RemoteConnections aOutput) => SetNewState(new StatePair(State, ThreeOutputs.SubStateOf(aOutput)));

    public RemoteConnections GetCurrentRemoteConnections() => ThreeOutputs.OutputOf(SubState);

    public bool IsDefaultColor(ConnectableColor aColor) => aColor == ColorOf(mDefaultRemoteConnection);

    public override ConnectableColor GetConnectableColor(string aInfix) =>
        OutputNamedIn(aInfix) is { } output ? ColorOf(output) : ConnectableColor.WHITE;

    public override void UpdateComponent()
    {
        UpdateRayos();
        base.UpdateComponent();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(
            LogicRotationSwitchState.RemoteConnectA, LogicRotationSwitchState.RemoteConnectB, LogicRotationSwitchState.RemoteConnectC);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mGameManager.mGamePaused)
            return currentState;
        var output = GetCurrentRemoteConnections();
        if (State == LogicState.Idle)
        {
            // A frame longer than the limit adds nothing, so a hitch cannot eat up an output's
            // time. A pause stops the clock only before the warning: with 3 and 2 seconds, a pause
            // at 1.2 holds it there, while one at 2.1 lets it run on to the next output, where it
            // then stands at 0.
            if (Time.Delta <= mGameManager.MaxDeltaTimeForUpdates && (!mSwitchIsPaused || mCurrentTime >= mTimeToStartFlicker))
                mCurrentTime += Time.Delta;
            // Comes before the warning, so there is none if mTimeToStartFlicker is not the shorter
            // time. After C it begins again at A; output + 1 relies on A, B and C having
            // consecutive numbers.
            if (mCurrentTime >= mTimeAtEachPosition)
                return ToSub(ThreeOutputs.SubStateOf(output == RemoteConnections.C ? RemoteConnections.A : output + 1));
            if (mCurrentTime >= mTimeToStartFlicker && !mStartFlicker)
                StartFlicker(output);
        }
        // The needle turns clockwise by 120 degrees over the whole stay: at 1.5 of 3 seconds on A
        // it stands at 240 - 60 = 180, plus mAngleOffset.
        if (ThreeOutputs.IsOutput(SubState))
            TurnNeedle(AngleOf(output) - DegreesEach * mCurrentTime / mTimeAtEachPosition);
        return currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        // Each output gets its full time, and so does the present one when power comes back.
        if (newState.mainState == LogicState.Idle)
            mCurrentTime = 0;
        if (ThreeOutputs.IsOutput(newState.subState))
            EnterOutput(ThreeOutputs.OutputOf(newState.subState));
        else if (newState.subState > LogicState.Deactivated)
            LogUnknownState(LogPrefix, "Changetate", newState.subState);
    }

    private void EnterOutput(RemoteConnections selected)
    {
        TurnNeedle(AngleOf(selected));
        if (mActivateConnectedEnabled)
            Route(selected);
        // An infix that names no output gives null, which equals none of them, so that indicator
        // shows as disconnected.
        foreach (var indicator in mIndicators)
            indicator.SetButtonAnimation(OutputNamedIn(indicator.mButtonSpriteInfix) == selected ? "BinaryRemote" : "BinaryDisconnected");
        // The names are indexed by the number of the output, so their order must be that of
        // RemoteConnections.
        mLightFlickerGraphicsSprite.SetAnimation(SpriteNames.Get(sOutputNames[(int)selected], "On"));
        mStartFlicker = false;
    }

    private void Route(RemoteConnections selected)
    {
        // Each change signals all collected devices, even those that stay on or off as before;
        // mRotationSwitchMode decides through IsOn what the selected output means for the other
        // two.
        foreach (var output in ThreeOutputs.All)
        {
            foreach (var device in mOutputs[output])
            {
                if (ThreeOutputs.IsOn(output, selected, mRotationSwitchMode))
                    device.ActivateFunction();
                else
                    device.DeactivateFunction();
            }
        }
    }

    private void StartFlicker(RemoteConnections output)
    {
        if (ThreeOutputs.IsOutput(SubState))
            mLightFlickerGraphicsSprite.SetAnimation(sOutputNames[(int)output]);
        if (!mGameManager.mRotationSwitchSilenced)
            mFxChange?.Play();
        mStartFlicker = true;
    }

    /// <summary>The plate stays upright for its light's sake; the marks and lights on it turn with the needle.</summary>
    private void InitializeNeedleGraphics()
    {
        mNeedleSprite.SetAnimation("Idle");
        // Facings not named here are treated like up and get no turn.
        mAngleOffset = InitialOrientation switch
        {
            Orientation8.Right => 270,
            Orientation8.DownRight or Orientation8.Down or Orientation8.DownLeft => 180,
            Orientation8.Left => 90,
            _ => 0,
        };
        Owner.FindChild(Scaler + "Marks")?.Transform.Rotate(Vector3.UnitZ * mAngleOffset);
        mLightFlickerGraphicsSprite.Transform.Rotate(Vector3.UnitZ * mAngleOffset);
        var turn = Matrix4x4.CreateRotationZ(float.DegreesToRadians(mAngleOffset));
        // Only their places turn, so they stay upright themselves: when the switch faces right,
        // one at (0, 100) goes to (100, 0). The positions are overwritten, so a second call would
        // turn them once more.
        foreach (var indicator in mIndicators)
            indicator.Transform.LocalPosition = Vector3.Transform(indicator.Transform.LocalPosition, turn);
    }

    private void TurnNeedle(float degrees) => mNeedleSprite.Transform.LocalAngles = Vector3.UnitZ * (degrees + mAngleOffset);

    private float AngleOf(RemoteConnections output) =>
        output switch { RemoteConnections.A => mAngleA, RemoteConnections.B => mAngleB, _ => mAngleC };

    private ConnectableColor ColorOf(RemoteConnections output) =>
        output switch { RemoteConnections.A => mConnectableColorA, RemoteConnections.B => mConnectableColorB, _ => mConnectableColorC };

    private static RemoteConnections? OutputNamedIn(string infix)
    {
        // The first match wins, and upper and lower case count as different.
        foreach (var output in ThreeOutputs.All)
        {
            if (infix.Contains(sOutputNames[(int)output], StringComparison.Ordinal))
                return output;
        }
        return null;
    }
}
