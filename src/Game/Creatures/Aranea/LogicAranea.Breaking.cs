/*
 * Breaks a window or a closed door in three timed blows and throws debris at each one.
 * CanBreakWall picks the target and stores it in mTileToBreak, mTileToCheckAfterBreak and
 * mDoorToBreak, so it has to succeed before EnterBreakWall begins. UpdateBreakWall then alternates
 * WindUp and Hit, and Hit hands the blow to HitDoor or HitWall, which choose their stage by
 * mTimesBreakingWall. After the third blow it goes to Absorb if the zone behind holds a character,
 * otherwise to Idle. ForceBrokenTile runs the wall stages in one call, without the timer.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Three hits break a window or a plain door.
public partial class LogicAranea
{
    private const float TimeBetweenHits = 1.5f;
    private const int HitsToBreak = 3;

    /// <summary>How fast and how long its debris flies.</summary>
    public float mPiezasRotasSpeed = 3500, mTotalTimePiezasRotas = 0.4f;

    /// <summary>
    /// The first is struck; the second lies beyond it, and its zone decides between eating and
    /// going idle.
    /// </summary>
    private Tile? mTileToBreak, mTileToCheckAfterBreak;

    /// <summary>None while it breaks a wall.</summary>
    private LogicDoor? mDoorToBreak;
    /// <summary>
    /// Made by the first blow at a wall and reused by the next two. When it is null the later
    /// stages are skipped.
    /// </summary>
    private LogicAraneaUtils? mTileToBreakUtilsInstance;
    private int mTimesBreakingWall;
    /// <summary>
    /// Set by Hit and cleared by WindUp, so that one swing lands one blow.
    /// </summary>
    private bool mHasBreakedWallThisAnimation;
    private bool mHasFinishedBreakWallAndAbsorb;
    private bool mStopBreakWall;
    private float mCurrentTimeToWaitUntilNextBreak;

    private AtlasSprite[] mPiezasRotas = [];
    private Vector2 mPiezasRotasDir;
    private float mCurrentTimePiezasRotas;
    private bool mThrowPiezasRotas;

    public void ForceBrokenTile(LogicInGame aPosition)
    {
        if (mTilemapModule.GetTile(aPosition.GetPosition().ToVector2()) is not { } tile)
            return;
        bool IsOpen(int x) => mTilemapModule.GetTile(tile, x, 0) is { } beside && (beside.CanBeTurnedIntoVoid() || beside.IsVoid(false));
        // An opening to the right or left gives Left; a tile closed on both sides gives Down.
        ForceBrokenTile(tile, IsOpen(1) || IsOpen(-1) ? Orientation8.Left : Orientation8.Down);
    }

    /// <summary>Broken at once, and nothing is torn out.</summary>
    public void ForceBrokenTile(Tile t, Orientation8 aOrientation)
    {
        if (LogicBreakableTile.sBreakableTileInstances.At(t) is not { } wall)
            return;
        // Held off while start, end and last frame run back to back, and allowed again afterwards.
        // A return between the two calls would leave it off.
        wall.SetOpenVoidDueToWallBreakAllowed(false);
        StartBreakingTile(t, aOrientation);
        mTileToBreakUtilsInstance?.DoBreakTileEnd();
        mTileToBreakUtilsInstance?.SetLastBrokenFrame();
        wall.SetOpenVoidDueToWallBreakAllowed(true);
    }

    public void ThrowPiezasRotas(Tile t)
    {
        // A draw of (0, 0) stays zero, and the pieces then hang still until their time is up.
        mPiezasRotasDir = new Vector2(Dice.Range(-1f, 1), Dice.Range(-1f, 1)).NormalizedOrZero();
        foreach (var piece in mPiezasRotas)
        {
            piece.Enabled = true;
            piece.Transform.Position = new Vector3(t.GetTileCenterWorldPosition(), piece.Transform.Position.Z);
        }
        mCurrentTimePiezasRotas = 0;
        mThrowPiezasRotas = true;
    }

    /// <summary>If it can, it remembers what to break.</summary>
    private bool CanBreakWall(HullStance at)
    {
        // Both the wall tile and the one beyond it must exist, so nothing is broken at the edge of
        // the grid.
        if (mGameManager.IsResetLevelCutsceneFrames() || at[0, 1] is not { } target || at[0, 2] is not { } behind)
            return false;
        // A forced break is content with a walkable or void tile beyond; otherwise there must be a
        // character in a walkable zone.
        var isWorthIt = mForceNextMovementIsDestroyWall
            ? behind.IsWalkable() || IsVoid(behind)
            : behind.IsWalkable() && mTileZoneController.TileZoneHasCharacter(behind);
        // The target is still solid, so CanHole is told to accept that and to skip the tiles under
        // the body.
        if (!isWorthIt || !IsValidBreakableTile(at, target, out var door)
            || !CanHole(at, aCurrent3TilesAreVoid: true, aHoleIsBreakable: true, mForceNextMovementCanBreakWithoutHoleSpace))
            return false;
        (mTileToBreak, mTileToCheckAfterBreak, mDoorToBreak) = (target, behind, door);
        return true;
    }

    /// <summary>
    /// A window passes with door left null. Of the doors, a closed one of type Door passes and
    /// other kinds are refused.
    /// </summary>
    private bool IsValidBreakableTile(HullStance at, Tile target, out LogicDoor? door)
    {
        var isWindow = target.mTileInformation == ETileInformation.WALL && target.CanBeBreaked();
        door = !isWindow && mTileZoneController.IsClosedDoorTile(target)
            && mTileZoneController.GetDoor(target) is LogicDoor { mType: InGameType.Door } plain ? plain : null;
        // A door just before or after the target that faces into or out of this wall rules the
        // break out.
        bool IsDoorInLine(Tile? tile) => mTileZoneController.GetDoor(tile)?.InitialOrientation is { } facing
            && (facing == at.Wall || facing == GetReversedOrientation(at.Wall));
        return (isWindow || door != null) && !IsDoorInLine(at[-1, 1]) && !IsDoorInLine(at[1, 1]);
    }

    private void EnterBreakWall()
    {
        mFxMove?.Stop();
        mFxNotice?.Play();
        mHasFinishedBreakWallAndAbsorb = mStopBreakWall = false;
        mTimesBreakingWall = 0;
        WindUp();
        SetFuegoIdleAnimation();
    }

    private StatePair UpdateBreakWall()
    {
        UpdateRandomFires();
        if (mStopBreakWall)
        {
            mHasFinishedBreakWallAndAbsorb = true;
            return To(LogicState.Idle);
        }
        // Hit switches to the idle animation, which can be done as well; without the flag that
        // would count as another blow.
        if (mSprite.animationDone && !mHasBreakedWallThisAnimation)
        {
            Hit();
            // The zone is asked again here, since it may have emptied or filled since the target
            // was chosen.
            if (mTimesBreakingWall == HitsToBreak)
                return To(mTileZoneController.TileZoneHasCharacter(mTileToCheckAfterBreak) ? LogicAraneaState.Absorb : LogicState.Idle);
        }
        mCurrentTimeToWaitUntilNextBreak -= Time.Delta;
        if (mCurrentTimeToWaitUntilNextBreak <= 0)
            WindUp();
        UpdateAraneaMovements();
        return currentState;
    }

    private void WindUp()
    {
        mHasBreakedWallThisAnimation = false;
        SetCrashAnimation();
        mCurrentTimeToWaitUntilNextBreak = TimeBetweenHits;
    }

    private void Hit()
    {
        mHasBreakedWallThisAnimation = true;
        mTimesBreakingWall++;
        mGameManager.ForceHudEffect();
        SetIdleAnimation();
        // Takes off the time the crash has already used, so wind-ups stay about 1.5 seconds apart:
        // a crash of 0.5 leaves 1 to wait.
        mCurrentTimeToWaitUntilNextBreak = TimeBetweenHits - mSprite.GetAnimationDuration("Crash");
        if (mTileToBreak is null)
            return;
        mFxSmash?.Play();
        if (mDoorToBreak != null)
            HitDoor(mDoorToBreak);
        else
            HitWall(mTileToBreak);
        ThrowPiezasRotas(mTileToBreak);
    }

    private void HitDoor(LogicDoor door)
    {
        if (door.IsWreck())
            return;
        switch (mTimesBreakingWall)
        {
            case 1:
                door.SetBrokenByAraneaStart();
                door.SetDestroyClosedFrame(0.33f);
                door.SetNotUsable();
                break;
            case 2:
                door.SetDestroyClosedFrame(1);
                break;
            default:
                door.SetBrokenByAranea();
                door.Destroy();
                break;
        }
        // Smoke comes with a blow that finds none, and once more with the last blow even if there
        // is some.
        if (!door.HasSmoke() || mTimesBreakingWall == HitsToBreak)
            door.ShowSmoke();
    }

    private void HitWall(Tile tile)
    {
        switch (mTimesBreakingWall)
        {
            case 1:
                StartBreakingTile(tile, Wall);
                break;
            case 2:
                mTileToBreakUtilsInstance?.SetAnimationMid();
                break;
            default:
                mTileToBreakUtilsInstance?.DoBreakTileEnd();
                // Read when the spider next spins a web, after which it is cleared.
                mNextWebIsWide = true;
                break;
        }
    }

    private void StartBreakingTile(Tile tile, Orientation8 side)
    {
        mTileToBreakUtilsInstance = LogicAraneaUtils.CreateNewDestroyedTile(tile);
        mTileToBreakUtilsInstance?.SetEffectOrientation(side);
        mTileToBreakUtilsInstance?.DoBreakTileStart();
    }

    /// <summary>
    /// The order counts: UpdatePiezasRotas gives each index its own direction.
    /// </summary>
    private void FindPiezasRotas() =>
        mPiezasRotas = [.. Enumerable.Range(1, 4)
            .Select(number => Part<AtlasSprite>($"GraphicsParentPiezas/GraphicsScaler/Pieza{number}"))];

    private void UpdatePiezasRotas()
    {
        if (!mThrowPiezasRotas)
            return;
        // With the default values this is 525 units a second, so about 210 over the 0.4 seconds of
        // flight.
        var step = mPiezasRotasSpeed * 0.15f * Time.Delta * mPiezasRotasDir;
        // One direction is mirrored into four. For (0.6, 0.8) the pieces go along (0.8, 0.6),
        // (0.8, -0.6), (-0.8, 0.6) and (-0.8, -0.6).
        for (var i = 0; i < mPiezasRotas.Length; i++)
            mPiezasRotas[i].Transform.Position += new Vector3(i < 2 ? step.Y : -step.Y, i % 2 == 0 ? step.X : -step.X, 0);
        mCurrentTimePiezasRotas += Time.Delta;
        if (mCurrentTimePiezasRotas > mTotalTimePiezasRotas)
            EndPiezasRotas();
    }

    private void EndPiezasRotas()
    {
        mThrowPiezasRotas = false;
        foreach (var piece in mPiezasRotas)
            piece.Enabled = false;
    }
}
