using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Base of everything that behaves: a state machine, stepped once a frame, that also owns all game components
/// on its object and below. See LogicComponent.Parts.cs for what it passes on to them.
/// </summary>
public abstract partial class LogicComponent : BasicComponent
{
    /// <summary>The states all logic shares; each class numbers its own from 2 on.</summary>
    public class LogicState
    {
        public const int Idle = 0;
        public const int Deactivated = 1;

        protected LogicState() { }
    }

    protected static readonly StatePair Deactivated = new(LogicState.Deactivated, LogicState.Deactivated);

    /// <summary>First number of the state it starts in after every reset.</summary>
    public int initialMainState;

    /// <summary>Second number of that state.</summary>
    public int initialSubState;

    /// <summary>Stays off after a reset until something enables it.</summary>
    public bool mStartsDeactivated;

    protected StatePair currentState;

    /// <summary>
    /// The states that the class knows, listed for its readers. No change is tested against them: what comes in by a scene or a
    /// script and is not known is reported by <see cref="UnknownState()"/>.
    /// </summary>
    protected List<StatePair> validStates = [];

    /// <summary>The state being entered. <see cref="ChangeState"/> may put another one here to end up in that.</summary>
    protected StatePair mNewStateToSet;

    /// <summary>The number of the current state.</summary>
    protected int State => currentState.mainState;

    /// <summary>Its second number: buttons and screen effects stay idle in the first and count here.</summary>
    protected int SubState => currentState.subState;

    /// <summary>Opens this class's lines in the log.</summary>
    protected virtual string LogPrefix => $"[ {GetType().Name} ]";

    public override void Initialize()
    {
        base.Initialize();
        InitializeComponentsLists();
        validStates = [];
        InitializeValidStates();
        currentState = Deactivated;
    }

    public override void SetManager() => mComponentManager = LogicManager.GetInstance();

    public override void UpdateComponent()
    {
        var hasToForceNewState = false;
        var wanted = UpdateState(ref hasToForceNewState);
        if (hasToForceNewState || wanted != currentState)
            SetNewState(wanted);
    }

    public override void Enable()
    {
        base.Enable();
        ActivateComponents();
        currentState = new StatePair(initialMainState, initialSubState);
        if (initialMainState == LogicState.Deactivated)
            Disable();
        else
            ChangeState(currentState);
    }

    public override void Disable()
    {
        base.Disable();
        DeactivateComponents();
        currentState = Deactivated;
        ChangeState(Deactivated);
    }

    /// <summary>Enters a state; the state being left is still the current one while <see cref="ChangeState"/> runs.</summary>
    public void SetNewState(StatePair aNewState)
    {
        if (aNewState.mainState == LogicState.Deactivated)
        {
            Disable();
            return;
        }
        mNewStateToSet = aNewState;
        ChangeState(aNewState);
        currentState = mNewStateToSet;
    }

    public StatePair GetCurrentState() => currentState;

    public void SetStartsDeactivated(bool aStartsDeactivated) => mStartsDeactivated = aStartsDeactivated;

    public virtual void EnableAndSetInitialLogicState()
    {
        CallEnableAndChildrenComponents();
        if (mStartsDeactivated)
            Disable();
    }

    /// <summary>Subclasses call this first and then add their own states.</summary>
    protected virtual void InitializeValidStates() => AddStates(LogicState.Deactivated, LogicState.Idle);

    protected void AddStates(params ReadOnlySpan<int> states)
    {
        foreach (var state in states)
            validStates.Add(To(state));
    }

    protected void AddSubStates(params ReadOnlySpan<int> states)
    {
        foreach (var state in states)
            validStates.Add(ToSub(state));
    }

    protected static StatePair To(int state) => new(state);

    protected static StatePair ToSub(int state) => new(LogicState.Idle, state);

    /// <summary>The last case of <see cref="UpdateState"/>: says so, and stays.</summary>
    protected StatePair UnknownState()
    {
        LogUnknownState(LogPrefix, "UpdateState", SubState);
        return currentState;
    }

    /// <summary>The last case of <see cref="ChangeState"/>.</summary>
    protected void UnknownState(StatePair entered) => LogUnknownState(LogPrefix, "ChangeState", entered.subState);

    /// <summary>For the classes whose line differs from the usual one.</summary>
    protected void LogUnknownState(string prefix, string method, int state) =>
        Log.Warning($"{prefix} : {Name} - {method}_Automatic() - Este estado no esta! - {state}");

    protected virtual void ActivateComponents() => Owner.SetActive(true);

    protected virtual void DeactivateComponents() => Owner.SetActive(false);

    protected virtual void UpdateOnSuspendedComponent() { }

    /// <summary>Answers the state to be in. With the flag set, the answered state is entered even if it is the current one.</summary>
    protected virtual StatePair UpdateState(ref bool rHasToForceNewState) => currentState;

    protected virtual void ChangeState(StatePair newState) { }
}
