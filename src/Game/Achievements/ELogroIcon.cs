namespace NightShift.Game;

/// <summary>The kind of an achievement, which is also its icon. XML/logros gives the number.</summary>
public enum ELogroIcon
{
    ItemGame, AlienZone, Hard, KillAliens, SaveAliens, SaveWarlord, Special, ItemMusic, ItemFilm, ItemBook, ItemInfluencer,
}
