using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The intern can reach an exit past the checkpoint, and would start again before what he has solved.</summary>
public class CheckpointCheck : SceneCheck<LogicTriggerCheckpoint>
{
    protected override string Grid => """
        #########
        #.......#
        #.......#
        #########
        """;

    protected override string WrongObjects => """
        <object template="Triggers/Checkpoint" tile="4,1"/>
        <object template="Triggers/Exit" tile="7,1"><LogicTriggerLoadLevel LevelToLoad="Menu"/></object>
        """;

    protected override string? FindMistake(LogicTriggerCheckpoint checkpoint)
    {
        if (!checkpoint.mChangeLevelStartPosition || GameManager.GetInstance().mVavove?.GetCurrentTile() is not { } start)
            return null;
        var reach = Floor.InReach(start, tile => tile.IsVoid(false) || Counts(checkpoint, tile));
        return World.FindAll<LogicTrigger>().Exists(exit => Floor.IsExit(exit) && exit.GetCurrentTile() is { } tile && reach.Contains(tile))
            ? "he can walk past this checkpoint"
            : null;
    }

    private static bool Counts(LogicTriggerCheckpoint checkpoint, Tile tile)
    {
        var box = checkpoint.GetComponentInChildren<BoxCollider>(includeInactive: true)!.Bounds;
        var way = Vector2.Abs(tile.GetTileCenterWorldPosition() - box.Center.ToVector2());
        return way.X < box.Size.X / 2 && way.Y < box.Size.Y / 2;
    }
}
