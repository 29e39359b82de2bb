using System.Numerics;
using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Two groups of devices whose colours somebody takes for each other, though hints name them.</summary>
public class GroupColourTests
{
    private const string Mark = """#[a-z]+" fill="(#\w+)" transform""";

    /// <summary>The distance in L*a*b* that can still be told on a small button.</summary>
    private const float Enough = 20;

    /// <summary>How much of the red, green and blue light each kind of eyes takes for red, for green and for blue (Machado et al. 2009).</summary>
    private static readonly (string Lacking, Vector3 Red, Vector3 Green, Vector3 Blue)[] sEyes =
    [
        ("nothing", Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ),
        ("green", new(0.367f, 0.861f, -0.228f), new(0.280f, 0.673f, 0.047f), new(-0.012f, 0.043f, 0.969f)),
        ("red", new(0.152f, 1.053f, -0.205f), new(0.115f, 0.786f, 0.099f), new(-0.004f, -0.048f, 1.052f)),
    ];

    [Theory]
    [InlineData("hud/devices", """#disc" fill="(#\w+)"/><use href="#binary"/><use href="#badge""")]
    [InlineData("hud/devices", Mark)]
    [InlineData("hud/devices-small", Mark)]
    [InlineData("props/group-marks", Mark)]
    [InlineData("props/doormats", """fill="(#\w+)" stroke="\1""")]
    public void No_drawing_has_them(string drawing, string pattern)
    {
        var text = File.ReadAllText(Path.Combine(TestGame.ContentFolder, "sprites", drawing + ".svg"));
        var colours = Regex.Matches(text, pattern).Select(static match => match.Groups[1].Value).Distinct().ToArray();
        Assert.Equal(7, colours.Length);
        Mistakes.AssertNone(colours.SelectMany((one, i) => colours.Skip(i + 1).SelectMany(other => Confusions(one, other))));
    }

    [Theory]
    [InlineData("#b48cff", "#6fb8ff")]
    [InlineData("#ff5b6e", "#6fe08a")]
    public void They_would_be_found(string one, string other) => Assert.NotEmpty(Confusions(one, other));

    private static IEnumerable<string> Confusions(string one, string other) =>
        from eyes in sEyes
        let distance = Vector3.Distance(Lab(one, eyes.Red, eyes.Green, eyes.Blue), Lab(other, eyes.Red, eyes.Green, eyes.Blue))
        where distance < Enough
        select $"{one} and {other}: {distance:0} of {Enough} for eyes lacking {eyes.Lacking}";

    private static Vector3 Lab(string colour, Vector3 red, Vector3 green, Vector3 blue)
    {
        Assert.True(Color.TryParse(colour, out var shown));
        var light = new Vector3(Light(shown.R), Light(shown.G), Light(shown.B));
        var seen = Vector3.Clamp(new(Vector3.Dot(light, red), Vector3.Dot(light, green), Vector3.Dot(light, blue)), Vector3.Zero, Vector3.One);
        var x = MathF.Cbrt(Vector3.Dot(seen, new(0.434f, 0.376f, 0.190f)));
        var y = MathF.Cbrt(Vector3.Dot(seen, new(0.213f, 0.715f, 0.072f)));
        var z = MathF.Cbrt(Vector3.Dot(seen, new(0.018f, 0.109f, 0.873f)));
        return new(116 * y - 16, 500 * (x - y), 200 * (y - z));
    }

    private static float Light(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
}
