namespace NightShift.Game;

/// <summary>The one manager that starts, updates, pauses, resets, ends and changes levels.</summary>
public partial class GameManager : BasicManager
{
    private static GameManager mInstance = null!;

    public static GameManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;
}
