using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The thrower lights one flame and the flames do the rest. Whenever the line may no longer fit the level, it is laid anew.
public partial class LogicFlameThrower
{
    /// <summary>Frames until the line is laid anew; -1 when that is not due.</summary>
    public int mHasToRecalculateFlames = -1;

    private readonly List<LogicFlame> mFlames = [];
    private Transform mFlameInitNode = null!;
    private bool mFlamesRecalculatedAtStart;
    private bool mIsInWater;

    public bool IsFull => mFlames.Count >= GetMaxFlames();

    public Tile? TileAhead => mTilemapModule.GetTile(GetCurrentTile(), InitialOrientation);

    private Tile? StartTile => mTilemapModule.GetTile(GetFlameInitNodePosition().ToVector2());

    public static bool IsWalkableOrVermisInLove(Tile t) =>
        t.IsWalkable(false, false, true, false) || t.mSpecialTileOptions == SpecialTileOptions.BlockedByVermisInLove;

    public static bool WaterTongueInProgress() => LogicWaterTonguePart.sWaterTonguePartInstances.Count > 0;

    public Vector3 GetFlameInitNodePosition() => mFlameInitNode.Position;

    public int GetFlameCount() => mFlames.Count;

    public bool IsFirstFlame(LogicFlame aFlame) => aFlame.GetCurrentTile() == StartTile;

    public void AddFlame(LogicFlame aFlame, bool aIsRecalculating)
    {
        if (!mFlames.Contains(aFlame))
            mFlames.Add(aFlame);
        if (FlamesIgnoreMinimumTimeToDisappear)
            aFlame.SetIgnoreMinimumTimeToDisappear();
        // The arms of a grown line are as long as chance had it; laying it anew evens them out.
        if (!aIsRecalculating && mFlames.Count == GetMaxFlames())
            ForceRecalculateFlames();
    }

    public void RemoveFlame(LogicFlame aFlame) => mFlames.Remove(aFlame);

    public void ForceRecalculateFlames() => mHasToRecalculateFlames = 1;

    /// <param name="aStopWhenReachedTileWithoutFlame">What is missing grows flame by flame; otherwise it is there at once.</param>
    public void RecalculateFlames(bool aStopWhenReachedTileWithoutFlame)
    {
        if (State != LogicFlameThrowerState.Open && !ForceAlwaysActive)
            return;
        foreach (var flame in mFlames)
            flame.SaveFlameParameters();
        CloseFlame(true);
        if (StartTile is { } start && FlameLayout.CanBurn(start))
            new FlameLayout(this, aStopWhenReachedTileWithoutFlame).Lay(start, mMaxFlames, InitialOrientation);
    }

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (aType is InGameType.Door or InGameType.Shower or InGameType.SystemDoor && DoorIsNearFlames(aTile))
            ForceRecalculateFlames();
    }

    /// <summary>Anywhere in the next column or the next row.</summary>
    private bool DoorIsNearFlames(Tile door)
    {
        foreach (var flame in mFlames)
        {
            if (flame.GetCurrentTile() is { } tile
                && (Math.Abs(door.mPosX - tile.mPosX) == 1 || Math.Abs(door.mPosY - tile.mPosY) == 1))
                return true;
        }
        return false;
    }

    private void UpdateLine()
    {
        CleanFlames();
        CheckInsideWater();
        if (mHasToRecalculateFlames >= 0 && --mHasToRecalculateFlames <= 0)
        {
            RecalculateFlames(true);
            mHasToRecalculateFlames = -1;
        }
        UpdateNozzleCountdown();
        if (mFlamesRecalculatedAtStart || mGameManager.IsResetLevelCutsceneFrames())
            return;
        RecalculateFlames(false);
        mFlamesRecalculatedAtStart = true;
    }

    private void CleanFlames()
    {
        if (mFlames.Exists(static flame => flame.IsFlameEnd()))
            RecalculateFlames(false);
    }

    private void CheckInsideWater()
    {
        // The second tile may be a wall, which never floods.
        var isInWater = StartTile is { } start &&
            (start.IsFlooded(true) || mTilemapModule.GetTile(start, GetOrientation8())?.IsFlooded(true) == true);
        if (isInWater != mIsInWater)
            ForceRecalculateFlames();
        mIsInWater = isInWater;
    }

    private void CreateFirstFlame()
    {
        if (IsFull || StartTile is not { } start || !FlameLayout.CanBurn(start) || WaterTongueInProgress())
            return;
        if (LogicFlame.sFlameInstances.At(start) is { } present)
        {
            present.TakeUp(this, InitialOrientation, true, 0.2f);
        }
        else if (LogicFlame.Light(start, !mIsRemoteControlled) is { } flame)
        {
            flame.Join(this, isRecalculating: false);
            flame.SpreadOn(InitialOrientation, this);
        }
    }

    /// <summary>Lets its flames go; those that no other thrower holds go out.</summary>
    private void CloseFlame(bool aIgnoreInstaExpand)
    {
        if (ForceAlwaysActive && !aIgnoreInstaExpand)
            return;
        foreach (var flame in mFlames)
            flame.RemoveFlameThrower(this);
        mFlames.Clear();
    }

    // A flame that a layout took over before its first try will never make one: it is not waited for.
    private bool FlamesHaveExpanded()
    {
        foreach (var flame in mFlames)
        {
            if (flame.IsAboutToSpread(this))
                return false;
        }
        return true;
    }
}
