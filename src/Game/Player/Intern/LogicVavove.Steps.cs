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

    /// <summary>The tile that he is walking to; none while he stands.</summary>
    private Tile? StepToGo => IsWalking ? mPath!.GetTileIAmGoing(false) : null;

    /// <summary>Where he will stand after his step.</summary>
    private Tile? StepTile => StepToGo ?? GetCurrentTile();

    /// <summary>Where that is from here. He looks there a moment later.</summary>
    private Orientation8 StepDirection => GetCurrentTile() is { } own && StepTile is { } next && !ReferenceEquals(own, next)
        ? GetDirectionTo(own, next) : GetOrientation8();

    private bool IsNextStepPressed => mIsStepOfPress && mLastPathfindIsJoystick
        && GetTargetWalkTile() is { } goal && StepTile is { } next && mTilemapModule.IsNextToTile(goal, next);

    public bool IsWayBack(Orientation8 direction) => IsWalking && IsContraryDirection(direction, StepDirection);

    /// <summary>The key that has turned him round is let go. If he is not back yet, it was only to take back his step.</summary>
    public void EndWayBack()
    {
        if (IsNextStepPressed && ReferenceEquals(StepToGo, GetCurrentTile()))
            StopAtNextTile();
    }

    /// <summary>What is held orders the next step so late that a short touch is only one.</summary>
    public bool IsReadyForStep(Orientation8 direction) =>
        StepToGo is not { } step || (!IsNextStepPressed && (IsWayBack(direction) || IsAtEndOfStep(step)));

    /// <summary>
    /// A press waits for the middle of his step: before that, the way to a tile across would lead him back. It also waits until
    /// his hands are free.
    /// </summary>
    /// <param name="isAlone">No other key is held.</param>
    public bool IsReadyForPressedStep(Orientation8 direction, bool isAlone)
    {
        if (IsUsingTerminal && !IsHoldingTerminal)
            return false;
        if (StepToGo is not { } step || GetCurrentTile() is not { } own || IsWayBack(direction))
            return true;
        if (IsNextStepPressed)
            return false;
        // He may have passed the turn that is meant; with two keys held, only if that is a door.
        return ReferenceEquals(step, own) || (GetArrowTarget(direction) is { } target
            && mTilemapModule.IsNextToTile(target, own) && (isAlone || IsPassage(target, direction)));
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
        // The door that he is just leaving is none to find.
        return turn != 2 && IsPassage(beside, direction) ? turn : open + turn;
    }

    private bool IsPassage(Tile tile, Orientation8 direction)
    {
        var (x, y) = direction is Orientation8.Up or Orientation8.Down ? (1, 0) : (0, 1);
        return IsWall(mTilemapModule.GetTile(tile, x, y)) && IsWall(mTilemapModule.GetTile(tile, -x, -y));

        static bool IsWall(Tile? side) => side is null || !side.IsWalkable();
    }

    private bool CanBeSentTo(Tile? tile) => IsWalkableTileConditionsArrows(tile) && !IsBarred(tile);

    private bool IsFreeForArrows(Tile? tile) => CanBeSentTo(tile) && NextTileIsValidForWalk(tile);

    /// <summary>He cannot go that way yet, but one tile further on.</summary>
    public bool HasTurnAhead(Orientation8 direction)
    {
        var facing = GetOrientation8();
        return IsWalking && facing != direction && !IsContraryDirection(facing, direction) && !CanBeSentTo(GetArrowTarget(direction)) &&
            IsWalkableTileConditionsArrows(mTilemapModule.GetTile(mTilemapModule.GetTile(GetCurrentTile(), facing), direction));
    }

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
