namespace NightShift.Game.Tests;

/// <summary>On plain floor the intern would be sent through a grate, and be stuck before it.</summary>
public class GrateCheck : SceneCheck<LogicVentilation>
{
    protected override string WrongObjects => """<object template="Devices/Grate" tile="5,3"/>""";

    protected override string? FindMistake(LogicVentilation grate) =>
        grate.GetCurrentTile()?.GetSpecialTileOptions() == SpecialTileOptions.VentilationTile ? null : "the grate is not on a duct";
}
