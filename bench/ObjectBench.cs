/*
 * Measures two costs of scene objects: a frame over 5,000 components, and making and removing 500
 * copies of a template. The template is loaded through Resources, so Run writes it to a temporary
 * folder and points Resources.Root there for as long as it measures. GameLoop.Reset separates the
 * two parts and ends the run.
 */
using NightShift.Engine;

namespace NightShift.Bench;

/// <summary>Frames over idle things, and templates placed and removed in crowds.</summary>
internal static class ObjectBench
{
    /// <summary>
    /// Crate, Body, Lid, Lock and Key with two parts each give the 5 objects and 10 components that
    /// the printed label names.
    /// </summary>
    private const string Crate = """
        <object name="Crate">
          <BenchPart/><BenchPart new="true"/>
          <object name="Body"><BenchPart/><BenchPart new="true"/></object>
          <object name="Lid"><BenchPart/><BenchPart new="true"/></object>
          <object name="Lock"><BenchPart/><BenchPart new="true"/><object name="Key"><BenchPart/><BenchPart new="true"/></object></object>
        </object>
        """;

    public static void Run()
    {
        GameLoop.Reset();
        for (var i = 0; i < 5000; i++)
            new SceneObject("Idle").AddComponent<BenchPart>();
        Measure.Print("frame over 5,000 idle components", 0.1, 500, () => GameLoop.RunFrame(0.001f));
        GameLoop.Reset();

        var usual = Resources.Root;
        var folder = Directory.CreateTempSubdirectory("bench");
        try
        {
            Directory.CreateDirectory(Path.Combine(folder.FullName, "templates"));
            File.WriteAllText(Path.Combine(folder.FullName, "templates", "Crate.xml"), Crate);
            Resources.Root = folder.FullName;
            var template = Resources.LoadTemplate("Crate")!;
            var made = new SceneObject[500];
            Measure.Print("500 copies of a template, 5 objects and 10 components each", 10, 50, () =>
            {
                for (var i = 0; i < made.Length; i++)
                    made[i] = template.Create();
                foreach (var copy in made)
                    copy.Destroy();
                // This frame is timed too, so what the loop does after 500 removals is part of the
                // figure.
                GameLoop.RunFrame(0.001f);
            });
        }
        finally
        {
            // Root goes back before the folder is deleted, also after an exception, so that it
            // does not point at a missing folder.
            Resources.Root = usual;
            folder.Delete(recursive: true);
            GameLoop.Reset();
        }
    }
}
