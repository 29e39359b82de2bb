namespace NightShift.Content;

/// <summary>One animation of a rig as written: which view of the figure at which frame, and the tracks that move its parts.</summary>
public sealed class RigAnimation(string name, int frames, float rate, bool loop, string file, int line)
{
    public string Name => name;
    public int Frames => frames;
    public float Rate => rate;
    public bool Loop => loop;
    public string? Cell { get; set; }

    /// <summary>From which frame on which picture of the drawing is used.</summary>
    public List<(float Frame, string View)> Views { get; } = [];

    public List<(Track Track, int Line)> Tracks { get; } = [];

    /// <summary>Of all parts whose names start alike, only one is shown at a time: a mouth among several.</summary>
    public List<(string Start, float Frame, string Chosen)> Choices { get; } = [];

    public ContentError Error(string message, int? at = null) => new(file, at ?? line, message);

    public string ViewAt(int frame) => Views.FindLast(v => v.Frame <= frame).View ?? Views[0].View;

    /// <summary>Several tracks of one channel add up; those of a scale or an opacity multiply.</summary>
    public float Value(string part, string channel, int frame)
    {
        bool factor = channel is "sx" or "sy" or "a";
        float value = factor ? 1 : 0;
        foreach ((Track track, _) in Tracks)
        {
            if (track.Part != part || track.Channel != channel)
                continue;
            float at = track.At(frame, frames, loop);
            value = factor ? value * at : value + at;
        }
        return value;
    }

    public bool Shown(string part, int frame, bool otherwise)
    {
        foreach ((Track track, _) in Tracks)
            if (track.Part == part && track.Channel == "show" && track.StepAt(frame, frames, loop) is { } value)
                otherwise = value > .5f;
        foreach (var (start, _, _) in Choices)
            if (part.StartsWith(start, StringComparison.Ordinal))
                return part == start + Choices.FindLast(c => c.Start == start && c.Frame <= frame).Chosen;
        return otherwise;
    }
}
