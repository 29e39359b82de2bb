using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>
/// Makes a texture with smaller copies. The graphics library does not say beforehand how many there will be, and drivers then
/// make room twice and copy it all. These calls are so old that every system's own library has them.
/// </summary>
internal static unsafe class OpenGl
{
    private const int Texture2D = 0x0DE1;
    private const int MaxLevel = 0x813D;
    private const int Rgba = 0x1908;
    private const int Rgba8 = 0x8058;
    private const int UnsignedByte = 0x1401;

    private static readonly nint sLibrary = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll" :
        OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    private static readonly delegate* unmanaged<int, uint*, void> sGenTextures =
        (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");

    private static readonly delegate* unmanaged<int, uint, void> sBindTexture =
        (delegate* unmanaged<int, uint, void>)Find("glBindTexture");

    private static readonly delegate* unmanaged<int, int, int, void> sTexParameter =
        (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, byte*, void> sTexImage =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, byte*, void>)Find("glTexImage2D");

    internal static uint CreateTexture(Picture picture)
    {
        uint id;
        sGenTextures(1, &id);
        sBindTexture(Texture2D, id);
        sTexParameter(Texture2D, MaxLevel, picture.Levels - 1);
        var pixels = picture.Pixels;
        for (var level = 0; level < picture.Levels; level++)
        {
            var (width, height) = (Math.Max(1, picture.Width >> level), Math.Max(1, picture.Height >> level));
            sTexImage(Texture2D, level, Rgba8, width, height, 0, Rgba, UnsignedByte, pixels);
            pixels += width * height * 4;
        }
        return id;
    }

    private static nint Find(string name) => NativeLibrary.GetExport(sLibrary, name);
}
