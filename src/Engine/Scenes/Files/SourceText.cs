using System.Xml;
using System.Xml.Linq;

namespace NightShift.Engine;

/// <summary>A piece of a content file and where it stands, so that every mistake can be named with file and line.</summary>
public readonly record struct SourceText(string Text, string File, int Line)
{
    internal static SourceText Of(XAttribute attribute, string file) =>
        new(attribute.Value, file, ((IXmlLineInfo)attribute).LineNumber);

    internal static SourceText Of(XElement element, string file) =>
        new(element.Value, file, ((IXmlLineInfo)element).LineNumber);
}
