using NightShift.Engine;

namespace NightShift.Game;

/// <summary>How much water stands on the tile, and how that shows.</summary>
public sealed partial class Tile
{
    /// <summary>Water is rising or has filled the tile.</summary>
    public bool mIsFlooded;

    /// <summary>From 0, dry, to 1, full.</summary>
    public float mFloodedPerc;

    /// <summary>False while one half of a vertical corridor is dry.</summary>
    public bool mIsFloodedBothLeftAndRight;

    public bool mHaveWaterTongue;

    /// <summary>An energy door stands here that is seen from the front: it is under water only when the tile above is.</summary>
    public bool mIsEnergyDoorExceptionFlooded;

    public float GetFloodedPerc() => mFloodedPerc;

    public bool CanBeWater() => mWaterTileOptions != WaterTileOptions.None;

    public bool IsPasilloVerticalFlooded() => mWaterTileOptions == WaterTileOptions.PasilloVerticalFlooded;

    public bool HaveWaterTongue() => mHaveWaterTongue;

    public void SetHaveWaterTongue(bool aHasTongue) => mHaveWaterTongue = aHasTongue;

    public void SetIsEnergyDoorFlooded() => mIsEnergyDoorExceptionFlooded = true;

    public bool IsFlooded(bool checkWalkable) =>
        (!checkWalkable || mIsWalkableNormal) && mIsFlooded && mIsFloodedBothLeftAndRight && CheckIfItsEnergyDoorFlooded();

    public bool IsFloodedIgnoreBothLeftAndRight() => mIsWalkableNormal && mIsFlooded && CheckIfItsEnergyDoorFlooded();

    private bool CheckIfItsEnergyDoorFlooded() =>
        !mIsEnergyDoorExceptionFlooded || mTileMap.GetTile(mPosX, mPosY + 1) is { } above && above.IsFlooded(true);

    /// <summary>Sets the water level. True asks the caller for <see cref="RecheckPasilloFlooded"/> once all levels are set.</summary>
    public bool SetFloodedGraphics(float aPercentage)
    {
        var isSame = Maths.Approximately(aPercentage, mFloodedPerc);
        if (isSame && !IsPasilloVerticalFlooded())
            return false;
        // Water that has begun to fall no longer drowns anyone.
        if (!isSame)
            mIsFlooded = (aPercentage == 1 || aPercentage > mFloodedPerc) && aPercentage > 0;
        mFloodedPerc = aPercentage;
        if (IsPasilloVerticalFlooded())
            return true;
        if (mWaterTileOptions == WaterTileOptions.CanBeFlooded)
            { }
        return false;
    }
}
