/*
 * Finds how the far view of a level is framed, by the level's name. Find first handles the levels
 * whose frame depends on the mode or on the window's aspect ratio, then looks in the fixed table;
 * null means that no frame applies.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>How one level's far view differs from showing all of it.</summary>
/// <param name="Offset">From the centre, in world units.</param>
/// <param name="Zoom">Share of the level's widest zoom.</param>
/// <param name="OffsetShrinksWithView">On narrow screens, which see more, the offset counts less.</param>
public readonly record struct FarViewFrame(Vector2 Offset, float Zoom, bool OffsetShrinksWithView = true)
{
    /// <summary>
    /// An offset of default keeps the view on the centre. A name entered twice does not throw: the
    /// later entry replaces the earlier one.
    /// </summary>
    private static readonly Dictionary<string, FarViewFrame> sFrames = new()
    {
        ["NivellApoteosic1"] = new(new(70, 400), 0.66f),
        ["NivellAracnid1"] = new(default, 0.72f),
        ["NivellBomba4"] = new(default, 0.8f),
        ["NivellBomba5"] = new(new(0, 110), 0.845f),
        ["NivellDevorar1"] = new(default, 0.75f),
        ["NivellDuel5"] = new(new(0, 100), 0.7f),
        ["NivellEmboscada1"] = new(new(200, 200), 0.46f),
        ["NivellEmboscada2"] = new(new(-44, -700), 0.55f),
        ["NivellEspacial1"] = new(default, 0.6f),
        ["NivellEspacial4"] = new(new(600, 0), 0.5f),
        ["NivellEstret2"] = new(new(0, 200), 0.6f),
        ["NivellFinal2"] = new(new(-1740, -1350), 0.38f),
        ["NivellFinal3"] = new(new(-2400, 1700), 0.33f),
        ["NivellFinal4"] = new(new(1200, 1700), 0.25f),
        ["NivellFinal5"] = new(new(2000, -500), 0.38f),
        ["NivellFlames1"] = new(new(150, 70), 0.58f),
        ["NivellLaboratori2"] = new(new(300, -550), 0.73f),
        ["NivellLaboratori3"] = new(new(0, 350), 0.66f),
        ["NivellOrdinador1"] = new(new(-400, 100), 0.58f),
        ["NivellPossibilitat1"] = new(default, 0.8f),
        ["NivellProvatures"] = new(new(200, 0), 0.48f),
        ["NivellPulsacio4"] = new(new(0, 100), 0.76f),
        ["NivellSagittaInferno"] = new(new(-100, 50), 0.77f),
    };

    /// <summary>None where the level shows all it has.</summary>
    public static FarViewFrame? Find(string level, float aspectRatio, LevelMode mode)
    {
        switch (level)
        {
            // In any other mode the guard fails and the name goes on to the table, which gives
            // 0.46.
            case "NivellEmboscada1" when mode == LevelMode.CHALLENGE:
                return null;
            case "NivellSubstitut4":
                // A 16:9 window gets 0.55, 16:10 with its 1.6 gets 0.65 and 4:3 gets 0.7.
                return new(default, aspectRatio > 1.65f ? 0.55f : aspectRatio > 1.45f ? 0.65f : 0.7f);
            case "NivellUltorTonto":
                // A 3:2 window, at 1.5, gets no frame; 16:10 takes -100 and 16:9 takes -240 as the
                // X offset.
                return aspectRatio <= 1.55f
                    ? null
                    : new(new(aspectRatio > 1.65f ? -240 : -100, 200), 0.7f, OffsetShrinksWithView: false);
            default:
                // The test matters: on a miss, frame is a default value with a zoom of 0, not
                // null.
                return sFrames.TryGetValue(level, out var frame) ? frame : null;
        }
    }
}
