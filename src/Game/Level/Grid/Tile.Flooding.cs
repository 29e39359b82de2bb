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
        // Water that has begun to fall no longer drowns anyone.
        if (!isSame)
            mIsFlooded = (aPercentage == 1 || aPercentage > mFloodedPerc) && aPercentage > 0;
        // The last drop looks the same, but only with it is the tile full.
        mFloodedPerc = aPercentage;
        if (IsPasilloVerticalFlooded())
            return true;
        if (isSame)
            return false;
        ShowWater(IndependantTileOptions.Full, aPercentage);
        return false;
    }

    /// <summary>Each half of a vertical corridor takes the water of the tile on its side.</summary>
    public void RecheckPasilloFlooded()
    {
        mIsFloodedBothLeftAndRight = true;
        if (!IsPasilloVerticalFlooded())
            return;
        // The wall above the end of a corridor shows the same water.
        var above = mTileMap.GetTile(mPosX, mPosY + 1);
        if (!mIsWalkableNormal || above is null || above.mIsWalkableNormal)
            above = null;
        RecheckHalf(IndependantTileOptions.Right, GetTileBeside(1), above);
        RecheckHalf(IndependantTileOptions.Left, GetTileBeside(-1), above);
    }

    private void RecheckHalf(IndependantTileOptions aPart, Tile? aBeside, Tile? aAbove)
    {
        var level = aBeside?.mFloodedPerc ?? 0;
        if (Maths.Approximately(level, 0))
            mIsFloodedBothLeftAndRight = false;
        ShowWater(aPart, level);
        aAbove?.ShowWater(aPart, level);
    }

    /// <summary>Where a wall stands beside the corridor, the room starts one row lower.</summary>
    private Tile? GetTileBeside(int aSide)
    {
        var beside = mTileMap.GetTile(mPosX + aSide, mPosY);
        return beside is { mIsWalkableNormal: true } or { mIsWalkableCascade: true }
            ? beside
            : mTileMap.GetTile(mPosX + aSide, mPosY - 1);
    }

    public void SetNormalShader() => ShowWater(IndependantTileOptions.Full, 0);

    public void SetWaterShader() => ShowWater(IndependantTileOptions.Full, 1);

    public void SetWaterShaderFade(float aPercentage) => ShowFade(IndependantTileOptions.Full, aPercentage);

    public void SetNormalShaderRIGHT() => ShowWater(IndependantTileOptions.Right, 0);

    public void SetWaterShaderRIGHT() => ShowWater(IndependantTileOptions.Right, 1);

    public void SetWaterShaderFadeRIGHT(float aPercentage) => ShowFade(IndependantTileOptions.Right, aPercentage);

    public void SetNormalShaderLEFT() => ShowWater(IndependantTileOptions.Left, 0);

    public void SetWaterShaderLEFT() => ShowWater(IndependantTileOptions.Left, 1);

    public void SetWaterShaderFadeLEFT(float aPercentage) => ShowFade(IndependantTileOptions.Left, aPercentage);

    private void ShowWater(IndependantTileOptions aPart, float aLevel)
    {
        var isDry = Maths.Approximately(aLevel, 0);
        if (!isDry && !Maths.Approximately(aLevel, 1))
        {
            ShowFade(aPart, aLevel);
            return;
        }
        if (ShowLevel(aPart, aLevel) is not { } pieces)
            return;
        foreach (var piece in pieces)
            piece.mRenderer.SharedMaterial = isDry ? piece.mNormalMaterial : piece.mUnderWaterMaterial;
    }

    private void ShowFade(IndependantTileOptions aPart, float aLevel)
    {
        if (ShowLevel(aPart, aLevel) is not { } pieces)
            return;
        foreach (var piece in pieces)
        {
            piece.mRenderer.SharedMaterial = piece.mUnderWaterFadeMaterial;
            piece.mUnderWaterFadeMaterial?.SetFloat("_WaterFadeColor", aLevel);
        }
    }

    /// <summary>Answers the pieces whose material must follow; none when the tile has no such part.</summary>
    private List<UnderWaterRendererInfo>? ShowLevel(IndependantTileOptions aPart, float aLevel)
    {
        var (renderers, needed) = aPart switch
        {
            IndependantTileOptions.Left => (LogicWater.sWaterRenderersLEFT, WaterTileOptions.PasilloVerticalFlooded),
            IndependantTileOptions.Right => (LogicWater.sWaterRenderersRIGHT, WaterTileOptions.PasilloVerticalFlooded),
            _ => (LogicWater.sWaterRenderers, WaterTileOptions.CanBeFlooded),
        };
        if (mWaterTileOptions != needed)
            return null;
        if (mTileMap.Flood != null)
            mTileMap.Flood.Show(this, aPart, aLevel);
        return renderers.GetValueOrDefault(this);
    }
}
