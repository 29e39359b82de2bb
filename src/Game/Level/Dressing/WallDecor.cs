using System.Numerics;

namespace NightShift.Game;

/// <summary>Hangs things on the front faces of the walls: lamps first, with dark between them, and never twins close together.</summary>
public sealed class WallDecor(ShipPlan plan, LightPlan lights)
{
    private const int MinTilesBetweenTwins = 6;

    /// <summary>Any closer, and all is evenly lit.</summary>
    private const int MinTilesBetweenLamps = 5;

    private const string Lamp = "Lamp";

    private readonly Dictionary<string, TilePos> mLastPlace = [];
    private readonly List<(string Picture, float X, int Y)> mHung = [];
    private readonly List<(ShipRoom? Room, Vector2 Place)> mLamps = [];

    /// <summary>Picture, middle in tiles, row of the wall.</summary>
    public IReadOnlyList<(string Picture, float X, int Y)> Hung => mHung;

    public static bool IsLamp(string picture) => picture.StartsWith(Lamp, StringComparison.Ordinal);

    /// <param name="picture">"Lamp" is the lamp that fits the room.</param>
    public void Hang(string picture, float x, int y)
    {
        if (IsLamp(picture))
        {
            var kind = Enum.TryParse<ShipMood>(picture[Lamp.Length..], out var named) ? named : LampOf(plan.ThemeAt((int)x, y - 1));
            picture = Lamp + kind;
            mLamps.Add((plan.RoomAt((int)x, y - 1), new(x, y)));
            lights.AddWallLamp(x, y, kind);
        }
        mHung.Add((picture, x, y));
        plan.Take((int)x, y);
    }

    public void DecorateAll()
    {
        // The far walls of a room get their lamps first.
        for (var y = plan.Rows - 1; y > 0; y--)
        {
            for (var x = 0; x < plan.Columns; x++)
            {
                if (RoomBelow(x, y) is not { } room)
                    continue;
                var from = x;
                while (RoomBelow(x + 1, y) == room)
                    x++;
                Decorate(from, x, y);
            }
        }
    }

    /// <summary>A wall from one column to another, above the room it belongs to.</summary>
    public void Decorate(int from, int to, int y)
    {
        HangLamps(from, to, y);
        var theme = plan.ThemeAt(from, y - 1);
        if (theme is ShipTheme.Corridor or ShipTheme.Wet or ShipTheme.Shaft && to - from >= 4 && plan.Dice.Chance(from, y, 40, 0.5f))
            RunPipe(from, to, y);
        for (var x = from; x <= to; x++)
        {
            if (IsFree(x, y) && plan.Dice.Chance(x, y, 42, 0.55f))
                HangSomething(theme, x, to, y);
        }
    }

    private ShipRoom? RoomBelow(int x, int y) => plan.IsWall(x, y) && plan.IsFloor(x, y - 1) ? plan.RoomAt(x, y - 1) : null;

    private bool IsFree(int x, int y) => !plan.IsTaken(x, y) && !plan.IsTaken(x, y - 1);

    private ShipMood LampOf(ShipTheme theme) =>
        plan.Mood == ShipMood.Service && theme is ShipTheme.Lab or ShipTheme.Wet ? ShipMood.Cold : plan.Mood;

    private void HangLamps(int from, int to, int y)
    {
        var length = to - from + 1;
        var count = Math.Max(1, (length + 1) / MinTilesBetweenLamps);
        var spacing = Math.Max(MinTilesBetweenLamps, (float)length / count);
        for (var i = 0; i < count; i++)
        {
            var best = (int)(from + length / 2f + (i - (count - 1) / 2f) * spacing);
            foreach (var x in (ReadOnlySpan<int>)[best, best - 1, best + 1, best - 2, best + 2])
            {
                if (x < from || x > to || !TakesLamp(x, y))
                    continue;
                Hang(Lamp, x + 0.5f, y);
                TakeDownBehindButton(x, 1, y);
                break;
            }
        }
    }

    // Beside a beacon the red bar of a door would not be seen.
    private bool TakesLamp(int x, int y) =>
        IsFree(x, y) && !(plan.Mood == ShipMood.Alarm && ShipPlan.IsNear(plan.Doors, x, y)) && !mLamps.Exists(lamp =>
            lamp.Room == plan.RoomAt(x, y - 1) && Vector2.Distance(lamp.Place, new(x + 0.5f, y)) < MinTilesBetweenLamps);

    private void RunPipe(int from, int to, int y)
    {
        var length = plan.Dice.Between(from, y, 43, 3, 5);
        var start = plan.Dice.Between(from, y, 44, from, Math.Max(from, to - length + 1));
        var end = Math.Min(to, start + length - 1);
        for (var x = start; x <= end; x++)
        {
            if (!IsFree(x, y))
                return;
        }
        Hang("PipeLeft", start + 0.5f, y);
        for (var x = start + 1; x < end; x++)
            Hang("PipeMiddle", x + 0.5f, y);
        Hang("PipeRight", end + 0.5f, y);
    }

    private void HangSomething(ShipTheme theme, int x, int to, int y)
    {
        var free = Enumerable.Range(x, to - x + 1).TakeWhile(column => IsFree(column, y)).Count();
        var isNearDevice = ShipPlan.IsNear(plan.Devices, x, y);
        var fitting = DecorCatalogue.OnWalls
            .Where(p => p.Fits(theme) && p.Width <= free && !(p.LooksLikeDevice && isNearDevice) && !HangsNear(p, x, y)).ToArray();
        if (fitting.Length == 0)
            return;
        var piece = fitting[plan.Dice.Pick(x, y, 45, [.. fitting.Select(p => p.Weight)])];
        mLastPlace[piece.Picture] = new(x, y);
        Hang(piece.Picture, x + piece.Width / 2f, y);
        TakeDownBehindButton(x, piece.Width, y);
        for (var i = 0; i < piece.Width; i++)
            plan.Take(x + i, y);
    }

    // Only the picture hung last: a lamp still shines, and its place stays taken, so that all around looks as it would anyway.
    private void TakeDownBehindButton(int x, int width, int y)
    {
        if (Enumerable.Range(x, width).Any(column => plan.BehindButtons.Contains(new(column, y))))
            mHung.RemoveAt(mHung.Count - 1);
    }

    private bool HangsNear(DecorPiece piece, int x, int y) =>
        mLastPlace.TryGetValue(piece.Picture, out var last)
        && Math.Abs(last.x - x) + Math.Abs(last.y - y) < MinTilesBetweenTwins * piece.Width;
}
