using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// One cell of the level's grid. Its kind and options come from the scene; what follows from them
/// is worked out once, so that the questions creatures and path searches ask are plain reads.
/// </summary>
public sealed partial class Tile
{
    public int mPosX;
    public int mPosY;
    public TileMapGame mTileMap = null!;

    /// <summary>Each layer up brings the floor one step nearer to the viewer.</summary>
    public int mHeight;

    public ETileInformation mTileInformation;
    public SpecialTileOptions mSpecialTileOptions;
    public WaterTileOptions mWaterTileOptions;

    public Vector3 mTileMapPosition;
    public Vector3 mTileMapTileSize;
    public int mTileMapNumberOfHeightLayers;

    public bool mIsTemporaryVoid;

    public Vector2 mCenterWorldPositon;
    public Vector2 mTopLeftWorldPositon;
    public Vector2 mTopRightWorldPositon;
    public Vector2 mBottomLeftWorldPositon;
    public Vector2 mBottomRightWorldPositon;

    public bool mIsWalkableNormal;
    public bool mIsWalkableVentilation;
    public bool mIsWalkableVoid;

    /// <summary>For those who are carried by a water stream.</summary>
    public bool mIsWalkableCascade;

    /// <summary>Void now, by its option or for the time being.</summary>
    public bool mIsVoidTurned;

    public bool mIsVoid;
    public bool mIsClickable;

    /// <summary>The path search's two records of this tile, kept here since it asks for thousands in a frame.</summary>
    internal PathfindingModule.PathfindingNodeInfo? mOpenRecord;
    internal PathfindingModule.PathfindingNodeInfo? mClosedRecord;

    public Tile() { }

    public Tile(
        TileMapGame aTileMap, int aPosX, int aPosY, ETileInformation aTileInformation,
        SpecialTileOptions aSpecialTileOptions, WaterTileOptions aWaterTileOptions, int aHeight)
    {
        mTileMap = aTileMap;
        mPosX = aPosX;
        mPosY = aPosY;
        mTileInformation = aTileInformation;
        mSpecialTileOptions = aSpecialTileOptions;
        mWaterTileOptions = aWaterTileOptions;
        mHeight = aHeight;
        mTileMapPosition = aTileMap.Transform.Position;
        mTileMapTileSize = new Vector3(aTileMap.tileSize, aTileMap.tileHeight);
        mTileMapNumberOfHeightLayers = aTileMap.numberOfHeightLayers;
        PrecalculateStuff();
    }

    public TilePos GetPos() => new(mPosX, mPosY);

    public int GetHeight() => mHeight;

    public ETileInformation GetTileInformation() => mTileInformation;

    public SpecialTileOptions GetSpecialTileOptions() => mSpecialTileOptions;

    public WaterTileOptions GetWaterOptions() => mWaterTileOptions;

    public TileMapGame GetTileMap() => mTileMap;

    public Vector2 GetTileMapTileSize() => new(mTileMapTileSize.X, mTileMapTileSize.Y);

    public Vector2 GetTileCenterWorldPosition() => mCenterWorldPositon;

    public Vector2 GetTileTopLeftWorldPosition() => mTopLeftWorldPositon;

    public Vector2 GetTileTopRightWorldPosition() => mTopRightWorldPositon;

    public Vector2 GetTileBottomLeftWorldPosition() => mBottomLeftWorldPositon;

    public Vector2 GetTileBottomRightWorldPosition() => mBottomRightWorldPositon;

    public Vector2 GetRandomWorldPositionInsideTile()
    {
        var half = GetTileMapTileSize() / 2;
        var x = Dice.Range(-half.X, half.X);
        var y = Dice.Range(-half.Y, half.Y);
        return mCenterWorldPositon + new Vector2(x, y);
    }

    public float GetFloorZ() =>
        FloorZ(mTileMapPosition.Z, mTileMapTileSize.Z, mPosY, mTileMapNumberOfHeightLayers, mHeight);

    /// <summary>Depth of a floor anywhere on the grid; rows beyond its edge count as the outermost ones.</summary>
    public static float GetFloorZ(TileMapGame aTileMap, TilePos aPos, int aHeight)
    {
        var row = Math.Clamp(aPos.y, 0, Math.Max(0, (int)aTileMap.tileMapSize.Y - 1));
        return FloorZ(aTileMap.Transform.Position.Z, aTileMap.tileHeight, row, aTileMap.numberOfHeightLayers, aHeight);
    }

    // Rows further up lie deeper, each height layer lies nearer.
    private static float FloorZ(float origin, float step, int row, int layers, int height) =>
        origin + step * row + step * (layers - 1) - step * height;

    /// <summary>Straight distance in tiles.</summary>
    public static float Distance(Tile a, Tile b) => new Vector2(a.mPosX - b.mPosX, a.mPosY - b.mPosY).Length();

    public int CompareTo(Tile other) => GetPos().CompareTo(other.GetPos());

    /// <summary>Column and row, for log lines.</summary>
    public string Print() => GetPos().ToString();

    public override string ToString() => $"{mTileInformation} {Print()}";

    // Tiles are the keys of many tables, and their places spread them well at no cost.
    public override int GetHashCode() => mPosX + (mPosY << 10);

    public bool IsWalkable() => mIsWalkableNormal;

    /// <summary>Flying opens no tile: holes are crossed by those who need no path.</summary>
    public bool IsWalkable(bool aIsFlying, bool aCanWalkVentilation, bool aCanWalkThroughVoid, bool aIsInsideCascade) =>
        mIsWalkableNormal
        || (mIsWalkableVentilation && aCanWalkVentilation)
        || (mIsWalkableVoid && aCanWalkThroughVoid)
        || (mIsWalkableCascade && aIsInsideCascade);

    public bool IsVoid(bool aIgnoreTurnedIntoVoid) => mIsVoid || (!aIgnoreTurnedIntoVoid && mIsVoidTurned);

    public bool IsVoidClickable() => !mIsVoid;

    /// <summary>Whether void can be tapped follows from the tile alone, so there is nothing to set.</summary>
    public void SetIsVoidClickable(bool aIsClickable) { }

    public bool IsCickable() => mIsClickable;

    public bool CanBeTurnedIntoVoid() => mSpecialTileOptions
        is SpecialTileOptions.CanBeTurnedIntoVoid or SpecialTileOptions.NearBreakableCanBeTurnedIntoVoid;

    public bool CanBeBreaked() => mSpecialTileOptions == SpecialTileOptions.AraneaBreakable;

    public bool IsTemporaryVoid() => mIsTemporaryVoid;

    /// <summary>Only tiles whose option allows it turn into void.</summary>
    public void SetIsTemporaryVoid(bool aIsVoid)
    {
        mIsTemporaryVoid = aIsVoid && (CanBeTurnedIntoVoid() || CanBeBreaked());
        PreCalculateSpecialTileChange();
    }

    public void SetSpecialTileOptions(SpecialTileOptions aOptions)
    {
        mSpecialTileOptions = aOptions;
        PreCalculateSpecialTileChange();
    }

    /// <summary>The same in the middle of play: a flooded tile stays so.</summary>
    public void SetSpecialTileOptionsKeepingWater(SpecialTileOptions aOptions)
    {
        var water = (mIsFlooded, mIsFloodedBothLeftAndRight);
        SetSpecialTileOptions(aOptions);
        (mIsFlooded, mIsFloodedBothLeftAndRight) = water;
    }

    /// <summary>Changes what the tile looks like to sight and to tests of its kind; who may walk on it stays.</summary>
    public void SetTileInformation(ETileInformation aInformation) => mTileInformation = aInformation;

    public void PrecalculateStuff()
    {
        mHaveWaterTongue = false;
        mFloodedPerc = 0;
        PreCalculateSpecialTileChange();

        var size = GetTileMapTileSize();
        var left = mTileMapPosition.X + size.X * mPosX;
        var bottom = mTileMapPosition.Y + size.Y * mPosY;
        mCenterWorldPositon = new Vector2(left + size.X / 2, bottom + size.Y / 2);
        mTopLeftWorldPositon = new Vector2(left, bottom + size.Y);
        mTopRightWorldPositon = new Vector2(left + size.X, bottom + size.Y);
        mBottomLeftWorldPositon = new Vector2(left, bottom);
        mBottomRightWorldPositon = new Vector2(left + size.X, bottom);
    }

    private void PreCalculateSpecialTileChange()
    {
        var option = mSpecialTileOptions;
        mIsVoid = option is SpecialTileOptions.VoidTile or SpecialTileOptions.NearBreakableVoid;
        mIsVoidTurned = mIsVoid || (mIsTemporaryVoid && (CanBeTurnedIntoVoid() || CanBeBreaked()));

        var isOpen = mTileInformation
                is not (ETileInformation.WALL or ETileInformation.SKY or ETileInformation.NULL or ETileInformation.HOLE)
            && option is not (SpecialTileOptions.NotWalkableNotClickable or SpecialTileOptions.BlockedByVermisInLove
                or SpecialTileOptions.NearBreakableWall);
        var isVentilation = option == SpecialTileOptions.VentilationTile;

        mIsWalkableNormal = isOpen && !mIsVoidTurned && !isVentilation;
        mIsWalkableVentilation = isOpen && !mIsVoidTurned && isVentilation;
        mIsWalkableVoid = isOpen && !isVentilation;
        mIsWalkableCascade = isOpen && !mIsVoidTurned && option == SpecialTileOptions.Spikes;
        mIsClickable = isOpen && !mIsVoid
            && option is not (SpecialTileOptions.VentilationTile or SpecialTileOptions.WalkableNotClickable
                or SpecialTileOptions.Spikes or SpecialTileOptions.WaterEntrance);

        mIsFlooded = false;
        mIsFloodedBothLeftAndRight = true;
    }
}
