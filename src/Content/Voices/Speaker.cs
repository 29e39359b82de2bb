namespace NightShift.Content;

/// <summary>How somebody talks. Nobody speaks a real language, so everybody is understood everywhere.</summary>
public sealed record Speaker(string Name)
{
    /// <summary>Hertz.</summary>
    public float Pitch { get; init; } = 160;

    /// <summary>Below 1 a big head, above 1 a small one.</summary>
    public float Size { get; init; } = 1;

    /// <summary>1 is seven syllables a second.</summary>
    public float Speed { get; init; } = 1;

    /// <summary>0 is a monotone, 1 sings.</summary>
    public float Lilt { get; init; } = 0.4f;

    public float Roughness { get; init; }
    public float Breath { get; init; } = 0.06f;

    /// <summary>Hertz below which the voice gets thin; 0 leaves it alone. The ear still hears the same pitch.</summary>
    public float High { get; init; }

    /// <summary>Speaks through a radio.</summary>
    public bool Radio { get; init; }

    /// <summary>One line for each speaker: the name of the face, then `pitch=180 size=1.1 ...`</summary>
    public static Dictionary<string, Speaker> ReadAll(string file)
    {
        var speakers = new Dictionary<string, Speaker>();
        foreach (RecipeLine line in RecipeLine.ReadAll(file))
        {
            speakers[line.Kind] = new Speaker(line.Kind)
            {
                Pitch = line.Number("pitch", 160),
                Size = line.Number("size", 1),
                Speed = line.Number("speed", 1),
                Lilt = line.Number("lilt", 0.4f),
                Roughness = line.Number("rough", 0),
                Breath = line.Number("breath", 0.06f),
                High = line.Number("high", 0),
                Radio = line.Word == "radio",
            };
            line.CheckAllUsed();
        }
        return speakers;
    }
}
