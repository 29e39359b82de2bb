namespace NightShift.Content;

/// <summary>What a thing that is hit sounds of: its tones, as multiples of the lowest.</summary>
public static class Materials
{
    public static readonly IReadOnlyDictionary<string, float[]> Partials = new Dictionary<string, float[]>
    {
        ["wood"] = [1, 2.57f, 4.95f, 7.8f],
        ["plastic"] = [1, 1.83f, 3.41f],
        ["metal"] = [1, 1.58f, 2.24f, 2.92f, 3.76f, 4.61f, 5.43f, 6.79f],
        ["glass"] = [1, 2.32f, 4.25f, 6.63f],
        ["bell"] = [1, 2, 2.76f, 3.01f, 4.1f, 5.43f],
        ["skin"] = [1, 1.59f, 2.14f, 2.65f],
        ["bone"] = [1, 2.9f, 4.4f, 6.1f, 8.3f],
    };
}
