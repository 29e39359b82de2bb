using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Pictures of a bad signal: grey rows, each of which says how far the glitches push a row of the HUD aside.</summary>
internal static class ScanLines
{
    private const int Rows = 256;
    private const byte Still = 128;

    /// <param name="name">Also decides which rows slip.</param>
    /// <param name="share">How many of the rows slip, from 0 to 1.</param>
    /// <param name="thickness">Rows that slip together.</param>
    public static Texture Paint(string name, float share, int thickness)
    {
        var dice = new Random(name.Length);
        var pixels = new byte[Rows * 4];
        var value = Still;
        for (var row = 0; row < Rows; row++)
        {
            if (row % thickness == 0)
                value = dice.NextSingle() < share ? (byte)dice.Next(256) : Still;
            pixels.AsSpan(row * 4, 3).Fill(value);
            pixels[row * 4 + 3] = 255;
        }
        return new Texture(name, 1, Rows, pixels) { IsSmooth = false };
    }
}
