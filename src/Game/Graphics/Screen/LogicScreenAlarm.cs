/*
 * Runs an alarm as a two-state machine: Idle hides the plane and stops the siren, Alarm shows the
 * plane and starts it. While in Alarm, UpdateAlarm sets the tint from a sine wave and counts down
 * the siren's time. The update never leaves Alarm by itself; EndScreenAlarmEffect asks for Idle.
 */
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

    /// <summary>Pulse, in radians a second.</summary>
    public float mAlarmSpeed = 3.14f;

    /// <summary>
    /// Kept as a double and subtracted before the cast to float, so the pulse stays smooth however
    /// long the game has run.
    /// </summary>
    private double mTimeAtStart;
    private float mTimeToFadeAlarm;
    private AudioComponent? mFxAlarm;

    public override void Initialize()
    {
        base.Initialize();
        mHUDZOrder = GraphicsZ.EFECTOS_OVER_THE_TOP_0;
        // The siren sits under the AudioManager's object, not this one; if it isn't found, the
        // alarm runs silently.
        mFxAlarm = AudioManager.GetInstance().Owner.FindChild("FxAlarm")?.GetComponent<AudioComponent>();
    }

    public void StartScreenAlarmEffect() => SetNewState(To(LogicScreenAlarmState.Alarm));

    public void EndScreenAlarmEffect() => SetNewState(To(LogicState.Idle));

    public bool IsActivated() => State == LogicScreenAlarmState.Alarm;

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
        AddStates(LogicScreenAlarmState.Alarm);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        State == LogicScreenAlarmState.Alarm ? UpdateAlarm() : currentState;

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicScreenAlarmState.Alarm: EnterAlarm(); break;
        }
    }

    private void EnterIdle()
    {
        myRenderer.Enabled = false;
        if (mFxAlarm != null)
            mFxAlarm.Stop();
    }

    private void EnterAlarm()
    {
        mTimeAtStart = Time.SinceStart;
        myRenderer.Enabled = true;
        mTimeToFadeAlarm = SirenTime;
        if (mFxAlarm != null)
            mFxAlarm.Play();
    }

    private StatePair UpdateAlarm()
    {
        // Counted from entry, so the tint starts at nothing; at 3.14 radians a second it first
        // peaks, at 0.15 alpha, after half a second.
        var pulse = MathF.Sin((float)(Time.SinceStart - mTimeAtStart) * mAlarmSpeed);
        myRenderer.Material.Color = Color.White with { A = Strength * pulse };
        // Time without control of the player doesn't tire the siren. Once the countdown is at 0
        // this block is skipped, so FadeOut isn't repeated each frame.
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
        return currentState;
    }
}
