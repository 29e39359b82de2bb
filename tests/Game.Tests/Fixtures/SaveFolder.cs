using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A folder of saves, and the saved data as the game finds it at its next start.</summary>
internal sealed class SaveFolder : IDisposable
{
    private readonly string mOldFolder = App.DataFolder;

    internal SaveFolder()
    {
        GameSetup.Forget();
        new SceneObject("GameManager").AddComponent<GameManager>();
        App.DataFolder = Directory.CreateTempSubdirectory("night-shift-saves-").FullName;
    }

    internal string PathOf(string name) => Path.Combine(App.DataFolder, name);

    /// <summary>Everything ever written there, whatever it is called now.</summary>
    internal bool Holds(byte[] content) => Directory.GetFiles(App.DataFolder).Any(file => File.ReadAllBytes(file).AsSpan().SequenceEqual(content));

    internal static DataSaveManager Start()
    {
        var manager = new DataSaveManager();
        manager.Initialize();
        return manager;
    }

    /// <summary>Saves a profile that can be told by its points.</summary>
    internal static void Save(int slot, int points)
    {
        var manager = Start();
        manager.SetCurrentProfile(slot, false);
        manager.SetParvusPoints(points);
    }

    internal static int PointsOf(DataSaveManager manager, int slot)
    {
        manager.SetCurrentProfile(slot, false);
        return manager.GetParvusPoints();
    }

    public void Dispose()
    {
        Directory.Delete(App.DataFolder, recursive: true);
        App.DataFolder = mOldFolder;
        GameSetup.Forget();
    }
}
