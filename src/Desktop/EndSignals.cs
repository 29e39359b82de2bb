using System.Runtime.InteropServices;
using NightShift.Engine;

namespace NightShift.Desktop;

/// <summary>Logging off, shutting down and Ctrl+C end the game as its window does, with everything saved. Asked twice, it ends at once.</summary>
internal sealed class EndSignals : IDisposable
{
    private readonly PosixSignalRegistration[] mSignals =
        [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(static signal => PosixSignalRegistration.Create(signal, End))];

    public void Dispose() => Array.ForEach(mSignals, static signal => signal.Dispose());

    private static void End(PosixSignalContext context)
    {
        context.Cancel = !App.IsQuitting;
        App.Quit();
    }
}
