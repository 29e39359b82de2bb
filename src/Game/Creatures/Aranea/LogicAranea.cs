namespace NightShift.Game;

/// <summary>The spider on the hull.</summary>
[Placeholder]
public partial class LogicAranea : LogicInGame
{
    /// <summary>The burnt one.</summary>
    public bool IsChamuscada;
    public int mPrecreatedVoidStartPointInstances;
    public int mPrecreatedAraneaUtilsInstances;

    /// <summary>An arrow points at it while it is off the screen.</summary>
    public bool HasToShowOutOfScreen() => false;

    public void ForceBrokenTile(Tile t, Orientation8 aOrientation) { }
}
