/*
 * Reads one file of recipes, paints them in parallel and writes each sound plain or packed. Loops
 * and sounds under 1.5 seconds are written at once by the thread that painted them; the rest are
 * collected and packed together after all threads are done, so that one start of the packer serves
 * many.
 */
using System.Collections.Concurrent;

namespace NightShift.Content;

/// <summary>Makes every sound of one file of recipes.</summary>
public sealed class SoundStep(string name, string file) : IContentStep
{
    // Packed, a short sound would start late and a loop might tick at its seam.
    private const int ShortestPacked = Sound.Rate * 3 / 2;

    public string Name => name;
    public int Version => 3;
    public IReadOnlyList<string> Inputs { get; } = [file];

    public void Build(StepOutput output)
    {
        List<SoundRecipe> recipes = SoundRecipe.ReadAll(file, output);
        var painter = new SoundPainter(recipes);
        // Filled by several threads in no fixed order, which is harmless because each sound
        // travels with its path.
        var toPack = new ConcurrentBag<(string, Sound)>();
        Parallel.ForEach(recipes, recipe =>
        {
            // Caught inside the loop, so a mistake in one recipe is reported while the others are
            // still made.
            try
            {
                foreach ((string sound, Sound samples) in painter.Paint(recipe))
                {
                    if (samples.Length < ShortestPacked || recipe.Lines.Exists(line => line.Kind == "loop"))
                        SoundFiles.WritePlain(output, $"Sounds/{sound}", samples);
                    else
                        toPack.Add(($"Sounds/{sound}", samples));
                }
            }
            catch (ContentError error)
            {
                output.Report(error);
            }
        });
        SoundFiles.WritePacked(output, toPack);
    }
}
