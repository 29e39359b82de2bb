/*
 * Reads the font list line by line and makes one step for each font, with the font and licence
 * files looked up in the installed packages. It is an iterator, so a wrong line or a missing file
 * throws only when the steps are enumerated.
 */
namespace NightShift.Content;

/// <summary>The fonts listed in `fonts/fonts.txt`.</summary>
public sealed class FontKind : IContentKind
{
    public IEnumerable<IContentStep> FindSteps(ContentFolder content)
    {
        string list = Path.Combine(content.Root, "fonts", "fonts.txt");
        if (!File.Exists(list))
            yield break;
        string packages = FontPackages.FolderIn(content.Root);
        string[] texts = [.. content.Files.Where(f => f.EndsWith(".xml", StringComparison.Ordinal))];
        int line = 0;
        foreach (string text in File.ReadLines(list))
        {
            // Counted before comments and blank lines are skipped, so that mistakes name the true
            // line.
            line++;
            string[] words = text.StartsWith('#') ? [] : text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            if (words is not ([_, _, _] or [_, _, _, "used"]))
                throw new ContentError(list, line, "a font is: name package file [used]");
            // Only a fourth word, "used", passes the texts on; without them the font stays whole.
            yield return new FontStep("fonts/" + words[0], Find(words[2]), Find("LICENSE_FONT"), list, line, words.Length > 3 ? texts : null);

            string Find(string file)
            {
                string path = Path.Combine(packages, words[1], file);
                return File.Exists(path) ? path : throw new ContentError(list, line, $"no '{file}' in the installed package '{words[1]}'");
            }
        }
    }
}
