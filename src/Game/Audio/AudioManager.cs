using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// All sounds, songs and voices. Every sound is filed under its layer, so that a volume, a pause or a fade reaches
/// a whole group at once.
/// </summary>
public partial class AudioManager : ComponentManager
{
    private const string FirstLevel = "NivellPossibilitat1";
    private const string FirstLevelSongEvent = "VERMIS_START";

    public static AudioManager mInstance = null!;

    private readonly Dictionary<string, AudioComponent> audioComponents = [];
    private readonly List<AudioComponent> mAudioLayerAll = [];
    private readonly List<AudioComponent> mAudioLayerFX = [];
    private readonly List<AudioComponent> mAudioLayerSongs = [];
    private readonly List<AudioComponent> mAudioLayerFXMenu = [];
    private readonly List<AudioComponent> mAudioLayerVoice = [];
    private readonly List<AudioComponent> mAudioLayerFXInGameInterface = [];
    private readonly List<string> mMissingSounds = [];
    private GameManager mGameManager = null!;
    private AudioMixer? mAudioMixer;

    /// <summary>All effects are being faded out.</summary>
    public bool mIsFadingOutAllFx;

    public static AudioManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public override void Initialize()
    {
        InitializeVolumes();
        mFxTimer = FindSound<AudioComponentAudioSource>("FxTimer");
        mAudioMixer = Resources.Get("Engine/AudioMixer", AudioMixer.Load);
        if (mAudioMixer is null)
            Log.Error("[ AUDIOMANAGER ] : the mixer Engine/AudioMixer is missing");
        mGameManager = GameManager.GetInstance();
        base.Initialize();
        InitializeVoice();
        mIsFadingOutAllFx = false;
        LoadFx();
        LoadTestAudios();
        LoadFOSMultipleElements();
        if (mMissingSounds.Count > 0)
            Log.Error($"[ AUDIOMANAGER ] : sounds missing: {string.Join(", ", mMissingSounds)}");
        SongPlayer.Group = mAudioMixer?.FindGroup("Music");
    }

    public AudioMixer? GetAudioMixer() => mAudioMixer;

    public List<AudioComponent> GetAudioLayer(SoundLayer aLayer) => aLayer switch
    {
        SoundLayer.FX => mAudioLayerFX,
        SoundLayer.Songs => mAudioLayerSongs,
        SoundLayer.FXMenu => mAudioLayerFXMenu,
        SoundLayer.Voice => mAudioLayerVoice,
        SoundLayer.FXInGameInterface => mAudioLayerFXInGameInterface,
        _ => mAudioLayerAll,
    };

    /// <summary>Files a sound under its layer and gives it the layer's volume.</summary>
    public void AddComponentIfNeeded(AudioComponent aComponent)
    {
        audioComponents.TryAdd(aComponent.GetID(), aComponent);
        if (aComponent.soundLayer == SoundLayer.All)
        {
            Log.Warning("Layer ELSE");
            return;
        }
        if (!mAudioLayerAll.Contains(aComponent))
            mAudioLayerAll.Add(aComponent);
        var layer = GetAudioLayer(aComponent.soundLayer);
        if (layer.Contains(aComponent))
            return;
        layer.Add(aComponent);
        aComponent.SetRelativeVolume(Math.Clamp(GetUnduckedVolume(aComponent.soundLayer), 0, 1));
    }

    public override void FindComponentsAndInitializeThem()
    {
        base.FindComponentsAndInitializeThem();
        audioComponents.Clear();
        ClearAllAudioLayers();
        foreach (var sound in World.FindAll<AudioComponent>())
        {
            // A song outlives its level and may be playing: it is left as it is.
            if (sound.soundLayer == SoundLayer.Songs)
                mAudioLayerSongs.Add(sound);
            else
                sound.Initialize();
            AddComponent(sound);
            sound.Enable();
        }
        for (var layer = SoundLayer.FX; layer < SoundLayer.All; layer++)
            SetLayerVolume(layer, GetUnduckedVolume(layer));
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        ArmLevelSong();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        ArmLevelSong();
    }

    public override void PreResetLevel()
    {
        ResetTimerSound();
        mWasLoadingWhenPaused = false;
        mWasPausePerc = false;
        FxVolumeHiddenFactor = mOriginalFxVolumeHiddenFactor;
        StopVoice();
        base.PreResetLevel();
        mVoicetimeAtAtpause = -1;
        mVoiceAudioSource?.Stop();
        StopLayer(SoundLayer.FX);
        StopLayer(SoundLayer.FXInGameInterface);
        ForgetRecentlyPlayed();
        mIsCutscene = false;
        mHasResetedLevel = true;
        UpdateCutscenePercs();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mIsFadingOutAllFx = true;
        // A death may break off a scene that has silenced the music.
        mHasToPlayLevelSong |= mCurrentSongPlaying.Length == 0;
        if (mGameManager.mCurrentLevelName != FirstLevel || mGameManager.GameEventHappened(FirstLevelSongEvent))
            return;
        StopSong();
        mHasToPlayLevelSong = true;
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        UnloadSongsExcept(GetDefaultSong(mGameManager.levelToLoad));
        audioComponents.Clear();
        ClearAllAudioLayers();
        ClearRecentlyPlayed();
    }

    public override void UpdateManager()
    {
        base.UpdateManager();
        UpdateTimerSound();
        UpdateVoiceEnd();
        UpdateCutscenePerc();
        HoldVoiceWhileVideoLoads();
        UpdateRecentlyPlayed();
        if (mHasToPlayLevelSong)
            PlaySong(mDefaultLevelSong);
        ResumeSongAfterReset();
        CheckHasToFadeOutAllFx();
    }

    /// <summary>The pause menu. Songs are paused apart, see <see cref="PauseSong"/>.</summary>
    public override void Pause()
    {
        PauseVoice();
        if (mGameManager.mUpdateCameraWhenPaused)
            return;
        PauseLayer(SoundLayer.FXInGameInterface);
        PauseLayer(SoundLayer.FX);
    }

    public override void Unpause()
    {
        UnpauseVoice();
        if (!mGameManager.mUpdateCameraWhenPaused)
        {
            UnpauseLayer(SoundLayer.FX);
            UnpauseLayer(SoundLayer.FXInGameInterface);
        }
        RefreshVoiceVolume();
    }

    public void PauseLayer(SoundLayer aLayer) => GetAudioLayer(aLayer).ForEach(static sound => sound.Pause());

    public void UnpauseLayer(SoundLayer aLayer) => GetAudioLayer(aLayer).ForEach(static sound => sound.Unpause());

    public void StopLayer(SoundLayer aLayer) => GetAudioLayer(aLayer).ForEach(static sound => sound.Stop());

    public void FadeOutLayer(SoundLayer aLayer) => GetAudioLayer(aLayer).ForEach(static sound => sound.FadeOut());

    public void FadeInLayer(SoundLayer aLayer) => GetAudioLayer(aLayer).ForEach(static sound => sound.FadeIn());

    public void DoAllFxFadeOut()
    {
        mIsFadingOutAllFx = true;
        FadeOutLayer(SoundLayer.FX);
        FadeOutLayer(SoundLayer.FXInGameInterface);
    }

    public void DoAllFxStop()
    {
        mVoiceAudioSource?.UnPause();
        mVoiceAudioSource?.Stop();
        UnpauseLayer(SoundLayer.FX);
        StopLayer(SoundLayer.FX);
        UnpauseLayer(SoundLayer.FXInGameInterface);
        StopLayer(SoundLayer.FXInGameInterface);
    }

    /// <summary>Effects fall silent at once and play on unheard.</summary>
    public void ForceMuteAllFx()
    {
        mAudioLayerFX.ForEach(static sound => sound.ForceFadedOut());
        mAudioLayerFXInGameInterface.ForEach(static sound => sound.ForceFadedOut());
    }

    public void ForceMuteAllFxFadeOut() => mIsFadingOutAllFx = true;

    public bool HasToFadeOutAllFx() => mIsFadingOutAllFx || mGameManager.mIsLoadingLevel;

    public void ClearAllAudioLayers()
    {
        mAudioLayerAll.Clear();
        for (var layer = SoundLayer.FX; layer < SoundLayer.All; layer++)
            GetAudioLayer(layer).Clear();
    }

    private void CheckHasToFadeOutAllFx()
    {
        if (!HasToFadeOutAllFx())
            return;
        FadeOutLayer(SoundLayer.FXInGameInterface);
        FadeOutLayer(SoundLayer.FX);
        if (mIsFadingOutAllFx)
            mIsFadingOutAllFx = !(AreAllFadingOut(mAudioLayerFX) && AreAllFadingOut(mAudioLayerFXInGameInterface));
    }

    private static bool AreAllFadingOut(List<AudioComponent> aSounds) => aSounds.TrueForAll(static sound => sound.IsFadingOut());

    /// <summary>The sound on the child of that name; without it the game plays on silently.</summary>
    private T? FindSound<T>(string aName) where T : AudioComponent
    {
        var sound = Owner.FindChild(aName)?.GetComponent<T>();
        if (sound is null)
            mMissingSounds.Add(aName);
        return sound;
    }
}
