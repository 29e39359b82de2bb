namespace NightShift.Game;

/// <summary>What a tile is made of. <see cref="SpecialTileOptions"/> refines it.</summary>
public enum ETileInformation
{
    WALKABLE,
    WALL,
    SKY,
    DOWN_STAIRS,
    UP_STAIRS,
    HOLE,
    PUSHABLE_LOCK,
    NULL,
}
