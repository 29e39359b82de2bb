/*
 * Plays one way of a proof in the window on a temporary profile, and answers 0 only when it went
 * through without a logged fault. Run points App.DataFolder at the temporary folder, calls Play,
 * and deletes the folder whatever the outcome. Play finds the way, performs it on a stage and
 * saves pictures through TakePicture.
 */
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Desktop;

/// <summary>Shows a way of a proof in the window, just as the tests play it.</summary>
internal static class ProofShow
{
    /// <summary>The program's exit code: 0 when it went as written.</summary>
    public static int Run(GameWindow window, Options options)
    {
        // A way begins with a new profile, never with the player's own.
        var profile = Directory.CreateTempSubdirectory("night-shift-");
        App.DataFolder = profile.FullName;
        try
        {
            return Play(window, options);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"A picture could not be written: {failure.Message}");
            return 1;
        }
        finally
        {
            GameLoop.Quit();
            profile.Delete(recursive: true);
        }
    }

    private static int Play(GameWindow window, Options options)
    {
        var hasFault = false;
        // A logged fault does not end the performance here; it is remembered and turns a success
        // into 1.
        Log.Faulted += _ => hasFault = true;
        try
        {
            // A null from Load or from Find ends here as a ProofFailure, which the catch below
            // prints.
            var way = Proof.Load(options.Scene)?.Find(options.Way!) ?? throw new ProofFailure($"{options.Scene} has no way '{options.Way}'");
            var stage = new Stage(Rehearsal.Show(window, options.IsHurried, options.Pace));
            new Performance(stage) { TakePicture = name => TakePicture(window, options, name) }.Open(way);
            Console.WriteLine(hasFault ? "It went as written, but something was logged on the way." : "It went as written.");
            return hasFault ? 1 : 0;
        }
        catch (Exception failure) when (failure is ProofFailure or OperationCanceledException)
        {
            Console.Error.WriteLine(failure.Message);
            // If this picture cannot be written, the exception leaves the catch and Run answers
            // it, also with 1.
            TakePicture(window, options, "failed");
            return 1;
        }
    }

    private static void TakePicture(GameWindow window, Options options, string name)
    {
        Directory.CreateDirectory(options.PictureFolder);
        // Folders are cut off both names: scene "day/one" and picture "end" give "one-end.png".
        var file = Path.Combine(options.PictureFolder, $"{Path.GetFileName(options.Scene)}-{Path.GetFileName(name)}.png");
        window.SavePicture(file);
        Console.WriteLine(file);
    }
}
