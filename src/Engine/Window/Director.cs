using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Drives the game in its window by written commands, for tests and for pictures:
/// "scene NAME", "wait SECONDS", "until TEXT", "tap X Y", "tap OBJECT", "drag X Y X Y", "key NAME", "size W H", "show", "shot FILE", "record FILE", "quit".
/// Pixels count from the lower left corner. Each command answers with "ok", with "failed" and the reason, or with "ended" when the game ends before it is done.
/// </summary>
public sealed class Director
{
    private readonly GameWindow mWindow;
    private readonly Rehearsal mPlay;
    private readonly ConcurrentQueue<string> mWaiting = new();
    private SoundRecorder? mRecorder;

    public Director(GameWindow window)
    {
        mWindow = window;
        mPlay = new Rehearsal(window);
        mPlay.Stepped += static () =>
        {
            if (App.IsQuitting)
                throw new OperationCanceledException();
        };
    }

    /// <summary>Nothing went wrong so far.</summary>
    public bool IsContent { get; private set; } = true;

    private static bool IsLoaded => !Scenes.IsLoadPending && App.IsBusy?.Invoke() != true;

    public void Add(string commands) =>
        AddEach(commands.Split([';', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));

    /// <summary>Each is one command, even with a ';' in its file's name.</summary>
    public void AddEach(params string[] commands)
    {
        foreach (var command in commands)
            mWaiting.Enqueue(command);
    }

    /// <summary>Also takes what is written to the program while it runs.</summary>
    public void Listen(TextReader lines) => new Thread(() =>
    {
        while (lines.ReadLine() is { } line)
            Add(line);
        mWaiting.Enqueue("quit");
    })
    { IsBackground = true }.Start();

    /// <summary>Until the player or a command ends the game.</summary>
    public void Run()
    {
        while (!App.IsQuitting)
        {
            if (mWaiting.TryDequeue(out var command))
                Obey(command);
            else
                mWindow.RunOnce();
        }
        GameLoop.Quit();
        mRecorder?.Dispose();
    }

    private void Obey(string command)
    {
        var words = command.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        try
        {
            Obey(words[0], words[1..], command[words[0].Length..].Trim());
            Console.WriteLine($"ok {command}");
        }
        catch (OperationCanceledException)
        {
            Console.WriteLine($"ended {command}");
        }
        catch (Exception error) when (error is ArgumentException or FormatException or InvalidOperationException or TimeoutException
            or IndexOutOfRangeException or IOException or UnauthorizedAccessException)
        {
            IsContent = false;
            Console.WriteLine($"failed {command}: {error.Message}");
        }
    }

    private void Obey(string verb, string[] words, string rest)
    {
        if (verb is "tap" or "drag" or "key")
            mPlay.WaitUntil(static () => IsLoaded && App.IsDeaf?.Invoke() != true, "the game to listen");
        switch (verb)
        {
            case "scene":
                if (!Scenes.Exists(rest))
                    throw new ArgumentException("there is no such scene");
                // Half a scene could not be cleared away.
                mPlay.WaitUntil(static () => IsLoaded, "the scene before it");
                App.EndScene?.Invoke();
                mPlay.Load(rest);
                break;
            case "wait":
                mPlay.Play(Number(words[0]));
                break;
            case "until":
                mPlay.WaitUntil(() => Shows(rest), rest);
                break;
            case "tap" when words.Length == 2 && float.TryParse(words[0], CultureInfo.InvariantCulture, out _):
                mPlay.Tap(Pixel(words, 0));
                break;
            case "tap":
                mPlay.Tap(World.Find(rest) ?? throw new ArgumentException("there is no such object"));
                break;
            case "drag":
                mPlay.Drag(Pixel(words, 0), Pixel(words, 2));
                break;
            case "key":
                mPlay.Press(Enum.Parse<Key>(rest, ignoreCase: true));
                break;
            case "size":
                Screen.SetResolution((int)Number(words[0]), (int)Number(words[1]), fullScreen: false);
                mPlay.Step(3);
                break;
            case "show":
                Console.WriteLine(mPlay.Describe());
                break;
            case "shot":
                mPlay.Step();
                mWindow.SavePicture(rest);
                break;
            case "record":
                mRecorder?.Dispose();
                mRecorder = null;
                mRecorder = new SoundRecorder(rest);
                break;
            case "quit":
                App.Quit();
                break;
            default:
                throw new ArgumentException("there is no such command");
        }
    }

    // A scene that still loads has its objects, but hears no tap; and how long it loads depends on the machine.
    private bool Shows(string textOrObject) =>
        App.IsBusy?.Invoke() != true && (mPlay.Texts.Any(t => t.Contains(textOrObject)) || World.Find(textOrObject) != null);

    private static Vector2 Pixel(string[] words, int first) => new(Number(words[first]), Number(words[first + 1]));

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}
