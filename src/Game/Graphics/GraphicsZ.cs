namespace NightShift.Game;

/// <summary>Draw layers, from below the ship up to the menus. The numbers matter: the depth is calculated from them.</summary>
public enum GraphicsZ
{
    /// <summary>Characters and other objects of a level.</summary>
    PERSONAJES,

    PLANETAS,

    // Below the ship; they scroll slower than the level.
    DEBAJO_NAVE_SCROLL_0, DEBAJO_NAVE_SCROLL_1, DEBAJO_NAVE_SCROLL_2,
    ATMOS_DEBAJO_NAVE_0, ATMOS_DEBAJO_NAVE_1,
    ARANEA,

    GROUND_0, GROUND_1, GROUND_2,
    ATMOS_SUELO_0, ATMOS_SUELO_1,
    ATMOS_INTERIOR_0, ATMOS_INTERIOR_1,
    EFECTOS_INTERIOR_0, EFECTOS_INTERIOR_1,

    // The hull and what is fixed to it.
    CASCO_0, CASCO_1, CASCO_2,
    ASSETS_CASCO_0, ASSETS_CASCO_1, ASSETS_CASCO_2,

    // Above the ship; they scroll faster than the level.
    ENCIMA_NAVE_SCROLL_0, ENCIMA_NAVE_SCROLL_1, ENCIMA_NAVE_SCROLL_2,

    /// <summary>Characters seen through the infrared view.</summary>
    PERSONAJES_INFRAROJOS,

    EFECTOS_OVER_THE_TOP_0, EFECTOS_OVER_THE_TOP_1,
    ATMOS_ENCIMA_TODO_0, ATMOS_ENCIMA_TODO_1,

    HUD_BOTONES_ASSETS,
    HUD_0, HUD_1, HUD_2, HUD_3, HUD_4,

    MENU_BACKGROUND,
    MENU_0, MENU_1, MENU_2, MENU_3, MENU_4, MENU_5, MENU_6, MENU_7,
    MENU_8, MENU_9, MENU_10, MENU_11, MENU_12, MENU_13, MENU_14,
    MOUSE,
    MENU_LOADING_SCREEN,
    MENU_LOADING_SIGN,

    SKY,

    /// <summary>Walls.</summary>
    PARED,

    /// <summary>Pieces of floor on their way into space.</summary>
    TILES_VOLADORAS,
}
