/*
 * Carries fire from a flame to the tiles beside it. A flame has four sides, each with a pending
 * mark and a list of throwers, and one countdown for them all. SpreadOn, SpreadAlone and TurnAside
 * mark sides; UpdateFlames counts down and hands each pending side to TryCreateNewFlame, which
 * passes the fire on, turns aside at a wall or gives up. PassOn marks sides on the flame it
 * lights, so the fire travels as a chain in which each flame acts for itself.
 */
using NightShift.Engine;

namespace NightShift.Game;

// From tile to tile: straight on for a thrower, to both sides at a wall, and everywhere when it stands alone.
public partial class LogicFlame
{
    /// <summary>A side to which the flame may have to spread, and for which throwers.</summary>
    private sealed class Side(int x, int y)
    {
        public readonly int X = x, Y = y;
        public readonly List<LogicFlameThrower> Throwers = [];
        public bool IsPending;

        /// <summary>
        /// Throwers are only added here, even when the side is set to not pending. ResetSpreading
        /// has to empty the list, or a later fire would be tried for the old throwers too.
        /// </summary>
        public void Set(bool isPending, LogicFlameThrower? thrower)
        {
            IsPending = isPending;
            if (thrower != null && !Throwers.Contains(thrower))
                Throwers.Add(thrower);
        }
    }

    /// <summary>
    /// Indexes into mSides, whose entries must stay in this order.
    /// </summary>
    private const int Up = 0, Down = 1, Left = 2, Right = 3;

    /// <summary>There the fire waits while a scene is played.</summary>
    private const string LevelWithPatientFire = "NivellNegre8";

    /// <summary>Seconds from one tile of a thrower's line to the next.</summary>
    public float mTimeBetweenFlames = 0.2f;

    /// <summary>The same when it stands alone; who lights it says how long.</summary>
    public float mTimeForStandaloneFlame = 0.2f;

    private readonly Side[] mSides = [new(0, 1), new(0, -1), new(-1, 0), new(1, 0)];
    /// <summary>
    /// One countdown for all four sides: marking one side restarts the wait of the others.
    /// </summary>
    private float mCurrentTimeBetweenFlames;
    private bool mStandAloneFlame;
    private bool mIsTileMapBorder;
    private bool mTriedToCreate;

    private float TimeToSpread => mStandAloneFlame ? mTimeForStandaloneFlame : mTimeBetweenFlames;

    /// <summary>Floor or open space, or where two worms are about to meet.</summary>
    public static bool HasRoom(Tile tile) => LogicFlameThrower.IsWalkableOrVermisInLove(tile) || tile.IsVoid(false);

    /// <summary>
    /// Marks no side as pending, so by itself this flame does not spread; SpreadAlone adds the
    /// sides.
    /// </summary>
    public void StartStandAloneFlame(float aTimeToExpand)
    {
        SetStandAloneFlame(aTimeToExpand);
        SetNewState(To(LogicFlameState.StandAloneFlameStart));
    }

    public void SetStandAloneFlame(float aTimeToExpand)
    {
        mTimeForStandaloneFlame = aTimeToExpand;
        mStandAloneFlame = true;
    }

    public void SetTryCreateNewFlame(
        bool aUp, bool aDown, bool aLeft, bool aRight, LogicFlameThrower? aFlameThrowerUp, LogicFlameThrower? aFlameThrowerDown,
        LogicFlameThrower? aFlameThrowerLeft, LogicFlameThrower? aFlameThrowerRight)
    {
        mCurrentTimeBetweenFlames = TimeToSpread;
        mSides[Up].Set(aUp, aFlameThrowerUp);
        mSides[Down].Set(aDown, aFlameThrowerDown);
        mSides[Left].Set(aLeft, aFlameThrowerLeft);
        mSides[Right].Set(aRight, aFlameThrowerRight);
    }

    /// <summary>It will carry that thrower's line on; what else it had to do stays.</summary>
    public void SpreadOn(Orientation8 direction, LogicFlameThrower thrower)
    {
        mCurrentTimeBetweenFlames = TimeToSpread;
        SideOf(direction).Set(true, thrower);
    }

    /// <summary>It has yet to make its first try for that thrower.</summary>
    public bool IsAboutToSpread(LogicFlameThrower thrower)
    {
        // A flame on the far border counts as having tried, so nobody waits for it to carry the
        // line on.
        if (TriedToCreateFlame())
            return false;
        foreach (var side in mSides)
        {
            if (side.IsPending && side.Throwers.Contains(thrower))
                return true;
        }
        return false;
    }

    /// <summary>A door, a grate or a running shower fills the tile.</summary>
    public bool IsKeptOutOf(Tile tile) => !Spread.IsOnFarBorder(tile)
        && WouldTouch(tile, mGameManager.LayerMaskWalls | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskShower);

    public bool HasToKeepTryingToCreateFlameUp() => mSides[Up].IsPending;

    public bool HasToKeepTryingToCreateFlameDown() => mSides[Down].IsPending;

    public bool HasToKeepTryingToCreateFlameLeft() => mSides[Left].IsPending;

    public bool HasToKeepTryingToCreateFlameRight() => mSides[Right].IsPending;

    public void SetIsTileMapBorder(bool aIsBorder) => mIsTileMapBorder = aIsBorder;

    public bool GetIsTileMapBorder() => mIsTileMapBorder;

    public bool TriedToCreateFlame() => mTriedToCreate || mIsTileMapBorder;

    public void ForceTriedToCreateDone() => mTriedToCreate = true;

    public void ResetTriedToCreate() => mTriedToCreate = mHasToEndFlame = false;

    /// <summary>Answers whether to try again, which it never does by itself.</summary>
    public bool TryCreateNewFlame(int aX, int aY, LogicFlameThrower? aFlameThrowerTryingToCreateFlame, bool aSetMinimumTimeToDisappear)
    {
        var thrower = mStandAloneFlame ? null : aFlameThrowerTryingToCreateFlame;
        var direction = Spread.FacingOf(aX, aY);
        var hadTried = mTriedToCreate;
        // Set before any outcome is known, so a try that ends at water or at a full thrower also
        // counts.
        mTriedToCreate = true;
        if (mTilemapModule.GetTile(GetCurrentTile(), aX, aY) is not { } target || IsWet(target) || (thrower != null && thrower.IsFull))
            return false;
        // A flame that stands alone leaves a burning neighbour as it is. This is what ends its
        // spreading: once each tile in reach burns, no try lights anything.
        if (sFlameInstances.At(target) is { } present)
        {
            if (thrower != null)
                present.TakeUp(thrower, direction, aSetMinimumTimeToDisappear, mTimeForStandaloneFlame);
        }
        else if (HasRoom(target) && !IsKeptOutOf(target))
        {
            PassOn(target, direction, thrower, aSetMinimumTimeToDisappear);
        }
        else if (!hadTried && !Spread.IsOnFarBorder(target) && !WouldTouch(target, mGameManager.LayerMaskShower))
        {
            TurnAside(direction, thrower);
        }
        return false;
    }

    private void ResetSpreading()
    {
        mHasToCheckPathsToFountain = mTriedToCreate = mIsTileMapBorder = false;
        foreach (var side in mSides)
        {
            side.IsPending = false;
            side.Throwers.Clear();
        }
    }

    private void SpreadAlone(float timeToExpand)
    {
        StartStandAloneFlame(timeToExpand);
        SetTryCreateNewFlame(true, true, true, true, null, null, null, null);
    }

    private void UpdateFlames()
    {
        if (!HasPendingSide())
            return;
        // In that one level a lone fire's countdown stands still while the player has no control;
        // a thrower's line goes on.
        if (!mStandAloneFlame || mGameManager.mCanControlMainPlayer || mGameManager.mCurrentLevelName != LevelWithPatientFire)
            mCurrentTimeBetweenFlames -= Time.Delta;
        if (mCurrentTimeBetweenFlames > 0)
            return;
        // A side marked during this loop is still tried in it if its turn is to come. Both orders
        // put Up and Down first: when Up is blocked, Left and Right follow at once, but when Right
        // is blocked, Up and Down wait for the next countdown.
        ReadOnlySpan<int> order = Dice.Value > 0.5f ? [Up, Down, Left, Right] : [Down, Up, Right, Left];
        foreach (var index in order)
        {
            if (mSides[index].IsPending)
                TrySide(mSides[index]);
        }
        if (HasPendingSide())
            mCurrentTimeBetweenFlames = TimeToSpread;
    }

    private void TrySide(Side side)
    {
        // A lone flame needs one try without a thrower; otherwise each thrower gets its own, as
        // one may be full while another is not.
        for (var i = 0; i < (mStandAloneFlame ? 1 : side.Throwers.Count); i++)
        {
            TryCreateNewFlame(side.X, side.Y, mStandAloneFlame ? null : side.Throwers[i], mCurrentTimeInIdle > 0);
            side.IsPending = false;
        }
    }

    private void PassOn(Tile target, Orientation8 direction, LogicFlameThrower? thrower, bool setsMinimumTime)
    {
        // Without a flame from Light the fire ends here, for TrySide clears the side whatever came
        // of the try.
        if (Light(target, setsMinimumTime) is not { } flame)
            return;
        flame.SetIsTileMapBorder(Spread.IsOnFarBorder(target));
        if (mStandAloneFlame)
        {
            // The new flame inherits the time, so the whole fire keeps one pace.
            flame.SpreadAlone(mTimeForStandaloneFlame);
        }
        else if (thrower != null)
        {
            flame.Join(thrower, isRecalculating: false);
            flame.SpreadOn(direction, thrower);
        }
    }

    /// <summary>
    /// Blocked on the right, for example, the flame drops Right and marks Up and Down for the same
    /// thrower.
    /// </summary>
    private void TurnAside(Orientation8 blocked, LogicFlameThrower? thrower)
    {
        mCurrentTimeBetweenFlames = TimeToSpread;
        SideOf(blocked).IsPending = false;
        var isUpright = blocked is Orientation8.Up or Orientation8.Down;
        mSides[isUpright ? Left : Up].Set(true, thrower);
        mSides[isUpright ? Right : Down].Set(true, thrower);
    }

    private bool HasPendingSide() => Array.Exists(mSides, static side => side.IsPending);

    /// <summary>
    /// Tests with this flame's own radius at the centre of the other tile, as if it already stood
    /// there.
    /// </summary>
    private bool WouldTouch(Tile tile, int layers) =>
        mGameManager.CheckSphere(tile, tile.GetTileCenterWorldPosition().ToVector3(), GetColliderSphereRadius(), layers);

    private Side SideOf(Orientation8 direction) => mSides[direction switch
    {
        Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => Up,
        Orientation8.Left => Left,
        Orientation8.Right => Right,
        _ => Down,
    }];
}
