namespace NightShift.Game;

/// <summary>Opens the hull and closes it again.</summary>
[Placeholder]
public partial class VoidController
{
    private static VoidController? mInstance;

    public static VoidController GetInstance() => mInstance ??= new VoidController();

    public void Initialize() { }

    public void OnStartLevel() { }

    public void ResetToInitialLevelState() { }

    public void PreResetLevel() { }

    public void Update() { }
}
