namespace NightShift.Game;

/// <summary>
/// The one manager that starts, updates, pauses, resets, ends and changes levels. It lives as long as the program.
/// Each of its files is one topic.
/// </summary>
public partial class GameManager : BasicManager
{
    public static GameManager mInstance = null!;

    /// <summary>Something blew up; the intern's alert reads and clears it.</summary>
    public static bool HasExplodedSomething;

    /// <summary>The root of the current scene.</summary>
    public ManagerController mManagerController = null!;

    public static GameManager GetInstance() => mInstance;

    public ManagerController GetManagerController() => mManagerController;

    public void SetManagerController(ManagerController aManagerController) => mManagerController = aManagerController;

    protected override void OnCreated()
    {
        mInstance = this;
        ComputeLayerMasks();
    }
}
