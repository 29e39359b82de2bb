using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Times the logos at the start and goes on to the choice of the language or to the menu.</summary>
public class LogicInitController : LogicComponent
{
    public class LogicInitControllerState : LogicState
    {
        public const int KellmoorLogo = 2;
        public const int ToPublisher = 3;
        public const int PublisherLogo = 4;
        public const int ToFinish = 5;
        public const int Finish = 6;
        public const int ShowCenterScreen = 7;
        public const int ShowRemoveJoycons = 8;
        public const int JustBeforeFinish = 9;
    }

    /// <summary>Seconds that each logo stays.</summary>
    public float mTimeToChangeLogo = 4;

    private float mTimerTotal;
    private float mTimer;

    protected override string LogPrefix => "[ LOGIC INIT CONTROLLER ]";

    public override void Initialize()
    {
        base.Initialize();
        ResetTimer(mTimeToChangeLogo);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicInitControllerState.KellmoorLogo; state <= LogicInitControllerState.JustBeforeFinish; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        LogicState.Idle => To(LogicInitControllerState.JustBeforeFinish),
        LogicInitControllerState.KellmoorLogo => AfterTimer(LogicInitControllerState.ToPublisher),
        LogicInitControllerState.ToPublisher => AfterTimer(LogicInitControllerState.PublisherLogo),
        LogicInitControllerState.PublisherLogo => AfterTimer(LogicInitControllerState.ToFinish),
        LogicInitControllerState.ToFinish => AfterTimer(LogicInitControllerState.JustBeforeFinish),
        LogicInitControllerState.JustBeforeFinish => To(LogicInitControllerState.Finish),
        LogicInitControllerState.ShowCenterScreen or LogicInitControllerState.ShowRemoveJoycons => UpdateNotice(),
        LogicInitControllerState.Finish => UpdateFinish(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.subState)
        {
            case LogicInitControllerState.ToPublisher: ResetTimer(mTimeToChangeLogo); break;
            case LogicInitControllerState.ShowCenterScreen: mGameManager.SetGameState(GameState.SwitchCenterCursor); break;
            case LogicInitControllerState.ShowRemoveJoycons: mGameManager.SetGameState(GameState.SwitchRemoveJoycons); break;
            case < LogicState.Idle or > LogicInitControllerState.JustBeforeFinish: UnknownState(newState); break;
        }
    }

    private StatePair UpdateNotice() =>
        GameManager.IsTVMode && GameStateModule.GetInstance().IsSwitchState() ? currentState : To(LogicInitControllerState.Finish);

    private StatePair UpdateFinish()
    {
        LoadNextScene();
        return Deactivated;
    }

    private StatePair AfterTimer(int next) => TickTimer() ? To(next) : currentState;

    private bool TickTimer()
    {
        mTimer += Time.Delta;
        return mTimerTotal <= mTimer;
    }

    private void ResetTimer(float aTotalTime)
    {
        mTimerTotal = aTotalTime;
        mTimer = 0;
    }

    private void LoadNextScene()
    {
        var hasLanguage = DataSaveManager.GetInstance().GetHasLanguage();
        if (!hasLanguage)
            TextModule.GetInstance().SetSelectedLanguage(TextModule.GetInstance().GetSelectedLanguage());
        mGameManager.LoadLevel(hasLanguage ? "Menu" : "InitLanguage", LevelMode.REGULAR, 0);
    }
}
