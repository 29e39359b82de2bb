/*
 * Settings for one kind of tile, with no logic of their own. A tile does not hold its id, which is
 * its index in PavekTileset.tiles; TileLayer.GetPavek uses a cell's id to look it up there, so
 * reordering that array gives painted cells other settings.
 */
using System.Drawing;

namespace NightShift.Game;

/// <summary>One kind of tile of a <see cref="PavekTileset"/>.</summary>
public sealed class PavekTile
{
    public enum StairsDirection { Up, Left, Right }

    public enum ETriangleOrientation { UP_RIGHT, UP_LEFT, DOWN_RIGHT, DOWN_LEFT }

    public enum RandomGeneratorMode { Vertical, Horitzontal }

    public PavekProperty[]? properties;
    public bool isNothing;
    public bool isTerrain;
    public bool isSpecialPhysics;
    public bool isHole;
    public bool isPushableLock;
    public bool isStairs;
    /// <summary>
    /// Starts as Up, the zero value, so it names a direction even where isStairs is false.
    /// </summary>
    public StairsDirection stairsDirection;
    public int defaultHeight;
    public bool isPaintings;
    public int LevelPaintings;
    public bool UseNoOverlayMaterial;
    public bool isTriangleCollider;
    public ETriangleOrientation triangleOrientation;
    public bool isMegaTriangle;
    public bool isBoxCollider;
    public bool customBoxDimensions;
    public RectangleF boxDimensions;
    public SpecialTileOptions mSpecialTileOptions;
    public WaterTileOptions mWaterTileOptions;
    public RandomGeneratorMode randomGeneratorMode;
    public int[]? randomGenerators;
    public bool ForcePhysicsInZero;
}
