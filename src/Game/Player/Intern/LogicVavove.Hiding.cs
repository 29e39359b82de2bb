using System.Numerics;

namespace NightShift.Game;

/// <summary>Beside a wall with a soldier or an angry swarm behind it, the intern presses itself against it.</summary>
public partial class LogicVavove
{
    public enum EHide { None, Right, Left }

    /// <summary>How many tiles behind the wall it listens.</summary>
    public int mNumTilesToCheckSoldiers = 5;

    public bool mAvoidHide;

    private List<LogicSoldier> mSoldiers = [];
    private List<LogicParvus> mParvus = [];
    private bool mIsHidden;
    private bool mIsStandingFromHidden;

    /// <summary>Soldiers that see it now.</summary>
    private int mSpottedBySoldier;

    /// <summary>Where the picture is drawn while it ducks, and once it is down.</summary>
    public Vector3 mOffsetWhileHiding = new(7, -70, 0);
    public Vector3 mOffsetHidden = new(7, -15, 0);

    private Orientation8 mHiddenOrientation;
    private Vector3 mLastOffset;

    public void SetSpottedBySoldier() => mSpottedBySoldier++;

    public void SetNotSpottedBySoldier() => mSpottedBySoldier--;

    public void SetAvoidHide(bool aHasToAvoid) => mAvoidHide = aHasToAvoid;

    /// <summary>Standing, or hiding where it has to.</summary>
    public void SetIdleAnimation()
    {
        var side = MustHideFromSoldiers();
        if (side != EHide.None)
        {
            if (mIsHidden)
                return;
            mSprite.defaultSpritesSidesDirectionIsRight = true;
            mHiddenOrientation = side == EHide.Right ? Orientation8.Right : Orientation8.Left;
            SetAnimation("Hide", mHiddenOrientation);
            mIsHidden = true;
        }
        else if (mIsHidden)
        {
            StandUp();
        }
        else if (mForceIdleAnimation || !(mShowTablet || mHideTablet || mSearchingPathAfterUnblock
            || (mPathBlocked && mIsDoingPathfind)))
        {
            SetIdleOrAlert();
        }
    }

    private void StandUp()
    {
        if (!mIsStandingFromHidden)
        {
            mSprite.defaultSpritesSidesDirectionIsRight = true;
            SetAnimation("Hide", mHiddenOrientation, true, SpriteNamesOrientationMode.NoInfixButOrientate);
            mIsStandingFromHidden = true;
        }
        else if (mSprite.animationDone)
        {
            mIsHidden = false;
            mIsStandingFromHidden = false;
        }
    }

    private EHide MustHideFromSoldiers()
    {
        if (mAvoidHide || mSpottedBySoldier > 0 || GetCurrentTile() is not { } here || mSoldiers.Count + mParvus.Count == 0)
            return EHide.None;
        var right = ListenBehindWall(here, 1);
        var left = ListenBehindWall(here, -1);
        if (right >= 0 && left >= 0)
            return right < left ? EHide.Right : EHide.Left;
        return right >= 0 ? EHide.Right : left >= 0 ? EHide.Left : EHide.None;
    }

    /// <summary>
    /// Tiles to whoever is behind the wall on that side, -1 for nobody. It listens past the wall's end ahead, then along
    /// the open side upwards and downwards, where somebody could come round.
    /// </summary>
    private int ListenBehindWall(Tile aHere, int aSide)
    {
        if (IsOpen(aHere, aSide, 0))
            return -1;
        var isUpOpen = IsOpen(aHere, 0, 1);
        var isDownOpen = IsOpen(aHere, 0, -1);
        var distance = CheckSoldier(aHere, aSide, 1, aSide, 0);
        if (distance < 0 && !(isUpOpen && IsOpen(aHere, 0, 2)))
            distance = CheckSoldier(aHere, -aSide, isUpOpen ? 2 : 1, 0, 1);
        if (distance < 0 && (!isDownOpen || !IsOpen(aHere, 0, -2)))
            distance = CheckSoldier(aHere, -aSide, isDownOpen ? -2 : -1, 0, -1);
        return distance;
    }

    private bool IsOpen(Tile aHere, int aX, int aY) => mTilemapModule.GetTile(aHere, aX, aY) is { } tile && tile.IsWalkable();

    /// <summary>Steps from the start to the first soldier or excited swarm in that direction, -1 when a wall comes first.</summary>
    private int CheckSoldier(Tile aHere, int aStartX, int aStartY, int aStepX, int aStepY)
    {
        for (var steps = 0; steps <= mNumTilesToCheckSoldiers; steps++)
        {
            var tile = mTilemapModule.GetTile(aHere, aStartX + steps * aStepX, aStartY + steps * aStepY);
            if (tile is null || !tile.IsWalkable() || mTileZoneController.IsClosedDoorTile(tile))
                return -1;
            if (SoldierInTile(tile) || ExcitedParvusInTile(tile))
                return steps;
        }
        return -1;
    }

    private bool SoldierInTile(Tile aTile)
    {
        foreach (var soldier in mSoldiers)
        {
            if (!soldier.IsDead() && ReferenceEquals(soldier.GetCurrentTile(), aTile))
                return true;
        }
        return false;
    }

    private bool ExcitedParvusInTile(Tile aTile)
    {
        foreach (var swarm in mParvus)
        {
            if (!swarm.IsDead() && swarm.IsExcited() && ReferenceEquals(swarm.GetCurrentTile(), aTile))
                return true;
        }
        return false;
    }

    private void SetOffsetHidden()
    {
        if (!mIsHidden && !mIsStandingFromHidden)
            mSprite.SetOffset(Vector3.Zero);
        else if (!mSprite.mLastLoopReverse)
            mSprite.SetOffset(mSprite.animationDone ? mOffsetHidden : mOffsetWhileHiding);
        if (mSprite.defaultOffset == mLastOffset)
            return;
        mLastOffset = mSprite.defaultOffset;
        mSprite.ForceUpdateOffset();
    }
}
