using System.Collections;
using System.Reflection;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>All that a reset has to put back, as lines that can be compared and read.</summary>
internal static class LevelSnapshot
{
    private static readonly FieldInfo[] sRegistries =
    [
        .. typeof(LogicInGame).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(LogicInGame)) && !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static field => field.FieldType.GenericTypeArguments.Any(static held =>
                held == typeof(Tile) || held.IsAssignableTo(typeof(LogicInGame)))),
    ];

    public static List<string> Take() => [.. Things(), .. Tiles(), .. Registries()];

    // Pooled things have no name of their own, so equal ones are counted.
    private static IEnumerable<string> Things() => World.FindAll<LogicInGame>()
        .Where(static thing => thing.IsEnabled() && thing.GetCurrentState().mainState != LogicComponent.LogicState.Deactivated)
        .CountBy(static thing => $"{thing.Name} at {Report.Of(thing.GetCurrentTile())} in state {Report.StateOf(thing)}")
        .Select(static same => $"{same.Value} x {same.Key}");

    private static IEnumerable<string> Tiles()
    {
        var grid = TilemapModule.GetInstance();
        for (var y = 0; grid.GetTileAndCheckPosition(grid.GetTileMapGame(), new TilePos(0, y)) is not null; y++)
        {
            for (var x = 0; grid.GetTileAndCheckPosition(grid.GetTileMapGame(), new TilePos(x, y)) is { } tile; x++)
            {
                yield return $"tile {x},{y}: {tile.GetTileInformation()}, {tile.GetSpecialTileOptions()}, walkable {tile.mIsWalkableNormal}, " +
                    $"void {tile.IsVoid(false)}, flooded {tile.IsFlooded(false)}, stream {tile.HaveWaterTongue()}";
            }
        }
    }

    private static IEnumerable<string> Registries() => sRegistries
        .Select(static field => (field, Held: field.GetValue(null) as IEnumerable))
        .Select(static registry => $"{registry.field.DeclaringType!.Name}.{registry.field.Name} holds {registry.Held?.Cast<object>().Count() ?? 0}");
}
