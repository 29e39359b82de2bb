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

    protected override void InitializeValidStates()
    {
        validStates.Add(Deactivated);
        validStates.Add(Idle);
        validStates.Add(new StatePair(LogicStateTriggerLoadLevel.NotWorking, LogicStateTriggerLoadLevel.NotWorking));
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (currentState.mainState != LogicState.Idle || !CheckCollisions())
            return currentState;
        mGameManager.LoadLevel(LevelToLoad, mLevelMode, mGameManager.LoadLevelFadeOutTimeFromGame);
        // The call is refused while the level resets or fades in: then the exit stays open and tries again.
        if (!mGameManager.IsLoadingLevel() || mGameManager.levelToLoad != LevelToLoad)
            return currentState;
        AudioManager.GetInstance().PlayFx("FxExit");
        return Deactivated;
    }
}
