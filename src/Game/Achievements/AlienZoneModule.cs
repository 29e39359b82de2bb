namespace NightShift.Game;

/// <summary>The achievement for being in all alien zones at once.</summary>
[Placeholder]
public partial class AlienZoneModule
{
    private static AlienZoneModule? mInstance;

    public static AlienZoneModule GetInstance() => mInstance ??= new AlienZoneModule();

    public void Initialize() { }

    public void OnStartLevel() { }

    public void PostResetLevel() { }

    public void Update() { }

    public void OnEndLevel() { }

    public bool CheckZones() => false;
}
