using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Where the gas goes, who feeds it, and what doors do to both.
public partial class LogicGas : IFedHazard<LogicGasFountain>
{
    /// <summary>How near to a tile's middle a wall or a shower must be to keep the gas out.</summary>
    private const float ObstacleReach = 50;

    /// <summary>Seconds that a full tile waits before it passes the gas on.</summary>
    public float mTimeToExpandGas = 1;

    private readonly SourceLinks<LogicGasFountain> mFountains;
    private readonly Spread mSpread;
    private float currentTimeToExpandGas;
    private bool mIsTileMapBorder;

    /// <summary>Between two grates: the gas rushes through a duct.</summary>
    private bool mInstantExpansion;

    int IFedHazard<LogicGasFountain>.PathObstacles => mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskShower;

    Vector3 IFedHazard<LogicGasFountain>.OutletOf(LogicGasFountain source) => source.GetGasInitNodePosition();

    SourceLinks<LogicGasFountain>? IFedHazard<LogicGasFountain>.PassesOnTo(Tile? neighbour, bool isConnecting) =>
        !mIsTileMapBorder && sGasInstances.At(neighbour) is { } gas && (isConnecting || !gas.IsEndingOrDeactivated())
            ? gas.mFountains
            : null;

    /// <summary>Floor, a duct, or where two worms are about to meet.</summary>
    public static bool HasRoom(Tile tile, bool countsVoid) =>
        tile.IsWalkable(false, true, countsVoid, false) || tile.mSpecialTileOptions == SpecialTileOptions.BlockedByVermisInLove;

    public static Orientation8 GetOrientationFromTileDisplacement(int aX, int aY) => Spread.FacingOf(aX, aY);

    public void ConnectToGasFountain(LogicGasFountain aFountain) => mFountains.Connect(aFountain);

    public void DisconnectFromGasFountain(LogicGasFountain aFountain, bool aIsDueToPathCheck = false, bool aIsForced = false) =>
        mFountains.Disconnect(aFountain, aIsDueToPathCheck, aIsForced);

    public bool IsConnectedToGasFountain() => mFountains.IsFed;

    public bool IsOnlyConnectedGasFountain(LogicGasFountain aFountain) => mFountains.IsOnly(aFountain);

    public void SetInstantExpansion(bool aIsInstant) => mInstantExpansion = aIsInstant;

    public bool HasInstantExpansion() => mInstantExpansion;

    public void SetIsTileMapBorder(bool aIsBorder) => mIsTileMapBorder = aIsBorder;

    public bool GetIsTileMapBorder() => mIsTileMapBorder;

    public void ResetTryCreateNewGas(bool aUp, bool aDown, bool aLeft, bool aRight) => mSpread.Add(aUp, aDown, aLeft, aRight);

    /// <summary>Answers whether to try again, which it never does by itself.</summary>
    public bool TryCreateNewGas(int aX, int aY)
    {
        if (mTilemapModule.GetTile(GetCurrentTile(), aX, aY) is not { } target || !CanEnter(target))
            return false;
        if (sGasInstances.At(target) is { } present)
        {
            present.mFountains.ConnectAll(mFountains.Sources);
            return false;
        }
        var middle = target.GetTileCenterWorldPosition().ToVector3();
        var isBorder = Spread.IsOnFarBorder(target);
        var obstacles = mGameManager.LayerMaskShower | mGameManager.LayerMaskWalls;
        if ((!isBorder && mGameManager.CheckSphere(target, middle, ObstacleReach, obstacles))
            || CreateNewGas(middle, GetOrientationFromTileDisplacement(aX, aY), false, target) is not { } gas)
            return false;
        gas.SetIsTileMapBorder(isBorder);
        sGasInstances[target] = gas;
        gas.mFountains.ConnectAll(mFountains.Sources);
        gas.SetInstantExpansion(mInstantExpansion != HasGrate(target));
        return false;
    }

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (!IsEnabled() || GetCurrentTile() is not { } own)
            return;
        var side = Spread.FacingOf(aTile.mPosX - own.mPosX, aTile.mPosY - own.mPosY);
        if (aIsOpen)
        {
            mSpread.Add(side == Orientation8.Up, side == Orientation8.Down, side == Orientation8.Left, side == Orientation8.Right);
        }
        else if (aTile == own)
        {
            mIsClosedDoorTile = true;
            if (aIsForced)
                Disable();
            else if (State != LogicGasState.Explosion)
                EndGas();
        }
        else if (side != Orientation8.Default)
        {
            mFountains.TestAll(aIsForced);
        }
        if (side == Orientation8.Up)
            OnDoorAboveChange(aIsOpen);
    }

    private static bool CanEnter(Tile? tile) => tile is not null && HasRoom(tile, countsVoid: false) && !IsShut(tile);

    private static bool IsShut(Tile? tile) => TileZonesController.GetInstance().GetDoor(tile) is { } door && !LetsThrough(door);

    // An energy door is never opening, and always open to gas.
    private static bool LetsThrough(LogicDoorBase door) => door.IsOpen() || door.IsOpenOrOpening();

    private static bool HasGrate(Tile tile)
    {
        foreach (var grate in LogicVentilation.AllVentilation)
        {
            if (grate.GetCurrentTile() == tile)
                return true;
        }
        return false;
    }

    private void Expand()
    {
        if (!mFountains.IsTesting && !mIsTileMapBorder)
            mSpread.TryPending();
    }
}
