namespace NightShift.Game;

/// <summary>A screen or mode of the game. Content files name them.</summary>
public enum GameState
{
    Playing, MainMenu, Settings, SelectLevel, NotUsed, PauseLogros, Cutscene, InitLogos, InitLanguage, SelectProfile,
    Options, OptionsGraphics, OptionsLanguage, PauseDMA, Confirmation, None, Reset, ParvusSplasherMinigame,
    OptionsSound, OptionsControl, SwitchCenterCursor, SwitchControlHandheld, SwitchControlTV, SwitchRemoveJoycons,
    SwitchControlProController, SkipVideo,
}
