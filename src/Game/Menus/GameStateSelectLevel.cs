namespace NightShift.Game;

/// <summary>The screen on which a level is chosen.</summary>
public partial class GameStateSelectLevel : GameStateClass
{
}
