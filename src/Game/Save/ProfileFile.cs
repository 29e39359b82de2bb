using System.Globalization;
using System.Xml.Linq;

namespace NightShift.Game;

/// <summary>A profile as it stands in its file.</summary>
internal static class ProfileFile
{
    private const string DateFormat = "MM/dd/yyyy HH:mm:ss";
    private const string DecimalFormat = "0.000";

    // Dates are reckoned from these two: whatever a file says, the calendar must not end.
    private const int LastYear = 9000;
    private const float MostHours = 1_000_000;

    internal static XElement ToXml(SProfileData profile, bool withAchievements) => new("save",
        new XElement("LastPlayedLevel", profile.LastLevelPlayed),
        new XElement("MaxChapter", profile.MaxChapter),
        new XElement("MaxLevel", profile.MaxLevel),
        withAchievements
            ? profile.LogrosStatus.Select(logro => new XElement("Logro", new XAttribute("id", logro.Key), logro.Value.ToString()))
            : null,
        new XElement("ParvusPoints", profile.ParvusPoints),
        new XElement("StartDate", profile.StartDate.ToString(DateFormat, CultureInfo.InvariantCulture)),
        new XElement("PlayTime", Write(profile.PlayTime)),
        new XElement("InternDeaths", profile.InternDeaths),
        new XElement("SagittaDeaths", profile.SagittaDeaths),
        new XElement("OsculumDeaths", profile.OsculumDeaths),
        new XElement("FuraxDeaths", profile.FuraxDeaths),
        new XElement("SoldierDeaths", profile.SoldierDeaths),
        new XElement("Music", Write(profile.Options.Music)),
        new XElement("Effects", Write(profile.Options.Effects)),
        new XElement("Voices", Write(profile.Options.Voices)),
        new XElement("TVDistance", Write(profile.Options.TVDistance)),
        profile.Events.Select(name => new XElement("GlobalEvents", new XAttribute("type", name))));

    /// <summary>
    /// Fills a fresh profile; what the file leaves out stays fresh. Throws when a value makes no sense.
    /// </summary>
    internal static SProfileData Read(XElement root, SProfileData profile)
    {
        if (!root.Descendants("MaxChapter").Any() && !root.Descendants("LastPlayedLevel").Any())
            throw new FormatException("this is no profile");
        foreach (var element in root.Descendants())
            ReadElement(element, profile);
        profile.Valid = true;
        return profile;
    }

    private static void ReadElement(XElement element, SProfileData profile)
    {
        switch (element.Name.LocalName)
        {
            case "LastPlayedLevel": profile.LastLevelPlayed = element.Value; break;
            case "MaxChapter": profile.MaxChapter = Integer(element); break;
            case "MaxLevel": profile.MaxLevel = Integer(element); break;
            case "Logro": profile.LogrosStatus.Add(SaveFile.Attribute(element, "id"), bool.Parse(element.Value)); break;
            case "ParvusPoints": profile.ParvusPoints = Integer(element); break;
            case "StartDate":
                var date = DateTime.ParseExact(element.Value, DateFormat, CultureInfo.InvariantCulture);
                profile.StartDate = date.Year > LastYear ? profile.StartDate : date;
                break;
            case "PlayTime":
                Read(element, ref profile.PlayTime);
                profile.PlayTime = Math.Clamp(profile.PlayTime, 0, MostHours);
                break;
            case "InternDeaths": profile.InternDeaths = Integer(element); break;
            case "SagittaDeaths": profile.SagittaDeaths = Integer(element); break;
            case "OsculumDeaths": profile.OsculumDeaths = Integer(element); break;
            case "FuraxDeaths": profile.FuraxDeaths = Integer(element); break;
            case "SoldierDeaths": profile.SoldierDeaths = Integer(element); break;
            case "Music": Read(element, ref profile.Options.Music); break;
            case "Effects": Read(element, ref profile.Options.Effects); break;
            case "Voices": Read(element, ref profile.Options.Voices); break;
            case "TVDistance": Read(element, ref profile.Options.TVDistance); break;
            case "GlobalEvents": profile.Events.Add(SaveFile.Attribute(element, "type")); break;
        }
    }

    private static int Integer(XElement element) =>
        int.Parse(element.Value, NumberStyles.Integer, CultureInfo.InvariantCulture);

    // "NaN" and "Infinity" are numbers to the parser, but not to the game.
    private static void Read(XElement element, ref float value)
    {
        var read = float.Parse(element.Value, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
        if (float.IsFinite(read))
            value = read;
    }

    private static string Write(float value) => value.ToString(DecimalFormat, CultureInfo.InvariantCulture);
}
