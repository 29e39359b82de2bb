namespace NightShift.Engine;

/// <summary>Size and length of a film, from the head of its file.</summary>
public sealed record VideoInfo(int Width, int Height, int Rate, int Count)
{
    internal const int Bytes = 20;
    private const int LongestSide = 4096;

    public double Duration => (double)Count / Rate;

    /// <summary>Scripts and lists call a film NAME.mp4; what the content builder makes of it is NAME.reel.</summary>
    public static string FileOf(string name) => Path.ChangeExtension(name, ".reel");

    public static VideoInfo Read(string path)
    {
        using var file = File.OpenRead(path);
        var head = new BinaryReader(file);
        return head.ReadBytes(4).AsSpan().SequenceEqual("REEL"u8)
            && new VideoInfo(head.ReadInt32(), head.ReadInt32(), head.ReadInt32(), head.ReadInt32()) is
            { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide, Rate: > 0, Count: > 0 } info
            ? info
            : throw new InvalidDataException("it is no film");
    }
}
