namespace NightShift.Content;

/// <summary>The echo of a room: eight delays that feed each other, softer at the top than at the bottom.</summary>
public sealed class Room
{
    private static readonly float[] Lengths = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0601f, 0.0677f, 0.0743f];

    private readonly float[][] lines;
    private readonly int[] places = new int[8];
    private readonly float[] soft = new float[8];
    private readonly float[] feedback = new float[8];
    private readonly float[] heard = new float[8];
    private readonly float damping;

    /// <param name="seconds">Until the echo has died away.</param>
    /// <param name="size">Of the room: 1 is a hall, 0.2 a closet.</param>
    /// <param name="damping">0 is tiles, 0.8 is carpets.</param>
    public Room(float seconds, float size = 1, float damping = 0.4f)
    {
        this.damping = damping;
        lines = [.. Lengths.Select(l => new float[Math.Max(2, (int)(l * size * Sound.Rate))])];
        for (int i = 0; i < 8; i++)
            feedback[i] = MathF.Pow(0.001f, lines[i].Length / (seconds * Sound.Rate));
    }

    public (float Left, float Right) Push(float left, float right)
    {
        float sum = 0;
        for (int i = 0; i < 8; i++)
        {
            float sample = lines[i][places[i]];
            soft[i] = sample + (soft[i] - sample) * damping;
            heard[i] = soft[i] * feedback[i];
            sum += heard[i];
        }
        sum *= 0.25f;
        for (int i = 0; i < 8; i++)
        {
            lines[i][places[i]] = (i % 2 == 0 ? left : right) + heard[i] - sum;
            if (++places[i] == lines[i].Length)
                places[i] = 0;
        }
        return ((heard[0] - heard[2] + heard[4] - heard[6]) * 0.5f, (heard[1] - heard[3] + heard[5] - heard[7]) * 0.5f);
    }
}
