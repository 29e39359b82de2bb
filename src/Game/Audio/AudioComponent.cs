namespace NightShift.Game;

/// <summary>A sound on a scene object.</summary>
public abstract class AudioComponent : BasicComponent
{
    public override void SetManager() => mComponentManager = AudioManager.GetInstance();
}
