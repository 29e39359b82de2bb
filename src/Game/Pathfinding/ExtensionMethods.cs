namespace NightShift.Game;

/// <summary>Small tests that read well where patrols choose their way.</summary>
public static class ExtensionMethods
{
    public static bool AreFlooded(this IEnumerable<Tile> tiles) => tiles.All(static t => t.IsFlooded(true));

    public static bool HasAnyValue(this bool[] array, bool valueExpected) => array.Contains(valueExpected);

    public static bool HasMoreThanOneValue(this bool[] array, bool valueExpected) => array.AsSpan().Count(valueExpected) > 1;

    /// <summary>Where the value stands in the array.</summary>
    public static int[] ToIndexArrayWithValue(this bool[] array, bool expectedValue) =>
        [.. Enumerable.Range(0, array.Length).Where(i => array[i] == expectedValue)];

    public static T[] RemoveNulls<T>(this T?[] array) where T : class => [.. array.OfType<T>()];
}
