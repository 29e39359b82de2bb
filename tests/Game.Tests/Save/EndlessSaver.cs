using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What <see cref="KilledWhileSavingTests"/> starts and kills: this program, saving without end.</summary>
internal static class EndlessSaver
{
    internal static void Main(string[] arguments)
    {
        App.DataFolder = arguments[0];
        new SceneObject("GameManager").AddComponent<GameManager>();
        var manager = SaveFolder.Start();
        for (var points = manager.GetParvusPoints() + 1; ; points++)
        {
            manager.SetParvusPoints(points);
            Console.WriteLine($"saved {points}");
        }
    }
}
