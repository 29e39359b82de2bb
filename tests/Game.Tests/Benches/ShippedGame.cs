using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The game without a window, with the content that players get.</summary>
public sealed class ShippedGame : IDisposable
{
    private readonly string mData = Directory.CreateTempSubdirectory("night-shift-").FullName;

    public ShippedGame()
    {
        GameLoop.Reset();
        Resources.Forget();
        App.DataFolder = mData;
        Screen.SetResolution(1920, 1080, fullScreen: false);
        GameSetup.Prepare();
        Log.Written += Lines.Add;
    }

    public List<string> Lines { get; } = [];

    public void Dispose()
    {
        Log.Written -= Lines.Add;
        GameLoop.Reset();
        Resources.Forget();
        Directory.Delete(mData, recursive: true);
    }
}
