using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Where each draw layer lies in depth. Larger is farther away.</summary>
public partial class GraphicsTileSync
{
    /// <summary>Nearer by this for each column to the right, so that neighbours never share a depth.</summary>
    private const float ColumnStep = 0.00001f;

    public static float CalculateGraphicsZ(GraphicsZ aPositionType, Vector2 aPosition)
    {
        if (aPositionType is >= GraphicsZ.HUD_BOTONES_ASSETS and <= GraphicsZ.MENU_LOADING_SIGN)
            return GetHudZ(aPositionType);
        var module = TilemapModule.GetInstance();
        var reference = module.GetReferenceZ();
        if (GetOffsetFromReference(aPositionType) is { } offset && !IsGround(aPositionType))
            return reference + offset;

        var isAboveShip = aPositionType is >= GraphicsZ.CASCO_0 and <= GraphicsZ.ATMOS_ENCIMA_TODO_1;
        if (module.GetTile(aPosition) is not { } tile)
        {
            if (isAboveShip)
                return GetHudZ(aPositionType);
            Log.Error($" ERROR: OBJECT OUTSIDE TILEMAP {aPosition}");
            return 0;
        }
        var floor = tile.GetFloorZ();
        if (aPositionType == GraphicsZ.PARED)
            return floor + 0.0001f;
        var step = tile.mTileMap.tileHeight;
        var slope = (1 - module.GetTileRelativePosition(aPosition, tile.GetPos()).Y) * step;
        if (isAboveShip)
            return GetHudZ(aPositionType) + 0.00001f * (floor - slope);
        var column = ColumnStep * tile.mPosX;
        return aPositionType switch
        {
            GraphicsZ.PERSONAJES => floor - slope - column,
            GraphicsZ.GROUND_0 or GraphicsZ.GROUND_1 or GraphicsZ.GROUND_2 =>
                reference + GetOffsetFromReference(aPositionType)!.Value - slope - column,
            GraphicsZ.ATMOS_INTERIOR_0 => floor - 4.5f * step - slope - 10 * column,
            GraphicsZ.ATMOS_INTERIOR_1 => floor - 4.6f * step - slope - column,
            GraphicsZ.EFECTOS_INTERIOR_0 => floor - 4.3f * step - slope - column,
            GraphicsZ.EFECTOS_INTERIOR_1 => floor - 4.4f * step - slope - column,
            _ => 0,
        };
    }

    /// <summary>Depth of the layers that hang from the grid's reference depth; 0 for all others.</summary>
    public static float GetZFromTilemapReference(GraphicsZ aPositionType, float aReferenceZ) =>
        GetOffsetFromReference(aPositionType) is { } offset ? aReferenceZ + offset : 0;

    private static bool IsGround(GraphicsZ aLayer) => aLayer is GraphicsZ.GROUND_0 or GraphicsZ.GROUND_1 or GraphicsZ.GROUND_2;

    private static float? GetOffsetFromReference(GraphicsZ aLayer) => aLayer switch
    {
        GraphicsZ.PLANETAS => 190,
        GraphicsZ.DEBAJO_NAVE_SCROLL_0 => 180,
        GraphicsZ.DEBAJO_NAVE_SCROLL_1 => 170,
        GraphicsZ.DEBAJO_NAVE_SCROLL_2 => 160,
        GraphicsZ.ATMOS_DEBAJO_NAVE_0 => 140,
        GraphicsZ.ATMOS_DEBAJO_NAVE_1 => 130,
        GraphicsZ.ARANEA => 20,
        GraphicsZ.GROUND_0 => -5,
        GraphicsZ.GROUND_1 => -6,
        GraphicsZ.GROUND_2 => -7,
        GraphicsZ.ATMOS_SUELO_0 => -8,
        GraphicsZ.ATMOS_SUELO_1 => -9,
        GraphicsZ.SKY => 200,
        GraphicsZ.TILES_VOLADORAS => 80,
        _ => null,
    };

    /// <summary>Layers of the HUD, and what is drawn over the ship, keep their distance from the camera.</summary>
    private static float GetHudZ(GraphicsZ aLayer) => HudManager.GetInstance().GetHudZ(aLayer);
}
