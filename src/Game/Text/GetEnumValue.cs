namespace NightShift.Game;

/// <summary>Enumeration members by their exact name. Numbers and other letter cases are no names here.</summary>
public static class GetEnumValue
{
    public static bool TryParse<T>(string? name, out T value) where T : struct, Enum
    {
        value = default;
        return name is not null && Members<T>.ByName.TryGetValue(name, out value);
    }

    private static class Members<T> where T : struct, Enum
    {
        internal static readonly Dictionary<string, T> ByName = Enum.GetNames<T>().ToDictionary(name => name, Enum.Parse<T>);
    }
}
