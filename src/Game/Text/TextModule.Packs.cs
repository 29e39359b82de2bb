/*
 * Turns XML text files into loaded packs, and edited texts back into XML. Reading streams:
 * ReadPack opens a file, moves the reader just past the wanted pack's id and hands it to
 * ReadTexts, which takes the texts one by one through ReadText. Writing loads the whole file as a
 * document, changes the matching packs and saves it again, so the file's other packs survive. Both
 * ways rely on order: TextPackID comes first in a pack, TextID first in a text. LoadTextPack adds
 * to the shared mTextPacks, while ReadLanguageFromTextPack and SaveText change loaded texts in
 * place.
 */
using System.Globalization;
using System.Text;
using System.Xml;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Reading and writing the text files.</summary>
public sealed partial class TextModule
{
    private const string Folder = "XML/textdata/";

    // The order in which the writers put the languages of a text.
    private static readonly Language[] sWrittenLanguages =
    [
        Language.Spanish, Language.English, Language.French, Language.Russian, Language.Catalan, Language.Italian,
        Language.Deutsch, Language.Korean, Language.Japanese, Language.SimplifiedChinese, Language.Polish,
    ];

    /// <summary>
    /// True when the pack is loaded afterwards. The kind and the flag are for the callers' sake: all packs are read alike.
    /// </summary>
    public bool LoadTextPack(string packId, string fileName, TextPack.ETextPackType type, bool reportIfMissing)
    {
        if (mTextPacks.ContainsKey(packId))
            return true;
        // The pack is filled aside and registered only after a complete read, so a fault in its
        // last text leaves nothing half loaded and a later call tries the file again.
        var pack = new TextPack(packId);
        if (!ReadPack(packId, fileName, reader => ReadTexts(reader, pack)))
            return false;
        mTextPacks[packId] = pack;
        return true;
    }

    /// <summary>Brings one language of a pack up to date from its file. True when the file holds the pack.</summary>
    public bool ReadLanguageFromTextPack(
        Language language, string packId, string folder, string fileName, TextPack.ETextPackType type, bool reportIfMissing)
    {
        var loaded = GetTextPack(packId);
        // All languages of the pack are parsed into this scratch copy, so a malformed value in
        // another language also stops the update, before the loaded pack is touched.
        var inFile = new TextPack(packId);
        if (!ReadPack(packId, fileName, reader => ReadTexts(reader, inFile)))
            return false;
        if (loaded is null)
        {
            Log.Warning($" [{fileName}] did not found Textpack: {packId}");
            return true;
        }
        foreach (var (textId, text) in inFile.GetTexts())
        {
            // A text that lacks this language in the file keeps its loaded translation, and
            // SetTextForLanguage ignores an id that only the file knows.
            if (text.GetTranslations().TryGetValue(language, out var translation))
                loaded.SetTextForLanguage(textId, language, translation);
        }
        return true;
    }

    private static bool ReadPack(string packId, string fileName, Action<XmlReader> read)
    {
        var path = $"{Folder}{fileName}.xml";
        var content = Resources.ReadText(path);
        if (string.IsNullOrEmpty(content))
            return false;
        // The parsing methods report bad content by throwing, which becomes false here: broken
        // XML, an unknown language name, or a number such as 3000000000 that does not fit an int.
        // Other exceptions reach the caller.
        try
        {
            using var reader = XmlReader.Create(new StringReader(content), sReading);
            if (!FindPack(reader, packId))
                return false;
            read(reader);
            return true;
        }
        catch (Exception fault) when (fault is XmlException or FormatException or OverflowException)
        {
            Log.Error($"{path}: the texts of '{packId}' cannot be read: {fault.Message}");
            return false;
        }
    }

    /// <summary>
    /// ReadValue joins the value of each node it meets, so a comment that got through would end up
    /// in the displayed text. A file with a document type declaration raises an XmlException, and
    /// its pack is not read.
    /// </summary>
    private static readonly XmlReaderSettings sReading = new()
    {
        IgnoreComments = true,
        IgnoreProcessingInstructions = true,
        DtdProcessing = DtdProcessing.Prohibit,
    };

    /// <summary>
    /// Leaves the reader at the end of the matching id, so only what follows it in the pack is
    /// read. The search runs forward only; of two packs with one id, the first is taken.
    /// </summary>
    private static bool FindPack(XmlReader reader, string packId)
    {
        while (reader.ReadToFollowing("TextPackID"))
        {
            if (ReadValue(reader) == packId)
                return true;
        }
        return false;
    }

    private static void ReadTexts(XmlReader reader, TextPack pack)
    {
        while (reader.Read() && reader is not { NodeType: XmlNodeType.EndElement, Name: "TextPack" })
        {
            if (reader.NodeType != XmlNodeType.Element)
                continue;
            // An empty Text element is passed over because it has no end tag: ReadText would run
            // on through the next text to find one. An empty CutsceneOrder cannot be parsed and
            // fails the whole pack.
            if (reader.Name == "CutsceneOrder")
                pack.SetCutsceneOrderInsideLevel(int.Parse(ReadValue(reader), CultureInfo.InvariantCulture));
            else if (reader is { Name: "Text", IsEmptyElement: false })
                ReadText(reader, pack);
        }
    }

    private static void ReadText(XmlReader reader, TextPack pack)
    {
        string? textId = null;
        while (reader.Read() && reader is not { NodeType: XmlNodeType.EndElement, Name: "Text" })
        {
            if (reader.NodeType != XmlNodeType.Element)
                continue;
            // AdditionalInfo2 gives position 2 by its last digit. A name that is not listed below
            // is taken for a language, so an unknown element fails the pack.
            var name = reader.Name;
            var value = ReadValue(reader);
            // CreateText keeps a text that already has this id, so two elements with one id merge
            // and the later values win.
            if (name == "TextID")
                pack.CreateText(textId = value);
            else if (textId is null)
                throw new FormatException($"<{name}> stands before <TextID>");
            else if (name == "Mesh")
                pack.GetText(textId)!.SetDialogMesh(value);
            else if (name is "AdditionalInfo0" or "AdditionalInfo1" or "AdditionalInfo2")
                pack.GetText(textId)!.SetAdditionalTextInfo(name[^1] - '0', Member<AdditionalTextInfo>(value));
            else
                pack.SetText(textId, Member<Language>(name), value);
        }
        if (textId is null)
            throw new FormatException("a <Text> has no <TextID>");
        pack.CloseText(textId);
    }

    private static T Member<T>(string name) where T : struct, Enum =>
        GetEnumValue.TryParse(name, out T value) ? value : throw new FormatException($"'{name}' is no {typeof(T).Name}");

    /// <summary>The content of the element on which the reader stands; leaves it on the element's end.</summary>
    private static string ReadValue(XmlReader reader)
    {
        if (reader.IsEmptyElement)
            return "";
        var name = reader.Name;
        var value = "";
        // Plain text and CDATA arrive as separate nodes, hence the joining: "ab" followed by CDATA
        // "cd" gives "abcd". As nested elements throw, the first end tag met is this element's
        // own.
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType == XmlNodeType.Element)
                throw new FormatException($"<{reader.Name}> stands inside <{name}>");
            value += reader.Value;
        }
        return value;
    }

    // What follows serves the authors' tools only; the game itself never writes texts.

    /// <summary>Writes a whole pack, or takes it out of its file when none of its texts says anything.</summary>
    public void SaveTextPack(string packId, string fileName, List<InGameText> texts, int cutsceneOrder)
    {
        if (!texts.Any(HasText))
        {
            DeleteTextPack(packId, fileName);
            Log.Info($"[ TEXTMODULE ] : Cutscene does not have text no need to generate files for {fileName}");
            return;
        }
        var document = LoadDocument(fileName);
        if (document is null)
        {
            Log.Info($"[ TEXTMODULE ] : Could not find file {Folder}{fileName}, creating new file");
            document = new XmlDocument();
            document.AppendChild(document.CreateXmlDeclaration("1.0", "utf-8", null));
            document.AppendChild(document.CreateElement("textdata"));
        }
        var packs = PacksOf(document, packId);
        if (packs.Count == 0)
            packs.Add(document.DocumentElement!.AppendChild(document.CreateElement("TextPack"))!);
        foreach (var pack in packs)
        {
            // Emptying the pack lets TextPackID be appended first, where PacksOf looks for it.
            // Internet and VoiceEnglish elements go too, since WriteText does not put them back.
            pack.RemoveAll();
            SetChild(pack, "TextPackID", packId);
            SetChild(pack, "CutsceneOrder", cutsceneOrder.ToString(CultureInfo.InvariantCulture));
            foreach (var text in texts.Where(HasText))
                WriteText(pack.AppendChild(document.CreateElement("Text"))!, text);
        }
        SaveDocument(document, fileName);
    }

    /// <summary>Brings one text that stands in the file up to date, and the loaded pack with it.</summary>
    public void SaveText(string packId, string fileName, InGameText text, bool force)
    {
        // With force, a text that has become blank in every language can still overwrite its old
        // content.
        if (!force && !HasText(text))
        {
            Log.Info($"[ TEXTMODULE ] : Cutscene does not have text no need to generate files for {fileName}");
            return;
        }
        if (LoadDocument(fileName) is not { } document)
            return;
        var found = false;
        foreach (var pack in PacksOf(document, packId))
        {
            foreach (XmlNode child in pack.ChildNodes)
            {
                // The first child is the pack's id, not a text. Without this check, saving a text
                // "Menu" in the pack "Menu" would write into the TextPackID element.
                if (child == pack.FirstChild || child.FirstChild?.InnerText != text.GetID())
                    continue;
                WriteText(child, text);
                found = true;
            }
        }
        if (!found)
            return;
        // When the caller edited the loaded object itself, there is nothing to copy.
        if (GetText(packId, text.GetID()) is { } loaded && loaded != text)
            Copy(text, loaded);
        SaveDocument(document, fileName);
    }

    /// <summary>True when the file holds no pack any more.</summary>
    public bool DeleteTextPack(string packId, string fileName)
    {
        if (LoadDocument(fileName) is not { } document)
            return false;
        var packs = PacksOf(document, packId);
        foreach (var pack in packs)
            pack.ParentNode!.RemoveChild(pack);
        if (packs.Count > 0)
            SaveDocument(document, fileName);
        // Packs with other ids count as well. The file stays on disk even when its last pack is
        // gone, and a missing file answers false above.
        return document.GetElementsByTagName("TextPack").Count == 0;
    }

    public static XmlNode? FindChild(XmlNode node, string name)
    {
        foreach (XmlNode child in node.ChildNodes)
        {
            if (child.Name == name)
                return child;
        }
        return null;
    }

    /// <summary>
    /// A language missing in the source becomes an empty translation, so its word count turns from
    /// -1 to 0. Internet and VoiceEnglish are not in the list and keep their loaded values.
    /// </summary>
    private static void Copy(InGameText from, InGameText to)
    {
        to.SetDialogMesh(from.GetDialogMesh());
        for (var i = 0; i < 3; i++)
            to.SetAdditionalTextInfo(i, from.GetAdditionalTextInfo(i));
        foreach (var language in sWrittenLanguages)
            to.SetTranslation(language, from.GetTranslatedText(language));
    }

    /// <summary>
    /// TextID must be set first: in a new element it is then the first child, by which SaveText
    /// finds the text and without which ReadText refuses the rest.
    /// </summary>
    private static void WriteText(XmlNode element, InGameText text)
    {
        SetChild(element, "TextID", text.GetID());
        SetChild(element, "Mesh", text.GetDialogMesh());
        for (var i = 0; i < 3; i++)
            SetChild(element, $"AdditionalInfo{i}", text.GetAdditionalTextInfo(i).ToString());
        foreach (var language in sWrittenLanguages)
            SetChild(element, language.ToString(), text.GetTranslatedText(language));
    }

    /// <summary>
    /// An existing element is changed where it stands and a missing one goes to the end, so the
    /// order of calls sets the order in a new element.
    /// </summary>
    private static void SetChild(XmlNode parent, string name, string value)
    {
        var child = FindChild(parent, name) ?? parent.AppendChild(parent.OwnerDocument!.CreateElement(name))!;
        child.InnerText = value;
    }

    /// <summary>
    /// Copied into a list because GetElementsByTagName is live and would change while
    /// DeleteTextPack removes packs.
    /// </summary>
    private static List<XmlNode> PacksOf(XmlDocument document, string packId) =>
        [.. document.GetElementsByTagName("TextPack").Cast<XmlNode>().Where(pack => pack.FirstChild?.InnerText == packId)];

    /// <summary>
    /// Null for a missing or empty file. Broken XML throws to the caller, before anything is
    /// written.
    /// </summary>
    private static XmlDocument? LoadDocument(string fileName)
    {
        var content = Resources.ReadText($"{Folder}{fileName}.xml");
        if (string.IsNullOrEmpty(content))
            return null;
        var document = new XmlDocument { XmlResolver = null };
        document.LoadXml(content);
        return document;
    }

    private static void SaveDocument(XmlDocument document, string fileName)
    {
        var path = Resources.PathOf($"{Folder}{fileName}.xml");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Indentation does no harm: LoadDocument drops white space between elements, and the
        // streaming readers skip it.
        using var writer = XmlWriter.Create(path, new XmlWriterSettings { Indent = true, Encoding = new UTF8Encoding(false) });
        document.Save(writer);
    }
}
