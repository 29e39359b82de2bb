/*
 * Smooths the frame time, stores its inverse in a ring of samples, and shows their average as a
 * whole number.
 */
using System.Globalization;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The frame rate, smoothed.</summary>
public class HudTextFPSCounter : HudText
{
    public int mNumSamples = 10;

    private float deltaTime;
    private int mCurrentSample;
    private float[] mSamples = [];

    public override void Initialize()
    {
        base.Initialize();
        SetText("", false);
        // At least one slot, as the modulo and the average both fail on an empty array.
        mNumSamples = Math.Max(1, mNumSamples);
        mCurrentSample = 0;
        mSamples = new float[mNumSamples];
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Moves a tenth of the way: after a steady 0.02, one frame of 0.12 gives 0.03.
        deltaTime += (Time.Delta - deltaTime) * 0.1f;
        mSamples[mCurrentSample] = 1 / deltaTime;
        mCurrentSample = (mCurrentSample + 1) % mSamples.Length;
        if (textMesh.Enabled)
            SetText(mSamples.Average().ToString("00", CultureInfo.InvariantCulture), false);
        return currentState;
    }
}
