namespace NightShift.Game;

/// <summary>Hangs things on the front faces of one wall after the other, never the same close together.</summary>
public sealed class WallDecor(ShipPlan plan)
{
    private const int MinTilesBetweenTwins = 6;

    private readonly Dictionary<string, TilePos> mLastPlace = [];
    private readonly List<(string Picture, float X, int Y)> mHung = [];
    private readonly List<(float X, int Y)> mLamps = [];

    /// <summary>Picture, middle in tiles, row of the wall.</summary>
    public IReadOnlyList<(string Picture, float X, int Y)> Hung => mHung;

    /// <summary>Where lamps light the floor below.</summary>
    public IReadOnlyList<(float X, int Y)> Lamps => mLamps;

    public void Hang(string picture, float x, int y)
    {
        mHung.Add((picture, x, y));
        plan.Take((int)x, y);
    }

    /// <summary>A wall from one column to another, above the room it belongs to.</summary>
    public void Decorate(int from, int to, int y)
    {
        var theme = plan.ThemeAt(from, y - 1);
        if (to - from >= 4 && plan.Dice.Chance(from, y, 40, 0.5f))
            RunPipe(from, to, y);
        for (var x = from + plan.Dice.Between(from, y, 41, 0, 2); x <= to; x += 5)
        {
            if (IsFree(x, y))
                HangLamp(x, y);
        }
        for (var x = from; x <= to; x++)
        {
            if (IsFree(x, y) && plan.Dice.Chance(x, y, 42, 0.62f))
                HangSomething(theme, x, to, y);
        }
    }

    private bool IsFree(int x, int y) => !plan.IsTaken(x, y) && !plan.IsTaken(x, y - 1);

    private void HangLamp(int x, int y)
    {
        Hang("Lamp", x + 0.5f, y);
        mLamps.Add((x + 0.5f, y - 1));
    }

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
        var hasTwo = x < to && IsFree(x + 1, y);
        var fitting = DecorCatalogue.OnWalls
            .Where(p => p.Themes.Contains(theme) && (p.Width == 1 || hasTwo) && !HangsNear(p.Picture, x, y)).ToArray();
        if (fitting.Length == 0)
            return;
        var piece = fitting[plan.Dice.Pick(x, y, 45, [.. fitting.Select(p => p.Weight)])];
        mLastPlace[piece.Picture] = new(x, y);
        Hang(piece.Picture, x + piece.Width / 2f, y);
        for (var i = 0; i < piece.Width; i++)
            plan.Take(x + i, y);
    }

    private bool HangsNear(string picture, int x, int y) =>
        mLastPlace.TryGetValue(picture, out var last) && Math.Abs(last.x - x) + Math.Abs(last.y - y) < MinTilesBetweenTwins;
}
