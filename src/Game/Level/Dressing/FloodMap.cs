using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Where water shows, as a small picture of the whole grid for the ship's shader. From it each tile gets a level of its own,
/// which a shared material cannot hold, and the flood gets its shore.
/// </summary>
public sealed class FloodMap : Component
{
    /// <summary>Pixels a tile. One is the height of the water on a wall or a kerb, and the strip of floor that their tops hide.</summary>
    private const int Fineness = 4;

    /// <summary>Rows of pixels on a tile that show the water of some tile: their own, or one nearby.</summary>
    private readonly record struct Patch(int X, int Y, int FromRow, int ToRow, int Source);

    private readonly List<Patch> mPatches = [];

    /// <summary>Of each half of each tile.</summary>
    private float[] mLevels = [];

    /// <summary>Of each tile.</summary>
    private bool[] mIsShocked = [];

    private byte[] mPixels = [];
    private int mColumns;
    private bool mHasChanged;

    /// <summary>Bottom row first. Red says that there is water, green how much, blue that it is under current.</summary>
    public Texture Picture { get; private set; } = null!;

    public void Cover(ShipPlan plan)
    {
        mColumns = plan.Columns;
        mLevels = new float[2 * plan.Columns * plan.Rows];
        mIsShocked = new bool[plan.Columns * plan.Rows];
        mPixels = new byte[plan.Columns * plan.Rows * Fineness * Fineness * 4];
        for (var alpha = 3; alpha < mPixels.Length; alpha += 4)
            mPixels[alpha] = byte.MaxValue;
        Picture = new("Flood", plan.Columns * Fineness, plan.Rows * Fineness, [.. mPixels]) { Repeats = false };
        foreach (var ((x, y), source) in FindSources(plan))
        {
            mPatches.Add(new(x, y, plan.IsWall(x, y - 1) || plan.HasKerb(x, y, 0, -1) ? 1 : 0, Fineness, source));
            if (plan.IsWall(x, y + 1) || plan.HasKerb(x, y, 0, 1))
                mPatches.Add(new(x, y + 1, 0, 1, source));
        }
    }

    /// <param name="level">From 0, dry, to 1.</param>
    public void Show(Tile tile, IndependantTileOptions part, float level)
    {
        var left = 2 * (tile.mPosX + tile.mPosY * mColumns);
        if (part != IndependantTileOptions.Right)
            Set(left, level);
        if (part != IndependantTileOptions.Left)
            Set(left + 1, level);
    }

    public void ShowShock(Tile tile, bool isShocked)
    {
        var index = tile.mPosX + tile.mPosY * mColumns;
        mHasChanged |= mIsShocked[index] != isShocked;
        mIsShocked[index] = isShocked;
    }

    /// <summary>How much water shows at a place, in tiles.</summary>
    public float LevelAt(float x, float y) => mPixels[4 * ((int)(x * Fineness) + (int)(y * Fineness) * Picture.Width) + 1] / 255f;

    protected override void OnLateFrame()
    {
        if (!mHasChanged)
            return;
        mHasChanged = false;
        foreach (var patch in mPatches)
            Paint(patch);
        Picture.SetPixels(mPixels);
    }

    private void Set(int half, float level)
    {
        mHasChanged |= mLevels[half] != level;
        mLevels[half] = level;
    }

    private void Paint(in Patch patch)
    {
        for (var column = 0; column < Fineness; column++)
        {
            var level = mLevels[2 * patch.Source + 2 * column / Fineness];
            for (var row = patch.FromRow; row < patch.ToRow; row++)
            {
                var pixel = 4 * (patch.X * Fineness + column + (patch.Y * Fineness + row) * Picture.Width);
                // However shallow: to the shader, less red is nearer to the shore.
                mPixels[pixel] = level > 0 ? byte.MaxValue : byte.MinValue;
                mPixels[pixel + 1] = (byte)(255 * level);
                mPixels[pixel + 2] = mIsShocked[patch.Source] ? byte.MaxValue : byte.MinValue;
            }
        }
    }

    // No water ever stands on the tile of a prop, so it shows that of the nearest open floor.
    private Dictionary<TilePos, int> FindSources(ShipPlan plan)
    {
        var sources = plan.Floor.Where(t => plan.CanFlood(t.x, t.y) && !plan.IsBlocked(t.x, t.y)).ToDictionary(t => t, t => t.x + t.y * mColumns);
        var open = new Queue<TilePos>(sources.Keys);
        while (open.TryDequeue(out var tile))
        {
            foreach (var near in ShipPlan.Beside(tile))
            {
                if (plan.IsFloor(near.x, near.y) && plan.CanFlood(near.x, near.y) && sources.TryAdd(near, sources[tile]))
                    open.Enqueue(near);
            }
        }
        return sources;
    }
}
