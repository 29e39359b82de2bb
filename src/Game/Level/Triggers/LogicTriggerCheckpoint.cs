using NightShift.Engine;

namespace NightShift.Game;

/// <summary>From here on the level restarts here.</summary>
public class LogicTriggerCheckpoint : LogicTrigger
{
    /// <summary>Script that runs after each reset to this checkpoint.</summary>
    public TextFile? LuaToExecuteWhenReset;

    /// <summary>Game event that reaching it raises.</summary>
    public string EventName = "CHECKPOINT1";

    /// <summary>The script may belong to another level.</summary>
    public bool ignoreCutsceneLevelLimitation;

    /// <summary>Where the lift brings the intern from; without it, from where the intern faces.</summary>
    public Orientation8 mResetElevatorOrientation = Orientation8.Default;

    /// <summary>Off for a volume that only raises its event.</summary>
    public bool mChangeLevelStartPosition = true;

    /// <summary>Counts again each time the intern comes back.</summary>
    public bool CanSaveMultipleTimes;

    private bool mHasBeenActivated;
    private Node? mNode;

    public override void Initialize()
    {
        base.Initialize();
        mNode = GetComponentInChildren<Node>(includeInactive: true);
    }

    /// <summary>The other version of a level starts at its beginning, and he passes here again.</summary>
    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mHasBeenActivated = false;
    }

    /// <summary>Hands its script over to be compiled, while the level loads.</summary>
    public virtual void InitializeLua()
    {
        if (LuaToExecuteWhenReset is not null)
            LuaModule.GetInstance().ReadCode(LuaToExecuteWhenReset, ignoreCutsceneLevelLimitation);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        // A death leaves it idle.
        LogicState.Idle or LogicTriggerState.Activated when mHasBeenActivated => UpdatePassed(),
        LogicState.Idle when CheckCollisions() => To(LogicTriggerState.Activated),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (newState.mainState == LogicTriggerState.Activated)
            EnterActivated();
    }

    private void EnterActivated()
    {
        mHasBeenActivated = true;
        if (mChangeLevelStartPosition && mNode != null)
        {
            mGameManager.SetCheckpoint(mNode, LuaToExecuteWhenReset?.Name ?? "");
            ChooseElevator();
        }
        mGameManager.SetGameEventHappened(EventName);
    }

    private StatePair UpdatePassed()
    {
        if (!CanSaveMultipleTimes || CheckCollisions())
            return currentState;
        mHasBeenActivated = false;
        return To(LogicState.Idle);
    }

    private void ChooseElevator()
    {
        switch (mResetElevatorOrientation)
        {
            case Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft:
                mGameManager.CheckpointElevatorUp();
                break;
            case Orientation8.Right:
                mGameManager.CheckpointElevatorRight();
                break;
            case Orientation8.Down or Orientation8.DownRight or Orientation8.DownLeft:
                mGameManager.CheckpointElevatorDown();
                break;
            case Orientation8.Left:
                mGameManager.CheckpointElevatorLeft();
                break;
        }
    }
}
