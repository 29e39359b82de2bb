namespace NightShift.Content;

/// <summary>Scenes, templates, texts, shaders: the game reads them as they are.</summary>
public sealed class CopyStep(string name, string file) : IContentStep
{
    public string Name => name;
    public int Version => 1;
    public IReadOnlyList<string> Inputs { get; } = [file];

    public void Build(StepOutput output)
    {
        // Whoever writes it reads of the mistake here; the game would take the file for a damaged one.
        if (Path.GetExtension(file) == ".xml")
            XmlFile.Load(file);
        using FileStream source = File.OpenRead(file);
        using Stream target = output.Create(name);
        source.CopyTo(target);
    }
}
