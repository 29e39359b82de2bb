/*
 * Gives a test a temporary folder with sources under "content" and results under "build". A test
 * puts files in, builds, and reads the mistakes, the number built or the pixels of a page. Names
 * are relative to those two folders. Disposing deletes everything.
 */
using System.IO.Compression;
using SkiaSharp;

namespace NightShift.Content.Tests;

/// <summary>A content folder of its own, built into another.</summary>
public sealed class ContentFixture : IDisposable
{
    private readonly string mRoot = Directory.CreateTempSubdirectory("content-tests").FullName;

    /// <summary>
    /// Set by Build, and holds the count of the last run.
    /// </summary>
    public int Built { get; private set; }

    /// <summary>
    /// Makes missing folders and overwrites a file that is there, so a second Put is a change.
    /// </summary>
    public string Put(string name, string text)
    {
        string path = Path.Combine(mRoot, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return path;
    }

    public void Delete(string name) => File.Delete(Path.Combine(mRoot, "content", name));

    public string Output(string name) => Path.Combine(mRoot, "build", name);

    /// <summary>
    /// Unpacks one page of an atlas; number counts the "page" lines from 0. The caller must dispose
    /// the bitmap.
    /// </summary>
    public SKBitmap Page(string atlas, int number)
    {
        // Of the fields, 2 and 3 are width and height, 4 is where the packed data starts in the
        // file, and 5 is how many unpacked bytes come before this page.
        string[] line = File.ReadLines(Output(atlas + ".atlas")).Select(l => l.Split(' ')).Where(l => l[0] == "page").ElementAt(number);
        var page = new SKBitmap(int.Parse(line[2]), int.Parse(line[3]), SKColorType.Rgba8888, SKAlphaType.Premul);
        using FileStream file = File.OpenRead(Output(atlas + ".pages"));
        file.Position = long.Parse(line[4]);
        using var pixels = new BrotliStream(file, CompressionMode.Decompress);
        // A BrotliStream cannot seek, so the bytes before the page are read and dropped.
        pixels.ReadExactly(new byte[int.Parse(line[5])]);
        // Throws if the data ends before the bitmap is full.
        pixels.ReadExactly(page.GetPixelSpan());
        return page;
    }

    /// <summary>Builds and returns the mistakes as they are printed, without the folder.</summary>
    public string[] Build(string? only = null)
    {
        string folder = Path.Combine(mRoot, "content");
        var build = new ContentBuild(new ContentFolder(folder), Path.Combine(mRoot, "build"),
            [new DrawingKind(new DrawingFonts([])), new FontKind(), new SoundKind(), new SongKind(), new VoiceKind(), new ScriptKind()]);
        // Cutting off the folder lets tests expect texts such as "sprites/box.svg". Filling the
        // array also runs the build to its end before Built is read.
        string[] errors = [.. build.Run(only).Select(e => e.ToString().Replace(folder + Path.DirectorySeparatorChar, ""))];
        Built = build.Built;
        return errors;
    }

    /// <summary>Paints a contact sheet and answers where it lies.</summary>
    public string Sheet(string wanted)
    {
        string output = Path.Combine(mRoot, "sheet.png");
        ContactSheet.Write(new ContentFolder(Path.Combine(mRoot, "content")), new DrawingFonts([]), wanted, output);
        return output;
    }

    public void Dispose() => Directory.Delete(mRoot, recursive: true);
}
