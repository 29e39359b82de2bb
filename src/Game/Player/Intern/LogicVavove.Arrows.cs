using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Walking with direction keys. A press names a tile: the next one that way, from where the presses before it lead. He is sent to
/// these tiles one after the other, to each as soon as he has entered the one before: so hurried fingers get all their steps.
/// When none is left, a held key names the next tile in the same way; when it is let go he ends his step and stands.
/// A key against the step that he is making turns him round at once. Against one that he has yet to make it only takes that back.
/// A press against a wall may mean the turn that he has just passed, or the one a tile further on. Else he only looks that way.
/// The tiles are forgotten when somebody else has sent or stopped him, in a pause, in a scene, and while he holds a terminal.
/// </summary>
public partial class LogicVavove
{
    /// <summary>More, and he would go on long after the fingers have stopped.</summary>
    private const int MostSteps = 3;

    /// <summary>In seconds. A key that has taken back a step counts as held only after that: it may be a tap, and means no more.</summary>
    private const float LongestTap = 0.15f;

    /// <summary>The tiles that presses have named and he has not entered yet. He is sent to the first.</summary>
    private readonly List<Tile> mSteps = [];

    /// <summary>The newest last.</summary>
    private readonly List<Orientation8> mArrowsHeld = [];

    /// <summary>The key that has last taken back a step, and when.</summary>
    private (Orientation8 Arrow, double Time) mTakeBack;

    /// <summary>When the last press turned him round, back to the middle of the tile that he was leaving; else 0.</summary>
    private double mLastTurnBack;

    /// <summary>When the keys last had a say, and where he was sent then: nowhere if somebody else has sent him since.</summary>
    private int mLastArrowFrame;
    private Tile? mLastArrowTarget;

    /// <summary>The keys were moving the pieces of a terminal's puzzle.</summary>
    private bool mWasDoingPuzzle;

    private Orientation8 mLastTrySearchPathfindDirection;

    private bool IsArrowHeld => mArrowsHeld.Count > 0 && mLastArrowFrame == Time.FrameCount;

    private bool IsOnlyTakingBack => mArrowsHeld is [var only] && only == mTakeBack.Arrow && Time.SinceStart - mTakeBack.Time < LongestTap;

    private bool IsWalking => State == LogicVavoveState.Walk;

    /// <summary>Where he will stand after his step.</summary>
    private Tile? StepTile => (IsWalking ? mPath!.GetTileIAmGoing(false) : null) ?? GetCurrentTile();

    /// <summary>Where that is from here. He looks there a moment later.</summary>
    private Orientation8 StepDirection => GetWay(GetCurrentTile(), StepTile);

    /// <summary>Every frame in which the player may steer him.</summary>
    /// <param name="aHeld">The newest last.</param>
    public void FollowArrows(List<Orientation8> aHeld, List<Orientation8> aPressed)
    {
        // A key that is pressed after the last piece is for him again, though he has to put his tablet away first.
        if (aPressed.Count > 0 && !IsDoingPuzzle())
            mWasDoingPuzzle = false;
        if (IsMovementBlocked() || IsInsideVoid() || IsDead() || mIsInsideWaterTongue || IsDoingWaterTongueOrBounce
            || (mPathBlocked && !IsDoingPuzzle()) || IsHoldingTerminal || !mGameManager.mCanControlMainPlayer)
            return;
        if (mSteps.Count > 0 && ReferenceEquals(mSteps[0], GetCurrentTile()))
            mSteps.RemoveAt(0);
        // The steps are forgotten for two reasons: somebody else has had the say since, or a key asks him on and the first is barred.
        if (mLastArrowFrame != Time.FrameCount - 1 || !ReferenceEquals(mLastArrowTarget, GetTargetWalkTile())
            || ((aPressed.Count > 0 || (!IsWalking && aHeld.Count > 0)) && !CanTakeNextStep()))
            mSteps.Clear();
        mLastArrowFrame = Time.FrameCount;
        mArrowsHeld.Clear();
        mArrowsHeld.AddRange(aHeld);
        foreach (var direction in aPressed)
            TrySearchPathfindArrows(direction, true);
        if (!IsUsingTerminal)
            TakeStep();
        mLastArrowTarget = GetTargetWalkTile();
    }

    // Whoever walks ahead of him will have left that tile in time.
    private bool CanTakeNextStep() => mSteps.Count > 0 && mTilemapModule.IsNextToTile(mSteps[0], GetCurrentTile()!)
        && CanBeSentTo(mSteps[0]) && (IsWalking || NextTileIsValidForWalk(mSteps[0]));

    private Orientation8 GetWay(Tile? aFrom, Tile? aTo) =>
        aFrom is null || aTo is null || ReferenceEquals(aFrom, aTo) ? GetOrientation8() : GetDirectionTo(aFrom, aTo);

    private void TakeStep()
    {
        var isTurning = IsWalking && mSteps.Count <= 1 && mArrowsHeld is [var only] && IsContraryDirection(only, StepDirection)
            && !IsOnlyTakingBack;
        if (isTurning)
            mSteps.Clear();
        if (mSteps.Count == 0)
        {
            if (isTurning || ReferenceEquals(StepTile, GetCurrentTile()))
                TakeHeldStep();
            // While it was down it led him on past the middle, for a held key knows no halt. It was a tap, so he goes back there.
            else if (mArrowsHeld.Count == 0 && Time.SinceStart - mLastTurnBack < LongestTap && mLastPathfindIsJoystick)
                WalkByArrow(GetCurrentTile()!);
        }
        else if (!ReferenceEquals(mSteps[0], GetTargetWalkTile()))
        {
            WalkByArrow(mSteps[0]);
        }
    }

    private void TakeHeldStep()
    {
        if (mArrowsHeld.Count > 0 && !IsOnlyTakingBack)
            TrySearchPathfindArrows(ChooseHeldArrow(), false);
        if (mSteps.Count > 0)
        {
            WalkByArrow(mSteps[0]);
            mSteps.Clear();
        }
        else if (IsWalking && mLastPathfindIsJoystick && !ReferenceEquals(GetTargetWalkTile(), GetCurrentTile()))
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

        if (mSteps.Count > 0 && IsContraryDirection(aDirection, GetWay(mSteps.Count > 1 ? mSteps[^2] : GetCurrentTile(), mSteps[^1])))
        {
            mSteps.RemoveAt(mSteps.Count - 1);
            if (mSteps.Count > 0 || ReferenceEquals(StepTile, GetCurrentTile()) || !IsContraryDirection(aDirection, StepDirection))
            {
                mTakeBack = (aDirection, Time.SinceStart);
                return;
            }
        }
        else if (mSteps.Count == MostSteps)
        {
            mSteps.RemoveAt(MostSteps - 1);
        }
        var from = mSteps.Count > 0 ? mSteps[^1] : StepTile;
        var next = mTilemapModule.GetTile(from, aDirection);
        if (!IsFreeForArrows(next))
        {
            if (mSteps.Count <= 1 && FindCorner(from, aDirection) is { } corner)
            {
                if (ReferenceEquals(corner, GetCurrentTile()))
                    mSteps.Clear();
                else
                    AddStep(corner);
                next = mTilemapModule.GetTile(corner, aDirection);
            }
            // A second key is often held before the door that it is for, and must not stop him there.
            else if (aIsPressDown && mArrowsHeld.Exists(other => other != aDirection && CanBeSentTo(mTilemapModule.GetTile(from, other))))
            {
                return;
            }
        }
        if (CanBeSentTo(next))
        {
            AddStep(next!);
            if (aIsPressDown)
                mLastTurnBack = ReferenceEquals(next, GetCurrentTile()) ? Time.SinceStart : 0;
        }
        else if (!IsUsingTerminal)
            LookByArrow(aDirection, aIsPressDown);
    }

    private void AddStep(Tile aTile)
    {
        // First he ends the step that he is making, unless he turns round.
        if (mSteps.Count == 0 && Tile.Distance(aTile, GetCurrentTile()!) > 1)
            mSteps.Add(StepTile!);
        mSteps.Add(aTile);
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
        var isAhead = aDirection == StepDirection;
        var beside = mTilemapModule.GetTile(StepTile, aDirection);
        if (!IsFreeForArrows(beside))
            return shut + (CanBeSentTo(beside) ? 0 : 2) + (isAhead ? 0 : 1);
        var turn = IsContraryDirection(aDirection, StepDirection) ? 2 : isAhead && IsWalking ? 1 : 0;
        // The door that he is just leaving is none to find.
        return turn != 2 && IsPassage(beside!, aDirection) ? turn : open + turn;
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
        // A key that is merely held takes back no click.
        else if (aIsPressDown || !mIsDoingPathfind || mLastPathfindIsJoystick)
        {
            if (mIsDoingPathfind)
                StopPathfind();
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
