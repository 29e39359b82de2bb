using System.Text.Json;

namespace NightShift.Content;

/// <summary>What earlier builds made of which inputs, so that only changes are built.</summary>
public sealed class BuildRecord
{
    /// <param name="Key">Hash of the step's version and inputs.</param>
    /// <param name="Files">What it wrote, below the output folder.</param>
    public sealed record Entry(string Key, string[] Files);

    public Dictionary<string, Entry> Steps { get; init; } = [];

    public static BuildRecord Load(string path)
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<BuildRecord>(File.ReadAllText(path)) ?? new() : new();
        }
        catch (JsonException)
        {
            return new(); // an interrupted build: start over
        }
    }

    public void Save(string path)
    {
        string temporary = path + ".new";
        File.WriteAllText(temporary, JsonSerializer.Serialize(this));
        File.Move(temporary, path, overwrite: true);
    }
}
