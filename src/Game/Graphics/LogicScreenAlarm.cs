namespace NightShift.Game;

/// <summary>The red light of an alarm.</summary>
public partial class LogicScreenAlarm : LogicScreenEffect
{
    private bool mIsActivated;

    public void StartScreenAlarmEffect() => mIsActivated = true;

    public void EndScreenAlarmEffect() => mIsActivated = false;

    public bool IsActivated() => mIsActivated;

    public void ResetFx() { }
}
