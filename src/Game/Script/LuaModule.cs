using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Runs the scripts of a level.</summary>
public partial class LuaModule
{
    private static LuaModule? mInstance;

    public static LuaModule GetInstance() => mInstance ??= new LuaModule();

    public static readonly Dictionary<string, string> sLuaCutscenesNames = [];

    public List<string> mResourcesPreloadedFromThisLevel = [];
    public bool mChapterTitleActive;
    public bool mForceHideVavoveOutOfScreen;
    public bool mIgnorePause;
    public bool mSkipUntilVideoEnd;

    public void Initialize() { }

    /// <summary>Steps 112 to 130 of the loading.</summary>
    public void OnStartLevel() => GameManager.GetInstance().mManagerController.LoadingInstruction = 130;

    public void UpdateLua() { }

    public void UpdateResolution() { }

    public void PreResetLevel() { }

    public void PostResetLevel() { }

    public void ResetLevelToInitialState() { }

    public void OnEndLevel() { }

    public int StartExecutingLua(string aLuaToExecute, LogicComponent? aOwner)
    {
        Log.Warning("[ LUA MODULE ] : This LUA doesn't exists!!! - Please add it to the LUAPreloader - " + aLuaToExecute);
        return -1;
    }

    public void NextUpdateIsForced() { }

    public List<string> ReadCodeByAnotherCode(TextFile codeToRead) => [];

    public void CancelSkipVideoTime() { }

    public void CancelSkipVideo() { }

    public void CancelSkipUntilVideoEnd() { }

    public void EndHidePause() { }

    public void EndScreenBlack() => GameManager.GetInstance().EndScreenBlack();

    public bool IsSpeaking(string aCharacter) => false;

    public void OnSwitchModeChange() { }

    public void SaveCountdown() { }

    public void SetNoCara() { }

    public void SkipText() { }

    public void ReadCode(TextFile codeToRead, bool ignoreCutsceneLevelLimitation) { }

    public Dictionary<string, object> mLuaCodes = [];

    public bool mSkipButtonHiddenEvenIfTouched;
}
