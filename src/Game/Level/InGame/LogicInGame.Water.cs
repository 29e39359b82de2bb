/*
 * Tracks two separate states: standing in flood water, and riding a stream. CheckWater derives the
 * first from the tile and calls the enter and leave hooks on a change; it also ends a ride whose
 * stream is gone or finished. The second begins and ends through NotifyEnterWaterTongue and
 * NotifyExitWaterTongue, and UpdateInsideWaterTongue follows the stream's path frame by frame.
 * Entering a stream arms mHasToStartBounceWhenTongueEnds, and UpdateWaterTongueBounce waits on it,
 * throws the object once the stream ends or stalls, and then drives the bouncer until it is
 * finished.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Flood water, and riding the streams that carry objects along.</summary>
public partial class LogicInGame
{
    private const int FramesBeforeForcedBounce = 2;

    /// <summary>How far beyond the end of a stream an object is thrown before it is washed back.</summary>
    private const float BounceReach = 100;

    protected bool mInsideWater;
    protected LogicWaterBubble? mWaterBubble;

    /// <summary>Leaves wet footprints, for <see cref="mCharcoTotalTime"/> seconds.</summary>
    protected bool mMakeCharcos;

    public float mCharcoTotalTime = 2;
    protected float mCharcoTimeCounter;

    public bool mIsInsideWaterTongue;
    protected bool mHasToStartBounceWhenTongueEnds;

    /// <summary>Frames that a stream may stall before the object is thrown all the same.</summary>
    protected int mForceEndWaterBounce = FramesBeforeForcedBounce;

    private CollisionBouncer? _WTColBouncer;
    /// <summary>
    /// The last direction of travel that was not zero. It is kept because the path may give none by
    /// the time the throw starts.
    /// </summary>
    private Vector2 _lastOri;

    /// <summary>The stream entered last.</summary>
    public LogicWaterTongue? mWaterTongue { get; set; }

    public Action? AnimationOnWaterTongueBounce { get; set; }

    public Action? OnBounceEnded { get; set; }

    public bool IsDoingWaterTongueOrBounce { get; set; }

    public virtual bool IsInsideWater() => mInsideWater;

    /// <summary>The water it stands in is under current.</summary>
    protected bool IsInShockedWater() =>
        LogicWater.GetWaterInTile(GetCurrentTile()) is { } water && water.IsEnabled() && water.IsShockedAndFlooded();

    public void UpdateCheckWater()
    {
        if (mCanBeInsideWater)
            CheckWater();
    }

    public virtual void CheckWater()
    {
        if (!mGameManager.LevelContainsWater())
            return;
        // This type's flood state is not touched here, though the stream check below still applies
        // to it.
        if (mType != InGameType.Fulgidus)
            SetInsideWater(StandsInWater());
        // Ends the ride even if no exit was reported, so the object is not left in a stream that
        // no longer runs.
        if (mIsInsideWaterTongue && (mWaterTongue == null || mWaterTongue.HasFinish()))
        {
            OnOutsideWaterTongue();
            mIsInsideWaterTongue = false;
        }
    }

    private bool StandsInWater()
    {
        if (GetCurrentTile() is not { } tile)
            return false;
        if (tile.IsFlooded(false))
            return true;
        var zones = TileZonesController.GetInstance();
        if (!zones.IsDoorTile(tile) || zones.GetDoor(tile) is not { } door)
            return false;

        // A door is under water when both its sides are.
        var facing = door.GetOrientation8();
        if (IsFlooded(mTilemapModule.GetTile(tile, facing)) && IsFlooded(mTilemapModule.GetTile(tile, GetReverseOrientation(facing))))
            return true;
        // The door object itself, when it faces up or down, counts as under water with only the
        // tile below it flooded.
        return ReferenceEquals(door, this) && facing is Orientation8.Down or Orientation8.Up
            && IsFlooded(mTilemapModule.GetTile(tile, 0, -1));
    }

    private static bool IsFlooded(Tile? aTile) => aTile is not null && aTile.IsFlooded(true);

    private void SetInsideWater(bool aIsInside)
    {
        if (aIsInside && !mInsideWater)
        {
            // The hook runs before the flag changes, here and on the way out below. SplashOut
            // tests mInsideWater and would do nothing if the flag were lowered first.
            OnInsideWater();
            mInsideWater = true;
            if (mUseUnderWaterEffect && mType != InGameType.Pincho)
                mWaterBubble = LogicWaterBubble.CreateWaterBubble(this);
        }
        if (aIsInside)
            return;
        if (mInsideWater)
        {
            OnOutsideWater();
            mInsideWater = false;
        }
        // Stands outside the test for a change, so it runs at each dry check for as long as a
        // bubble is referenced.
        if (mUseUnderWaterEffect && mWaterBubble != null)
            mWaterBubble.UnFollow(this);
    }

    public bool IsInsideWaterTongue() => mIsInsideWaterTongue;

    public virtual void NotifyEnterWaterTongue(LogicWaterTongue aTongue)
    {
        if (mLogicWaterTongueHS is null)
            return;
        // Armed for each stream entered, not just the first, so a change of stream still ends in a
        // bounce.
        mHasToStartBounceWhenTongueEnds = true;
        var isFirst = IsFirst(mLogicWaterTongueHS, aTongue);
        // Switched even when another stream already carries the object; only the enter hook and
        // the flag are kept for the first.
        mWaterTongue = aTongue;
        if (!isFirst)
            return;
        OnInsideWaterTongue();
        mIsInsideWaterTongue = true;
    }

    public virtual void OnInsideWaterTongue() { }

    public virtual void NotifyExitWaterTongue(LogicWaterTongue aTongue)
    {
        // WasLast is asked first, so it is called even when the ride has already ended.
        // mWaterTongue is kept, because the bounce still reads it.
        if (!WasLast(mLogicWaterTongueHS, aTongue) || !mIsInsideWaterTongue)
            return;
        OnOutsideWaterTongue();
        mIsInsideWaterTongue = false;
    }

    public virtual void OnOutsideWaterTongue() => mForceEndWaterBounce = FramesBeforeForcedBounce;

    /// <summary>Takes over the way of the stream, from here on.</summary>
    public virtual void InitInsideWaterTongue()
    {
        // The old walk is stopped before the stream adds its own tiles to the path.
        StopPathfind();
        if (mWaterTongue != null && mPath is not null)
            mWaterTongue.AddPathFromWaterTongueStartingAtTile(this, GetCurrentTile(), mPath);
        mForceEndWaterBounce = FramesBeforeForcedBounce;
        mPath?.ForceHasPath();
        mPhysicsMovableGuided?.SetSpeed(WaterTongueSpeed);
    }

    /// <summary>The stream found another way, or another stream took over.</summary>
    public virtual void OnChangeWaterTongue() => InitInsideWaterTongue();

    private float WaterTongueSpeed => mGameConstants.Gameplay_ReferenceVelocityMovement * LogicWaterTongue.GetSpeed();

    /// <summary>One frame of riding a stream; classes call it from the state they are in then.</summary>
    public virtual void UpdateInsideWaterTongue()
    {
        // Waiting at the end of the path while the stream still runs counts as a stall. Without a
        // path the comparison is false and the code goes on below.
        if (mWaterTongue != null && !mWaterTongue.HasEnded() && mPath?.GetTilesPath().Count == 0)
        {
            mForceEndWaterBounce--;
            return;
        }
        if (!mHasToStartBounceWhenTongueEnds)
            return;
        // A dead object is disarmed, so no throw starts from a stream it died in.
        if (IsDead())
        {
            mHasToStartBounceWhenTongueEnds = false;
            return;
        }
        mPhysicsMovableGuided?.SetSpeed(WaterTongueSpeed);
        // If the next tile is blocked, the object does not advance this frame, and the test is
        // made again in the next one.
        if (IsValidTileForWaterTongue(mPath?.GetTileIAmGoing(false)))
            ProcessPathfind();
    }

    public bool IsValidTileForWaterTongue(Tile? aTile)
    {
        if (aTile is null || !aTile.IsWalkable())
            return false;
        var obstacles = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskCharacters | mGameManager.LayerMaskVentilation;
        // The stream can refuse a tile as well; without a stream, walls, holes, characters and
        // ventilation alone decide.
        return !TileHas(aTile, obstacles) && (mWaterTongue == null || mWaterTongue.IsTileFree(aTile, this));
    }

    public virtual bool IsValidTileForBounce(Tile? aTile)
    {
        if (!IsValidTileForWaterTongue(aTile))
            return false;
        // A door tile is a landing place only while the door is neither closed nor closing and has
        // had no deactivate signal.
        return TileZonesController.GetInstance().GetDoor(aTile) is not { } door
            || (!door.IsClosedOrClosing() && !door.mDeactivateSignalRecieved);
    }

    public virtual void OnStartBounce() => StopPathfind();

    /// <summary>At the far point of a bounce.</summary>
    public virtual void OnBounceMiddle() { }

    /// <summary>At the end of a stream the object is thrown beyond it and washed back to a tile where it can stand.</summary>
    private void UpdateWaterTongueBounce()
    {
        if (_WTColBouncer is not { } bouncer)
            return;
        // Disarmed means that the throw has started or was called off, so only the bouncer is left
        // to run.
        if (!mHasToStartBounceWhenTongueEnds)
        {
            bouncer.Update();
            if (bouncer.IsFinished)
                IsDoingWaterTongueOrBounce = false;
            return;
        }
        IsDoingWaterTongueOrBounce = true;
        // The counter starts at 2 and each stalled frame takes one, so the third stalled frame
        // brings it to -1 and forces the throw while the stream still runs.
        if (mWaterTongue == null || (!mWaterTongue.HasEnded() && mForceEndWaterBounce >= 0))
        {
            var direction = GetNextPathFindDirection();
            if (direction != Vector2.Zero)
                _lastOri = direction;
            return;
        }
        StartWaterTongueBounce(bouncer);
    }

    private void StartWaterTongueBounce(CollisionBouncer aBouncer)
    {
        OnStartBounce();
        mForceEndWaterBounce = FramesBeforeForcedBounce;
        var tile = GetCurrentTile();
        // First guess: out from where it stands and back to the middle of its own tile. It holds
        // when the tile ahead is no landing place.
        var go = GetPosition().ToVector2() + BounceReach * _lastOri;
        var back = tile?.GetTileCenterWorldPosition() ?? GetPosition().ToVector2();

        // X is tested before Y, so a direction of (0.7, 0.7) searches to the right. With no
        // direction nothing is searched.
        var (x, y) = _lastOri switch
        {
            { X: > 0.5f } => (1, 0),
            { X: < -0.5f } => (-1, 0),
            { Y: > 0.5f } => (0, 1),
            { Y: < -0.5f } => (0, -1),
            _ => (0, 0),
        };
        if ((x, y) != (0, 0))
        {
            for (var i = 1; i <= 2; i++)
            {
                var next = mTilemapModule.GetTile(tile, x * i, y * i);
                // Stops at the first bad tile, so the object never lands behind an obstacle. With
                // the first tile free and the second blocked, it lands on the first and is thrown
                // 100 beyond its centre.
                if (!IsValidTileForBounce(next))
                    break;
                // Cannot be null here, because IsValidTileForBounce refuses null.
                back = next!.GetTileCenterWorldPosition();
                go = back + BounceReach * _lastOri;
            }
        }
        // On a closed door's tile the object comes back to that same tile, whatever the search
        // found; the far point stays.
        if (tile is not null && TileZonesController.GetInstance().IsClosedDoorTile(tile))
            back = tile.GetTileCenterWorldPosition();

        // Lowered before the bouncer starts, so the next frame updates this bounce instead of
        // starting another.
        mHasToStartBounceWhenTongueEnds = false;
        aBouncer.Init(
            this, go.ToVector3(), back.ToVector3(), WaterTongueSpeed, 1, 0.5f,
            () =>
            {
                if (IsDead())
                    aBouncer.Reset();
            },
            AnimationOnWaterTongueBounce, OnBounceEnded);
        // Forgotten, so that the next stream cannot throw the object in this one's direction.
        _lastOri = Vector2.Zero;
    }
}
