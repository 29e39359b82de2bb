namespace NightShift.Game;

/// <summary>What the HUD, the input and the scripts can ask of the whole game.</summary>
public enum EGameAction
{
    ControlDisable, ControlEnable, SkipCutscene, Pause, Unpause, ResetLevel, ResetLevelFromPause,
    ResetLevelToInitialPosition, ESC,
}
