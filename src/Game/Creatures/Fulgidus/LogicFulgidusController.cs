/*
 * Counts a beat that alternates between Normal and Shock, each lasting mTime, and flags the frames
 * in which a flicker is due. UpdateState stores the old time and then advances the clock;
 * LateUpdateComponent compares the two times with the marks, so it depends on the update having
 * run first. The flags hold until the next late update or state change. Idle only leads into
 * Normal.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A metronome with the beat of the electric creatures. They do not listen to it: each keeps its own time.</summary>
public class LogicFulgidusController : LogicInGame
{
    public sealed class LogicFulgidusControllerState : LogicState
    {
        public const int Normal = 3;
        public const int Shock = 4;
    }

    public LogicFulgidus[] mFulgidus = [];
    public FulgidusFlickerConfig FulgidusFlickerConfig = new();

    /// <summary>
    /// The clock before this frame's step, and so the start of the span in which marks are looked
    /// for.
    /// </summary>
    private float mLastTime;
    /// <summary>
    /// This and the marks below are starting values: they are passed by ref to the flicker
    /// settings, which can replace them.
    /// </summary>
    private float mTime = 2;
    private float mActualTime;
    private bool mNeedsIntermitente;
    private bool mNeedsBigIntermitente;
    private float[] _intermitenteTimeMarks = [0.5f, 2, 2.5f];
    private float _bigIntermitenteTimeMark = 4;

    protected override string LogPrefix => "[ LOGIC FULGIDUS CONTROLLER ]";

    public override void Initialize()
    {
        base.Initialize();
        mActualTime = 0;
        UpdateFlickeringConfiguration();
    }

    public void UpdateFlickeringConfiguration() =>
        FulgidusFlickerConfig.UpdateFlickeringConfiguration(ref mTime, ref _intermitenteTimeMarks, ref _bigIntermitenteTimeMark);

    public bool NeedsIntermitente() => mNeedsIntermitente;

    public bool NeedsBigIntermitente() => mNeedsBigIntermitente;

    /// <summary>Whether it is the turn of a creature with that phase.</summary>
    public bool GetShocking(bool aShockingPhase) => aShockingPhase == (State == LogicFulgidusControllerState.Normal);

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        // In other states the flags are left as they are; ChangeState has already cleared them.
        if (State is not (LogicFulgidusControllerState.Normal or LogicFulgidusControllerState.Shock))
            return;
        mNeedsIntermitente = FulgidusFlickerConfig.CrossesAny(_intermitenteTimeMarks, mLastTime, mActualTime);
        // The big flicker gives way when a short one falls into the same frame.
        mNeedsBigIntermitente = !mNeedsIntermitente && FulgidusFlickerConfig.Crosses(_bigIntermitenteTimeMark, mLastTime, mActualTime);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicFulgidusControllerState.Normal, LogicFulgidusControllerState.Shock);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Must come before CountTowards moves the clock, or the span would be empty and no mark
        // could lie inside it.
        mLastTime = mActualTime;
        return State switch
        {
            LogicState.Idle => To(LogicFulgidusControllerState.Normal),
            LogicFulgidusControllerState.Normal => CountTowards(LogicFulgidusControllerState.Shock),
            LogicFulgidusControllerState.Shock => CountTowards(LogicFulgidusControllerState.Normal),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        // A flicker flagged in the old state must not be seen in the new one.
        mNeedsIntermitente = mNeedsBigIntermitente = false;
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicFulgidusControllerState.Normal or LogicFulgidusControllerState.Shock: mActualTime = 0; break;
            case LogicState.Deactivated: break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>
    /// Adds the frame first, then compares. Time beyond the beat is not carried over: with a beat
    /// of 2, a count of 2.01 changes the state, and the next one starts from 0.
    /// </summary>
    private StatePair CountTowards(int next) => (mActualTime += Time.Delta) >= mTime ? To(next) : currentState;
}
