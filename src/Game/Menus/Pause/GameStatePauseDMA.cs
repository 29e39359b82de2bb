namespace NightShift.Game;

/// <summary>The page of the pause window that holds the catalogue.</summary>
[Placeholder]
public class GameStatePauseDMA : GameStateClass;
