/*
 * Passes a font in memory to the native HarfBuzz library and returns a smaller font with the
 * wanted characters, or null if the cut fails. The handles are plain numbers that no garbage
 * collector frees, so Cut has to destroy each one it creates.
 */
using System.Runtime.InteropServices;

namespace NightShift.Content;

/// <summary>Cuts a font down to some characters, with HarfBuzz.</summary>
public static partial class FontSubset
{
    private const string Library = "libHarfBuzzSharp";

    public static unsafe byte[]? Cut(byte[] font, IEnumerable<int> characters)
    {
        // The blob points into the array instead of copying it, so the array must stay pinned
        // until the blob is destroyed at the end of this block.
        fixed (byte* start = font)
        {
            nint blob = hb_blob_create(start, (uint)font.Length, 1, 0, 0); // 1: read only, stays where it is
            nint source = hb_face_create(blob, 0);
            nint input = hb_subset_input_create_or_fail();
            // The set belongs to the input and goes with it, so it is not destroyed on its own.
            nint wanted = hb_subset_input_unicode_set(input);
            foreach (int character in characters)
                hb_set_add(wanted, (uint)character);
            nint cut = hb_subset_or_fail(source, input);
            byte[]? result = null;
            if (cut != 0)
            {
                nint data = hb_face_reference_blob(cut);
                byte* bytes = hb_blob_get_data(data, out uint length);
                // Copied into a managed array first, because the bytes are gone once the blob and
                // the face are released.
                result = new ReadOnlySpan<byte>(bytes, (int)length).ToArray();
                hb_blob_destroy(data);
                hb_face_destroy(cut);
            }
            hb_subset_input_destroy(input);
            hb_face_destroy(source);
            hb_blob_destroy(blob);
            return result;
        }
    }

    /// <summary>
    /// Cut passes 0 for the last two: HarfBuzz then calls nothing when it lets go of the bytes,
    /// which remain the caller's.
    /// </summary>
    [LibraryImport(Library)] private static unsafe partial nint hb_blob_create(byte* data, uint length, int mode, nint user, nint destroy);
    [LibraryImport(Library)] private static unsafe partial byte* hb_blob_get_data(nint blob, out uint length);
    [LibraryImport(Library)] private static partial void hb_blob_destroy(nint blob);
    [LibraryImport(Library)] private static partial nint hb_face_create(nint blob, uint index);
    [LibraryImport(Library)] private static partial nint hb_face_reference_blob(nint face);
    [LibraryImport(Library)] private static partial void hb_face_destroy(nint face);
    [LibraryImport(Library)] private static partial void hb_set_add(nint set, uint value);
    [LibraryImport(Library)] private static partial nint hb_subset_input_create_or_fail();
    [LibraryImport(Library)] private static partial nint hb_subset_input_unicode_set(nint input);
    [LibraryImport(Library)] private static partial void hb_subset_input_destroy(nint input);
    [LibraryImport(Library)] private static partial nint hb_subset_or_fail(nint face, nint input);
}
