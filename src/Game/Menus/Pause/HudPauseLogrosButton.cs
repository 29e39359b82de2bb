namespace NightShift.Game;

/// <summary>The tab of the level's achievements.</summary>
public class HudPauseLogrosButton() : HudPausePageButton(GameState.PauseLogros, nameof(HudPauseDMAButton));
