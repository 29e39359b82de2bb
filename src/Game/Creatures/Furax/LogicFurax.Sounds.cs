using NightShift.Engine;

namespace NightShift.Game;

// In a duct it gives itself away by no sound.
public partial class LogicFurax
{
    private const float DroolVolume = 0.4f;

    /// <summary>Each drip is this much softer than the last, until it has been out of sight.</summary>
    private const float DroolFade = 0.04f;

    private const float OutOfSight = 88;

    protected AudioComponent? mFxWalk, mFxDie;

    private AudioComponent? mFxAttack, mFxRugido1, mFxRugido2, mFxUnTransform, mFxSalirVentilacion, mFxSagittaHit;
    private AudioComponent? mFxMorPerBabas, mFxMorPerGas, mFxDieByFlame, mFxOssos;
    private AudioComponentRandomFootStep? mFxBabes;
    private bool mIsSilenced;
    private bool mNextRugidoCanPlayEvenInsideVentilation;

    /// <summary>Its attacks make no sound and do not shake the picture.</summary>
    public void Silence() => mIsSilenced = true;

    public virtual void Cridar() => PlayRoar(mFxRugido1);

    protected void PlayRandomRugido() => PlayRoar(Dice.Value > 0.5f ? mFxRugido1 : mFxRugido2);

    protected void PlayFxAttack()
    {
        if (!mIsSilenced)
            PlayOutsideDucts(mFxAttack);
    }

    protected void PlayFxWalk()
    {
        // Its steps go on by themselves once started.
        if (IsInDuct)
            mFxWalk?.Stop();
        else if (mFxWalk?.IsPlaying() == false)
            mFxWalk.Play();
    }

    private void InitializeSounds()
    {
        (mFxAttack, mFxRugido1, mFxRugido2) = (FindSound("FxAtacar"), FindSound("FxRugido1"), FindSound("FxRugido2"));
        (mFxUnTransform, mFxSalirVentilacion) = (FindSound("FxDestransformarse"), FindSound("FxSalirVentilacion"));
        (mFxMorPerBabas, mFxMorPerGas, mFxDieByFlame) = (FindSound("FxMorPerBabas"), FindSound("FxMorPerGas"), FindSound("FxDieByFlame"));
        (mFxOssos, mFxSagittaHit, mFxWalk) = (FindSound("FxOssos"), FindSound("FxSagittaHit"), FindSound("FxCaminar"));
        mFxBabes = OptionalPart<AudioComponentRandomFootStep>("FxBabes");
        mFxDie = mAudioManager.Owner.FindChild("FxDieFurax")?.GetComponent<AudioComponent>();
        if (mFxDieByFlame is AudioComponentAudioSource burning)
            burning.mActivatePitchVariation = true;
    }

    private void ResetSounds()
    {
        mIsSilenced = mNextRugidoCanPlayEvenInsideVentilation = false;
        mFxBabes?.Stop();
    }

    private void PlayOutsideDucts(AudioComponent? sound)
    {
        if (!IsInDuct)
            sound?.Play();
    }

    private void PlayRoar(AudioComponent? roar)
    {
        if (!IsInDuct || mNextRugidoCanPlayEvenInsideVentilation)
            roar?.Play();
        mNextRugidoCanPlayEvenInsideVentilation = false;
    }

    private void PlayAttackOrRoar()
    {
        if (mFxAttack?.IsPlaying() != true)
            PlayFxAttack();
        else if (Dice.Value > 0.5f)
            PlayRandomRugido();
    }

    private void PlayFxBabes()
    {
        if (mFxBabes is null || IsInDuct)
            return;
        mFxBabes.volumeFactor = MathF.Max(mFxBabes.volumeFactor - DroolFade, 0);
        mFxBabes.volumeFactorMetallicSteps = MathF.Max(mFxBabes.volumeFactorMetallicSteps - DroolFade, 0);
        mFxBabes.PlayOneMoreAndStop();
    }

    private void ResetBabasVolumeFactor()
    {
        if (mFxBabes is not null)
            mFxBabes.volumeFactor = mFxBabes.volumeFactorMetallicSteps = DroolVolume;
    }

    private void RestoreDroolVolumeOffScreen()
    {
        if (mFxBabes?.volumeFactor < DroolVolume && !IsOnScreen(OutOfSight))
            ResetBabasVolumeFactor();
    }
}
