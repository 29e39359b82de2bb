namespace NightShift.Game;

/// <summary>A tile of a circuit with the sides through which the loop can be left.</summary>
public class TileDeCircuitVermis
{
    public Tile? t;

    /// <summary>The door on the tile itself: closed, it breaks the loop.</summary>
    public LogicDoorBase? DoorToCheckClosing;

    public bool HasEscapeUp, HasEscapeDown, HasEscapeLeft, HasEscapeRight;

    /// <summary>The door that a way out leads through.</summary>
    public LogicDoorBase? DoorToCheckUp, DoorToCheckDown, DoorToCheckLeft, DoorToCheckRight;

    /// <summary>The loop goes on at that side.</summary>
    public bool HasFreeCircuitTileUp, HasFreeCircuitTileDown, HasFreeCircuitTileLeft, HasFreeCircuitTileRight;

    public void Reset()
    {
        t = null;
        DoorToCheckClosing = DoorToCheckUp = DoorToCheckDown = DoorToCheckLeft = DoorToCheckRight = null;
        HasEscapeUp = HasEscapeDown = HasEscapeLeft = HasEscapeRight = false;
        HasFreeCircuitTileUp = HasFreeCircuitTileDown = HasFreeCircuitTileLeft = HasFreeCircuitTileRight = false;
    }

    /// <summary>Whether a target on that tile draws the worm out of the loop here.</summary>
    public bool CanEscapeFromTile(Tile aTargetTile, bool aIsBasicCircuit)
    {
        if (t is null)
            return false;
        if (DoorToCheckClosing != null && DoorToCheckClosing.IsClosed())
            return true;
        var (x, y) = (aTargetTile.mPosX - t.mPosX, aTargetTile.mPosY - t.mPosY);
        var staysInColumn = (HasFreeCircuitTileUp && y > 0) || (HasFreeCircuitTileDown && y < 0);
        var staysInRow = (HasFreeCircuitTileRight && x > 0) || (HasFreeCircuitTileLeft && x < 0);
        return Leaves(HasEscapeRight, DoorToCheckRight, x, staysInColumn, HasFreeCircuitTileLeft)
            || Leaves(HasEscapeLeft, DoorToCheckLeft, -x, staysInColumn, HasFreeCircuitTileRight)
            || Leaves(HasEscapeUp, DoorToCheckUp, y, staysInRow, HasFreeCircuitTileDown)
            || Leaves(HasEscapeDown, DoorToCheckDown, -y, staysInRow, HasFreeCircuitTileUp);

        // Level with the target it is a tie, which only a hand-made loop wins.
        bool Leaves(bool hasEscape, LogicDoorBase? door, int towardsTarget, bool loopLeadsCloser, bool loopIsOpposite) =>
            hasEscape && (door == null || door.IsOpen())
            && (towardsTarget > 0 || (towardsTarget == 0 && !loopLeadsCloser && (!loopIsOpposite || aIsBasicCircuit)));
    }
}
