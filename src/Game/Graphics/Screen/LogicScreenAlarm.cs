using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A pulsing tint with a siren, until it is ended. The siren tires after a few seconds of play.</summary>
public class LogicScreenAlarm : LogicScreenEffect
{
    public sealed class LogicScreenAlarmState : LogicState
    {
        public const int Alarm = 2;
    }

    private const float SirenTime = 5;
    private const float Strength = 0.15f;

    private static readonly StatePair sIdle = new(LogicState.Idle);
    private static readonly StatePair sAlarm = new(LogicScreenAlarmState.Alarm);

    /// <summary>Pulse, in radians a second.</summary>
    public float mAlarmSpeed = 3.14f;

    private double mTimeAtStart;
    private float mTimeToFadeAlarm;
    private AudioComponent? mFxAlarm;

    public override void Initialize()
    {
        base.Initialize();
        mHUDZOrder = GraphicsZ.EFECTOS_OVER_THE_TOP_0;
        mFxAlarm = AudioManager.GetInstance().Owner.FindChild("FxAlarm")?.GetComponent<AudioComponent>();
    }

    public void StartScreenAlarmEffect() => SetNewState(sAlarm);

    public void EndScreenAlarmEffect() => SetNewState(sIdle);

    public bool IsActivated() => currentState == sAlarm;

    /// <summary>The siren again, for a few seconds more.</summary>
    public void ResetFx()
    {
        mTimeToFadeAlarm = SirenTime;
        if (mFxAlarm != null)
            mFxAlarm.FadeIn();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(sAlarm);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (currentState != sAlarm)
            return currentState;
        var pulse = MathF.Sin((float)(Time.SinceStart - mTimeAtStart) * mAlarmSpeed);
        myRenderer.Material.Color = Color.White with { A = Strength * pulse };
        if (mTimeToFadeAlarm > 0 && mGameManager.mCanControlMainPlayer)
        {
            mTimeToFadeAlarm -= Time.Delta;
            if (mTimeToFadeAlarm < 0)
            {
                mTimeToFadeAlarm = 0;
                if (mFxAlarm != null)
                    mFxAlarm.FadeOut();
            }
        }
        return sAlarm;
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState == sAlarm)
        {
            mTimeAtStart = Time.SinceStart;
            myRenderer.Enabled = true;
            mTimeToFadeAlarm = SirenTime;
            if (mFxAlarm != null)
                mFxAlarm.Play();
        }
        else if (newState == sIdle)
        {
            myRenderer.Enabled = false;
            if (mFxAlarm != null)
                mFxAlarm.Stop();
        }
    }
}
