using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// With direction keys he goes step by step: when the next one may be ordered, where it leads, and which of two held keys
/// orders it.
/// </summary>
public partial class LogicVavove
{
    /// <summary>In tiles before the end of a step. Later, and he would halt in a slow picture.</summary>
    private const float HeldKeyOrdersAt = 0.25f;

    /// <summary>The last step was ordered by a press, and not by a key that is merely held.</summary>
    private bool mIsStepOfPress;

    /// <summary>The tile that his step leads to; his own while he stands.</summary>
    private Tile? StepTile => IsWalking && mPath!.GetTileIAmGoing(false) is { } next ? next : GetCurrentTile();

    /// <summary>Where that is from here. He looks there a moment later.</summary>
    private Orientation8 StepDirection => GetCurrentTile() is { } own && StepTile is { } next && !ReferenceEquals(own, next)
        ? GetDirectionTo(own, next) : GetOrientation8();

    private bool IsNextStepPressed => mIsStepOfPress && mLastPathfindIsJoystick
        && GetTargetWalkTile() is { } goal && StepTile is { } next && mTilemapModule.IsNextToTile(goal, next);

    public bool IsWayBack(Orientation8 direction) => IsWalking && IsContraryDirection(direction, StepDirection);

    /// <summary>
    /// Before the middle of a step the way to a tile across would lead him back. What is held waits longer still, so that a
    /// short touch is one step.
    /// </summary>
    public bool IsReadyForStep(Orientation8 direction, bool isPress)
    {
        if (!IsWalking || GetCurrentTile() is not { } own || StepTile is not { } next)
            return true;
        if (IsWayBack(direction))
            return isPress || !IsNextStepPressed;
        if (IsNextStepPressed)
            return false;
        if (ReferenceEquals(next, own))
            return isPress || IsAtEndOfStep(next);
        return isPress && GetArrowTarget(direction) is { } target && mTilemapModule.IsNextToTile(target, own);
    }

    private bool IsAtEndOfStep(Tile next)
    {
        var left = Vector2.Abs(next.GetTileCenterWorldPosition() - GetFloorPhysicsWorldPosition().ToVector2()) / next.GetTileMapTileSize();
        return MathF.Max(left.X, left.Y) <= HeldKeyOrdersAt;
    }

    /// <summary>Nothing stands, burns or is shut where this key would send him now.</summary>
    public bool CanStep(Orientation8 direction) => IsFreeForArrows(GetArrowTarget(direction));

    /// <summary>
    /// Of two held keys the one with the lower rank counts: a door or passage before open floor, and a turn before straight on,
    /// so that he finds the door beside his way. Where none leads on he goes on looking where he looks.
    /// </summary>
    public int RankStep(Orientation8 direction)
    {
        const int open = 3, shut = 6;
        var turn = direction == StepDirection ? 1 : IsContraryDirection(direction, StepDirection) ? 2 : 0;
        if (mTilemapModule.GetTile(StepTile, direction) is not { } beside || !IsFreeForArrows(beside))
            return turn == 1 ? shut : shut + 1;
        return IsPassage(beside, direction) ? turn : open + turn;
    }

    private bool IsPassage(Tile tile, Orientation8 direction)
    {
        var (x, y) = direction is Orientation8.Up or Orientation8.Down ? (1, 0) : (0, 1);
        return IsWall(mTilemapModule.GetTile(tile, x, y)) && IsWall(mTilemapModule.GetTile(tile, -x, -y));

        static bool IsWall(Tile? side) => side is null || !side.IsWalkable();
    }

    private bool IsFreeForArrows(Tile? tile) => IsWalkableTileConditionsArrows(tile) && !IsBarred(tile) && NextTileIsValidForWalk(tile);

    // The turn is taken at the tile he is walking to. If that is shut off there, he may still have meant the one he is leaving.
    private Tile? GetArrowTarget(Orientation8 direction)
    {
        var beside = mTilemapModule.GetTile(GetCurrentTile(), direction);
        if (IsWayBack(direction))
            return beside;
        var ahead = mTilemapModule.GetTile(StepTile, direction);
        return !IsFreeForArrows(ahead) && IsFreeForArrows(beside) ? beside : ahead;
    }
}
