namespace NightShift.Game;

/// <summary>Lets all waters of a level rise together.</summary>
[Placeholder]
public partial class WaterExpandSynchronizerModule
{
    private static WaterExpandSynchronizerModule? mInstance;

    public static WaterExpandSynchronizerModule GetInstance() => mInstance ??= new WaterExpandSynchronizerModule();

    public void Initialize() { }

    public void OnStartLevel() { }

    public void PostResetLevel() { }

    public void Update() { }

    public void OnEndLevel() { }
}
