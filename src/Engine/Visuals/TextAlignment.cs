/*
 * Gives line alignment as 0, 1 or 2, which layout uses as a factor.
 */
namespace NightShift.Engine;

public enum TextAlignment { Left, Center, Right }
