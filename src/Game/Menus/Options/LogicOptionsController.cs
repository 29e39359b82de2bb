namespace NightShift.Game;

/// <summary>Lets the player hear the volumes while he moves them. Sliders that a screen does not have are left out.</summary>
public class LogicOptionsController : LogicComponent
{
    public class LogicOptionsControllerState : LogicState
    {
        public const int Start = 2;
        public const int Play = 3;
        public const int Stop = 4;
    }

    private HudSlider? mSliderMusic;
    private HudSlider? mSliderEffects;
    private HudSlider? mSliderVoices;

    /// <summary>Speed of the pointer.</summary>
    private HudSlider? mSliderTVDistance;

    private float mLastMusicValue;
    private float mLastEffectsValue;
    private float mLastVoicesValue;

    /// <summary>The speed of the pointer changes only once the pointer has let go of its slider.</summary>
    private bool mHasToSetOnceReleased;

    protected override string LogPrefix => "[ LOGIC OPTIONS CONTROLLER ]";

    public override void Initialize()
    {
        base.Initialize();
        var hud = HudManager.GetInstance();
        mSliderMusic = hud.GetHudElement<HudSlider>("SliderMusic");
        mSliderEffects = hud.GetHudElement<HudSlider>("SliderEffects");
        mSliderVoices = hud.GetHudElement<HudSlider>("SliderVoices");
        mSliderTVDistance = hud.GetHudElement<HudSlider>("SliderSensibility");
        GetSliderValues();
    }

    public override void Disable()
    {
        base.Disable();
        StopSounds();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicOptionsControllerState.Start; state <= LogicOptionsControllerState.Stop; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        LogicState.Idle or LogicOptionsControllerState.Stop => To(LogicOptionsControllerState.Start),
        LogicOptionsControllerState.Start => UpdateStart(),
        LogicOptionsControllerState.Play => UpdatePlay(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.subState)
        {
            case LogicOptionsControllerState.Play: PlaySounds(); break;
            case LogicOptionsControllerState.Stop: StopSounds(); break;
            case < LogicState.Idle or > LogicOptionsControllerState.Stop: UnknownState(newState); break;
        }
    }

    private StatePair UpdateStart()
    {
        if (!IsUsingSlider())
        {
            WatchPointerSpeed();
            return currentState;
        }
        GetSliderValues();
        return To(LogicOptionsControllerState.Play);
    }

    private StatePair UpdatePlay()
    {
        GetSliderValues();
        PlaySounds();
        return IsUsingSlider() ? currentState : To(LogicOptionsControllerState.Stop);
    }

    private void WatchPointerSpeed()
    {
        if (mSliderTVDistance == null)
            return;
        if (mSliderTVDistance.HasLockedNonATouch())
        {
            mHasToSetOnceReleased = true;
        }
        else if (mHasToSetOnceReleased)
        {
            mHasToSetOnceReleased = false;
            InputManager.GetInstance().SetTVDistance(mSliderTVDistance.GetValue());
        }
    }

    private bool IsUsingSlider() =>
        mSliderMusic?.IsUsingSlider() == true || mSliderEffects?.IsUsingSlider() == true || mSliderVoices?.IsUsingSlider() == true;

    private void GetSliderValues()
    {
        var save = DataSaveManager.GetInstance();
        mLastMusicValue = mSliderMusic?.GetValue() ?? save.GetMusicVolume();
        mLastEffectsValue = mSliderEffects?.GetValue() ?? save.GetEffectsVolume();
        mLastVoicesValue = mSliderVoices?.GetValue() ?? save.GetVoicesVolume();
    }

    private void PlaySounds()
    {
        mAudioManager.SetVolumes(mLastMusicValue, mLastEffectsValue, mLastVoicesValue);
        mAudioManager.PlayTestSounds();
    }

    private void StopSounds() => mAudioManager.StopTestSounds();
}
