using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Plays the sound of its object once the scene is loaded, for scenes that run no scripts.</summary>
public sealed class SoundAtStart : Component
{
    private bool mHasPlayed;

    protected override void OnFrame()
    {
        if (mHasPlayed || !ManagerController.LevelIsLoaded)
            return;
        mHasPlayed = true;
        GetComponent<AudioComponent>()!.Play();
    }
}
