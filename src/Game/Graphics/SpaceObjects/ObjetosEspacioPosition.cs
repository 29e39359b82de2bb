namespace NightShift.Game;

/// <summary>Above the ship or below it.</summary>
public enum ObjetosEspacioPosition { Encima, Debajo }
