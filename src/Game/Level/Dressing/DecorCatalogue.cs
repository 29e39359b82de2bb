/*
 * Holds the tables from which rooms get their decor: one for the front faces of walls, one for
 * floor tiles that nobody can enter, and a plain list of names for thick walls. An entry pairs a
 * picture with the themes it suits and a weight that counts only against other candidates, so a
 * new line makes its rivals rarer. DecorPiece.Fits stretches the themes: what names Wet also suits
 * Laundry, and what names Corridor also suits Kitchen, Post and Shaft. Glows searches the first
 * two tables by picture name.
 */
using static NightShift.Game.ShipTheme;

namespace NightShift.Game;

/// <summary>What the ship is decorated with. A new drawing needs one line here to appear in all levels.</summary>
public static class DecorCatalogue
{
    /// <summary>
    /// Must stand above the tables, because static fields are initialised in the order of the text:
    /// further down it would still be null when they read it. Garden and Lounge are not in it, so
    /// Plant adds them itself.
    /// </summary>
    private static readonly ShipTheme[] sAnywhere = [Corridor, Lab, Wet];

    /// <summary>Pictures of ship/walls and landmarks, hung on the front faces of walls.</summary>
    public static readonly DecorPiece[] OnWalls =
    [
        new("Window1", sAnywhere, 9, Glows: true),
        new("Window2", sAnywhere, 9, Glows: true),
        new("Window3", [Corridor, Lab], 2, Glows: true),
        new("WindowWide", [Corridor, Lab], 8, Width: 2, Glows: true),
        new("Vent", sAnywhere, 7, LooksLikeDevice: true),
        new("Fan", sAnywhere, 4),
        new("PosterIntern", [Corridor], 4),
        new("PosterChief", [Corridor, Lab], 4),
        new("PosterNoPet", [Corridor, Lab], 5),
        new("PosterCat", [Corridor], 3),
        new("SignDays", [Corridor], 4),
        new("SignShock", [Corridor, Lab], 2),
        new("SignSlime", [Lab], 4),
        new("SignWater", [Wet], 6),
        new("Alarm", [Corridor, Lab], 5, Glows: true, LooksLikeDevice: true),
        new("FuseBox", [Corridor, Wet], 4, LooksLikeDevice: true),
        new("Screen", [Lab], 9, Glows: true, LooksLikeDevice: true),
        new("Extinguisher", [Corridor, Lab], 4),
        new("Clock", [Corridor, Lab], 3),
        new("Shelf", [Lab], 9),
        new("Lockers", [Corridor, Wet], 5),
        new("Valve", [Wet, Corridor], 4, LooksLikeDevice: true),
        new("Sink", [Wet], 6),
        new("Hooks", [Wet, Lab], 5),
        new("SuitLine", [Laundry], 40, Width: 3),
        new("Pans", [Kitchen], 50, Width: 2),
        new("TimeClock", [Post], 14, LooksLikeDevice: true),
        new("Panorama", [Wet, Lab, Lounge], 10, Width: 3),
        new("Aquarium", [Lab, Lounge], 8, Width: 2),
        new("Lifebuoy", [Wet], 8),
        new("Board", [Lounge], 30, Width: 3),
        new("BigFan", [Shaft], 50, Width: 2),
    ];

    /// <summary>Pictures of props/props and landmarks, put on floor tiles that nobody can enter.</summary>
    public static readonly DecorPiece[] OnBlockedFloor =
    [
        new("Crate", [Corridor, Wet], 8),
        new("CrateStack", [Corridor], 7),
        new("Barrel", [Corridor, Wet], 6),
        new("BarrelSlime", [Corridor, Lab], 3),
        new("Tank", [Lab], 9, Glows: true, LooksLikeDevice: true),
        new("Server", [Lab], 7, Glows: true),
        new("Desk", [Lab], 6, LooksLikeDevice: true),
        new("Plant", [.. sAnywhere, Garden, Lounge], 5),
        new("Vending", [Corridor], 4, Glows: true),
        new("Bin", sAnywhere, 2),
        new("MopBucket", [Corridor, Wet], 3),
        new("Cart", [Corridor, Lab], 3),
        new("Generator", [Corridor, Wet], 4),
        new("Washers", [Laundry], 40, Width: 2),
        new("Hamper", [Laundry], 20),
        new("Stove", [Kitchen], 40, Width: 2),
        new("Coffee", [Kitchen], 20),
        new("Cooler", [Kitchen, Post, Lounge], 8),
        new("Pigeonholes", [Post], 40, Width: 2),
        new("Shredder", [Post], 14),
        new("LabBench", [Lab], 40, Width: 2),
        new("Specimen", [Lab], 12),
        new("GuardChair", [Wet], 10),
        new("Topiary", [Garden], 40, Width: 2),
        new("Bench", [Garden], 40, Width: 2),
        new("Flowers", [Garden], 40, Width: 2),
        new("MoneyTree", [Garden], 12),
        new("Lantern", [Garden], 16),
        new("CoatStand", [Lounge], 8),
    ];

    /// <summary>Pictures of ship/walls that lie on thick walls.</summary>
    public static readonly string[] OnMass = ["MassFan", "MassSlots", "MassBox"];

    /// <summary>
    /// The name is compared exactly, and one glowing entry in either table is enough: Window1 gives
    /// true, while Fan gives false unless IsLamp claims it. An unknown name is answered without a
    /// warning, so a picture that gets a new name needs it in its table too. OnMass is not
    /// searched.
    /// </summary>
    public static bool Glows(string picture) =>
        WallDecor.IsLamp(picture) || OnWalls.Concat(OnBlockedFloor).Any(p => p.Picture == picture && p.Glows);
}
