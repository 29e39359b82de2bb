using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The scene at the end of a level: a script for each achievement that is new, then all of them go into the profile.
/// There is one for the whole run, which scripts know as "LogroCutscene".
/// </summary>
public class LogicLogroCutscene : LogicInGame
{
    public class LogicLogroCutsceneState : LogicState
    {
        public const int Active = 2;
        public const int ShowLogro1 = 3;
        public const int ShowLogro2 = 4;
        public const int ShowLogro3 = 5;
        public const int Finish = 6;
    }

    private const string NoText = "!";

    private LogrosModule mLogrosModule = null!;
    private LuaModule mLuaModule = null!;
    private string mCurrentLevelName = "";
    private List<string> mLogros = [];

    /// <summary>One for each of <see cref="mLogros"/>.</summary>
    private List<TextFile?> mCutsceneLua = [];

    protected override string LogPrefix => "[ LOGIC Logro Cutscene ]";

    private bool IsShowing => State is >= LogicLogroCutsceneState.ShowLogro1 and <= LogicLogroCutsceneState.ShowLogro3;

    private string ShownId => mLogros[IndexOf(State)];

    public override void Initialize()
    {
        base.Initialize();
        mLogrosModule = LogrosModule.GetInstance();
        mLuaModule = LuaModule.GetInstance();
        Init();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicLogroCutsceneState.Active, LogicLogroCutsceneState.ShowLogro1, LogicLogroCutsceneState.ShowLogro2,
            LogicLogroCutsceneState.ShowLogro3, LogicLogroCutsceneState.Finish);
    }

    /// <summary>At the start of each level, before its scripts are read.</summary>
    public void Init()
    {
        mCurrentLevelName = mGameManager.mCurrentLevelName;
        mLogros = mLogrosModule.GetLevelLogrosIDs(mCurrentLevelName);
        LoadCutscenes();
    }

    public virtual void InitializeLua()
    {
        foreach (var script in mCutsceneLua.OfType<TextFile>())
            mLuaModule.ReadCode(script, ignoreCutsceneLevelLimitation: true);
    }

    public void Activate()
    {
        // A level may end without an exit.
        mGameManager.WinLevel();
        if (mLogros.Count > 0)
            SetNewState(To(LogicLogroCutsceneState.Active));
    }

    public bool HasFinished() => State == LogicLogroCutsceneState.Finish || mLogros.Count == 0;

    public string GetActualLogroTitle() => IsShowing ? mLogrosModule.GetTextLogro(mCurrentLevelName, ShownId) : NoText;

    public string GetActualLogroDescription() => IsShowing ? mLogrosModule.GetDescriptionLogro(mCurrentLevelName, ShownId) : NoText;

    public ELogroIcon GetActualLogroIcon() =>
        IsShowing ? Enum.Parse<ELogroIcon>(mLogrosModule.GetIconLogro(mCurrentLevelName, ShownId)) : ELogroIcon.AlienZone;

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        _ when IsShowing => UpdateShowLogro(),
        <= LogicLogroCutsceneState.Finish => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicState.Deactivated: break;
            case LogicLogroCutsceneState.Active: SetNewState(To(LogicLogroCutsceneState.ShowLogro1)); break;
            case <= LogicLogroCutsceneState.ShowLogro3: EnterShowLogro(newState.mainState); break;
            case LogicLogroCutsceneState.Finish: mLogrosModule.SaveLogros(); break;
            default: LogUnknownState("[ LOGIC Logro Cutscene  ]", "ChangeState", newState.mainState); break;
        }
    }

    private void EnterShowLogro(int state)
    {
        var index = IndexOf(state);
        if (mLogrosModule.IsLogroJustUnlocked(mCurrentLevelName, mLogros[index]) && mCutsceneLua[index] is { } script)
        {
            mLuaModule.SetLogroToUnlock(mLogros[index]);
            mLuaModule.StartExecutingLua(script.Name, this);
        }
        else if (state != LogicLogroCutsceneState.ShowLogro3)
            SetNewState(After(state));
    }

    private StatePair UpdateShowLogro() =>
        mCutsceneLua[IndexOf(State)] is { } script && !mLuaModule.HasFinishedCutscene(script.Name) ? currentState : After(State);

    private StatePair After(int state) => To(IndexOf(state) + 1 < mCutsceneLua.Count ? state + 1 : LogicLogroCutsceneState.Finish);

    private static int IndexOf(int state) => state - LogicLogroCutsceneState.ShowLogro1;

    private void LoadCutscenes()
    {
        var generic = TextFile.Load("scripts/Logro-Generic_LUA.txt");
        mCutsceneLua = mLogros.ConvertAll(id => TextFile.Load($"scripts/Logro-{mCurrentLevelName}_{id}_LUA.txt") ?? generic);
    }
}
