using System.Xml.Linq;

namespace NightShift.Engine;

/// <summary>An element of a scene file that the game reads itself.</summary>
public sealed class SceneElement
{
    private readonly XElement mXml;
    private readonly string mFile;

    internal SceneElement(XElement xml, string file)
    {
        mXml = xml;
        mFile = file;
    }

    /// <summary>The root of a content file of the game's own; none when it is missing or cannot be read.</summary>
    public static SceneElement? Load(string path, string rootName) =>
        BlueprintReader.ReadRoot(path, rootName) is { } root ? new SceneElement(root, path) : null;

    public SourceText Source => SourceText.Of(mXml, mFile);

    public string? this[string attribute] => (string?)mXml.Attribute(attribute);

    public IEnumerable<string> AttributeNames => mXml.Attributes().Select(a => a.Name.LocalName);

    public IEnumerable<SceneElement> Children => mXml.Elements().Select(e => new SceneElement(e, mFile));

    /// <summary>The text's lines without the empty ones at both ends and without their common indentation.</summary>
    public IReadOnlyList<SourceText> Lines
    {
        get
        {
            // The text begins right behind the opening tag, so its first line is the element's own unless attributes wrap.
            var firstLine = mXml.Nodes().OfType<XText>().FirstOrDefault() is System.Xml.IXmlLineInfo info && info.HasLineInfo()
                ? info.LineNumber
                : Source.Line;
            var lines = mXml.Value.Split('\n')
                .Select((line, i) => new SourceText(line.TrimEnd(), mFile, firstLine + i))
                .SkipWhile(line => line.Text.Length == 0)
                .Reverse().SkipWhile(line => line.Text.Length == 0).Reverse()
                .ToList();
            var indent = lines.Where(l => l.Text.Length > 0).Select(l => l.Text.Length - l.Text.TrimStart().Length)
                .DefaultIfEmpty(0).Min();
            return lines.ConvertAll(l => l with { Text = l.Text.Length == 0 ? "" : l.Text[indent..] });
        }
    }

    /// <summary>Reports a mistake in this element or, with <paramref name="at"/>, in one of its lines.</summary>
    public void Report(string what, SourceText? at = null) => ContentProblems.Add(at ?? Source, what);
}
