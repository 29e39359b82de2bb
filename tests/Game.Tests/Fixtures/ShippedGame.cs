using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The game without a window, with the content that players get. A fault that nobody expected fails the test.</summary>
public sealed class ShippedGame : IDisposable
{
    private readonly string mData = Directory.CreateTempSubdirectory("night-shift-").FullName;
    private readonly FaultWatch mFaults = new();

    public ShippedGame()
    {
        GameSetup.Forget();
        App.DataFolder = mData;
        Screen.SetResolution(1920, 1080, fullScreen: false);
        Log.Written += Lines.Add;
    }

    public List<string> Lines { get; } = [];

    /// <inheritdoc cref="FaultWatch.Expect"/>
    public void ExpectFault(string part) => mFaults.Expect(part);

    /// <inheritdoc cref="FaultWatch.Allow"/>
    public void AllowFault(string part) => mFaults.Allow(part);

    /// <inheritdoc cref="FaultWatch.Take"/>
    public List<string> TakeFaults() => mFaults.Take();

    public void Dispose()
    {
        Log.Written -= Lines.Add;
        GameSetup.Forget();
        Directory.Delete(mData, recursive: true);
        mFaults.Dispose();
    }
}
