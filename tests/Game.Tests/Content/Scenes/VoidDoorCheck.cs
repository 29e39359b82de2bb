using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Without a door on floor that can be torn out a level has no zones, and a hole heals as soon as it opens.</summary>
public sealed class VoidDoorCheck : SceneCheck<ManagerController>
{
    protected override string WrongObjects => "";

    protected override string Grid => "#%##\n#??#\n####";

    protected override string? FindMistake(ManagerController placed) =>
        LogicVoidTile.sAllVoidTiles.Count + LogicBreakableTile.sAllBreakableTiles.Count > 0 && World.FindFirst<LogicVoidStartPoint>() == null
            ? "the level has floor that can be torn out or a wall that can break, but no door on such floor"
            : null;
}
