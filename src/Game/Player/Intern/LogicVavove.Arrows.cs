using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Walking with direction keys. A press names a tile: the next one that way, from where the presses before it lead. He is sent to
/// these tiles one after the other, to each as soon as he has entered the one before: so hurried fingers get all their steps. A
/// press back turns him round at once.
/// When none is left, a held key names the next tile in the same way; when it is let go he ends his step and stands.
/// A press against a wall may mean the turn that he has just passed, or the one a tile further on. Else he only looks that way.
/// The tiles are forgotten when somebody else has sent or stopped him, in a pause, in a scene, and while he holds a terminal.
/// </summary>
public partial class LogicVavove
{
    /// <summary>More, and he would go on long after the fingers have stopped.</summary>
    private const int MostTilesAhead = 2;

    /// <summary>Named, and he has not been sent there yet.</summary>
    private readonly List<Tile> mTilesAhead = [];

    /// <summary>The newest last.</summary>
    private readonly List<Orientation8> mArrowsHeld = [];

    /// <summary>When the keys last had a say, and where he was sent then: nowhere if somebody else has sent him since.</summary>
    private int mLastArrowFrame;
    private Tile? mLastArrowTarget;

    /// <summary>He was last sent by a press, and not by a key that is merely held.</summary>
    private bool mIsStepOfPress;

    /// <summary>The keys were moving the pieces of a terminal's puzzle.</summary>
    private bool mWasDoingPuzzle;

    private Orientation8 mLastTrySearchPathfindDirection;

    private bool IsArrowHeld => mArrowsHeld.Count > 0 && mLastArrowFrame == Time.FrameCount;

    private bool IsWalking => State == LogicVavoveState.Walk;

    /// <summary>Where he will stand after his step.</summary>
    private Tile? StepTile => (IsWalking ? mPath!.GetTileIAmGoing(false) : null) ?? GetCurrentTile();

    /// <summary>Where that is from here. He looks there a moment later.</summary>
    private Orientation8 StepDirection => GetWay(GetCurrentTile(), StepTile);

    /// <summary>Of the last step that a press has named.</summary>
    private Orientation8 NamedDirection
    {
        get
        {
            var next = IsNextStepPressed ? GetTargetWalkTile() : StepTile;
            return mTilesAhead.Count switch
            {
                0 => GetWay(GetCurrentTile(), next),
                1 => GetWay(next, mTilesAhead[0]),
                _ => GetWay(mTilesAhead[^2], mTilesAhead[^1]),
            };
        }
    }

    /// <summary>He has not yet entered the tile that a press has sent him to, but nothing keeps him from it.</summary>
    private bool IsNextStepPressed => mIsStepOfPress && mLastPathfindIsJoystick && GetTargetWalkTile() is { } target
        && !ReferenceEquals(target, GetCurrentTile()) && NextTileIsValidForWalk(target);

    /// <summary>Every frame in which the player may steer him.</summary>
    /// <param name="aHeld">The newest last.</param>
    public void FollowArrows(List<Orientation8> aHeld, List<Orientation8> aPressed)
    {
        var canWalk = !IsMovementBlocked() && !IsInsideVoid() && !IsDead() && !mIsInsideWaterTongue && !IsDoingWaterTongueOrBounce
            && (!mPathBlocked || IsDoingPuzzle()) && !IsHoldingTerminal && mGameManager.mCanControlMainPlayer;
        if (!canWalk || mLastArrowFrame != Time.FrameCount - 1 || !ReferenceEquals(mLastArrowTarget, GetTargetWalkTile()))
            ForgetPresses();
        mLastArrowFrame = Time.FrameCount;
        mArrowsHeld.Clear();
        mArrowsHeld.AddRange(aHeld);
        if (!canWalk)
            return;
        foreach (var direction in aPressed)
            TrySearchPathfindArrows(direction, true);
        if (!IsUsingTerminal && !IsNextStepPressed)
        {
            if (mTilesAhead.Count > 0)
                TakePressedStep(mTilesAhead[0]);
            else if (ReferenceEquals(StepTile, GetCurrentTile()))
                TakeHeldStep();
        }
        mLastArrowTarget = GetTargetWalkTile();
    }

    private Orientation8 GetWay(Tile? aFrom, Tile? aTo) =>
        aFrom is null || aTo is null || ReferenceEquals(aFrom, aTo) ? GetOrientation8() : GetDirectionTo(aFrom, aTo);

    private void ForgetPresses()
    {
        mTilesAhead.Clear();
        mIsStepOfPress = false;
    }

    private void TakePressedStep(Tile aNext)
    {
        if (ReferenceEquals(aNext, GetCurrentTile()) || mTilemapModule.IsNextToTile(aNext, GetCurrentTile()!))
        {
            mTilesAhead.RemoveAt(0);
            WalkByArrow(aNext);
            mIsStepOfPress = true;
        }
        else if (!IsWalking)
        {
            // Something has stopped him on the way there.
            ForgetPresses();
        }
    }

    private void TakeHeldStep()
    {
        if (mArrowsHeld.Count > 0)
            TrySearchPathfindArrows(ChooseHeldArrow(), false);
        if (mTilesAhead.Count > 0)
        {
            WalkByArrow(mTilesAhead[0]);
            ForgetPresses();
        }
        else if (IsWalking && mLastPathfindIsJoystick && !mIsStepOfPress && !ReferenceEquals(GetTargetWalkTile(), GetCurrentTile()))
        {
            // What was held has sent him on already.
            StopAtNextTile();
        }
    }

    /// <summary>What this key means now: a tile, a look, or a move in a puzzle.</summary>
    public void TrySearchPathfindArrows(Orientation8 aDirection, bool aIsPressDown)
    {
        mLastTrySearchPathfindDirection = aDirection;
        if (IsDoingPuzzle())
        {
            mWasDoingPuzzle = true;
            if (aIsPressDown)
                mCurrentTerminal!.TryMovePuzzlePiece(aDirection);
            return;
        }
        if (mWasDoingPuzzle && !aIsPressDown && !mHasBeenBlocked)
            return;
        mWasDoingPuzzle = false;

        // Across a turn that he has yet to take it is no way back.
        if (IsWalking && IsContraryDirection(aDirection, StepDirection) && IsContraryDirection(aDirection, NamedDirection))
            ForgetPresses();
        else if (mTilesAhead.Count == MostTilesAhead)
            mTilesAhead.RemoveAt(MostTilesAhead - 1);
        var from = mTilesAhead.Count > 0 ? mTilesAhead[^1] : IsNextStepPressed ? GetTargetWalkTile() : StepTile;
        var next = mTilemapModule.GetTile(from, aDirection);
        if (!IsFreeForArrows(next))
        {
            if (mTilesAhead.Count == 0 && FindCorner(from, aDirection) is { } corner)
            {
                if (ReferenceEquals(corner, GetCurrentTile()))
                    ForgetPresses();
                else
                    mTilesAhead.Add(corner);
                next = mTilemapModule.GetTile(corner, aDirection);
            }
            // A second key is often held before the door that it is for, and must not stop him there.
            else if (aIsPressDown && mArrowsHeld.Exists(
                other => other != aDirection && IsFreeForArrows(mTilemapModule.GetTile(from, other))))
            {
                return;
            }
        }
        if (CanBeSentTo(next))
            mTilesAhead.Add(next!);
        else if (!IsUsingTerminal)
            LookByArrow(aDirection, aIsPressDown);
    }

    /// <summary>Where else he can turn that way: on the tile that he is just leaving, or one further on.</summary>
    private Tile? FindCorner(Tile? aFrom, Orientation8 aDirection)
    {
        var own = GetCurrentTile();
        var passed = mTilemapModule.GetTile(own, aDirection);
        // If another key is held, he turns back only for a door.
        if (IsFreeForArrows(passed) && (!mArrowsHeld.Exists(other => other != aDirection) || IsPassage(passed!, aDirection)))
            return own;
        var onward = mTilemapModule.GetTile(aFrom, StepDirection);
        var turn = mTilemapModule.GetTile(onward, aDirection);
        return IsWalking && !CanBeSentTo(mTilemapModule.GetTile(aFrom, aDirection)) && !ReferenceEquals(turn, aFrom)
            && CanBeSentTo(onward) && CanBeSentTo(turn) ? onward : null;
    }

    /// <summary>
    /// Of two opposite keys the newer one counts. Else a door or passage comes before open floor, and a turn before straight on, so
    /// that he finds the door beside his way. Where none leads on he goes on looking where he looks.
    /// </summary>
    private Orientation8 ChooseHeldArrow()
    {
        var newest = mArrowsHeld[^1];
        for (var i = mArrowsHeld.Count - 2; i >= 0; i--)
        {
            var across = mArrowsHeld[i];
            if (!IsContraryDirection(across, newest))
                return RankArrow(across) <= RankArrow(newest) ? across : newest;
        }
        return newest;
    }

    private int RankArrow(Orientation8 aDirection)
    {
        const int open = 3, shut = 6;
        var turn = aDirection == StepDirection ? 1 : IsContraryDirection(aDirection, StepDirection) ? 2 : 0;
        if (mTilemapModule.GetTile(StepTile, aDirection) is not { } beside || !IsFreeForArrows(beside))
            return turn == 1 ? shut : shut + 1;
        // The door that he is just leaving is none to find.
        return turn != 2 && IsPassage(beside, aDirection) ? turn : open + turn;
    }

    private bool IsPassage(Tile aTile, Orientation8 aDirection)
    {
        var (x, y) = aDirection is Orientation8.Up or Orientation8.Down ? (1, 0) : (0, 1);
        return IsWall(mTilemapModule.GetTile(aTile, x, y)) && IsWall(mTilemapModule.GetTile(aTile, -x, -y));

        static bool IsWall(Tile? side) => side is null || !side.IsWalkable();
    }

    private void WalkByArrow(Tile aTarget)
    {
        // Somebody stood there, so the way ended where he is. Perhaps there is room by now.
        if (State == LogicState.Idle && mIsDoingPathfind && !HasPathfind() && !IsSearchingPathfind() && !IsAnyVariantSearching)
            StopPathfind();
        if (mHasBeenBlocked || !ReferenceEquals(aTarget, GetTargetWalkTile()))
        {
            var place = aTarget.GetTileCenterWorldPosition().ToVector3();
            // Sent off a moment ago, he has not left yet, and an order to where he is would change nothing.
            if (IsWalking && IsSamePlace(place, GetFloorPhysicsWorldPosition()))
                StopPathfind();
            SearchPathfindHUD(place, true);
            mLastPathfindIsJoystick = true;
        }
        FollowWithCamera();
    }

    private void FollowWithCamera()
    {
        TryFollowCamera(true);
        mStopCameraIfHasNotMoved = true;
        HideWalkPositionMarker();
    }

    private void LookByArrow(Orientation8 aDirection, bool aIsPressDown)
    {
        if (mHasBeenBlocked && GetCurrentTile() is { } own && NextTileIsValidForWalk(own))
        {
            WalkByArrow(own);
            return;
        }
        if (mCurrentTerminal is not null)
        {
            if (!aIsPressDown)
                return;
            if (IsContraryDirection(aDirection, mCurrentTerminal.GetOrientation8()))
                mCurrentTerminal.ShowButton();
            else
                mCurrentTerminal.HideButton();
            mDirectionToSetWhenFinishedWalkToPosition = aDirection;
            SetDirectionAfterWalkIfNeeded();
        }
        else if (IsWalking)
        {
            mDirectionToSetWhenFinishedWalkToPosition = aDirection;
        }
        else
        {
            SetRotation(aDirection);
            if (aIsPressDown && mTerminalToActivateIfAIsPressed is { } terminal && terminal.VavoveIsInFrontAndNotDoingPuzzle())
            {
                if (IsContraryDirection(aDirection, terminal.GetOrientation8()))
                    terminal.CancelHasTurnedAfterConnect();
                else
                    terminal.SetHasTurnedAfterConnect();
            }
        }
        FollowWithCamera();
    }

    private bool CanBeSentTo(Tile? aTile) => IsWalkableTileConditionsArrows(aTile) && !IsBarred(aTile);

    private bool IsFreeForArrows(Tile? aTile) => CanBeSentTo(aTile) && NextTileIsValidForWalk(aTile);

    public bool IsWalkableTileConditionsArrows(Tile? aTile)
    {
        if (aTile is null)
            return false;
        var hasFloor = !aTile.IsVoid(false)
            || (LogicVoidTile.sVoidTileInstances.TryGetValue(aTile, out var voidTile) && voidTile.IsStillClickable());
        return (aTile.mIsClickable && hasFloor
                && (mGameManager.mIsGodModeActive || !mTileZoneController.IsClosedDoorTile(aTile)))
            || mTileZoneController.IsEnergyDoorTile(aTile);
    }

    private static bool IsContraryDirection(Orientation8 a, Orientation8 b) => (a, b)
        is (Orientation8.Up, Orientation8.Down) or (Orientation8.Down, Orientation8.Up)
        or (Orientation8.Right, Orientation8.Left) or (Orientation8.Left, Orientation8.Right);
}
