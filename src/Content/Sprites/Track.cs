namespace NightShift.Content;

/// <summary>Values of one channel of one part over the frames of an animation.</summary>
public sealed record Track(string Part, string Channel, (float Frame, float Value)[] Keys, float Shift = 0)
{
    /// <summary>The value at a frame, moving smoothly through the keys without overshooting them.</summary>
    public float At(float frame, int frames, bool loop)
    {
        if (Keys.Length == 1)
            return Keys[0].Value;
        frame = Local(frame, frames, loop);
        if (!loop)
        {
            if (frame <= Keys[0].Frame)
                return Keys[0].Value;
            if (frame >= Keys[^1].Frame)
                return Keys[^1].Value;
        }
        int i = Array.FindLastIndex(Keys, k => k.Frame <= frame);
        var (a, b) = (Key(i, frames, loop), Key(i + 1, frames, loop));
        float span = b.Frame - a.Frame, t = (frame - a.Frame) / span;
        float from = Slope(i, frames, loop) * span, to = Slope(i + 1, frames, loop) * span;
        float t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * from + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * to;
    }

    /// <summary>The value of the last key reached: for switches.</summary>
    public float? StepAt(float frame, int frames, bool loop)
    {
        frame = Local(frame, frames, loop);
        int i = Array.FindLastIndex(Keys, k => k.Frame <= frame);
        return i >= 0 ? Keys[i].Value : loop ? Keys[^1].Value : null;
    }

    private float Local(float frame, int frames, bool loop) =>
        loop ? ((frame - Shift) % frames + frames) % frames : frame - Shift;

    // Keys go on before the first and after the last frame of a loop.
    private (float Frame, float Value) Key(int i, int frames, bool loop)
    {
        if (!loop)
            return Keys[Math.Clamp(i, 0, Keys.Length - 1)];
        int round = (int)MathF.Floor((float)i / Keys.Length);
        (float frame, float value) = Keys[i - round * Keys.Length];
        return (frame + round * frames, value);
    }

    private float Slope(int i, int frames, bool loop)
    {
        if (!loop && (i <= 0 || i >= Keys.Length - 1))
            return 0;
        var (a, b, c) = (Key(i - 1, frames, loop), Key(i, frames, loop), Key(i + 1, frames, loop));
        float left = (b.Value - a.Value) / (b.Frame - a.Frame), right = (c.Value - b.Value) / (c.Frame - b.Frame);
        return left * right <= 0 ? 0 : 2 * left * right / (left + right);
    }
}
