/*
 * Hands out one console, made at the first request, whose set-up and late update do nothing.
 */
namespace NightShift.Game;

/// <summary>Log lines on the screen.</summary>
[Placeholder]
public partial class DebugConsole
{
    private static DebugConsole? mInstance;

    public static DebugConsole GetInstance() => mInstance ??= new DebugConsole();

    public void Initialize() { }

    public void LateUpdateDebugLog() { }
}
