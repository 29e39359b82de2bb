using System.Globalization;
using System.Xml.Linq;

namespace NightShift.Game;

/// <summary>The settings file: what belongs to the computer, not to a player. What a file leaves out stays none.</summary>
internal sealed class GlobalSettings
{
    private static readonly string[] sElements =
        ["Language", "SelectedProfile", "Framerate", "Fullscreen", "ResolutionX", "ResolutionY", "QualityNEW"];

    /// <summary>Empty while no language has been chosen.</summary>
    internal string? Language;

    internal string? SelectedProfile;
    internal bool? HasAskedRateApp;
    internal bool? Fullscreen;
    internal int? Width;
    internal int? Height;
    internal EQuality? Quality;

    /// <summary>What the game does not know is passed through from file to file.</summary>
    internal OrderedDictionary<string, string> Options = [];

    /// <summary>Throws at the first value that makes no sense; what was read before it is kept.</summary>
    internal void Read(XElement root)
    {
        if (!root.Descendants().Any(element => sElements.Contains(element.Name.LocalName)))
            throw new FormatException("these are no settings");
        Language = Last(root, "Language");
        SelectedProfile = Last(root, "SelectedProfile");
        Fullscreen = Flag(root, "Fullscreen");
        HasAskedRateApp = Flag(root, "Framerate");
        Width = Number(root, "ResolutionX");
        Height = Number(root, "ResolutionY");
        if (Last(root, "QualityNEW") is { Length: > 0 } quality)
            Quality = QualityOf(quality);
        foreach (var option in root.Descendants("Option"))
            Options.Add(SaveFile.Attribute(option, "type"), SaveFile.Attribute(option, "value"));
    }

    internal XElement ToXml() => new("save",
        new XElement("Language", Language),
        new XElement("SelectedProfile", SelectedProfile),
        new XElement("Framerate", HasAskedRateApp.ToString()),
        new XElement("Fullscreen", Fullscreen.ToString()),
        new XElement("ResolutionX", Width),
        new XElement("ResolutionY", Height),
        new XElement("QualityNEW", Quality.ToString()),
        Options.Select(option => new XElement("Option", new XAttribute("type", option.Key), new XAttribute("value", option.Value))));

    private static string? Last(XElement root, string name) => root.Descendants(name).LastOrDefault()?.Value;

    private static bool? Flag(XElement root, string name) =>
        Last(root, name) is { Length: > 0 } text ? bool.Parse(text) : null;

    private static int? Number(XElement root, string name) =>
        Last(root, name) is { Length: > 0 } text ? int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture) : null;

    private static EQuality QualityOf(string text)
    {
        var quality = Enum.Parse<EQuality>(text);
        return Enum.IsDefined(quality) ? quality : EQuality.Max;
    }
}
