using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The inside of thick walls: pipes and machines, or leaves, in a light that fades away from the rooms.</summary>
public sealed class WallMass
{
    private const float FadeFrom = 0.6f;
    private const int FadeTo = 3;
    private const int LongestRun = 7;

    private static readonly Color sMuted = Color.FromRgb(0x332b61);

    private readonly ShipPlan mPlan;
    private readonly Color mColour;
    private readonly bool[,] mHasRun;

    /// <summary>At each corner of a tile.</summary>
    private readonly float[,] mBrightness;

    public WallMass(ShipPlan plan)
    {
        mPlan = plan;
        mColour = MoodColours.Of(plan.Mood).Mass;
        mHasRun = new bool[plan.Columns, plan.Rows];
        mBrightness = new float[plan.Columns + 1, plan.Rows + 1];
        foreach (var (x, y) in new TileArea(0, 0, plan.Columns + 1, plan.Rows + 1).Tiles())
            mBrightness[x, y] = 1 - 0.5f * Math.Max(0, DistanceToFloor(new(x, y)) - FadeFrom) / (FadeTo - FadeFrom);
    }

    public Color TintOfTop(Vector2 place) => (mColour * BrightnessAt(place)).WithAlpha(1);

    /// <summary>Muted, or they would outshout the rooms.</summary>
    public Color TintOfClutter(Vector2 place) => (Color.Lerp(mColour, sMuted, 0.2f) * BrightnessAt(place)).WithAlpha(1);

    public void Clutter(Func<int, PieceMesh> meshOfRow)
    {
        var dice = mPlan.Dice;
        foreach (var (x, y) in mPlan.Tiles)
        {
            if (!IsFree(x, y))
                continue;
            if (mPlan.Mood == ShipMood.Garden)
                meshOfRow(y).Add($"MassLeaves{dice.Between(x, y, 64, 1, 3)}", x + 0.5f, y + 0.5f, dice.Chance(x, y, 65, 0.5f));
            else if (!Run(meshOfRow, x, y, 1, 0) && !Run(meshOfRow, x, y, 0, 1) && (x + y) % 2 == 0 && dice.Chance(x, y, 62, 0.45f))
                meshOfRow(y).Add(DecorCatalogue.OnMass[dice.Between(x, y, 63, 0, DecorCatalogue.OnMass.Length - 1)], x + 0.5f, y + 0.5f);
        }
    }

    private bool Run(Func<int, PieceMesh> meshOfRow, int x, int y, int dx, int dy)
    {
        var (length, longest) = (0, mPlan.Dice.Between(x, y, 61, 4, LongestRun));
        // Two side by side would be a fence.
        while (length < longest && IsFree(x + dx * length, y + dy * length) && !HasRun(x + dx * length - dy, y + dy * length - dx))
            length++;
        if (length < 3 || mPlan.Dice.Chance(x, y, 67, 0.15f))
            return false;
        var kind = mPlan.Dice.Chance(x, y, 66, 0.65f) ? mPlan.Mood.ToString() : "Cable";
        for (var i = 0; i < length; i++)
        {
            var (column, row) = (x + dx * i, y + dy * i);
            var part = i == 0 ? 'A' : i == length - 1 ? 'C' : 'B';
            mHasRun[column, row] = true;
            meshOfRow(row).Add($"Run{kind}{(dx > 0 ? "Across" : "Along")}{part}", column + 0.5f, row + 0.5f);
        }
        return true;
    }

    // A thin wall has no room for machines, but a thin hedge has leaves.
    private bool IsFree(int x, int y) =>
        x < mPlan.Columns && y < mPlan.Rows && !HasRun(x, y) && !mPlan.Devices.Contains(new(x, y))
        && IsTop(x, y) && (mPlan.Mood == ShipMood.Garden || IsTop(x - 1, y) || IsTop(x + 1, y));

    private bool HasRun(int x, int y) => x >= 0 && y >= 0 && mHasRun[x, y];

    private bool IsTop(int x, int y) =>
        x >= 0 && x < mPlan.Columns && mPlan.IsWall(x, y) && mPlan.IsWall(x, y - 1) && !mPlan.IsAtBreakable(x, y);

    private float BrightnessAt(Vector2 place)
    {
        var (x, y) = (Math.Clamp((int)place.X, 0, mPlan.Columns - 1), Math.Clamp((int)place.Y, 0, mPlan.Rows - 1));
        var part = Vector2.Clamp(place - new Vector2(x, y), Vector2.Zero, Vector2.One);
        return float.Lerp(
            float.Lerp(mBrightness[x, y], mBrightness[x + 1, y], part.X),
            float.Lerp(mBrightness[x, y + 1], mBrightness[x + 1, y + 1], part.X), part.Y);
    }

    // The face of a wall counts as part of its room.
    private float DistanceToFloor(Vector2 corner)
    {
        float nearest = FadeTo;
        for (var y = (int)corner.Y - FadeTo - 1; y < corner.Y + FadeTo && nearest > 0; y++)
        {
            for (var x = (int)corner.X - FadeTo; x < corner.X + FadeTo; x++)
            {
                if (mPlan.IsFloor(x, y))
                    nearest = Math.Min(nearest, Vector2.Distance(corner, Vector2.Clamp(corner, new(x, y), new(x + 1, y + 2))));
            }
        }
        return nearest;
    }
}
