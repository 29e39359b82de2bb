/*
 * Turns a line of a proof into a Sentence that is ready to run. The table of entries is built
 * once, by reflection over the public static methods of this assembly that carry a WordAttribute,
 * and its order decides which word wins. ReadDeed and ReadCondition both go through Read, which
 * takes the first entry whose shape fits and whose names Find can resolve. Names are looked up in
 * the running game at that moment, so a line should be read only when its things exist.
 */
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>All words of the proofs, and how a line finds its word and its things.</summary>
public static class Vocabulary
{
    /// <summary>
    /// Types leaves out the Stage, so its items pair with the gaps of the pattern: "{} counts {}"
    /// has LogicConnectable and int.
    /// </summary>
    private sealed record Entry(WordAttribute Word, MethodInfo Method, Regex Shape, Type[] Types);

    // Where several fit, the one with more fixed words wins, then the one for the narrower kind of thing.
    private static readonly Entry[] sEntries =
    [
        .. typeof(Vocabulary).Assembly.GetTypes()
            .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public))
            .SelectMany(static method => method.GetCustomAttributes<WordAttribute>().Select(word => Enter(word, method)))
            .OrderByDescending(static entry => entry.Word.Pattern.Replace("{}", "").Length)
            .ThenByDescending(static entry => entry.Types.Sum(DepthOf)),
    ];

    public static IEnumerable<WordAttribute> Words => sEntries.Select(static entry => entry.Word);

    public static Sentence ReadDeed(Stage stage, string text) => Read(stage, text, isDeed: true);

    public static Sentence ReadCondition(Stage stage, string text) => Read(stage, text, isDeed: false);

    private static Sentence Read(Stage stage, string text, bool isDeed)
    {
        // Replaced whenever an entry fits but a thing is missing, so the failure tells of the last
        // such entry.
        var why = $"nobody knows the words '{text}'";
        foreach (var entry in sEntries)
        {
            // Sights and secrets both count as conditions here; telling them apart is left to the
            // caller, through Sentence.Word.
            if (entry.Word is DeedAttribute != isDeed || entry.Shape.Match(text) is not { Success: true } match)
                continue;
            var names = match.Groups.Values.Skip(1).Select(static group => group.Value.Trim('"')).ToArray();
            var things = names.Zip(entry.Types, Find).ToArray();
            // A missing thing does not end the search, since a later entry may have the same words
            // for another kind of thing.
            var missing = Array.IndexOf(things, null);
            if (missing < 0)
                return new Sentence(entry.Word, entry.Method, [stage, .. things!]);
            why = typeof(Component).IsAssignableFrom(entry.Types[missing])
                ? $"no such thing is called '{names[missing]}'"
                : $"there is no {entry.Types[missing].Name} '{names[missing]}'";
        }
        throw new ProofFailure(why);
    }

    /// <summary>
    /// A gap takes a quoted phrase or a single word: "hold {}" fits hold Door and hold "Big Door",
    /// but not hold Big Door.
    /// </summary>
    private static Entry Enter(WordAttribute word, MethodInfo method) => new(
        word,
        method,
        new Regex($"^{string.Join("(\"[^\"]*\"|[^ ]+)", word.Pattern.Split("{}").Select(Regex.Escape))}$"),
        [.. method.GetParameters().Skip(1).Select(static parameter => parameter.ParameterType)]);

    /// <summary>
    /// Counts the steps up to object: 0 for object itself, 1 for string, 2 for int. A deeper type
    /// is a narrower one.
    /// </summary>
    private static int DepthOf(Type type) => type.BaseType is { } parent ? DepthOf(parent) + 1 : 0;

    private static object? Find(string name, Type type)
    {
        if (type == typeof(string))
            return name;
        if (type == typeof(int))
            return int.TryParse(name, CultureInfo.InvariantCulture, out var count) ? count : null;
        if (type == typeof(float))
            return float.TryParse(name, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
        if (type.IsEnum)
            return Enum.TryParse(type, name, ignoreCase: true, out var value) ? value : null;
        if (type == typeof(Tile))
            return FindTile(name);
        // These two names are reserved for the intern. If the word wants another type, null lets
        // Read try the next entry.
        if (name is "he" or "him")
            return type.IsInstanceOfType(Stage.Game.mVavove) ? Stage.Game.mVavove : null;
        // An element of that name but of the wrong type ends the search here; only a name unknown
        // to the HudManager goes on to the world.
        if (typeof(HudElement).IsAssignableFrom(type) && HudManager.GetInstance().GetHudElement(name) is { } element)
            return type.IsInstanceOfType(element) ? element : null;
        return World.FindAll(type, includeInactive: true).Find(candidate => candidate.Name == name);
    }

    /// <summary>"column,row", or where a thing stands now.</summary>
    private static Tile? FindTile(string name) =>
        name.Split(',') is [var column, var row] && int.TryParse(column, out var x) && int.TryParse(row, out var y)
            ? TilemapModule.GetInstance().GetTileAndCheckPosition(TilemapModule.GetInstance().GetTileMapGame(), new TilePos(x, y))
            : (Find(name, typeof(LogicInGame)) as LogicInGame)?.GetCurrentTile();
}
