using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Brings the scripts of a level along and starts one of them when the level begins; not again after a death.</summary>
public class LuaLoader : LogicComponent
{
    /// <summary>All scripts that the level needs and that no trigger brings.</summary>
    public TextFile[] LuasToLoad = [];

    /// <summary>The one that starts; it has to be among those.</summary>
    public TextFile? LuaToExecute;

    /// <summary>With IsDLC this one starts instead, if there is one.</summary>
    public TextFile? LuaToExecuteOnlyIfDLC;

    private LuaModule mLuaModule = null!;
    private bool mHasExecuted;

    public override void Initialize()
    {
        base.Initialize();
        mHasExecuted = false;
        mLuaModule = LuaModule.GetInstance();
    }

    public void InitializeLua()
    {
        foreach (var script in LuasToLoad)
        {
            if (script is not null)
                LuaModule.GetInstance().ReadCode(script, true);
        }
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mHasExecuted || mGameManager.IsResetLevelCutsceneFrames())
            return;
        mHasExecuted = true;
        if (((GameManager.IsDLC ? LuaToExecuteOnlyIfDLC : null) ?? LuaToExecute) is { } script)
            mLuaModule.StartExecutingLua(script.Name, this);
    }
}
