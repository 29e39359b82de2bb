namespace NightShift.Engine;

/// <summary>One line for each thing that went wrong; play goes on.</summary>
public static class Log
{
    /// <summary>Also told of every line; tests listen here.</summary>
    public static event Action<string>? Written;

    public static void Info(string line) => Write(line, Console.Out);

    public static void Warning(string line) => Write(line, Console.Error);

    public static void Error(string line) => Write(line, Console.Error);

    private static void Write(string line, TextWriter to)
    {
        to.WriteLine(line);
        Written?.Invoke(line);
    }
}
