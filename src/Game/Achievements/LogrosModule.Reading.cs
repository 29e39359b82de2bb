using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game;

// Which achievements there are. An entry with a mistake is reported and left out.
public partial class LogrosModule
{
    public const string File = "XML/logros.xml";

    private const int FirstChapterOfDlc = 6;

    public static readonly IReadOnlyList<string> Ids = ["A", "B", "C"];

    /// <summary>Of the chapters that are played.</summary>
    public int mNumLogros;

    private void LoadLogros()
    {
        mNumLogros = 0;
        mLogrosInfo.Clear();
        if (Resources.ReadText(File) is not { } text)
            return;
        mTextModule.LoadAchievementTexts();
        try
        {
            using var reader = XmlReader.Create(new StringReader(text));
            foreach (var level in XDocument.Load(reader, LoadOptions.SetLineInfo).Descendants("LevelLogros"))
                ReadLevel(level);
        }
        catch (XmlException mistake)
        {
            ContentProblems.Add($"{File}({mistake.LineNumber}): {mistake.Message}");
        }
    }

    private void ReadLevel(XElement element)
    {
        if (element.Attribute("level_name")?.Value is not { } name)
        {
            Report(element, "a level without its level_name");
            return;
        }
        var level = CleanLevelName(name);
        mLogrosInfo.TryAdd(level, []);
        if (GameManager.GetLevelChapter(level) >= FirstChapterOfDlc != GameManager.IsDLC)
            return;
        foreach (var entry in element.Elements("Logro"))
        {
            var id = entry.Attribute("id")?.Value ?? "";
            if (Read(entry, level, id) is { } mistake)
                Report(entry, $"{GetKey(level, id)}: {mistake}");
        }
    }

    /// <summary>Answers what is wrong with the entry, if anything.</summary>
    private string? Read(XElement entry, string level, string id)
    {
        if (!Ids.Contains(id))
            return "the id must be A, B or C";
        if (!bool.TryParse(entry.Attribute("name_hidden")?.Value, out var titleHidden) ||
            !bool.TryParse(entry.Attribute("description_hidden")?.Value, out var descriptionHidden))
            return "name_hidden and description_hidden must be true or false";
        if (!int.TryParse(entry.Attribute("icon")?.Value, CultureInfo.InvariantCulture, out var icon))
            return "the icon must be a number";
        var logro = new SLogro
        {
            unlocked = mDataSaveManager.IsLogroUnlock(GetKey(level, id)),
            titleHidden = titleHidden,
            descriptionHidden = descriptionHidden,
            icon = ((ELogroIcon)icon).ToString(),
        };
        if (mLogrosInfo[level].ContainsKey(id))
            return "the level has this id already";
        if (Lacks("Title"))
            return "its title is missing";
        if (!IsItem(logro.icon) && Lacks("Description"))
            return "its description is missing";
        mLogrosInfo[level].Add(id, logro);
        mNumLogros++;
        return null;

        bool Lacks(string text) => mTextModule.GetText(TextPack, $"{GetKey(level, id)}_{text}") is null;
    }

    private static void Report(IXmlLineInfo at, string what) => ContentProblems.Add($"{File}({at.LineNumber}): {what}");
}
