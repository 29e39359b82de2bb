/*
 * Gathers the voices routed to one group for a block, filters the sum and adds it to the mix.
 * BeginBlock must come before the first voice adds to Left and Right, and EndBlock after the last.
 * The setters take the sound engine's gate to change the filters and the target gain, because
 * EndBlock uses both. A changed filter works in full from the next block, while a new level is
 * reached gradually in the course of it.
 */
using NAudio.Dsp;

namespace NightShift.Engine;

/// <summary>A bus of the mixer: what is routed to it shares one volume and one set of filters.</summary>
public sealed class AudioMixerGroup
{
    private const float NoHighPass = 10;
    private const float PresenceHertz = 1400;

    /// <summary>
    /// Each side needs a filter of its own, as a filter's output depends on the samples that went
    /// through it before.
    /// </summary>
    private readonly BiQuadFilter mHighPassLeft = BiQuadFilter.HighPassFilter(SoundEngine.SampleRate, NoHighPass, 0.8f);
    private readonly BiQuadFilter mHighPassRight = BiQuadFilter.HighPassFilter(SoundEngine.SampleRate, NoHighPass, 0.8f);
    private readonly BiQuadFilter mPresenceLeft = BiQuadFilter.PeakingEQ(SoundEngine.SampleRate, PresenceHertz, 0.7f, 0);
    private readonly BiQuadFilter mPresenceRight = BiQuadFilter.PeakingEQ(SoundEngine.SampleRate, PresenceHertz, 0.7f, 0);
    /// <summary>
    /// No block counted from 0 matches this, so the first BeginBlock clears the bus.
    /// </summary>
    private long mBlock = -1;
    /// <summary>
    /// The level reached at the end of the last block; EndBlock slides from here to mTargetGain.
    /// </summary>
    private float mGain = 1;
    private float mTargetGain = 1;
    private float mDecibels;
    private float mAttenuation;
    private float mHighPass = NoHighPass;
    private float mPresence = 1;
    /// <summary>
    /// Set by the first setting that is not neutral and not cleared again: back at neutral values,
    /// the filters still run.
    /// </summary>
    private bool mIsFiltered;

    /// <summary>The group's own level.</summary>
    public float Decibels
    {
        get => mDecibels;
        set => SetGain(mDecibels = value, mAttenuation);
    }

    /// <summary>Decibels on top of the group's own level.</summary>
    public float Attenuation
    {
        get => mAttenuation;
        set => SetGain(mDecibels, mAttenuation = value);
    }

    /// <summary>Hertz below which the group gets thin; 10 leaves it alone.</summary>
    public float HighPass
    {
        get => mHighPass;
        set
        {
            lock (SoundEngine.Gate)
            {
                mHighPass = Math.Clamp(value, NoHighPass, 10000);
                mHighPassLeft.SetHighPassFilter(SoundEngine.SampleRate, mHighPass, 0.8f);
                mHighPassRight.SetHighPassFilter(SoundEngine.SampleRate, mHighPass, 0.8f);
                mIsFiltered |= mHighPass > NoHighPass;
            }
        }
    }

    /// <summary>How many times louder the middle of the spectrum sounds; 1 leaves it alone.</summary>
    public float Presence
    {
        get => mPresence;
        set
        {
            lock (SoundEngine.Gate)
            {
                mPresence = Math.Clamp(value, 0.1f, 10);
                // A factor of 2 gives about 6 decibels and 1 gives 0; the lower limit of 0.1 keeps
                // the logarithm finite.
                var decibels = 20 * MathF.Log10(mPresence);
                mPresenceLeft.SetPeakingEq(SoundEngine.SampleRate, PresenceHertz, 0.7f, decibels);
                mPresenceRight.SetPeakingEq(SoundEngine.SampleRate, PresenceHertz, 0.7f, decibels);
                mIsFiltered |= mPresence != 1;
            }
        }
    }

    internal float[] Left { get; } = new float[SoundEngine.BlockFrames];
    internal float[] Right { get; } = new float[SoundEngine.BlockFrames];

    /// <summary>Empties the bus when this is its first sound of the block; true then.</summary>
    internal bool BeginBlock(long block)
    {
        if (mBlock == block)
            return false;
        mBlock = block;
        Left.AsSpan().Clear();
        Right.AsSpan().Clear();
        return true;
    }

    internal void EndBlock(float[] left, float[] right)
    {
        if (mIsFiltered)
        {
            for (var i = 0; i < Left.Length; i++)
            {
                Left[i] = mPresenceLeft.Transform(mHighPassLeft.Transform(Left[i]));
                Right[i] = mPresenceRight.Transform(mHighPassRight.Transform(Right[i]));
            }
        }
        var gain = mGain;
        // Spread over the block, a new level makes no jump: from 1 to 0.5, each frame takes off
        // 0.5 / Left.Length.
        var step = (mTargetGain - gain) / Left.Length;
        for (var i = 0; i < Left.Length; i++)
        {
            gain += step;
            left[i] += Left[i] * gain;
            right[i] += Right[i] * gain;
        }
        mGain = mTargetGain;
    }

    private void SetGain(float decibels, float attenuation)
    {
        // Decibels add where factors multiply: -6 and -6 make -12, a gain of about 0.25.
        lock (SoundEngine.Gate)
            mTargetGain = MathF.Pow(10, (decibels + attenuation) / 20);
    }
}
