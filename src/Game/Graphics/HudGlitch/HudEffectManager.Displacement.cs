using NightShift.Engine;

namespace NightShift.Game;

// The colours drift apart in pulses: up, down through the middle with a pause there, on to the bottom, and up again.
public sealed partial class HudEffectManager
{
    private const float MiddlePoint = 0;
    private const float ClackChance = 0.15f;
    private const float ClackHold = 0.07f;
    private const float HoldChance = 0.3f;

    private static readonly GlitchPulse sSmallPulse = new(new(0.0035f, 0.0055f), new(-0.001f, 0), new(0.003f, 0.008f), HoldChance);
    private static readonly GlitchPulse sClackPulse = new(new(0.008f, 0.01f), new(-0.01f, 0), new(10, 10), 0);
    private static readonly GlitchPulse sBigPulse = new(new(0.013f, 0.016f), new(0, 0), new(0.1f, 0.16f), 0);
    private static readonly GlitchRange sHold = new(0.5f, 1);
    private static readonly GlitchRange sTimeBetweenEffects = new(0.5f, 1.5f);

    private GlitchPulse mPulse = sSmallPulse;
    private float mEffectDisplacementMax;
    private float mEffectDisplacementMin;
    private float mEffectDisplacementSpeedCurrent;
    private float mEffectDisplacementCurrent;
    private float mTimeBetweenEffectsCurrent;
    private float mCurrentTimeToMantain;
    private float mColorEffectMantainProbability = HoldChance;
    private bool mGoingUp;
    private bool mHasDoneEffectThisRound;
    private bool mHasDoneMantainProbability1;
    private bool mHasDoneMantainProbability2;
    private bool mHasMantainedThisIteration;

    private void SetColorEffectValues() => mColorEffectMantainProbability = HoldChance;

    private void StartPulse()
    {
        mEffectDisplacementCurrent = 0;
        mGoingUp = true;
        mHasDoneEffectThisRound = true;
    }

    private void ChoosePulse() => Choose(Dice.Value <= ClackChance ? sClackPulse : sSmallPulse);

    private void Choose(GlitchPulse pulse)
    {
        mHasDoneMantainProbability1 = false;
        mHasDoneMantainProbability2 = false;
        mHasMantainedThisIteration = false;
        mCurrentTimeToMantain = 0;
        mPulse = pulse;
        mEffectDisplacementMin = pulse.Bottom.Pick();
        mEffectDisplacementMax = pulse.Top.Pick();
        mEffectDisplacementSpeedCurrent = pulse.Speed.Pick();
    }

    private void UpdateDisplacement()
    {
        if (mCurrentTimeToMantain > 0)
            mCurrentTimeToMantain = MathF.Max(0, mCurrentTimeToMantain - Time.Delta);
        else if (mTimeBetweenEffectsCurrent > 0)
            mTimeBetweenEffectsCurrent = MathF.Max(0, mTimeBetweenEffectsCurrent - Time.Delta);
        else if (mGoingUp)
            Rise();
        else
            Fall();
    }

    private void Rise()
    {
        mEffectDisplacementCurrent += mEffectDisplacementSpeedCurrent * Time.Delta;
        if (mEffectDisplacementCurrent < mEffectDisplacementMax)
            return;
        mEffectDisplacementCurrent = mEffectDisplacementMax;
        mGoingUp = false;
        mHasDoneEffectThisRound = false;
        MaintainEffectIfProbability();
        if (mPulse != sClackPulse)
            return;
        mCurrentTimeToMantain = ClackHold;
        mHasMantainedThisIteration = true;
    }

    private void Fall()
    {
        mEffectDisplacementCurrent -= mEffectDisplacementSpeedCurrent * Time.Delta;
        if (!mHasDoneEffectThisRound && mEffectDisplacementCurrent <= MiddlePoint)
        {
            mEffectDisplacementCurrent = MiddlePoint;
            mHasDoneEffectThisRound = true;
            mTimeBetweenEffectsCurrent = sTimeBetweenEffects.Pick();
            ChoosePulse();
        }
        else if (mEffectDisplacementCurrent <= mEffectDisplacementMin)
        {
            mEffectDisplacementCurrent = mEffectDisplacementMin;
            mGoingUp = true;
            if (Dice.Value <= mColorEffectMantainProbability)
                mCurrentTimeToMantain = sHold.Pick();
        }
        else if (!mHasDoneMantainProbability1 && mEffectDisplacementCurrent >= 0.33f * mEffectDisplacementMax)
        {
            mHasDoneMantainProbability1 = true;
            MaintainEffectIfProbability();
        }
        else if (!mHasDoneMantainProbability2 && mEffectDisplacementCurrent >= 0.66f * mEffectDisplacementMin)
        {
            mHasDoneMantainProbability2 = true;
            MaintainEffectIfProbability();
        }
    }

    private void MaintainEffectIfProbability()
    {
        var chance = mPulse == sSmallPulse ? mColorEffectMantainProbability : mPulse.HoldChance;
        if (mHasMantainedThisIteration || Dice.Value > chance)
            return;
        mHasMantainedThisIteration = true;
        mCurrentTimeToMantain = sHold.Pick();
    }
}
