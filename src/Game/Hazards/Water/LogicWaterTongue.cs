/*
 * Keeps the shared table and pool of streams and answers questions about them with fixed values: a
 * stream has ended and finished, and a tile is free and the last. Only the speed is looked up,
 * from the GameManager.
 */
namespace NightShift.Game;

/// <summary>A stream of water that drags things along.</summary>
[Placeholder]
public partial class LogicWaterTongue : LogicInGame
{
    public static readonly TileTable<LogicWaterTongue> sWaterTongueInstances = [];
    public static ObjectPool? sWaterTonguePool;

    public static float GetSpeed() => GameManager.GetInstance().GetWaterTongueSpeed();

    public void AddPathFromWaterTongueStartingAtTile(LogicInGame aLogicInGame, Tile? aTile, KM_Path aPath) { }

    public bool HasEnded() => true;

    public bool HasFinish() => true;

    public bool IsTileFree(Tile aTile, LogicInGame aLogicInGame) => true;

    public bool IsLastTile(Tile aTile) => true;
}
