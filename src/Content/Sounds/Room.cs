namespace NightShift.Content;

/// <summary>The echo of a room: eight delays that feed each other, softer at the top than at the bottom.</summary>
public sealed class Room
{
    private static readonly float[] sLengths = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0601f, 0.0677f, 0.0743f];

    private readonly float[][] mLines;
    private readonly int[] mPlaces = new int[8];
    private readonly float[] mSoft = new float[8];
    private readonly float[] mFeedback = new float[8];
    private readonly float[] mHeard = new float[8];
    private readonly float mDamping;

    /// <param name="seconds">Until the echo has died away.</param>
    /// <param name="size">Of the room: 1 is a hall, 0.2 a closet.</param>
    /// <param name="damping">0 is tiles, 0.8 is carpets.</param>
    public Room(float seconds, float size = 1, float damping = 0.4f)
    {
        mDamping = damping;
        mLines = [.. sLengths.Select(l => new float[Math.Max(2, (int)(l * size * Sound.Rate))])];
        for (int i = 0; i < 8; i++)
            mFeedback[i] = MathF.Pow(0.001f, mLines[i].Length / (seconds * Sound.Rate));
    }

    public (float Left, float Right) Push(float left, float right)
    {
        float sum = 0;
        for (int i = 0; i < 8; i++)
        {
            float sample = mLines[i][mPlaces[i]];
            mSoft[i] = sample + (mSoft[i] - sample) * mDamping;
            mHeard[i] = mSoft[i] * mFeedback[i];
            sum += mHeard[i];
        }
        sum *= 0.25f;
        for (int i = 0; i < 8; i++)
        {
            mLines[i][mPlaces[i]] = (i % 2 == 0 ? left : right) + mHeard[i] - sum;
            if (++mPlaces[i] == mLines[i].Length)
                mPlaces[i] = 0;
        }
        return ((mHeard[0] - mHeard[2] + mHeard[4] - mHeard[6]) * 0.5f, (mHeard[1] - mHeard[3] + mHeard[5] - mHeard[7]) * 0.5f);
    }
}
