namespace NightShift.Content;

/// <summary>How one sound is made: layers on top of each other, then what happens to all of them together.</summary>
public sealed class SoundRecipe(string name, ContentError origin)
{
    public string Name { get; } = name;

    /// <summary>Where it stands, for mistakes.</summary>
    public ContentError Origin { get; } = origin;

    public List<RecipeLine> Lines { get; } = [];

    /// <summary>
    /// Reads `[Name] what one hears` followed by one line for each layer. Empty lines and lines with # are left out.
    /// </summary>
    public static List<SoundRecipe> ReadAll(string file, StepOutput output)
    {
        var recipes = new List<SoundRecipe>();
        string[] lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Trim();
            if (line == "" || line[0] == '#')
                continue;
            int end = line.IndexOf(']');
            if (line[0] == '[' && end > 1)
                recipes.Add(new SoundRecipe(line[1..end], new ContentError(file, i + 1, "")));
            else if (recipes.Count == 0)
                output.Report(new ContentError(file, i + 1, "a recipe starts with its name in brackets: [FxButton]"));
            else
                Add(recipes[^1], file, i + 1, line, output);
        }
        return recipes;
    }

    private static void Add(SoundRecipe recipe, string file, int number, string line, StepOutput output)
    {
        try
        {
            recipe.Lines.Add(new RecipeLine(file, number, line));
        }
        catch (ContentError error)
        {
            output.Report(error);
        }
    }
}
