namespace NightShift.Game;

/// <summary>The tab of the catalogue.</summary>
public class HudPauseDMAButton() : HudPausePageButton(GameState.PauseDMA, nameof(HudPauseLogrosButton));
