/*
 * Builds the look of the floor from the ship's plan in one call of Lay. Plates go into the cells
 * of mCells, get their rarer variants and are baked. Then loose plates, paint, litter, wished
 * pictures and wall shadows are gathered in mPaint, and fireflies in mGlowing. The end of Lay
 * shows them, with tiles that can tear handled apart from the rest.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Lays the floor: plates, and on them paint, litter and the shadows of the walls.</summary>
public sealed class FloorDressing(ShipPlan plan, SpriteAtlas plates, SpriteAtlas floors, ShipMaterials materials)
{
    // The first two plates of a theme are plain; the others take their place with these chances, in percent.
    private static readonly (int Plate, float Chance)[] sSpecialPlates = [(3, 9), (4, 5.5f)];

    private readonly CellSheet mCells = new(plates, plan, 0, materials.DryFloor, materials.Floor);
    private readonly PieceMesh mPaint = new(floors, plan.Map, materials.Floor);
    private readonly PieceMesh mGlowing = new(floors, plan.Map);

    /// <param name="wished">Pictures that the author wants on the floor, with their middles.</param>
    public void Lay(IEnumerable<(string Picture, Vector2 Place)> wished)
    {
        foreach (var (x, y) in plan.Tiles)
        {
            // A wall that breaks sends its own plate flying.
            if (plan.IsFloor(x, y) || plan.CanBreak(x, y))
                LayPlate(x, y);
        }
        // Strew goes over the whole layer, so a theme takes its turn once, however many rooms
        // share it: a second pass would give the remaining plain plates another chance to change.
        // It swaps plates already laid, so it must follow the loop above.
        foreach (var theme in plan.Rooms.Select(room => room.Theme).Distinct())
            mCells.Strew(SpecialPlatesOf(theme));
        // Baking destroys the map behind mCells, so nothing can be laid or strewn after it.
        mCells.Bake(ShipDepths.Plates);

        foreach (var (x, y) in plan.Floor.Where(tile => plan.CanTear(tile.x, tile.y)))
            mPaint.Add($"Loose{plan.Dice.Pick(x, y, 11, [3, 1]) + 1}", x + 0.5f, y + 0.5f, TileArea.Of(x, y));
        foreach (var room in plan.Rooms)
            Paint(room);
        foreach (var (picture, place) in wished)
            mPaint.Add(picture, place.X, place.Y);
        foreach (var (x, y) in plan.Floor)
            Shade(x, y);
        // Has to follow the last Add to mPaint, or a later piece on a tearing tile would miss the
        // cut. Fireflies are not cut out, and Litter keeps them off such tiles.
        foreach (var (tile, paintings) in mPaint.CutOut(plan.CanTear))
            paintings.ShowAsPaintings(tile, isFloor: true, ShipDepths.OnPlates(plan.Map));
        mPaint.Show("OnPlates", ShipDepths.OnPlates(plan.Map));
        mGlowing.Show("Fireflies", ShipDepths.OnPlates(plan.Map) - 0.1f);
    }

    private void LayPlate(int x, int y) =>
        mCells.Lay(plan.IsDuct(x, y) ? "FloorDuct" : $"Floor{plan.ThemeAt(x, y)}{plan.Dice.Pick(x, y, 10, [46, 40]) + 1}", x, y);

    /// <summary>
    /// Makes four rules, for example FloorLab1 to FloorLab3 at 9 percent and FloorLab2 to FloorLab4
    /// at 5.5. If the atlas lacks either picture, the rule is inactive and the plain plate stays.
    /// FloorDuct is never a source.
    /// </summary>
    private TileReplacerSet SpecialPlatesOf(ShipTheme theme) => new()
    {
        rules =
        [
            .. from special in sSpecialPlates
               from plain in Enumerable.Range(1, 2)
               select mCells.Rule($"Floor{theme}{plain}", $"Floor{theme}{special.Plate}", special.Chance),
        ],
    };

    private void Shade(int x, int y)
    {
        if (plan.IsWall(x, y + 1) && !plan.Devices.Contains(new(x, y)))
            mPaint.Add("ShadowDown", x + 0.5f, y + 0.5f);
    }

    private void Paint(ShipRoom room)
    {
        // The size limit below holds for Lab, Wet and Lounge alike, as the whole pattern is tested
        // before the &&.
        if (room.Theme == ShipTheme.Corridor)
            PaintWay(room);
        else if (room.Theme is ShipTheme.Lab or ShipTheme.Wet or ShipTheme.Lounge && room.Width >= 5 && room.Height >= 3)
            PaintMiddle(room);
        foreach (var (x, y) in room.Tiles)
            Litter(room.Theme, x, y);
    }

    /// <summary>A dashed line along the middle of each stretch of corridor.</summary>
    private void PaintWay(ShipRoom room)
    {
        foreach (var (x, y) in room.Tiles)
        {
            // With the first tile in row 4, a width of 2 puts the line at 5, on the seam, and 3
            // puts it at 5.5. A tile that passes in both directions gets only LineAcross.
            if (IsWay(room, x, y, 1, 0, out var width))
                mPaint.Add("LineAcross", x + 0.5f, y + width / 2f);
            else if (IsWay(room, x, y, 0, 1, out width))
                mPaint.Add("LineAlong", x + width / 2f, y + 0.5f);
        }
    }

    // True for the first tile across a corridor of 2 or 3 tiles that keeps its width for a while.
    private bool IsWay(ShipRoom room, int x, int y, int alongX, int alongY, out int width)
    {
        width = WidthAt(x, y);
        if (width is not (2 or 3))
            return false;
        // Counts this tile and its neighbours both ways while they too are first tiles of the same
        // width, so a step in the wall ends the stretch. Columns 3 to 7 give 5 from any of them,
        // just enough.
        var length = 1;
        foreach (var step in (ReadOnlySpan<int>)[1, -1])
        {
            for (var (i, j) = (x + alongX * step, y + alongY * step); WidthAt(i, j) == width; (i, j) = (i + alongX * step, j + alongY * step))
                length++;
        }
        return length >= 5;

        int WidthAt(int i, int j)
        {
            // The swapped offsets step across the corridor. A tile with the same room before it is
            // not the first and gives 0; the count stops at 4, which stands for 4 or more and is
            // refused above.
            if (plan.RoomAt(i - alongY, j - alongX) == room)
                return 0;
            var tiles = 0;
            while (tiles < 4 && plan.RoomAt(i + alongY * tiles, j + alongX * tiles) == room)
                tiles++;
            return tiles;
        }
    }

    private void PaintMiddle(ShipRoom room)
    {
        // Right and Top are the last tiles inside, hence the 1: columns 4 to 8 have their middle
        // at 6.5.
        var (x, y) = ((room.Left + room.Right + 1) / 2f, (room.Bottom + room.Top + 1) / 2f);
        // Half of what it covers.
        var (width, height) = room.Theme == ShipTheme.Lounge ? (1.4f, 0.7f) : (0.6f, 0.6f);
        if (new TileArea(x - width, y - height, x + width, y + height).Tiles().All(tile => plan.IsFloor(tile.x, tile.y)))
            mPaint.Add(room.Theme switch { ShipTheme.Lab => "MarkLab", ShipTheme.Wet => "MarkWaves", _ => "Rug" }, x, y);
    }

    private void Litter(ShipTheme theme, int x, int y)
    {
        var dice = plan.Dice;
        if (theme == ShipTheme.Garden)
        {
            if (dice.Chance(x, y, 30, 0.1f) && !plan.CanTear(x, y) && !plan.CanFlood(x, y))
                mGlowing.Add("Fireflies", x + 0.5f, y + 0.5f, dice.Chance(x, y, 34, 0.5f));
            return;
        }
        if (!dice.Chance(x, y, 30, 0.03f) || plan.IsTaken(x, y))
            return;
        // No whole sheet of paper: it would be taken for a letter.
        string[] choice = theme switch
        {
            ShipTheme.Lab => ["Paper2", "Prints", "Claws", "Bolts", "Mug"],
            ShipTheme.Wet or ShipTheme.Laundry => ["Puddle", "Puddle", "Bolts", "Crack"],
            _ => ["Paper2", "Mug", "Oil", "Bolts", "Claws", "Crack", "MarkBox"],
        };
        var piece = choice[dice.Between(x, y, 31, 0, choice.Length - 1)];
        // Paint keeps to the plates, what was dropped does not.
        var reach = piece == "MarkBox" ? 0 : 0.4f;
        // A roll of 0.75 moves the piece by 0.1 of a tile, and a reach of 0 not at all.
        var (dx, dy) = ((dice.Roll(x, y, 32) - 0.5f) * reach, (dice.Roll(x, y, 33) - 0.5f) * reach);
        mPaint.Add(piece, x + 0.5f + dx, y + 0.45f + dy, dice.Chance(x, y, 34, 0.5f));
    }
}
