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

    private readonly Stream mFile;
    private readonly uint[] mShown;
    private readonly MemoryStream mRuns = new();
    private readonly byte[] mPacked = new byte[1 << 16];
    private BrotliEncoder mPacker = new(Quality, LargestWindow);

    public ReelWriter(Stream file, int width, int height, int rate, int count)
    {
        mFile = file;
        mShown = new uint[width * height];
        var head = new BinaryWriter(file);
        head.Write("REEL"u8);
        foreach (int number in (int[])[width, height, rate, count])
            head.Write(number);
    }

    /// <summary>Four bytes a pixel, red first.</summary>
    public void Add(ReadOnlySpan<byte> picture)
    {
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(picture);
        mRuns.SetLength(0);
        var writer = new BinaryWriter(mRuns);
        for (int at = 0; at < pixels.Length;)
        {
            int start = at;
            while (start < pixels.Length && IsAlike(pixels[start], mShown[start]))
                start++;
            int end = start;
            for (int next = start; next < pixels.Length && next - end < ShortestGap; next++)
                if (!IsAlike(pixels[next], mShown[next]))
                    end = next + 1;
            writer.Write7BitEncodedInt(start - at);
            writer.Write7BitEncodedInt(end - start);
            writer.Write(picture[(start * 4)..(end * 4)]);
            pixels[start..end].CopyTo(mShown.AsSpan(start));
            at = end;
        }
        Pack(mRuns.GetBuffer().AsSpan(0, (int)mRuns.Length), isLast: false);
    }

    public void Dispose()
    {
        Pack([], isLast: true);
        mPacker.Dispose();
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
            status = mPacker.Compress(bytes, mPacked, out int taken, out int written, isLast);
            mFile.Write(mPacked, 0, written);
            bytes = bytes[taken..];
        }
        while (status == OperationStatus.DestinationTooSmall);
    }
}
