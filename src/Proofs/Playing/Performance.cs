using System.Globalization;
using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Proofs;

/// <summary>Plays the lines of a way on a stage.</summary>
public sealed partial class Performance(Stage stage)
{
    private const float UsualPatience = 30;

    private IEnumerable<object> mThings = [];

    /// <summary>Seconds that the player dawdles before each deed.</summary>
    public float Lateness { get; init; }

    /// <summary>Takes the picture of that name; without a window there is none.</summary>
    public Action<string>? TakePicture { get; init; }

    /// <summary>From the start of the way's scene.</summary>
    public void Open(Way way)
    {
        stage.Open(way.Scene, way.IsFromCompleted);
        Play(way);
    }

    /// <summary>In the scene as it is now.</summary>
    /// <exception cref="ProofFailure">With file and line, what was awaited and what was so instead.</exception>
    public void Play(Way way)
    {
        foreach (var line in way.Lines.Skip(way.IsFromCompleted ? 1 : 0))
            Play(line);
        if (stage.HasUnspokenDeath)
            throw new ProofFailure(way.Lines[^1], "he has died, and no line expects it");
        if (stage.HelplessDeaths is [var death, ..])
            throw new ProofFailure(way.Lines[^1], $"he has died while a scene held the controls ({death})");
    }

    public void Play(SourceText line)
    {
        mThings = [];
        try
        {
            Obey(line.Text);
        }
        catch (ProofFailure failure)
        {
            var death = stage.HasUnspokenDeath ? "he has died; " : "";
            throw new ProofFailure(line, $"{failure.Message} ({death}{Report.Of(mThings)})");
        }
    }

    private void Obey(string line)
    {
        var rest = line[(line.IndexOf(' ') + 1)..];
        switch (line.Split(' '))
        {
            case ["wait", var seconds]:
                stage.Play.Play(Number(seconds));
                break;
            case ["until", .., "within", var seconds]:
                Until(WithoutTime().Replace(rest, ""), Number(seconds));
                break;
            case ["until", _, ..]:
                Until(rest, UsualPatience);
                break;
            case ["expect", .., "for", var seconds]:
                Expect(WithoutTime().Replace(rest, ""), Number(seconds));
                break;
            case ["expect", _, ..]:
                Expect(rest, 0);
                break;
            case ["refused", _, ..]:
                ExpectRefusal(rest);
                break;
            case ["picture", var name]:
                TakePicture?.Invoke(name);
                break;
            case ["film", var name, var count, "every", var seconds]:
                Film(name, (int)Number(count), Number(seconds));
                break;
            default:
                Do(line);
                break;
        }
    }

    private void Do(string text)
    {
        var deed = Vocabulary.ReadDeed(stage, text);
        mThings = deed.Things;
        stage.Play.Play(Lateness);
        if (stage.HasUnspokenDeath)
            throw new ProofFailure("no line expects his death");
        stage.HasRestarted = false;
        deed.Say();
    }

    private void ExpectRefusal(string text)
    {
        try
        {
            Do(text);
        }
        catch (Refusal)
        {
            return;
        }
        throw new ProofFailure("it was not refused");
    }

    private void Until(string text, float seconds)
    {
        var condition = Read(text);
        if (condition.IsSecret)
            throw new ProofFailure("a player cannot see that, so a way cannot wait for it");
        stage.Until(condition.IsSeen, "it", seconds);
    }

    private void Expect(string text, float seconds)
    {
        var condition = Read(text);
        var start = Time.SinceStart;
        if (!condition.Holds())
            throw new ProofFailure("it is not so");
        if (seconds > 0 && stage.Await(() => !condition.Holds(), seconds))
            throw new ProofFailure(FormattableString.Invariant($"it was so for {Time.SinceStart - start:0.0} s only"));
    }

    private Condition Read(string text)
    {
        var condition = new Condition(stage, text);
        mThings = condition.Things;
        return condition;
    }

    private void Film(string name, int count, float seconds)
    {
        for (var i = 1; i <= count; i++)
        {
            TakePicture?.Invoke($"{name}-{i:00}");
            stage.Play.Play(seconds);
        }
    }

    private static float Number(string word) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new ProofFailure($"'{word}' is no number");

    [GeneratedRegex(" (within|for) [^ ]+$")]
    private static partial Regex WithoutTime();
}
