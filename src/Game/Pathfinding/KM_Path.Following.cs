using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Walks the path one step a frame, along the centre lines of the tiles. The mover calls in after each move as well, so
/// a node is left the moment it is reached.
/// </summary>
public sealed partial class KM_Path
{
    /// <summary>The node aimed at in the last step.</summary>
    public Vector3 mLastTargetPosition;

    /// <summary>Where the owner was after the last step.</summary>
    public Vector3 mLastLogicPosition;

    private Vector2 mLastDirection;
    private bool mIgnoreCheckAdvanteNextNode;

    public Vector3 GetLastLogicPosition() => mLastLogicPosition;

    public Vector2 GetLastdirection() => mLastDirection;

    public void StartIgnoreCheckAdvanteNextNode() => mIgnoreCheckAdvanteNextNode = true;

    public void EndIgnoreCheckAdvanteNextNode() => mIgnoreCheckAdvanteNextNode = false;

    /// <summary>The owner was put somewhere else.</summary>
    public void NotifyForcedMovement()
    {
        mLastLogicPosition = mLogic.GetPosition();
        mLastTargetPosition = mLastLogicPosition;
        mLastDirection = Vector2.Zero;
    }

    /// <summary>Lets the path advance when the owner already stands on its next node.</summary>
    public void CheckAdvanceNextNodeStuff()
    {
        if (mIsMainCharacterPath && !mIgnoreCheckAdvanteNextNode)
            GetCanProcessAndNextMove(out _, out _);
    }

    /// <summary>One step: the direction to move in, and whether the path goes on.</summary>
    /// <param name="oIgnoreNext">A node was reached.</param>
    public bool GetCanProcessAndNextMove(out Vector2 oDirector, out bool oIgnoreNext)
    {
        oDirector = Vector2.Zero;
        oIgnoreNext = false;
        if (!mHasPathfinding || mPausedPathfind)
            return false;
        if (GetNode() is not { } node)
            return AdvanceToNextPosition(ref oDirector);

        var direction = GetVectorDirector(mLastLogicPosition.ToVector2(), node);
        KeepToCenterLine(direction);
        var goesOn = true;
        if (CheckCanAdvanceToNextNode(node, direction))
        {
            oIgnoreNext = true;
            goesOn = AdvanceToNextPosition(ref direction);
        }
        mLastTargetPosition = node.ToVector3();
        mLastLogicPosition = mLogic.GetPosition();
        mLastDirection = direction;
        if (goesOn)
            oDirector = direction;
        return goesOn;
    }

    /// <summary>Along the larger difference between the two centres, zero when they are equal.</summary>
    public Vector3 GetNonDiagonalDirectionToNextTile(Tile aCurrentTile, Tile aNextTile) => GetMainDirection(
        aNextTile.GetTileCenterWorldPosition() - aCurrentTile.GetTileCenterWorldPosition(), Vector2.Zero).ToVector3();

    private Vector2? GetNode()
    {
        if (mGameManager.Pathfind_UseSmooth)
            return mCurrentPathPos < mSmoothPath.Count ? mSmoothPath[mCurrentPathPos] : null;
        return mCurrentPathPos < mTilesPath.Count ? mTilesPath[mCurrentPathPos].GetTileCenterWorldPosition() : null;
    }

    private Vector2 GetVectorDirector(Vector2 aFrom, Vector2 aTo) =>
        GetMainDirection((aTo - aFrom).NormalizedOrZero(), mLastDirection);

    private static Vector2 GetMainDirection(Vector2 aVector, Vector2 aWhenEqual)
    {
        var (x, y) = (MathF.Abs(aVector.X), MathF.Abs(aVector.Y));
        if (x == y)
            return aWhenEqual;
        return x > y ? new Vector2(MathF.Sign(aVector.X), 0) : new Vector2(0, MathF.Sign(aVector.Y));
    }

    private void KeepToCenterLine(Vector2 aDirection)
    {
        var position = mLogic.GetPosition().ToVector2();
        // The owner's own tile may still be the one before a bend.
        if (mTilemapModule.GetTile(position) is not { } tile)
            return;
        var center = tile.GetTileCenterWorldPosition();
        if (aDirection.Y != 0 && !Maths.Approximately(MathF.Abs(position.X - center.X), 0))
            mLogic.MoveToPosition(position with { X = center.X }, true, false);
        else if (aDirection.X != 0 && !Maths.Approximately(MathF.Abs(position.Y - center.Y), 0))
            mLogic.MoveToPosition(position with { Y = center.Y }, true, false);
    }

    /// <summary>The owner stands on the node or has passed it.</summary>
    private bool CheckCanAdvanceToNextNode(Vector2 aNode, Vector2 aDirection)
    {
        var position = mLogic.GetPosition();
        var beyond = position.ToVector2() - aNode;
        var isOnIt = Maths.Approximately(position.X, aNode.X) && Maths.Approximately(position.Y, aNode.Y);
        // Past it by a little, the way to the node turns round.
        var hasTurned = Maths.Approximately(mLastTargetPosition.ToVector2(), aNode) && aDirection != mLastDirection;
        if (!isOnIt && !hasTurned && Vector2.Dot(beyond, aDirection) <= 0)
            return false;
        mLastTargetPosition = aNode.ToVector3();
        mLastLogicPosition = position;
        mLastDirection = aDirection;
        return true;
    }

    private bool AdvanceToNextPosition(ref Vector2 rDirection)
    {
        var hasTurned = mGameManager.Pathfind_IgnoreDiagonalPaths && mCurrentPathPos < mTilesPath.Count
            && TurnOnTileCenter(ref rDirection);
        mCurrentPathPos++;
        mIsLinePath = UpdateIsLinePath();
        if (GetNode() is not null)
        {
            if (hasTurned && mCurrentPathPos < mTilesPath.Count)
                mLogic.SetLookAtRotation(mTilesPath[mCurrentPathPos].GetTileCenterWorldPosition().ToVector3());
            return true;
        }
        mHasPathfinding = false;
        mIsSearchingPathfind = false;
        mPFModule.EndPathfinding(this);
        return false;
    }

    /// <summary>
    /// Ends and corners are taken exactly on tile centres. True for a corner; what the owner had gone too far is
    /// carried over into the new direction.
    /// </summary>
    private bool TurnOnTileCenter(ref Vector2 rDirection)
    {
        var last = mTilesPath.Count - 1;
        if (mCurrentPathPos == last - 1 && ReferenceEquals(mTilesPath[last], mTilesPath[last - 1]))
            mCurrentPathPos = last;
        if (mCurrentPathPos == last)
        {
            PlaceForTurn(mTilesPath[last].GetTileCenterWorldPosition());
            return false;
        }
        // The corner itself: the tile that the owner is known to be on may lie two frames back.
        var corner = mTilesPath[mCurrentPathPos];
        if (!IsChangingOrientation(corner, out var extra, ref rDirection))
            return false;
        PlaceForTurn(corner.GetTileCenterWorldPosition() + extra);
        return true;
    }

    private void PlaceForTurn(Vector2 aPosition)
    {
        mLogic.MoveToPosition(aPosition, true, false);
        mPhysicsMovableGuided?.IgnoreSpeedAndTimeNextMove();
    }

    private bool IsChangingOrientation(Tile aCorner, out Vector2 oExtraDisplacement, ref Vector2 rDirection)
    {
        oExtraDisplacement = Vector2.Zero;
        var facing = mLogic.GetOrientation8();
        if (GetTileAfterCurrentOne() is not { } next || facing == Orientation8.Default)
            return false;
        var isSideways = facing is Orientation8.Right or Orientation8.Left;
        var turn = isSideways
            ? new Vector2(0, Math.Sign(next.mPosY - aCorner.mPosY))
            : new Vector2(Math.Sign(next.mPosX - aCorner.mPosX), 0);
        if (turn == Vector2.Zero)
            return false;
        var past = Vector2.Abs(mLogic.GetPosition().ToVector2() - aCorner.GetTileCenterWorldPosition());
        oExtraDisplacement = turn * (isSideways ? past.X : past.Y);
        rDirection = turn;
        return true;
    }

    /// <summary>Whether the rest of the path is one straight line, ahead of the owner or, if set so, in any direction.</summary>
    public bool UpdateIsLinePath()
    {
        var isComplete = mHasPathfinding && !mIsIntermediatePosition;
        var left = mTilesPath.Count - mCurrentPathPos;
        if (mCurrentPathPos == -1 || left <= 1)
            return isComplete;
        if (mLogic.GetCurrentTile() is not { } current)
            return false;
        var first = mCurrentPathPos;
        Orientation8 direction;
        if (mIgnoreOrientationForLinePath)
        {
            if (ReferenceEquals(current, mTilesPath[first]))
            {
                if (left == 2)
                    return true;
                first++;
            }
            direction = GetDirection(current, mTilesPath[first]);
        }
        else
        {
            direction = mLogic.GetOrientation8();
        }
        if (direction == Orientation8.Default)
            return false;
        var from = current;
        for (var i = first; i < mTilesPath.Count; i++)
        {
            if (!IsOnLine(from, mTilesPath[i], direction))
                return false;
            from = mTilesPath[i];
        }
        return isComplete;
    }

    private static Orientation8 GetDirection(Tile aFrom, Tile aTo)
    {
        if (aTo.mPosY != aFrom.mPosY)
            return aTo.mPosY < aFrom.mPosY ? Orientation8.Down : Orientation8.Up;
        if (aTo.mPosX != aFrom.mPosX)
            return aTo.mPosX < aFrom.mPosX ? Orientation8.Left : Orientation8.Right;
        return Orientation8.Default;
    }

    private static bool IsOnLine(Tile aFrom, Tile aTo, Orientation8 aDirection)
    {
        var (x, y) = (aTo.mPosX - aFrom.mPosX, aTo.mPosY - aFrom.mPosY);
        return aDirection switch
        {
            Orientation8.Up => y > 0 && x == 0,
            Orientation8.Down => y < 0 && x == 0,
            Orientation8.Right => x > 0 && y == 0,
            Orientation8.Left => x < 0 && y == 0,
            _ => true,
        };
    }
}
