using NightShift.Engine;

namespace NightShift.Game;

// The lines of the picture shift by a scrolling texture, for some seconds every few seconds.
public sealed partial class HudEffectManager
{
    private const float DistortionAmount = 0.028f;
    private const float TitleScrollFactor = 10;

    private static readonly GlitchRange sScrollSpeedY = new(0.008f, 0.016f);
    private static readonly GlitchRange sBigScrollSpeedY = new(0.06f, 0.08f);
    private static readonly GlitchRange sTimeBetweenDistortions = new(3, 6);

    private float mDistortionDispSpeedY;
    private float mCurrentDistortionDispX;
    private float mCurrentDistortionDispY;
    private float mCurrentDistortionDispYTitle;
    private bool mGoingUpDist;

    /// <summary>How long the full distortion still lasts.</summary>
    private float mDistTimeEnd;
    private float mTimeUntilNextDistorsion;
    private float mCurrentDistAmountFactor;
    private float mDistAmountFactorSpeedUp;
    private float mDistAmountFactorSpeedDown;
    private float mDistAmountMax;

    /// <summary>Back to the usual distortion, after a wait.</summary>
    public void SetDistortionValues()
    {
        EndBigDistortion();
        SetNextDistorsionTime();
        mDistortionDispSpeedY = sScrollSpeedY.Pick();
    }

    private void EndBigDistortion()
    {
        mDistAmountFactorSpeedUp = mDistAmountFactorSpeedDown = 1.5f;
        mDistAmountMax = 1;
        SetDistortionTexture(isBig: false);
    }

    private void SetNextDistorsionTime()
    {
        mTimeUntilNextDistorsion = sTimeBetweenDistortions.Pick();
        mGoingUpDist = true;
        mDistTimeEnd = 3.5f;
    }

    private void ForceBigDistortion()
    {
        mDistTimeEnd = 0.2f;
        mTimeUntilNextDistorsion = 0;
        mGoingUpDist = true;
        mDistAmountMax = 1.5f;
        SetDistortionTexture(isBig: true);
        mDistAmountFactorSpeedUp = 500;
        mDistAmountFactorSpeedDown = 25;
        mCurrentDistortionDispY = Dice.Value;
        mDistortionDispSpeedY = sBigScrollSpeedY.Pick();
    }

    private void UpdateDistortion()
    {
        mCurrentDistortionDispY = Wrap(mCurrentDistortionDispY + mDistortionDispSpeedY * Time.Delta);
        mCurrentDistortionDispYTitle = Wrap(mCurrentDistortionDispYTitle + mDistortionDispSpeedY * TitleScrollFactor * Time.Delta);
    }

    private void UpdateDistAmountFactor()
    {
        if (mTimeUntilNextDistorsion > 0)
        {
            mCurrentDistAmountFactor = 0;
            mTimeUntilNextDistorsion -= Time.Delta;
            if (mTimeUntilNextDistorsion > 0)
                return;
            mTimeUntilNextDistorsion = 0;
            mGoingUpDist = true;
            mDistortionDispSpeedY = sScrollSpeedY.Pick();
            mCurrentDistortionDispY = mCurrentDistortionDispYTitle = Dice.Range(0, 15) * 0.0625f;
        }
        else if (mGoingUpDist)
        {
            mCurrentDistAmountFactor += mDistAmountFactorSpeedUp * Time.Delta;
            if (mCurrentDistAmountFactor < mDistAmountMax)
                return;
            mCurrentDistAmountFactor = mDistAmountMax;
            mGoingUpDist = false;
        }
        else
        {
            mCurrentDistAmountFactor -= mDistAmountFactorSpeedDown * Time.Delta;
            if (mDistTimeEnd > 0 && mCurrentDistAmountFactor <= 1)
            {
                mCurrentDistAmountFactor = 1;
                mDistTimeEnd = MathF.Max(0, mDistTimeEnd - Time.Delta);
            }
            if (mCurrentDistAmountFactor > 0)
                return;
            mCurrentDistAmountFactor = 0;
            SetDistortionValues();
        }
    }

    private void SetDistortionTexture(bool isBig)
    {
        foreach (var info in mAllEffectsMaterials)
        {
            info.material.SetTexture("_DistortionTex", info.shaderMode switch
            {
                GraphicsShaderMode.HudDistortionTitle => mGraphicsManager.mBigStuffDistortionTitle,
                GraphicsShaderMode.HudDistortionForBigStuff when isBig => mGraphicsManager.mBigStuffDistortionTextureWithMoreLines,
                GraphicsShaderMode.HudDistortionForBigStuff => mGraphicsManager.mBigStuffDistortionTexture,
                _ when isBig => mGraphicsManager.mDistortionTextureWithMoreLines,
                _ => mGraphicsManager.mDistortionTexture,
            });
        }
    }

    private static float Wrap(float offset) => offset > 1 ? offset - 1 : offset < 0 ? offset + 1 : offset;
}
