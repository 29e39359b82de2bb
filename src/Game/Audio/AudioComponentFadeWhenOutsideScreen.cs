namespace NightShift.Game;

/// <summary>The sound of one level object: it fades out while the object is off the screen.</summary>
public class AudioComponentFadeWhenOutsideScreen : AudioComponentAudioSource
{
    public void SetLogicInGame(LogicInGame aLogicInGame) { }
    public bool IsInsideScreen() => true;
    public bool IsInsideScreenAllConditions() => true;
    public void ForceFadeOut() { }
    public void CancelForceFadeOut() { }
}
