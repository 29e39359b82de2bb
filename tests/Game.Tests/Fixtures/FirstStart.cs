using System.Runtime.CompilerServices;

namespace NightShift.Game.Tests;

internal static class FirstStart
{
    /// <summary>The game learns how it is when fresh before any test, with or without a fixture, can touch it.</summary>
    [ModuleInitializer]
    internal static void Remember() => GameSetup.Forget();
}
