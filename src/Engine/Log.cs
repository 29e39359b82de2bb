namespace NightShift.Engine;

/// <summary>One line for each thing that went wrong, however often it does in a scene; play goes on.</summary>
public static class Log
{
    private static readonly HashSet<string> sFaults = [];

    /// <summary>Also told of every line; tests listen here.</summary>
    public static event Action<string>? Written;

    /// <summary>Told of errors and warnings alone.</summary>
    public static event Action<string>? Faulted;

    public static void Info(string line) => Write(line, Console.Out);

    public static void Warning(string line) => Error(line);

    public static void Error(string line)
    {
        lock (sFaults)
        {
            if (!sFaults.Add(line))
                return;
        }
        Write(line, Console.Error);
        Faulted?.Invoke(line);
    }

    /// <summary>In a new scene the same fault is news again.</summary>
    internal static void ForgetFaults()
    {
        lock (sFaults)
            sFaults.Clear();
    }

    private static void Write(string line, TextWriter to)
    {
        to.WriteLine(line);
        Written?.Invoke(line);
    }
}
