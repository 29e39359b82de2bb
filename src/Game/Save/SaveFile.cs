using System.Numerics;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Saves on disk.</summary>
internal static class SaveFile
{
    private const long LongestSave = 16 * 1024 * 1024;
    private const int DeepestNesting = 16;

    private static readonly XmlWriterSettings sWriting = new() { Encoding = Encoding.ASCII, Indent = true };

    private static readonly XmlReaderSettings sReading = new()
    {
        DtdProcessing = DtdProcessing.Prohibit,
        XmlResolver = null,
        MaxCharactersInDocument = LongestSave,
    };

    /// <summary>Throws when it cannot be written; the old file is then still there, untouched.</summary>
    internal static void Write(string path, XElement root)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var content = new MemoryStream();
        using (var writer = XmlWriter.Create(content, sWriting))
            new XDocument(root).Save(writer);
        content.Write(SealOf(content.ToArray()));
        WholeFile.Write(path, content.WriteTo);
    }

    /// <summary>Throws when the file is none of that kind.</summary>
    internal static XElement Read(string path, string kind = "save")
    {
        using var stream = File.OpenRead(path);
        RefuseDeepNesting(stream);
        stream.Position = 0;
        using var reader = XmlReader.Create(stream, sReading);
        var root = XDocument.Load(reader).Root!;
        return root.Name == kind ? root : throw new FormatException($"it starts with <{root.Name}>, not with <{kind}>");
    }

    /// <summary>Damage can leave a file that reads well and tells of other progress.</summary>
    internal static bool IsAltered(string path)
    {
        try
        {
            ReadOnlySpan<byte> file = File.ReadAllBytes(path);
            return file.LastIndexOf(SealStart) is >= 0 and var end && !file[end..].StartsWith(SealOf(file[..end]));
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static ReadOnlySpan<byte> SealStart => "\n<!-- Remove this line to edit the file: "u8;

    private static byte[] SealOf(ReadOnlySpan<byte> content)
    {
        var sum = uint.MaxValue;
        foreach (var sign in content)
        {
            // A copy that went through another system may have other line ends.
            if (sign != '\r')
                sum = BitOperations.Crc32C(sum, sign);
        }
        return [.. SealStart, .. Encoding.ASCII.GetBytes($"{sum:X8} -->")];
    }

    // Building such a tree takes minutes, and walking it overflows the stack.
    private static void RefuseDeepNesting(Stream stream)
    {
        using var reader = XmlReader.Create(stream, sReading);
        while (reader.Read())
        {
            if (reader.Depth > DeepestNesting)
                throw new FormatException("it is nested too deeply");
        }
    }

    internal static string Attribute(XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw new FormatException($"<{element.Name}> has no '{name}'");

    /// <summary>Keeps a file that cannot be read under another name: someone may still rescue what is in it.</summary>
    internal static void SetAside(string path)
    {
        var number = 1;
        while (Path.Exists($"{path}.damaged{number}"))
            number++;
        File.Move(WholeFile.RealPath(path), $"{path}.damaged{number}");
        Log.Warning($"[ SAVE ] : {Path.GetFileName(path)} cannot be read and is kept as {Path.GetFileName(path)}.damaged{number}");
    }
}
