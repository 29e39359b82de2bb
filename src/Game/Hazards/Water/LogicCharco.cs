/*
 * Keeps the table and pool of puddles; creating one gives null and starting one does nothing, so
 * callers have to accept null.
 */
namespace NightShift.Game;

/// <summary>A puddle.</summary>
[Placeholder]
public partial class LogicCharco : LogicInGame
{
    public static readonly TileTable<LogicCharco> sCharcoInstances = [];
    public static ObjectPool? sCharcoPool;

    public static bool CharcoInTile(Tile aTile) => sCharcoInstances.TryGetValue(aTile, out var charco) && charco.IsEnabled();

    public static LogicCharco? CreateNewCharco(Tile aTile) => null;

    public void StartCharco() { }
}
