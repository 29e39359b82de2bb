using NightShift.Engine;

namespace NightShift.Game;

// Walking its path: the tiles that it holds, and those that it will not step on.
public partial class LogicFurax
{
    public static readonly Dictionary<LogicFurax, Tile> sFuraxTiles = [];
    public static readonly TileTable<LogicFurax> sTilesFurax = [];
    public static readonly Dictionary<LogicFurax, Tile> sFuraxTilesGoingTo = [];
    public static readonly TileTable<LogicFurax> sTilesFuraxGoingTo = [];
    public static readonly TileClaims<LogicFurax> sClaims = new(sTilesFurax, sFuraxTiles, sTilesFuraxGoingTo, sFuraxTilesGoingTo);

    private Tile? NextTile => OwnPath.GetTileIAmGoing(false);

    private bool IsOnItsWay => HasPathfind() || IsSearchingPathfind();

    public static void UpdateAllFuraxTileDictionary()
    {
        foreach (var furax in sAllFurax)
            furax.UpdateFuraxTileDictionary();
    }

    public override bool CheckIfTileIsValidForWalk(Tile? aTile) => base.CheckIfTileIsValidForWalk(aTile) && !sTilesFurax.Has(aTile);

    private static bool Burns(Tile tile) => LogicFlame.sFlameInstances.At(tile)?.IsFlameEnd() == false;

    private void UpdateFuraxTileDictionary()
    {
        var tile = IsEnabled() ? GetCurrentTile() : null;
        var next = IsDead() ? null : State == LogicFuraxState.Escape ? mNextEscapeTile : HasPathfind() ? NextTile : null;
        if (sClaims.Update(this, tile, next))
            ReleaseDoorTilesNear(tile!);
    }

    private void LookAt(Tile tile) => SetLookAtRotation(tile.GetTileCenterWorldPosition().ToVector3());

    private void Halt()
    {
        StopPathfind();
        mFxWalk?.Stop();
    }

    private bool CanAdvanceToNextTile()
    {
        if (NextTile is not { } next)
            return false;
        if (next == GetCurrentTile())
            return true;
        // Once in gas, it may go on through more.
        if (!base.CheckIfTileIsValidForWalk(next) || (LogicGas.sGasInstances.Has(next) && mCurrentTimeInsideGas == 0) || Burns(next))
            return false;
        if (!mUnderPulsarEffect && sClaims.IsTakenByOther(next, this))
            return false;
        return State == LogicFuraxState.Escape || (SagittaRollingOver(next) == null && !NextTileIsSoldierFuraxBlockerAndCurrentIsnt(next));
    }

    private void ProcessPathfindOrWait(bool aCheckForOpenDoor = false)
    {
        var entersOpenedDoor = aCheckForOpenDoor && IsAvoidingOpenGoalDoor && NextTile == mDoorReal!.GetCurrentTile();
        if (entersOpenedDoor)
            RemoveExcludedTile(NextTile, isDoorTile: true);
        if (entersOpenedDoor || CanAdvanceToNextTile())
        {
            // Whoever has to run does not finish his thought, nor begin the next.
            if (IsThinking())
            {
                mHasToDoThinkAnimation = 0;
                mSprite.ForceEndAnimation();
            }
            ProcessPathfind();
            SetWalkAnimation();
        }
        else if (!IsThinking())
        {
            WaitForNextTile();
        }
    }

    private void WaitForNextTile()
    {
        var isEscaping = State == LogicFuraxState.Escape;
        if (NextTile is { } next)
        {
            if (Burns(next))
            {
                // Side on, its snout would be in the flame.
                if (GetOrientation8() is Orientation8.Right or Orientation8.Left)
                    SetLookAtDown();
            }
            else if (!isEscaping)
            {
                LookAt(next);
                // In a narrow place the colleague ahead may want that door, and make room by going there.
                if (State == LogicFuraxState.ChaseWaitingForOpenDoorWalk &&
                    sClaims.OtherOn(next, this) is { State: LogicFuraxState.ChaseWaitingForOpenDoorIdle })
                    GiveUpDoor();
                if (!mIsDoingWalkToPosition)
                    OwnPath.StopPathfind();
            }
        }
        if (isEscaping)
            SetWalkAnimation();
        else
            SetIdleAnimation();
    }

    private bool NextTileIsSoldierFuraxBlockerAndCurrentIsnt(Tile next)
    {
        if (mLevelSoldiers.Count == 0 || GetCurrentTile() is not { } own)
            return false;
        var (x, y) = (next.GetPos().x - own.GetPos().x, next.GetPos().y - own.GetPos().y);
        var beyond = y > 0 ? mTilemapModule.GetTile(next, 0, 1) : y < 0 ? next : mTilemapModule.GetTile(next, Math.Sign(x), 0);
        foreach (var soldier in mLevelSoldiers)
        {
            if (IsLiving(soldier) && soldier.NextTileIsSoldierFuraxBlockerAndCurrentIsnt(next, beyond, own))
                return true;
        }
        return false;
    }
}
