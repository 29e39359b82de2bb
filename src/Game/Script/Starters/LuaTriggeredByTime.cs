using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Starts a script some time after each reset.</summary>
public class LuaTriggeredByTime : LogicComponent
{
    public TextFile? code;

    /// <summary>Seconds.</summary>
    public float TimeToExecute;

    /// <summary>Starts it again and again, each time after as many seconds.</summary>
    public bool RepeatExecution;

    /// <summary>The script may belong to another level.</summary>
    public bool ignoreCutsceneLevelLimitation;

    private float mTimer;
    private bool mExecuted;

    public void InitializeLua()
    {
        if (code is null)
            ReportMissingCode();
        else
            LuaModule.GetInstance().ReadCode(code, ignoreCutsceneLevelLimitation);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mExecuted = false;
        mTimer = 0;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (!mExecuted || RepeatExecution)
            mTimer += Time.Delta;
        if (mTimer <= TimeToExecute)
            return currentState;
        mTimer = 0;
        mExecuted = true;
        if (code is null)
            ReportMissingCode();
        else
            LuaModule.GetInstance().StartExecutingLua(code.Name, this);
        return currentState;
    }

    private void ReportMissingCode() => Log.Error($"[ LUA TRIGGERED BY TIME ] : {Name}- {Transform.Position} - CODE IS NULL!");
}
