using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Starts a script when the intern is inside, if enough time, deaths or events have passed.</summary>
public class LuaTrigger : LogicTrigger
{
    public class LuaTriggerState : LogicTriggerState
    {
        public const int NotWorking = 3;
    }

    private const int NoScript = -1;

    /// <summary>A reset decides anew whether it may start its script; otherwise it always may after a reset.</summary>
    public bool StartEnabled = true;

    /// <summary>Off: the script ends when the intern leaves.</summary>
    public bool DontStopCutsceneByExitingTrigger = true;

    /// <summary>While the script holds control, the level and all other scripts stand still.</summary>
    public bool HoldsLevel;

    /// <summary>Starts it anew each time the intern comes in.</summary>
    public bool RepeatExecution;

    public TextFile? LuaToExecuteAtEnter;

    /// <summary>The scripts may belong to another level.</summary>
    public bool ignoreCutsceneLevelLimitation;

    /// <summary>Scripts that the first one starts.</summary>
    public TextFile[] OtherLuasNeeded = [];

    /// <summary>Seconds since the last reset before it may start.</summary>
    public float MinTimeToExecute;

    /// <summary>Seconds since the intern first came in during this life.</summary>
    public float MinTimeAfterTriggerToExecute;

    /// <summary>Both clocks start again at each reset.</summary>
    public bool ResetTimeWhenResetLevel;

    /// <summary>Deaths before it may start.</summary>
    public int TotalDeathsToExecute;

    /// <summary>Deaths in lives in which the intern came in.</summary>
    public int TotalDeathsAfterActivationToExecute;

    /// <summary>Deaths before it may start a second time.</summary>
    public int DeathsToWaitAfterExecutedOnce;

    /// <summary>The whole level counts as inside.</summary>
    public bool ExecuteInAllScene;

    private LuaModule mLuaModule = null!;
    private int mCodeID = NoScript;
    private bool mExecuted;
    private bool mRestartWhenResetLevel = true;
    private float mTotalTime;
    private float mTotalTimeAfterTrigger;
    private int mTotalDeaths = -1;
    private int mTotalDeathsAfterActivation;
    private int mDeathsToWaitAfterExecutedOnce;
    private bool mHasActivateTriggerThisReset;

    public override void Initialize()
    {
        base.Initialize();
        mLuaModule = LuaModule.GetInstance();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LuaTriggerState.NotWorking);
    }

    public void InitializeLua()
    {
        Read(LuaToExecuteAtEnter);
        foreach (var script in OtherLuasNeeded)
            Read(script);

        void Read(TextFile? script)
        {
            if (script is not null)
                LuaModule.GetInstance().ReadCode(script, ignoreCutsceneLevelLimitation);
        }
    }

    public bool IsExecuted() => mExecuted;

    /// <summary>It may start its script again.</summary>
    public void ResetExecution() => mExecuted = false;

    public void ProcessActivatorMode(LuaTriggerActivatorMode aMode)
    {
        switch (aMode)
        {
            case LuaTriggerActivatorMode.DO_NOT_RESTART_LUA_WHEN_RESET or LuaTriggerActivatorMode.RESTART_LUA_WHEN_RESET:
                mRestartWhenResetLevel = aMode == LuaTriggerActivatorMode.RESTART_LUA_WHEN_RESET;
                break;
            default:
                mExecuted = aMode == LuaTriggerActivatorMode.DEACTIVATE_LUA;
                break;
        }
    }

    /// <summary>Starts the script now, whatever it would have to wait for.</summary>
    public void CheckExecuteLUA()
    {
        mExecuted = true;
        mDeathsToWaitAfterExecutedOnce = DeathsToWaitAfterExecutedOnce;
        if (LuaToExecuteAtEnter is { } script && mLuaModule.HasFinishedCutscene(script.Name))
            mCodeID = mLuaModule.StartExecutingLua(script.Name, this);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mExecuted = mHasActivateTriggerThisReset = false;
        mRestartWhenResetLevel = true;
        mCodeID = NoScript;
        mTotalTime = mTotalTimeAfterTrigger = 0;
        mTotalDeaths = -1;
        mTotalDeathsAfterActivation = mDeathsToWaitAfterExecutedOnce = 0;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mExecuted = StartEnabled && !mRestartWhenResetLevel;
        if (ResetTimeWhenResetLevel)
            mTotalTime = mTotalTimeAfterTrigger = 0;
        if (TotalDeathsToExecute == 0)
            mTotalDeaths = 0;
        else if (TotalDeathsToExecute > 0 && HasNeededEvent())
            mTotalDeaths++;
        if (mHasActivateTriggerThisReset)
            mTotalDeathsAfterActivation++;
        if (mDeathsToWaitAfterExecutedOnce > 0)
            mDeathsToWaitAfterExecutedOnce--;
        mHasActivateTriggerThisReset = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (!ExecuteInAllScene || mExecuted)
            return;
        mHasActivateTriggerThisReset = true;
        if ((DeactivateIfGameEvent.Length > 0 && mGameManager.GameEventHappened(DeactivateIfGameEvent)) || !MayExecute())
            return;
        CheckExecuteLUA();
        mLuaModule.UpdateLua();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (State == LogicState.Deactivated)
            return DeactivateIfGameEvent.Length > 0 && !mGameManager.GameEventHappened(DeactivateIfGameEvent)
                ? To(LogicState.Idle)
                : currentState;
        if (State == LogicState.Idle)
            Watch();
        return currentState;
    }

    private void Watch()
    {
        mTotalTime += Time.Delta;
        if (mHasActivateTriggerThisReset)
            mTotalTimeAfterTrigger += Time.Delta;
        var isInside = CheckCollisions();
        if (!mExecuted && (isInside || ExecuteInAllScene) && HasNeededEvent())
        {
            mHasActivateTriggerThisReset = true;
            if (MayExecute())
                CheckExecuteLUA();
        }
        if (mCodeID == NoScript || isInside)
            return;
        if (!DontStopCutsceneByExitingTrigger)
            mLuaModule.StopExecutingLua(mCodeID);
        if (RepeatExecution && !ExecuteInAllScene)
            mExecuted = false;
    }

    private bool HasNeededEvent() => OnlyActivateIfGameEvent.Length == 0 || mGameManager.GameEventHappened(OnlyActivateIfGameEvent);

    private bool MayExecute() => HasNeededEvent() && mTotalTime >= MinTimeToExecute &&
        mTotalTimeAfterTrigger >= MinTimeAfterTriggerToExecute && mTotalDeaths >= TotalDeathsToExecute &&
        mTotalDeathsAfterActivation >= TotalDeathsAfterActivationToExecute && mDeathsToWaitAfterExecutedOnce == 0;
}
