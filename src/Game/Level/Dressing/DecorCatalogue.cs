using static NightShift.Game.ShipTheme;

namespace NightShift.Game;

/// <summary>What the ship is decorated with. A new drawing needs one line here to appear in all levels.</summary>
public static class DecorCatalogue
{
    private static readonly ShipTheme[] sAnywhere = [Corridor, Lab, Wet];

    /// <summary>Pictures of ship/walls, hung on the front faces of walls.</summary>
    public static readonly DecorPiece[] OnWalls =
    [
        new("Window1", sAnywhere, 9),
        new("Window2", sAnywhere, 9),
        new("Window3", [Corridor, Lab], 2),
        new("WindowWide", [Corridor, Lab], 8, Width: 2),
        new("Vent", sAnywhere, 7),
        new("Fan", sAnywhere, 4),
        new("PosterIntern", [Corridor], 4),
        new("PosterChief", [Corridor, Lab], 4),
        new("PosterNoPet", [Corridor, Lab], 5),
        new("PosterCat", [Corridor], 3),
        new("SignDays", [Corridor], 4),
        new("SignShock", [Corridor, Lab], 2),
        new("SignSlime", [Lab], 4),
        new("SignWater", [Wet], 6),
        new("Alarm", [Corridor, Lab], 5),
        new("FuseBox", [Corridor, Wet], 4),
        new("Screen", [Lab], 9),
        new("Extinguisher", [Corridor, Lab], 4),
        new("Clock", [Corridor, Lab], 3),
        new("Shelf", [Lab], 9),
        new("Lockers", [Corridor, Wet], 5),
        new("Valve", [Wet, Corridor], 4),
        new("Sink", [Wet], 6),
        new("Hooks", [Wet, Lab], 5),
    ];

    /// <summary>Pictures of props/props, put on floor tiles that nobody can enter.</summary>
    public static readonly DecorPiece[] OnBlockedFloor =
    [
        new("Crate", [Corridor, Wet], 8),
        new("CrateStack", [Corridor], 7),
        new("Barrel", [Corridor, Wet], 6),
        new("BarrelSlime", [Corridor, Lab], 3),
        new("Tank", [Lab], 9),
        new("Server", [Lab], 7),
        new("Desk", [Lab], 6),
        new("Plant", sAnywhere, 5),
        new("Vending", [Corridor], 4),
        new("Bin", sAnywhere, 2),
        new("MopBucket", [Corridor, Wet], 3),
        new("Cart", [Corridor, Lab], 3),
        new("Generator", [Corridor, Wet], 4),
    ];

    /// <summary>Pictures of ship/walls that lie on wide wall tops.</summary>
    public static readonly string[] OnTops = ["TopFan", "TopSlots", "TopHatch", "TopBox"];
}
