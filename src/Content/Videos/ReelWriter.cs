using System.Buffers;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace NightShift.Content;

/// <summary>
/// Packs a film as the game reads it. Our films are flat colours of which little moves, so each picture is only the runs of
/// pixels that have changed, and the compressor finds the movements that repeat. docs/sound.md has the format.
/// </summary>
public sealed class ReelWriter : IDisposable
{
    // Of 255 in each colour: nobody sees that, and soft shapes that creep would else be written anew in every picture.
    private const int Tolerance = 2;

    // Fewer unchanged pixels than this are not worth ending a run.
    private const int ShortestGap = 16;

    private const int Quality = 6;
    private const int LargestWindow = 24;

    private readonly Stream file;
    private readonly uint[] shown;
    private readonly MemoryStream runs = new();
    private readonly byte[] packed = new byte[1 << 16];
    private BrotliEncoder packer = new(Quality, LargestWindow);

    public ReelWriter(Stream file, int width, int height, int rate, int count)
    {
        this.file = file;
        shown = new uint[width * height];
        var head = new BinaryWriter(file);
        head.Write("REEL"u8);
        foreach (int number in (int[])[width, height, rate, count])
            head.Write(number);
    }

    /// <summary>Four bytes a pixel, red first.</summary>
    public void Add(ReadOnlySpan<byte> picture)
    {
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(picture);
        runs.SetLength(0);
        var writer = new BinaryWriter(runs);
        for (int at = 0; at < pixels.Length;)
        {
            int start = at;
            while (start < pixels.Length && IsAlike(pixels[start], shown[start]))
                start++;
            int end = start;
            for (int next = start; next < pixels.Length && next - end < ShortestGap; next++)
                if (!IsAlike(pixels[next], shown[next]))
                    end = next + 1;
            writer.Write7BitEncodedInt(start - at);
            writer.Write7BitEncodedInt(end - start);
            writer.Write(picture[(start * 4)..(end * 4)]);
            pixels[start..end].CopyTo(shown.AsSpan(start));
            at = end;
        }
        Pack(runs.GetBuffer().AsSpan(0, (int)runs.Length), isLast: false);
    }

    public void Dispose()
    {
        Pack([], isLast: true);
        packer.Dispose();
    }

    private static bool IsAlike(uint a, uint b)
    {
        for (; a != b; a >>= 8, b >>= 8)
            if (Math.Abs((byte)a - (byte)b) > Tolerance)
                return false;
        return true;
    }

    private void Pack(ReadOnlySpan<byte> bytes, bool isLast)
    {
        OperationStatus status;
        do
        {
            status = packer.Compress(bytes, packed, out int taken, out int written, isLast);
            file.Write(packed, 0, written);
            bytes = bytes[taken..];
        }
        while (status == OperationStatus.DestinationTooSmall);
    }
}
