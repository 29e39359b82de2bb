/*
 * Loads typefaces from the given files and offers them to the SVG renderer through small
 * providers. Drawing asks Knows before it records text and calls AddTo for each new SKSvg.
 */
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace NightShift.Content;

/// <summary>The fonts that drawings may use: those the game installs, none of the machine's.</summary>
public sealed class DrawingFonts
{
    private readonly List<SKTypeface> mFaces = [];

    public DrawingFonts(IEnumerable<string> files)
    {
        // A file that cannot be read as a font is passed over, so its family is missing from
        // Families.
        foreach (string file in files)
            if (SKTypeface.FromFile(file) is { } face)
                mFaces.Add(face);
    }

    public IEnumerable<string> Families => mFaces.Select(f => f.FamilyName).Distinct();

    public bool Knows(string family) => mFaces.Any(f => f.FamilyName == family.Trim('\'', '"'));

    public SKFont Label(float size) => new(mFaces.FirstOrDefault() ?? SKTypeface.Default, size);

    public void AddTo(SKSvg svg)
    {
        // Inserted in front of the providers already there; the last face loaded ends up first.
        foreach (SKTypeface face in mFaces)
            svg.Settings.TypefaceProviders?.Insert(0, new Face(face));
    }

    private sealed class Face(SKTypeface face) : ITypefaceProvider
    {
        /// <summary>
        /// Matches by family alone, whatever weight, width or slant is asked for.
        /// </summary>
        public SKTypeface? FromFamilyName(string family, SKFontStyleWeight weight, SKFontStyleWidth width, SKFontStyleSlant slant) =>
            family.Trim('\'', '"') == face.FamilyName ? face : null;
    }
}
