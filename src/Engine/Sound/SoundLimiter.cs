namespace NightShift.Engine;

/// <summary>
/// Keeps the mix below full scale without audible distortion. It looks one block ahead: the gain has come down before
/// the loud block is heard, and recovers slowly after it.
/// </summary>
internal sealed class SoundLimiter
{
    private const float Ceiling = 0.89f;
    private const float ReleasePerBlock = 0.004f;

    private readonly float[] mLeft = new float[SoundEngine.BlockFrames];
    private readonly float[] mRight = new float[SoundEngine.BlockFrames];
    private float mHeldNeed = 1;
    private float mGain = 1;

    public void Reset()
    {
        mLeft.AsSpan().Clear();
        mRight.AsSpan().Clear();
        mHeldNeed = mGain = 1;
    }

    /// <summary>Writes the previous block, limited, and keeps this one.</summary>
    public void Process(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> output)
    {
        var peak = 0f;
        for (var i = 0; i < left.Length; i++)
            peak = Math.Max(peak, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        var need = peak > Ceiling ? Ceiling / peak : 1;

        // The gain moves in a line between block borders, and each border suits the blocks on both of its sides.
        var end = Math.Min(Math.Min(need, mHeldNeed), mGain + ReleasePerBlock);
        var step = (end - mGain) / left.Length;
        var gain = mGain;
        for (var i = 0; i < left.Length; i++)
        {
            gain += step;
            output[i * 2] = mLeft[i] * gain;
            output[i * 2 + 1] = mRight[i] * gain;
        }
        mGain = end;
        mHeldNeed = need;
        left.CopyTo(mLeft);
        right.CopyTo(mRight);
    }
}
