namespace NightShift.Game;

/// <summary>How the facing of an object gets into the name of its animation.</summary>
public enum SpriteNamesOrientationMode
{
    None,
    UpDownLeftRight,
    XY,
    XUpDown,
    NoInfixButOrientate,
    XUpDownAndTurns180,
    XUpDownAndTurns90,
    XUpDownAndTurns90R,
}
