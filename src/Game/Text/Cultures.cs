/*
 * Builds a CultureInfo for a language from a short date pattern and twelve month names, and words
 * the day of a month for running text. The switch on the language picks pattern and names, and the
 * private overloads turn them into a changed copy of the invariant culture. Each call makes a new
 * object; only the numbered month names are shared.
 */
using System.Globalization;

namespace NightShift.Game;

/// <summary>
/// How each language writes dates. The names are our own, so that a date reads the same on every computer,
/// whatever languages its system knows.
/// </summary>
internal static class Cultures
{
    private static readonly string[] sNumberedMonths = [.. Enumerable.Range(1, 12).Select(month => $"{month}月")];

    /// <summary>
    /// A language without an arm of its own gets English names and the month first.
    /// </summary>
    internal static CultureInfo Create(Language language) => language switch
    {
        Language.Spanish => Create("dd/MM/yyyy", "enero febrero marzo abril mayo junio julio agosto septiembre octubre noviembre diciembre"),
        Language.French => Create("dd/MM/yyyy", "janvier février mars avril mai juin juillet août septembre octobre novembre décembre"),
        Language.Italian => Create("dd/MM/yyyy", "gennaio febbraio marzo aprile maggio giugno luglio agosto settembre ottobre novembre dicembre"),
        Language.Deutsch => Create("dd.MM.yyyy", "Januar Februar März April Mai Juni Juli August September Oktober November Dezember"),
        Language.Catalan => Create("dd/MM/yyyy", "gener febrer març abril maig juny juliol agost setembre octubre novembre desembre"),
        Language.Russian => Create("dd.MM.yyyy", "январь февраль март апрель май июнь июль август сентябрь октябрь ноябрь декабрь"),
        Language.Japanese => Create("yyyy/MM/dd", sNumberedMonths),
        Language.SimplifiedChinese => Create("yyyy/MM/dd", sNumberedMonths),
        Language.Korean => Create("yyyy-MM-dd", [.. Enumerable.Range(1, 12).Select(month => $"{month}월")]),
        Language.Polish => Create("dd.MM.yyyy", "styczeń luty marzec kwiecień maj czerwiec lipiec sierpień wrzesień październik listopad grudzień"),
        _ => Create("MM/dd/yyyy", "January February March April May June July August September October November December"),
    };

    /// <summary>The day of a month as a sentence has it: some languages count only the first.</summary>
    internal static string WriteDay(Language language, int day) => (language, day) switch
    {
        (Language.French, 1) => "1er",
        (Language.Italian, 1) => "1º",
        _ => day.ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>
    /// Splitting at spaces must give twelve names from January on, so no name may contain a space.
    /// </summary>
    private static CultureInfo Create(string shortDate, string months) => Create(shortDate, months.Split(' '));

    private static CultureInfo Create(string shortDate, string[] months)
    {
        // InvariantCulture is read-only, its clone is not; what stays unset below, such as day
        // names, remains invariant.
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.DateTimeFormat.ShortDatePattern = shortDate;
        culture.DateTimeFormat.ShortTimePattern = "HH:mm";
        // A "/" in a pattern prints this separator: "dd.MM.yyyy" yields ".", "yyyy-MM-dd" yields
        // "-".
        culture.DateTimeFormat.DateSeparator = shortDate.First(sign => !char.IsLetter(sign)).ToString();
        // The setter demands thirteen entries, the last for calendars with a thirteenth month.
        culture.DateTimeFormat.MonthNames = [.. months, ""];
        // Formats that put a day number beside MMMM read these names instead of MonthNames.
        culture.DateTimeFormat.MonthGenitiveNames = [.. months, ""];
        return culture;
    }
}
