using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A fixed point that others refer to: starts, targets, stops of a round.</summary>
public class Node : LogicInGame
{
    /// <summary>For tools that draw the nodes of a level.</summary>
    public Color ColorNode = new(0, 1, 0, 1);

    public bool mHasToDrawDebug = true;

    /// <summary>What a guard does here.</summary>
    public PatrolNodeOptions mPatrolNodeOptions;

    /// <summary>Seconds a guard or a spore waits here.</summary>
    public float mTimeWaiting;

    /// <summary>Where the floor under this node flies when it breaks out of the ship.</summary>
    public Node? OutOfShipDirection1;

    public Node? OutOfShipDirection2;

    public override Vector3 GetPosition() => Transform.Position;

    /// <summary>Nodes stay as they were placed.</summary>
    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics) { }

    public override void PreResetLevel() { }

    public override void ResetLevel() { }

    public override void PostResetLevel()
    {
        if ((OutOfShipDirection1 == null && OutOfShipDirection2 == null) || GetCurrentTile() is not { } tile
            || LogicBreakableTile.sBreakableTileInstances.At(tile) is not { } breakable)
        {
            return;
        }
        breakable.OutOfShipDirection1 = OutOfShipDirection1;
        breakable.OutOfShipDirection2 = OutOfShipDirection2;
    }

    public override bool IsInsideGas() => GetCurrentTile() is { } tile
        && LogicGas.sGasInstances.At(tile) is { } gas && !gas.IsGasEnd();

    public bool IsVoid() => mTilemapModule.GetTile(Transform.Position.ToVector2())?.IsVoid(false) ?? false;

    public void SetDrawDebug() => mHasToDrawDebug = true;

    public void SetDontDrawDebug() => mHasToDrawDebug = false;
}
