using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The way out: whoever it accepts takes the game to another level.</summary>
public class LogicTriggerLoadLevel : LogicTrigger
{
    public class LogicStateTriggerLoadLevel : LogicState
    {
        public const int NotWorking = 2;
    }

    /// <summary>Name of the scene.</summary>
    public string LevelToLoad = "";

    public LevelMode mLevelMode;

    /// <summary>Remembered for good once somebody left the level: after the last one there is no next level to tell.</summary>
    public static string GetExitEvent(string level) => $"Left {level}";

    protected override void InitializeValidStates() =>
        AddStates(LogicState.Deactivated, LogicState.Idle, LogicStateTriggerLoadLevel.NotWorking);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (State != LogicState.Idle || !CheckCollisions())
            return currentState;
        mGameManager.LoadLevel(LevelToLoad, mLevelMode, mGameManager.LoadLevelFadeOutTimeFromGame);
        // The call is refused while the level resets or fades in: then the exit stays open and tries again.
        if (!mGameManager.IsLoadingLevel() || mGameManager.levelToLoad != LevelToLoad)
            return currentState;
        AudioManager.GetInstance().PlayFx("FxExit");
        mGameManager.SetPersistentEventHappened(GetExitEvent(Scenes.ActiveName));
        // Once is enough; deactivated, its light and its sign would go out.
        return To(LogicStateTriggerLoadLevel.NotWorking);
    }
}
