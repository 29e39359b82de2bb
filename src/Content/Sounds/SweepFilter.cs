/*
 * Splits a signal into low, band and high parts, with two state values carried from sample to
 * sample. Call Set before the first Push, as the gain is zero until then, and read the three
 * outputs after each Push. Being a struct, a copy carries its own state.
 */
namespace NightShift.Content;

/// <summary>A filter whose frequency may move at every sample without breaking up.</summary>
public struct SweepFilter
{
    private float mGain, mSpeed, mFirst, mSecond, mResonance;

    public float Low { get; private set; }
    public float Band { get; private set; }
    public float High { get; private set; }

    /// <param name="frequency">Hertz.</param>
    /// <param name="sharpness">0.7 is smooth, 10 whistles.</param>
    public void Set(float frequency, float sharpness = 0.7f)
    {
        // The upper limit, 20727 Hz, stays below half the sample rate, where the tangent would run
        // off to infinity.
        float g = MathF.Tan(MathF.PI * Math.Clamp(frequency, 10, Sound.Rate * 0.47f) / Sound.Rate);
        mResonance = 1 / Math.Max(sharpness, 0.3f);
        mGain = 1 / (1 + g * (g + mResonance));
        mSpeed = g;
    }

    public void Push(float sample)
    {
        float high = (sample - (mResonance + mSpeed) * mFirst - mSecond) * mGain;
        float band = mSpeed * high + mFirst;
        float low = mSpeed * band + mSecond;
        mFirst = mSpeed * high + band;
        mSecond = mSpeed * band + low;
        (Low, Band, High) = (low, band * mResonance, high);
    }
}
