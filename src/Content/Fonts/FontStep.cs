/*
 * Writes one font and its licence to the output. If texts are given, it first collects their
 * characters and has FontSubset drop the rest.
 */
namespace NightShift.Content;

/// <summary>Brings one font into the game, whole or cut down to the characters of the texts, and its licence with it.</summary>
public sealed class FontStep(string name, string file, string licence, string list, int line, IReadOnlyList<string>? texts) : IContentStep
{
    public string Name => name;
    public int Version => 3;
    public IReadOnlyList<string> Inputs { get; } = [list, file, licence, .. texts ?? []];

    /// <summary>
    /// The texts are inputs but not listed here, so they are still copied for the game.
    /// </summary>
    public IReadOnlyList<string> Converted { get; } = [list, file];

    public void Build(StepOutput output)
    {
        byte[] font = File.ReadAllBytes(file);
        if (texts != null)
        {
            // Space to tilde, 32 to 126, stay in even if no text uses them.
            var used = Enumerable.Range(' ', 95).ToHashSet();
            foreach (string text in texts.Append(list))
                foreach (System.Text.Rune rune in File.ReadAllText(text).EnumerateRunes())
                    used.Add(rune.Value);
            font = FontSubset.Cut(font, used) ?? throw new ContentError(list, line, $"{Path.GetFileName(file)} cannot be cut down");
        }
        using Stream target = output.Create(name);
        target.Write(font);
        // "fonts/Title" gets "fonts/Title.LICENSE.txt" beside it.
        output.Write(Path.ChangeExtension(name, ".LICENSE.txt"), File.ReadAllText(licence));
    }
}
