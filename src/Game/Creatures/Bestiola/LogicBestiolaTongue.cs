namespace NightShift.Game;

/// <summary>The far end of a tongue. Its <see cref="LogicBestiola"/> does all the moving.</summary>
public class LogicBestiolaTongue : LogicInGame;
