using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace NightShift.Game;

/// <summary>The grid in the source of a scene. Saving leaves every byte outside the changed rows as it was.</summary>
public sealed partial class GridFile
{
    /// <summary>Open space, for the left edge: blanks there would count as indentation.</summary>
    public const char VisibleBlank = '-';

    private readonly string mPath;
    private readonly string[] mLines;
    private readonly int mTopLine;
    private readonly int mIndent;

    /// <summary>Throws when the file cannot be read or has no grid on lines of its own.</summary>
    public GridFile(string path)
    {
        mPath = path;
        // Not ReadAllText, which would drop a byte order mark.
        mLines = AfterLineEnds().Split(Encoding.UTF8.GetString(File.ReadAllBytes(path)));
        Scene = XDocument.Load(path, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace).Root!;
        var grid = Scene.Descendants("tilemap").FirstOrDefault() ?? throw new FormatException("it has no tilemap");
        var rows = grid.Value.Split('\n').Index().Where(row => row.Item.Trim() != "").ToList();
        if (rows is [] || rows[0].Index == 0 || grid.Value.Split('\n')[^1].Trim() != "" || grid.Nodes().Count() != 1)
            throw new FormatException("its tilemap must have nothing but rows, each on a line of its own");

        Legend = (string?)grid.Attribute("legend") ?? "default";
        mTopLine = ((System.Xml.IXmlLineInfo)grid.FirstNode!).LineNumber - 1 + rows[0].Index;
        mIndent = rows.Min(row => row.Item.Length - row.Item.TrimStart().Length);
        Rows = rows[^1].Index - rows[0].Index + 1;
        Columns = rows.Max(row => row.Item.TrimEnd().Length) - mIndent;
    }

    public XElement Scene { get; }

    public string Legend { get; }

    public int Columns { get; }

    public int Rows { get; }

    /// <summary>Rows count from the bottom.</summary>
    public char this[int x, int y] => mLines[LineOf(y)].TrimEnd().PadRight(mIndent + Columns)[mIndent + x];

    /// <summary>The file as it is by now. Throws when the grid is no longer this one.</summary>
    public GridFile ReadAgain()
    {
        var now = new GridFile(mPath);
        var isSame = (now.Columns, now.Rows) == (Columns, Rows)
            && Enumerable.Range(0, Columns * Rows).All(i => now[i % Columns, i / Columns] == this[i % Columns, i / Columns]);
        return isSame ? now : throw new FormatException("the grid was changed in the file");
    }

    /// <summary>Throws when it cannot be written; the old file is then still there, untouched.</summary>
    public void Save(Func<int, int, char> signAt)
    {
        var lines = (string[])mLines.Clone();
        for (var y = 0; y < Rows; y++)
        {
            var row = Enumerable.Range(0, Columns).Select(x => signAt(x, y)).ToArray();
            if (row.Index().All(sign => sign.Item == this[sign.Index, y]))
                continue;
            // Blanks at a row's ends would move or shrink the grid.
            foreach (var end in (ReadOnlySpan<int>)[0, Columns - 1])
                row[end] = row[end] == ' ' ? VisibleBlank : row[end];
            var old = lines[LineOf(y)];
            lines[LineOf(y)] = old.TrimEnd().PadRight(mIndent)[..mIndent] + new string(row) + old[old.TrimEnd('\r', '\n').Length..];
        }
        WholeFile.Write(mPath, stream => stream.Write(Encoding.UTF8.GetBytes(string.Concat(lines))));
        lines.CopyTo(mLines, 0);
    }

    private int LineOf(int y) => mTopLine + Rows - 1 - y;

    [GeneratedRegex(@"(?<=\n)")]
    private static partial Regex AfterLineEnds();
}
