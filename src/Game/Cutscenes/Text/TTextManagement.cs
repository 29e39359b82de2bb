namespace NightShift.Game;

/// <summary>A stretch of a dialog text under the same tags.</summary>
public readonly record struct TTextManagement(string StringToShow, string PreToAdd, string PostToAdd, bool HasSwitchButtons)
{
    private const string TimeTag = "<time=";
    private const string TimeEnd = "</time>";

    /// <summary>Written at a speed of its own; the letters know nothing of such tags.</summary>
    public bool IsSpeed => PreToAdd.StartsWith(TimeTag, StringComparison.Ordinal);

    public bool EndsSpeed => PostToAdd == TimeEnd;

    public string ShownOpening => IsSpeed ? "" : PreToAdd;

    public string ShownClosing => EndsSpeed ? "" : PostToAdd;

    /// <summary>Seconds for each character, as written in the tag.</summary>
    public string SpeedText => PreToAdd[TimeTag.Length..^1];
}
