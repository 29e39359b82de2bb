using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Places the visible part of an object at the depth that its tile and its layer ask for; what covers what is decided
/// by depth alone. Layers behind and in front of the ship also scroll against the camera.
/// </summary>
public class GraphicsTileSync : Component
{
    /// <summary>Where the camera stands when scrolling layers show no displacement.</summary>
    public static Vector3 sCameraReferencePosition;

    /// <summary>Take the size from the sprite below.</summary>
    public bool UseChildSpriteAsGraphicsSize = true;

    public Vector2 GraphicsSize;

    /// <summary>Moves the picture the other way.</summary>
    public Vector2 Offset;

    /// <summary>From the object's place up to the floor it stands on.</summary>
    public float BasePositionCorrectionGraphics;

    private TilemapModule? mTilemapModule;
    private Transform? mGraphicsScalerTransform;
    private Vector2 mGraphicsScalerInitialLocalPosition;
    private AtlasSprite? mChildSprite;
    private Vector3 mBasePosition;

    public GraphicsZ PositionType
    {
        get;
        set
        {
            var wasScrolling = IsScrolling(field);
            field = value;
            if (IsScrolling(value) != wasScrolling)
                RefreshLateFrames();
        }
    } = GraphicsZ.PERSONAJES;

    protected override bool WantsLateFrames => IsScrolling(PositionType);

    public virtual void Initialize()
    {
        mTilemapModule = TilemapModule.GetInstance();
        mGraphicsScalerTransform = Owner.FindChild("GraphicsScaler")?.Transform;
        if (mGraphicsScalerTransform is not null)
            mGraphicsScalerInitialLocalPosition = mGraphicsScalerTransform.LocalPosition.ToVector2();
        mChildSprite = GetComponentInChildren<AtlasSprite>(includeInactive: true);
        mBasePosition = Transform.Position;
    }

    public bool IsInitialized() => mGraphicsScalerTransform is not null;

    public void Enable()
    {
        if (mTilemapModule is not null && mTilemapModule.GetTileMapGame() is not null)
            UpdateGraphicsSync();
    }

    /// <summary>Whoever moves the object or changes its layer asks for this.</summary>
    public void UpdateGraphicsSync()
    {
        if (mGraphicsScalerTransform is null)
            return;
        var scale = mGraphicsScalerTransform.LocalScale;
        mGraphicsScalerTransform.LocalPosition = new Vector3(-Offset.X * scale.X, -Offset.Y * scale.Y, CalculateZOnFloor());
        if (UseChildSpriteAsGraphicsSize && mChildSprite != null)
            GraphicsSize = mChildSprite.Size;
    }

    public virtual float CalculateZOnFloor()
    {
        var (floor, place) = (GetFloor2DWorldPosition(), Transform.Position.ToVector2());
        var grid = TilemapModule.GetInstance();
        // Near the edge a large correction reaches past the grid: the rows go on there.
        if (NeedsTile(PositionType) && !grid.CheckPosition(floor) && grid.GetTile(place) is { mTileMap: var map })
            return CalculateGraphicsZ(PositionType, place) + BasePositionCorrectionGraphics * map.tileHeight / map.tileSize.Y;
        return CalculateGraphicsZ(PositionType, floor);
    }

    public Vector2 GetFloor2DWorldPosition()
    {
        var position = Transform.Position;
        return new Vector2(position.X, position.Y + BasePositionCorrectionGraphics);
    }

    public Vector3 GetGraphicsWorldPosition(OrientationGraphics aOrientation = OrientationGraphics.Center) =>
        Transform.Position with { Z = mGraphicsScalerTransform?.Position.Z ?? Transform.Position.Z };

    public void ApplyHitShake(Vector2 aDirection, float aDisplacement)
    {
        if (mGraphicsScalerTransform is not null)
            mGraphicsScalerTransform.LocalPosition += new Vector3(aDirection * aDisplacement, 0);
    }

    public void ResetHitShake()
    {
        if (mGraphicsScalerTransform is not null)
            mGraphicsScalerTransform.LocalPosition =
                new Vector3(mGraphicsScalerInitialLocalPosition, mGraphicsScalerTransform.LocalPosition.Z);
    }

    public Transform? GetGraphicsScalerTransform() => mGraphicsScalerTransform;

    public Transform GetGraphicsChildTransform() => Transform;

    protected override void OnLateFrame() =>
        Transform.Position = GetScrollPosition(PositionType, mBasePosition, Transform.Position.Z);

    /// <summary>Larger is farther away. Depth grows with each row up, and falls a little with each column to the right.</summary>
    public static float CalculateGraphicsZ(GraphicsZ aPositionType, Vector2 aPosition)
    {
        var grid = TilemapModule.GetInstance();
        if (aPositionType is >= GraphicsZ.HUD_BOTONES_ASSETS and <= GraphicsZ.MENU_LOADING_SIGN)
            return HudManager.GetInstance().GetHudZ(aPositionType);
        var isAboveShip = aPositionType is >= GraphicsZ.CASCO_0 and <= GraphicsZ.ATMOS_ENCIMA_TODO_1;
        if (!isAboveShip && !NeedsTile(aPositionType))
            return GetZFromTilemapReference(aPositionType, grid.GetReferenceZ());
        if (grid.GetTile(aPosition) is not { } tile)
        {
            if (isAboveShip)
                return HudManager.GetInstance().GetHudZ(aPositionType);
            Log.Error($" ERROR: OBJECT OUTSIDE TILEMAP {aPosition}");
            return 0;
        }

        // Within a tile the floor rises towards the back, so that depth changes without a step from row to row.
        var height = tile.mTileMap.tileHeight;
        var slope = (1 - grid.GetTileRelativePosition(aPosition, tile.GetPos()).Y) * height;
        var floor = tile.GetFloorZ();
        var column = 0.00001f * tile.mPosX;
        if (isAboveShip)
            return HudManager.GetInstance().GetHudZ(aPositionType) + 0.00001f * (floor - slope);
        return aPositionType switch
        {
            GraphicsZ.PARED => floor + 0.0001f,
            GraphicsZ.GROUND_0 or GraphicsZ.GROUND_1 or GraphicsZ.GROUND_2 =>
                GetZFromTilemapReference(aPositionType, grid.GetReferenceZ()) - slope - column,
            GraphicsZ.ATMOS_INTERIOR_0 => floor - 4.5f * height - slope - 10 * column,
            GraphicsZ.ATMOS_INTERIOR_1 => floor - 4.6f * height - slope - column,
            GraphicsZ.EFECTOS_INTERIOR_0 => floor - 4.3f * height - slope - column,
            GraphicsZ.EFECTOS_INTERIOR_1 => floor - 4.4f * height - slope - column,
            _ => floor - slope - column,
        };
    }

    /// <summary>Depth of the layers that lie at a fixed distance from the grid's reference; 0 for all others.</summary>
    public static float GetZFromTilemapReference(GraphicsZ aPositionType, float aReferenceZ) => aPositionType switch
    {
        GraphicsZ.PLANETAS => aReferenceZ + 190,
        GraphicsZ.DEBAJO_NAVE_SCROLL_0 => aReferenceZ + 180,
        GraphicsZ.DEBAJO_NAVE_SCROLL_1 => aReferenceZ + 170,
        GraphicsZ.DEBAJO_NAVE_SCROLL_2 => aReferenceZ + 160,
        GraphicsZ.ATMOS_DEBAJO_NAVE_0 => aReferenceZ + 140,
        GraphicsZ.ATMOS_DEBAJO_NAVE_1 => aReferenceZ + 130,
        GraphicsZ.ARANEA => aReferenceZ + 20,
        GraphicsZ.GROUND_0 => aReferenceZ - 5,
        GraphicsZ.GROUND_1 => aReferenceZ - 6,
        GraphicsZ.GROUND_2 => aReferenceZ - 7,
        GraphicsZ.ATMOS_SUELO_0 => aReferenceZ - 8,
        GraphicsZ.ATMOS_SUELO_1 => aReferenceZ - 9,
        GraphicsZ.SKY => aReferenceZ + 200,
        GraphicsZ.TILES_VOLADORAS => aReferenceZ + 80,
        _ => 0,
    };

    public static Vector2 GetScrollDisplacement(GraphicsZ aPositionType)
    {
        var camera = CameraManager.GetInstance();
        var way = (camera.GetCamera().Transform.Position - sCameraReferencePosition).ToVector2();
        return way * camera.ScrollDisplacementMultiplier * GetScrollFactor(aPositionType);
    }

    public static Vector3 GetScrollPosition(GraphicsZ aPositionType, Vector3 aBasePosition, float aCurrentZ) =>
        new(aBasePosition.ToVector2() + GetScrollDisplacement(aPositionType), aCurrentZ);

    public static bool IsScrolling(GraphicsZ type) => GetScrollFactor(type) != 0;

    private static float GetScrollFactor(GraphicsZ type) => type switch
    {
        GraphicsZ.DEBAJO_NAVE_SCROLL_0 => 0.025f,
        GraphicsZ.DEBAJO_NAVE_SCROLL_1 => 0.035f,
        GraphicsZ.DEBAJO_NAVE_SCROLL_2 => 0.045f,
        GraphicsZ.ENCIMA_NAVE_SCROLL_0 => -0.15f,
        GraphicsZ.ENCIMA_NAVE_SCROLL_1 => -0.125f,
        GraphicsZ.ENCIMA_NAVE_SCROLL_2 => -0.1f,
        _ => 0,
    };

    private static bool NeedsTile(GraphicsZ type) => type
        is GraphicsZ.PERSONAJES or GraphicsZ.PARED
        or GraphicsZ.GROUND_0 or GraphicsZ.GROUND_1 or GraphicsZ.GROUND_2
        or GraphicsZ.ATMOS_INTERIOR_0 or GraphicsZ.ATMOS_INTERIOR_1
        or GraphicsZ.EFECTOS_INTERIOR_0 or GraphicsZ.EFECTOS_INTERIOR_1;
}
