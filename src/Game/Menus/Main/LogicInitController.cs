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

    public override void Initialize()
    {
        base.Initialize();
        ResetTimer(mTimeToChangeLogo);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicInitControllerState.KellmoorLogo; state <= LogicInitControllerState.JustBeforeFinish; state++)
            validStates.Add(new StatePair(state, state));
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        switch (currentState.subState)
        {
            case LogicState.Idle:
                return To(LogicInitControllerState.JustBeforeFinish);
            case LogicInitControllerState.KellmoorLogo:
                return AfterTimer(LogicInitControllerState.ToPublisher);
            case LogicInitControllerState.ToPublisher:
                return AfterTimer(LogicInitControllerState.PublisherLogo);
            case LogicInitControllerState.PublisherLogo:
                return AfterTimer(LogicInitControllerState.ToFinish);
            case LogicInitControllerState.ToFinish:
                return AfterTimer(LogicInitControllerState.JustBeforeFinish);
            case LogicInitControllerState.JustBeforeFinish:
                return To(LogicInitControllerState.Finish);
            case LogicInitControllerState.ShowCenterScreen or LogicInitControllerState.ShowRemoveJoycons:
                return GameManager.IsTVMode && GameStateModule.GetInstance().IsSwitchState()
                    ? currentState
                    : To(LogicInitControllerState.Finish);
            case LogicInitControllerState.Finish:
                LoadNextScene();
                return Deactivated;
            default:
                return currentState;
        }
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.subState)
        {
            case LogicInitControllerState.ToPublisher:
                ResetTimer(mTimeToChangeLogo);
                break;
            case LogicInitControllerState.ShowCenterScreen:
                mGameManager.SetGameState(GameState.SwitchCenterCursor);
                break;
            case LogicInitControllerState.ShowRemoveJoycons:
                mGameManager.SetGameState(GameState.SwitchRemoveJoycons);
                break;
            case < LogicState.Idle or > LogicInitControllerState.JustBeforeFinish:
                Log.Error($"[ LOGIC INIT CONTROLLER ] : {Name} - ChangeState_Automatic() - Este estado no esta! - {newState.subState}");
                break;
        }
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
