namespace NightShift.Content;

/// <summary>Turns one piece of content into what the game loads.</summary>
public interface IContentStep
{
    /// <summary>Path of the main input below `content/`. `--only` looks for its pattern in it.</summary>
    string Name { get; }

    /// <summary>Raise it when the step's code makes other output from the same input: everything it built is built again.</summary>
    int Version { get; }

    /// <summary>Full paths of every file the output depends on.</summary>
    IReadOnlyList<string> Inputs { get; }

    /// <summary>The inputs that the game itself does not read: all others are copied as well.</summary>
    IReadOnlyList<string> Converted => Inputs;

    /// <summary>What it takes from files that are no inputs, because most changes to them do not concern it.</summary>
    string Excerpt => "";

    /// <summary>Runs beside other steps: touches nothing but its inputs and <paramref name="output"/>.</summary>
    void Build(StepOutput output);
}
