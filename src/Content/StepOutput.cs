namespace NightShift.Content;

/// <summary>Where a step writes its files and reports its mistakes.</summary>
public sealed class StepOutput(string root)
{
    private readonly List<string> mFiles = [];
    private readonly List<ContentError> mErrors = [];

    public IReadOnlyList<string> Files => mFiles;
    public IReadOnlyList<ContentError> Errors => mErrors;

    /// <summary>Creates a file below the output folder and remembers it: it is deleted once its input is gone.</summary>
    public Stream Create(string relativePath)
    {
        lock (mFiles)
            mFiles.Add(relativePath);
        string path = Path.Combine(root, relativePath);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return File.Create(path);
    }

    public void Write(string relativePath, string text)
    {
        using var writer = new StreamWriter(Create(relativePath));
        writer.Write(text);
    }

    /// <summary>Reports a mistake and goes on, so that one run shows them all.</summary>
    public void Report(ContentError error)
    {
        lock (mErrors)
            mErrors.Add(error);
    }
}
