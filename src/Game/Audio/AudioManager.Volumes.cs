using NightShift.Engine;

namespace NightShift.Game;

// The player's volumes, the balance of the recordings, and ducking under dialogs and the pause menu.
public partial class AudioManager
{
    private const float PausePercPerSecond = 8, CutscenePercPerSecond = 0.3f;

    /// <summary>Volumes that a new player's profile starts with.</summary>
    public float DefaultMusicVolume = 0.2f, DefaultVoiceVolume = 0.8f, DefaultFxVolume = 0.3f;

    /// <summary>How loud each kind of recording is at full volume.</summary>
    public float MusicVolumeHiddenFactor = 0.41f, FxVolumeHiddenFactor = 0.53f;

    /// <summary>The same for voices, by speaker.</summary>
    public float VoiceVolumeHiddenFactor = 0.8f, VoiceVolumeHiddenFactorOstrak = 1, VoiceVolumeHiddenFactorClone = 0.3f,
        VoiceVolumeHiddenFactorRo = 0.8f;

    /// <summary>How far music and effects go down under a dialog.</summary>
    public float mMinCutscenePerc = 0.66f;

    /// <summary>How far they go down while the pause menu is open.</summary>
    public float mMinPausePerc = 0.19f;

    /// <summary>The player's volumes, 0 to 1; -1 is not set yet.</summary>
    public float MusicVolume = 0.7f, VoiceVolume = 0.7f, FxVolume = 0.7f;

    private float mOriginalFxVolumeHiddenFactor;
    private float mCutscenePerc = 1;
    private bool mIsCutscene;
    private bool mWasPausePerc;

    /// <summary>Gives one volume to all sounds of a layer.</summary>
    public void SetLayerVolume(SoundLayer aLayer, float aVolume)
    {
        var volume = Math.Clamp(aVolume, 0, 1);
        foreach (var sound in GetAudioLayer(aLayer))
            sound.SetRelativeVolume(volume);
    }

    public void UpdateCutscenePercs()
    {
        SetLayerVolume(SoundLayer.FXMenu, GetRealFXVolume());
        SetLayerVolume(SoundLayer.FXInGameInterface, GetRealFXVolume() * mCutscenePerc);
        SetLayerVolume(SoundLayer.FX, GetRealFXVolume() * mCutscenePerc);
        SetLayerVolume(SoundLayer.Songs, GetRealMusicVolume() * mCutscenePerc);
    }

    public void SetVolumes(float aMusicVolume, float aEffectsVolume, float aVoicesVolume)
    {
        if (!Maths.Approximately(aMusicVolume, MusicVolume))
        {
            MusicVolume = aMusicVolume;
            SetLayerVolume(SoundLayer.Songs, GetRealMusicVolume() * mCutscenePerc);
        }
        if (!Maths.Approximately(aEffectsVolume, FxVolume))
        {
            FxVolume = aEffectsVolume;
            SetLayerVolume(SoundLayer.FXInGameInterface, GetRealFXVolume() * mCutscenePerc);
            SetLayerVolume(SoundLayer.FX, GetRealFXVolume() * mCutscenePerc);
            SetLayerVolume(SoundLayer.FXMenu, GetRealFXVolume());
        }
        if (!Maths.Approximately(aVoicesVolume, VoiceVolume))
        {
            VoiceVolume = aVoicesVolume;
            SetLayerVolume(SoundLayer.Voice, GetRealVoiceVolume());
            mAudioMixer?.SetFloat("VoiceAttenuation", (1 + (0.7f - aVoicesVolume) * 4) * -3.5f);
        }
    }

    public void LoadVolumesFromSave()
    {
        var save = mGameManager.mDataSaveManager;
        SetVolumes(save.GetMusicVolume(), save.GetEffectsVolume(), save.GetVoicesVolume());
    }

    public float GetRealMusicVolume() => MusicVolume * MusicVolumeHiddenFactor;

    public float GetRealFXVolume() => FxVolume * FxVolumeHiddenFactor;

    public float GetRealVoiceVolume() => VoiceVolume * GetSpeakerFactor();

    /// <summary>Silences the level's effects until <see cref="EndForceTempMuteAllFx"/> or the next reset.</summary>
    public void ForceTempMuteAllFx()
    {
        FxVolumeHiddenFactor = 0;
        SetLayerVolume(SoundLayer.FX, GetRealFXVolume());
    }

    public void EndForceTempMuteAllFx()
    {
        FxVolumeHiddenFactor = mOriginalFxVolumeHiddenFactor;
        SetLayerVolume(SoundLayer.FX, GetRealFXVolume());
    }

    /// <summary>A dialog is shown: music and effects step back.</summary>
    public void StartCutscene() => mIsCutscene = true;

    public void EndCutscene() => mIsCutscene = false;

    public void CancelPauseAndCutscenePerc() => mCutscenePerc = 1;

    /// <summary>The farther the camera is out, the thinner the music and the quieter the effects.</summary>
    public void SetOutterSpaceEffectPerc(float aPerc, bool aIsCutscene)
    {
        if (Time.FrameCount < 1 || mAudioMixer is null)
            return;
        mAudioMixer.SetFloat("FrequencyGain", aIsCutscene ? 1 : 1 + 1.5f * aPerc);
        mAudioMixer.SetFloat("HighPassFreq", aIsCutscene ? 10 : 10 + 490 * aPerc);
        mAudioMixer.SetFloat("FxAttenuation", mGameManager.IsVideoPlaying() && !mGameManager.mGamePaused ? 0 : -16 * aPerc);
    }

    private void InitializeVolumes()
    {
        mCutscenePerc = 1;
        MusicVolume = VoiceVolume = FxVolume = -1;
        mOriginalFxVolumeHiddenFactor = FxVolumeHiddenFactor;
    }

    private float GetUnduckedVolume(SoundLayer aLayer) => aLayer switch
    {
        SoundLayer.Songs => GetRealMusicVolume(),
        SoundLayer.Voice => GetRealVoiceVolume(),
        _ => GetRealFXVolume(),
    };

    private void UpdateCutscenePerc()
    {
        if (Time.Delta >= mGameManager.MaxDeltaTimeForUpdates || mGameManager.mDoingResetFadeOut
            || !CurrentSongIsLoaded() || mGameManager.IsResetLevelCutsceneFrames())
            return;
        var isSoundOptions = mGameManager.GetCurrentGameState() == GameState.OptionsSound;
        var isChangingLevel = mGameManager.mIsResetingLevel || mGameManager.mIsLoadingLevel;
        if (isSoundOptions || mGameManager.mIsMenuLevel)
        {
            if (mCutscenePerc < 1)
            {
                RaiseCutscenePerc(!isChangingLevel && !mGameManager.mIsDoingFadeToGame);
                return;
            }
            // The pause must not pull at the music that the player is just setting.
            if (isSoundOptions)
                return;
        }
        if (mGameManager.IsGamePausedAndInMenu() && !isChangingLevel && !mGameManager.mIsDoingFadeToGame)
        {
            mWasPausePerc = true;
            LowerCutscenePerc(PausePercPerSecond, mMinPausePerc);
        }
        else if (mIsCutscene && mCutscenePerc > mMinCutscenePerc && VoiceVolume > 0)
        {
            mWasPausePerc = false;
            LowerCutscenePerc(CutscenePercPerSecond, mMinCutscenePerc);
        }
        else if (mCutscenePerc < 1)
        {
            RaiseCutscenePerc(!isChangingLevel || mGameManager.mIsDoingFadeToGame);
        }
    }

    private void LowerCutscenePerc(float aPerSecond, float aLeast)
    {
        if (mCutscenePerc <= aLeast)
            return;
        mCutscenePerc = Math.Max(mCutscenePerc - aPerSecond * Time.Delta, aLeast);
        UpdateCutscenePercs();
    }

    private void RaiseCutscenePerc(bool aMayBeFast)
    {
        var isFast = aMayBeFast && (mCutscenePerc < mMinPausePerc || mWasPausePerc);
        mCutscenePerc = Math.Min(mCutscenePerc + (isFast ? PausePercPerSecond : CutscenePercPerSecond) * Time.Delta, 1);
        UpdateCutscenePercs();
    }
}
