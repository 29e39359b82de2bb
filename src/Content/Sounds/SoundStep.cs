namespace NightShift.Content;

/// <summary>Makes every sound of one file of recipes.</summary>
public sealed class SoundStep(string name, string file) : IContentStep
{
    public string Name => name;
    public int Version => 2;
    public IReadOnlyList<string> Inputs { get; } = [file];

    public void Build(StepOutput output)
    {
        List<SoundRecipe> recipes = SoundRecipe.ReadAll(file, output);
        var painter = new SoundPainter(recipes);
        Parallel.ForEach(recipes, recipe =>
        {
            try
            {
                foreach ((string sound, Sound samples) in painter.Paint(recipe))
                {
                    using Stream target = output.Create($"Sounds/{sound}.wav");
                    samples.WriteWave(target);
                }
            }
            catch (ContentError error)
            {
                output.Report(error);
            }
        });
    }
}
