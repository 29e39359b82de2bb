/*
 * Turns a step on the plate into one order for all other devices of the same colour. UpdateIdle
 * asks Judge; a correct guest leads to EnterCorrect, which powers the group and gives the order,
 * and UpdateCorrect then waits, arms the sensors that do the opposite and puts those that do the
 * same to rest. A resting sensor arms itself again once GroupRests finds the group the other way
 * round. The lists for this are filled in ResetToInitialLevelState, and each sensor holds its own,
 * so several sensors can act on the same devices.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A plate in the floor. When the right kind steps on it, it gives its group power for a moment and opens or closes it;
/// then it rests until the group stands the other way again. Idle is armed.
/// </summary>
public partial class LogicDetectorSwitchSensor : LogicConnectable
{
    public sealed class LogicDetectorSwitchSensorState : LogicState
    {
        public const int DetectedIncorrectType = 5;
        public const int DetectedCorrectType = 6;

        /// <summary>Resting; not the same as a device without power.</summary>
        public const int Disconnected = 8;
    }

    public DetectorSwitchSensorMode mDetectorSwitchSensorMode;

    /// <summary>Seconds for which the group has power.</summary>
    public float mActiveAnimationTime = 1;

    /// <summary>All of its colour, itself too.</summary>
    private readonly List<LogicDetectorSwitchSensor> mSensors = [];

    /// <summary>The devices of its colour that are no sensors.</summary>
    private readonly List<LogicConnectable> mDriven = [];
    private AudioComponent? mFxStartStop;
    private AudioComponent? mFxCorrect;
    private AudioComponent? mFxIncorrect;
    private float mCurrentActiveAnimationTime;

    protected override string LogPrefix => "[ LOGIC DETECTOR SWITCH SENSOR ]";

    public override void Initialize()
    {
        ShiftInCorner();
        base.Initialize();
        FindSprites();
        mFxStartStop = FindSound("FxStartStop");
        mFxCorrect = FindSound("FxCorrect");
        mFxIncorrect = FindSound("FxIncorrect");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Emptied first, as a repeated reset would otherwise add each device again.
        mConnectedTo.Clear();
        mSensors.Clear();
        mDriven.Clear();
        foreach (var device in GetAllConnectables())
        {
            // NONE does not count as a shared colour, so such a sensor keeps empty lists.
            if (mConnectableColor == ConnectableColor.NONE || device.mConnectableColor != mConnectableColor)
                continue;
            mConnectedTo.Add(device);
            device.SetDefaultRemoteControlled(true);
            if (device is LogicDetectorSwitchSensor sensor)
                mSensors.Add(sensor);
            else
                mDriven.Add(device);
        }
        FindSwarms();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        // Only flame throwers are told the mode; other devices fail the cast and are skipped.
        foreach (var device in mDriven)
            (device as LogicFlameThrower)?.SetconnectedToSwitch(mDetectorSwitchSensorMode);
    }

    public void Connect() => SetNewState(To(LogicState.Idle));

    public void Disconnect() => SetNewState(To(LogicDetectorSwitchSensorState.Disconnected));

    public bool IsHumanSensor() =>
        mDetectorSwitchSensorMode is DetectorSwitchSensorMode.OpenWhenDetectHuman or DetectorSwitchSensorMode.CloseWhenDetectHuman;

    public bool IsAlienSensor() => !IsHumanSensor();

    public bool IsOpenSensor() =>
        mDetectorSwitchSensorMode is DetectorSwitchSensorMode.OpenWhenDetectHuman or DetectorSwitchSensorMode.OpenWhenDetectAlien;

    public bool IsCloseSensor() => !IsOpenSensor();

    /// <summary>
    /// True for the powered moment only, not for the rest that follows it; the two methods below
    /// give the same answer.
    /// </summary>
    public bool HasDetectedCorrectType() => State == LogicDetectorSwitchSensorState.DetectedCorrectType;

    public bool DetectedCorrectType() => HasDetectedCorrectType();

    public bool IsDetectingCorrectType() => HasDetectedCorrectType();

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicDetectorSwitchSensorState.DetectedIncorrectType, LogicDetectorSwitchSensorState.DetectedCorrectType,
            LogicDetectorSwitchSensorState.Disconnected);
    }

    /// <summary>
    /// A wrong guest holds the sensor in DetectedIncorrectType until Judge says otherwise; even a
    /// right one then goes through Idle first and is taken up in a later update.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => UpdateIdle(),
        // Nobody should take a sensor's power; that was logged once, on entering.
        LogicState.Deactivated or LogicConnectableState.Disconnected => currentState,
        LogicDetectorSwitchSensorState.DetectedIncorrectType => Judge() == Verdict.Incorrect ? currentState : To(LogicState.Idle),
        LogicDetectorSwitchSensorState.DetectedCorrectType => UpdateCorrect(),
        LogicDetectorSwitchSensorState.Disconnected => GroupRests(isOpen: IsCloseSensor()) ? To(LogicState.Idle) : currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterWithoutPower("Connected", "BinaryRemote"); break;
            case LogicState.Deactivated: break;
            case LogicDetectorSwitchSensorState.DetectedIncorrectType: EnterIncorrect(); break;
            case LogicDetectorSwitchSensorState.DetectedCorrectType: EnterCorrect(); break;
            case LogicDetectorSwitchSensorState.Disconnected: EnterWithoutPower("Disconnected", "Disconnected"); break;
            default: LogUnknownState("[ LOGIC DETECTOR SWITCH SENSOR  ]", "ChangeState", newState.subState); break;
        }
    }

    /// <summary>
    /// Called on entering Idle, DetectedIncorrectType and Disconnected, so this sensor gives the
    /// group power in DetectedCorrectType alone.
    /// </summary>
    private void EnterWithoutPower(string body, string button)
    {
        foreach (var device in mDriven)
            device.PowerOff(true);
        Show(body, button);
    }

    /// <summary>
    /// An armed open sensor has nothing to do once the group is open, so it goes to rest; a close
    /// sensor does so once the group is closed. Guests are judged first, so a correct one still
    /// sets it off.
    /// </summary>
    private StatePair UpdateIdle() => Judge() switch
    {
        Verdict.Correct => To(LogicDetectorSwitchSensorState.DetectedCorrectType),
        Verdict.Incorrect => To(LogicDetectorSwitchSensorState.DetectedIncorrectType),
        _ => GroupRests(isOpen: IsOpenSensor()) ? To(LogicDetectorSwitchSensorState.Disconnected) : currentState,
    };

    private void EnterIncorrect()
    {
        mFxIncorrect?.Play();
        EnterWithoutPower("Incorrect", "Disconnected");
    }

    private void EnterCorrect()
    {
        // Every device gets its power before the first order goes out.
        foreach (var device in mDriven)
            device.PowerOn(true);
        mFxCorrect?.Play();
        mFxStartStop?.Play();
        mCurrentActiveAnimationTime = 0;
        foreach (var device in mDriven)
        {
            if (IsOpenSensor())
                device.ActivateFunction();
            else
                device.DeactivateFunction();
        }
        Show("Correct", "BinaryRemote");
    }

    private StatePair UpdateCorrect()
    {
        mCurrentActiveAnimationTime += Time.Delta;
        // With updates of 0.25 seconds and the default of 1, the sums 0.25, 0.5 and 0.75 stay here
        // and 1.0 goes on.
        if (mCurrentActiveAnimationTime < mActiveAnimationTime)
            return currentState;
        // It is the turn of those that do the opposite.
        foreach (var sensor in mSensors)
        {
            // Say A and B open and C closes: when A is done, C is armed and B rests. A itself
            // matches neither branch and rests through the state returned below.
            if (sensor.IsOpenSensor() != IsOpenSensor())
                sensor.Connect();
            else if (sensor != this)
                sensor.Disconnect();
        }
        return To(LogicDetectorSwitchSensorState.Disconnected);
    }

    /// <summary>The whole group stands that way, and nothing is about to change that.</summary>
    private bool GroupRests(bool isOpen)
    {
        if (mGameManager.IsResetLevelCutsceneFrames())
            return false;
        foreach (var device in mDriven)
        {
            // The flag alone is not enough: a closed door just told to open still has
            // mIsFunctionActivated false, and the pending activate signal gives it away.
            if (device.mIsFunctionActivated != isOpen || (isOpen ? device.mDeactivateSignalRecieved : device.mActivateSignalRecieved))
                return false;
        }
        foreach (var sensor in mSensors)
        {
            // A sensor with the same effect in its powered moment is still at work on the group.
            if (sensor.IsOpenSensor() == IsOpenSensor() && sensor.HasDetectedCorrectType())
                return false;
        }
        return true;
    }
}
