/*
 * Maps characters to glyph numbers and those to widths, straight from the big-endian bytes of the
 * file. The constructor finds the tables and fills the map once; AdvanceOf then looks up the map
 * and reads one width from the kept bytes. A missing table throws InvalidDataException and a
 * position outside the bytes an out-of-range exception, which Font.Read catches and logs.
 */
using System.Buffers.Binary;

namespace NightShift.Engine;

/// <summary>The tables of an OpenType file that tell which characters it has and how wide they are.</summary>
internal sealed class FontFile
{
    private readonly byte[] mData;
    private readonly Dictionary<int, int> mGlyphs = [];
    private readonly int mWidths;
    private readonly int mWidthCount;
    private readonly float mUnitsPerSize;

    internal FontFile(byte[] data)
    {
        mData = data;
        var head = Table("head");
        var header = Table("hhea");
        mUnitsPerSize = UInt16(head + 18);
        mWidthCount = UInt16(header + 34);
        mWidths = Table("hmtx");
        // The cast brings back the sign: a lower reach stored as 65336 is -200, so with 1000 units
        // and an upper reach of 800 the height is 0.8 + 0.2 = 1.
        Ascent = (short)UInt16(header + 4) / mUnitsPerSize;
        Height = Ascent - (short)UInt16(header + 6) / mUnitsPerSize;
        ReadCharacters(Table("cmap"));
    }

    internal byte[] Data => mData;

    /// <summary>Reach above the baseline, as a part of the font's size.</summary>
    internal float Ascent { get; }

    /// <summary>From the highest to the lowest reach.</summary>
    internal float Height { get; }

    /// <summary>Width as a part of the font's size, or none when the font lacks the character.</summary>
    internal float? AdvanceOf(int character)
    {
        if (!mGlyphs.TryGetValue(character, out var glyph))
            return null;
        // Glyphs past the end of the width list share its last entry: with 3 entries, glyph 7
        // reads entry 2, 8 bytes in.
        return UInt16(mWidths + Math.Min(glyph, mWidthCount - 1) * 4) / mUnitsPerSize;
    }

    private int UInt16(int at) => BinaryPrimitives.ReadUInt16BigEndian(mData.AsSpan(at));

    private int Int32(int at) => BinaryPrimitives.ReadInt32BigEndian(mData.AsSpan(at));

    private int Table(string tag)
    {
        for (int i = 0, count = UInt16(4); i < count; i++)
        {
            var entry = 12 + i * 16;
            if (mData[entry] == tag[0] && mData[entry + 1] == tag[1] && mData[entry + 2] == tag[2] && mData[entry + 3] == tag[3])
                return Int32(entry + 8);
        }
        throw new InvalidDataException($"The font has no table '{tag}'.");
    }

    /// <summary>
    /// Both readers use TryAdd, so the first table that has a character decides its glyph. Tables
    /// in other formats are passed over.
    /// </summary>
    private void ReadCharacters(int map)
    {
        for (int i = 0, count = UInt16(map + 2); i < count; i++)
        {
            var platform = UInt16(map + 4 + i * 8);
            var table = map + Int32(map + 8 + i * 8);
            if (platform is not (0 or 3))
                continue;
            switch (UInt16(table))
            {
                case 4:
                    ReadSegments(table);
                    break;
                case 12:
                    ReadGroups(table);
                    break;
            }
        }
    }

    private void ReadSegments(int table)
    {
        // Twice the number of segments, which is the length in bytes of each of the four lists.
        var bytes = UInt16(table + 6);
        var (ends, starts) = (table + 14, table + 16 + bytes);
        var (deltas, offsets) = (starts + bytes, starts + 2 * bytes);
        for (var i = 0; i < bytes; i += 2)
        {
            var offset = UInt16(offsets + i);
            for (int character = UInt16(starts + i), end = UInt16(ends + i); character <= end && character != 0xffff; character++)
            {
                // An offset other than zero counts from the place where it is itself stored.
                var glyph = offset == 0 ? character : UInt16(offsets + i + offset + (character - UInt16(starts + i)) * 2);
                // The sum wraps at 16 bits: character 65 with delta 65500 gives glyph 29. Glyph 0
                // means that the character is missing, so it is not stored.
                if (glyph != 0)
                    glyph = glyph + UInt16(deltas + i) & 0xffff;
                if (glyph != 0)
                    mGlyphs.TryAdd(character, glyph);
            }
        }
    }

    private void ReadGroups(int table)
    {
        for (int i = 0, count = Int32(table + 12); i < count; i++)
        {
            // Glyph numbers run along with the characters: in a group from 65 to 90 that starts at
            // glyph 36, character 66 has glyph 37.
            var group = table + 16 + i * 12;
            for (int character = Int32(group), end = Int32(group + 4), glyph = Int32(group + 8); character <= end; character++, glyph++)
                mGlyphs.TryAdd(character, glyph);
        }
    }
}
