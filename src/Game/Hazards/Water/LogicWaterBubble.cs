/*
 * Offers a shared list, a pool and calls for bubbles; CreateWaterBubble returns null, so a caller
 * must allow for having none.
 */
namespace NightShift.Game;

/// <summary>A bubble around someone under water.</summary>
[Placeholder]
public partial class LogicWaterBubble : LogicInGame
{
    public static readonly List<LogicWaterBubble> sWaterBubbleInstances = [];
    public static ObjectPool? sWaterBubblePool;

    public static LogicWaterBubble? CreateWaterBubble(LogicInGame aLogicInGame) => null;

    public void UnFollow(LogicInGame aLogicInGame) { }
}
