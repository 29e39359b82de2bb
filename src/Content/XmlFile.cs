using System.Xml;
using System.Xml.Linq;

namespace NightShift.Content;

public static class XmlFile
{
    /// <summary>Throws a <see cref="ContentError"/> that names the line where a tag is open or a sign is wrong.</summary>
    public static XDocument Load(string file, LoadOptions options = LoadOptions.None)
    {
        try
        {
            return XDocument.Load(file, options);
        }
        catch (XmlException error)
        {
            throw new ContentError(file, error.LineNumber, error.Message);
        }
    }
}
