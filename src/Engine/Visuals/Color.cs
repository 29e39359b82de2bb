/*
 * Carries a colour as four floats and converts it to and from other forms. The operators work on
 * plain, unmultiplied channels and don't limit them; ToPremultiplied does both jobs when it packs
 * the bytes. TryParse goes the other way: it trims the text, then reads it as hex digits, as parts
 * or as a name, depending on the characters it finds. A text that can't be read gives false and
 * leaves White in the result.
 */
using System.Globalization;

namespace NightShift.Engine;

/// <summary>A colour with straight alpha. Values may leave 0 to 1 on the way; drawing clamps them.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Blue = new(0, 0, 1);
    public static readonly Color Yellow = new(1, 0.92f, 0.016f);
    public static readonly Color Cyan = new(0, 1, 1);
    public static readonly Color Magenta = new(1, 0, 1);
    public static readonly Color Gray = new(0.5f, 0.5f, 0.5f);
    public static readonly Color Brown = new(0.65f, 0.16f, 0.16f);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Scales alpha too: White * 0.5f is half transparent as well as gray. WithAlpha changes the
    /// alpha alone.
    /// </summary>
    public static Color operator *(Color color, float factor) =>
        new(color.R * factor, color.G * factor, color.B * factor, color.A * factor);

    /// <summary>From 0xrrggbb.</summary>
    public static Color FromRgb(int rgb) => new((rgb >> 16 & 0xff) / 255f, (rgb >> 8 & 0xff) / 255f, (rgb & 0xff) / 255f);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color from, Color to, float part)
    {
        // Keeps the result between the two ends: a part of 1.5 gives the same as 1.
        part = Math.Clamp(part, 0, 1);
        return new(
            from.R + (to.R - from.R) * part, from.G + (to.G - from.G) * part,
            from.B + (to.B - from.B) * part, from.A + (to.A - from.A) * part);
    }

    /// <summary>Four bytes in the order red, green, blue, alpha, with the colour multiplied by its alpha.</summary>
    internal uint ToPremultiplied()
    {
        // Clamped before it multiplies, so that an alpha above 1 can't brighten the colour. (1,
        // 0.5, 0, 0.5) gives the bytes 128, 64, 0, 128, which is 0x80004080 with red lowest.
        var alpha = Math.Clamp(A, 0, 1);
        return Byte(R * alpha) | Byte(G * alpha) << 8 | Byte(B * alpha) << 16 | Byte(alpha) << 24;

        // The cast cuts off the fraction, so the added half rounds to the nearest; the clamp keeps
        // each value within its eight bits.
        static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
    }

    /// <summary>Reads "#rrggbb", "#rrggbbaa", "r,g,b", "r,g,b,a" with parts from 0 to 1, or a common name.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        text = text?.Trim() ?? "";
        if (text.StartsWith('#'))
            return TryParseHex(text.AsSpan(1), out color);
        if (text.Contains(','))
            return TryParseParts(text, out color);
        // Nullable, to tell an unknown name from "white".
        Color? named = text.ToLowerInvariant() switch
        {
            "white" => White,
            "black" => Black,
            "clear" => Clear,
            "red" => Red,
            "green" => Green,
            "blue" => Blue,
            "yellow" => Yellow,
            "cyan" => Cyan,
            "magenta" => Magenta,
            "gray" or "grey" => Gray,
            "brown" => Brown,
            _ => null,
        };
        color = named ?? White;
        return named is not null;
    }

    private static bool TryParseHex(ReadOnlySpan<char> digits, out Color color)
    {
        color = White;
        if (digits.Length is not (6 or 8) ||
            !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        // Six digits get an opaque alpha at the end, so that one layout serves both lengths:
        // ff8000 becomes ff8000ff.
        if (digits.Length == 6)
            value = value << 8 | 0xff;
        color = new((value >> 24) / 255f, (value >> 16 & 0xff) / 255f, (value >> 8 & 0xff) / 255f, (value & 0xff) / 255f);
        return true;
    }

    private static bool TryParseParts(string text, out Color color)
    {
        color = White;
        var parts = text.Split(',');
        // The last 1 stays as the alpha when there are three parts.
        Span<float> values = [1, 1, 1, 1];
        if (parts.Length is not (3 or 4))
            return false;
        for (var i = 0; i < parts.Length; i++)
        {
            // The invariant culture takes a point as the decimal mark whatever the system's
            // language. Blanks around a number pass; an empty part fails.
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out values[i]))
                return false;
        }
        color = new(values[0], values[1], values[2], values[3]);
        return true;
    }
}
