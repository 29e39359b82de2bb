using System.Numerics;

namespace NightShift.Game;

// What moves the picture as a whole: the breath, and how near the face is ("encuadre").
public partial class FaceSpriteController
{
    /// <summary>Its depth is a part of the deepest one.</summary>
    protected readonly record struct Breath(float Speed, float Depth);

    private static readonly Breath sSilentBreath = new(0.4f, 0.5f);

    /// <summary>How far a breath can lift the face, as a part of its height.</summary>
    protected float mRespirationMax = 0.015f;

    protected Breath mDeepBreath = new(1.5f, 0.8f);
    protected Breath mLightBreath = new(0.75f, 0.5f);

    /// <summary>What the digits 1 and 9 stand for.</summary>
    protected float mDefaultEncuadre = 1, mMaxEncuadre = 1.25f;

    protected Vector2 mInitBaseSizeAddOnPerc;

    private float mRespirationPerc;
    private bool mGoingUp;
    private bool mDoingRespiration;
    private float mRespirationSpeed;
    private float mRespirationAmount;
    private float mCurrentEncuadre = 1;
    private float mTargetEncuadre;
    private float mEncuadreSpeed;
    private float mLastEncuadreToCheck;
    private int mCurrentInterference;

    /// <summary>1 shows the whole face, more comes nearer.</summary>
    public float GetEncuadre() => mCurrentEncuadre;

    public float GetEncuadrePerc() => mCurrentEncuadre - 1;

    /// <summary>By which part every layer is wider and higher than drawn.</summary>
    public Vector2 GetSizeAddOnPerc() => mInitBaseSizeAddOnPerc;

    public virtual void SetDefaultEncuadre() => SetEncuadreAmount(mDefaultEncuadre);

    /// <summary>Part of the height by which the face stands lower than at the top of the deepest breath.</summary>
    public virtual float GetRespirationPerc() =>
        mRespirationMax - mRespirationAmount * (mRespirationPerc + mRespirationPerc * mRespirationPerc) * 0.5f;

    public void UpdateRespirationAndEncuadre(float aDeltaTime)
    {
        if (mDoingRespiration)
            UpdateRespiration(mRespirationSpeed * aDeltaTime);
        var step = mEncuadreSpeed * aDeltaTime;
        mCurrentEncuadre = Math.Clamp(mTargetEncuadre, mCurrentEncuadre - step, mCurrentEncuadre + step);
    }

    /// <summary>A jump of the picture disturbs the transmission.</summary>
    public void UpdateHasToDoInterferences()
    {
        var hasJumped = MathF.Abs(mCurrentEncuadre - mLastEncuadreToCheck) > 0.01f;
        if (hasJumped && Engine.Maths.Approximately(mCurrentEncuadre, mTargetEncuadre))
            mCurrentInterference = GetInterferenceNumber();
        mLastEncuadreToCheck = mCurrentEncuadre;
    }

    /// <summary>The kind of noise that is due, or -1 for none.</summary>
    public int HasToDoInterference() => mCurrentInterference;

    /// <summary>From 1 to 8.</summary>
    public int GetInterferenceNumber() => (mLastChar & 7) + 1;

    public void CancelInterferences() => mCurrentInterference = -1;

    /// <summary>One digit jumps to a size between the two; a second one glides there, the larger the faster.</summary>
    protected void SetEncuadreOrTargetEncuadre(float aMin, float aMax, string aFace, ref int i)
    {
        var amount = aMin + (aMax - aMin) * (aFace[i] - '1') * 0.125f;
        if (i + 1 >= aFace.Length || !char.IsAsciiDigit(aFace[i + 1]))
        {
            SetEncuadreAmount(amount);
            return;
        }
        var speed = aFace[++i] - '0';
        mTargetEncuadre = amount;
        mEncuadreSpeed = speed * speed * 0.01f;
    }

    private void SetEncuadreAmount(float aAmount) => mCurrentEncuadre = mTargetEncuadre = aAmount;

    private void DoRespiration(Breath breath)
    {
        mRespirationSpeed = breath.Speed;
        mRespirationAmount = breath.Depth * mRespirationMax;
        mDoingRespiration = mGoingUp = true;
    }

    private void AutoRespiration()
    {
        if (!mDoingRespiration)
            DoRespiration(sSilentBreath);
    }

    private void UpdateRespiration(float step)
    {
        mRespirationPerc = Math.Clamp(mRespirationPerc + (mGoingUp ? step : -step), 0, 1);
        if (mGoingUp)
            mGoingUp = mRespirationPerc < 1;
        else if (mRespirationPerc == 0)
            StopRespiration();
    }

    private void StopRespiration()
    {
        mGoingUp = true;
        mDoingRespiration = false;
        mRespirationPerc = 0;
    }
}
