/*
 * Keeps each pattern with the error to report if it fits nothing. That error is made on adding,
 * while the reader still stands on the pattern's line; `Unused` needs the full list of names.
 */
using System.IO.Enumeration;

namespace NightShift.Content;

/// <summary>Names of animations as a rig lists them, with a * for any letters.</summary>
public sealed class NamePatterns
{
    private readonly List<(string Pattern, ContentError IfUnused)> mPatterns = [];

    public void Add(IEnumerable<string> names, Func<string, ContentError> error) =>
        mPatterns.AddRange(names.Select(n => (n, error($"no animation '{n}'"))));

    public bool Has(string name) => mPatterns.Exists(p => Fits(p.Pattern, name));

    public IEnumerable<ContentError> Unused(IReadOnlyCollection<string> names) =>
        mPatterns.Where(p => !names.Any(n => Fits(p.Pattern, n))).Select(p => p.IfUnused);

    private static bool Fits(string pattern, string name) => FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false);
}
