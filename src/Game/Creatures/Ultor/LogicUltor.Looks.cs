/*
 * Chooses the animation, sprite size and sound for idling, walking, charging, striking and
 * transforming. InitializeLooks has to run first, as mSprite and mFxWalk are used without a null
 * test, while the other sounds may be missing. SetWalkAnimation and SetChargeAnimation pair
 * PlaySteps with PlayCalm or PlayCharge and can be repeated on each frame of a state.
 * Transformations go through PlayUpright, which shows no turns.
 */
using System.Numerics;

namespace NightShift.Game;

// Its animations, with the sounds that go with them.
public partial class LogicUltor
{
    private const float TimeOfBlow = 0.416667f;
    private const float VolumeOfCharge = 0.6f;

    /// <summary>
    /// Also the size in which it falls apart, set by StartFallingApart.
    /// </summary>
    private static readonly Vector2 sChargingDown = new(315, 348);

    private GraphicsSprite mSprite = null!;
    private AudioComponentRandomFootStep mFxWalk = null!;
    private AudioComponentAudioSource? mFxEmbesteix;
    private AudioComponent? mFxOlorar, mFxMorirPerGas, mFxMorirPerExplosioBabes, mFxTransformacio, mFxDieByFlame, mFxOssos;
    private AudioComponent? _fxHold, _fxInsideWater;
    /// <summary>
    /// Whether the last PlayCalm showed a turn; SetIdleAnimation uses it to catch the end of one.
    /// </summary>
    private bool mWasDoingTurnAnimation;
    private float mCurrentFxEmbestirVolume;

    /// <summary>
    /// The first letter is left out because the test minds case: this way it matches both
    /// "Transform" and "Untransform".
    /// </summary>
    private bool IsTransforming => mSprite.GetCurrentAnimation().Contains("ransform");

    private void InitializeLooks()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        mSmellParticles = [.. Enumerable.Range(1, Whiffs).Select(i => Part<GraphicsSprite>($"GraphicsParent/GraphicsScaler/Smell{i}"))];
        mFxWalk = Part<AudioComponentRandomFootStep>("FxCaminar");
        mFxEmbesteix = OptionalPart<AudioComponentAudioSource>("FxEmbesteix");
        (mFxOlorar, mFxTransformacio, mFxOssos) = (FindSound("FxOlorar"), FindSound("FxTransformacio"), FindSound("FxOssos"));
        (mFxMorirPerGas, mFxMorirPerExplosioBabes) = (FindSound("FxMorPerGas"), FindSound("FxMorPerExplosioBabes"));
        (mFxDieByFlame, _fxHold, _fxInsideWater) = (FindSound("FxDieByFlame"), FindSound("FxHold"), FindSound("FxInsideWater"));
    }

    private void ResetLooks()
    {
        mWasDoingTurnAnimation = false;
        mFxOlorar?.Stop();
        mFxWalk.Stop();
    }

    private void SetIdleAnimation()
    {
        mFxWalk.PlayVibration = false;
        // Kept first, because PlayCalm overwrites the field. When a turn was running and no longer
        // is, one closing step is heard.
        var wasTurning = mWasDoingTurnAnimation;
        PlayCalm("Idle");
        // Adrift it turns without a floor under its feet.
        if (wasTurning && !mWasDoingTurnAnimation && !IsInsideVoid())
            mFxWalk.PlayOneMoreAndStop();
    }

    private void SetWalkAnimation()
    {
        PlaySteps(isCharging: false);
        PlayCalm("Walk");
    }

    private void SetChargeAnimation()
    {
        PlaySteps(isCharging: true);
        PlayCharge();
    }

    private void PlaySteps(bool isCharging)
    {
        mFxWalk.PlayVibration = isCharging;
        // Steps under way are left alone, as this is called again and again. Volume and pace are
        // thus set just when the steps start, and a change from walk to charge reaches them after
        // they have stopped; the vibration above changes at once.
        if (mFxWalk.IsPlaying())
            return;
        mFxWalk.volumeFactor = mFxWalk.volumeFactorMetallicSteps = isCharging ? VolumeOfCharge : 0.4f;
        // A charge is heard from outside the picture too.
        mFxWalk.mMinFadeVolume = isCharging ? VolumeOfCharge : 0;
        if (isCharging)
            mFxWalk.SetFast();
        else
            mFxWalk.SetNormal();
        mFxWalk.Play();
    }

    /// <param name="fadeoutfx">Each such blow sounds fainter than the one before.</param>
    private void SetChargeAttackAnimation(bool fadeoutfx, float seconds = TimeOfBlow)
    {
        if (!fadeoutfx)
            mCurrentFxEmbestirVolume = VolumeOfCharge;
        if (mFxEmbesteix != null)
        {
            (mFxEmbesteix.volumeFactor, mFxEmbesteix.PlayVibration) = (mCurrentFxEmbestirVolume, !fadeoutfx);
            mFxEmbesteix.Play();
        }
        // Lowered after the sound has started, so it counts for the next blow. After a plain blow
        // at 0.6, fading ones sound at 0.6, 0.5, 0.4 and so on, but not below 0.1.
        if (fadeoutfx)
            mCurrentFxEmbestirVolume = MathF.Max(0.1f, mCurrentFxEmbestirVolume - 0.1f);
        SetChargingSizes();
        // All three get the length, because the facing below decides which of them plays.
        foreach (var animation in (ReadOnlySpan<string>)["ChargeAttackUp", "ChargeAttackDown", "ChargeAttackX"])
            mSprite.SetAnimationTime(animation, seconds);
        mSprite.SetAnimation("ChargeAttack", GetOrientation8(), SpriteNamesOrientationMode.XUpDown);
    }

    private void SetChargeAttackAnimationVermis() => SetChargeAttackAnimation(fadeoutfx: false, VermisHitTime);

    private void PlayCalm(string animation)
    {
        mSprite.SetTurnSizes(new Vector2(250, 276), new Vector2(250, 276), new Vector2(259, 294));
        mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);
        // Has to be read after SetAnimation, which settles whether a turn is shown.
        mWasDoingTurnAnimation = mSprite.IsDoingTurnAnimation();
    }

    private void PlayCharge()
    {
        SetChargingSizes();
        mSprite.SetAnimation("Charge", GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);
    }

    private void SetChargingSizes() => mSprite.SetTurnSizes(new Vector2(280, 348), sChargingDown, new Vector2(323, 348));

    /// <summary>
    /// EnterDieByParvus calls PlayUpright directly, and so changes without this sound.
    /// </summary>
    private void PlayTransformation(string animation)
    {
        mFxTransformacio?.Play();
        PlayUpright(animation);
    }

    /// <summary>
    /// The orientation mode has no turns here, so one fixed size serves all facings, unlike the
    /// three turn sizes of PlayCalm and PlayCharge.
    /// </summary>
    private void PlayUpright(string animation, bool isReversed = false)
    {
        mSprite.SetSize(252, 347);
        mSprite.SetAnimation(animation, GetOrientation8(), isReversed, SpriteNamesOrientationMode.XUpDown);
    }
}
