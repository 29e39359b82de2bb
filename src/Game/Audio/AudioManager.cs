namespace NightShift.Game;

/// <summary>All sounds, songs and voices.</summary>
public partial class AudioManager : ComponentManager
{
    private static AudioManager mInstance = null!;

    public static AudioManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;
}
