using System.Diagnostics.CodeAnalysis;

namespace NightShift.Game;

/// <summary>
/// Lays a thrower's line in one go: straight on until something is in the way, where the flames that are left are shared
/// between the two sides. Flames that stand on the way are taken over, the others are lit.
/// </summary>
/// <param name="stopsAtGap">The first flame that has to be lit ends its arm, and grows on from there by itself.</param>
public ref struct FlameLayout(LogicFlameThrower thrower, bool stopsAtGap)
{
    /// <summary>From then on every arm ends at its next flame.</summary>
    private bool mHasFoundWater;

    public static bool CanBurn(Tile tile) => !LogicFlame.IsWet(tile) && LogicFlame.HasRoom(tile);

    /// <summary>One arm, with all that branches off it. Answers how many of its flames found no place.</summary>
    public int Lay(Tile tile, int budget, Orientation8 direction)
    {
        for (var left = budget; ;)
        {
            if (mHasFoundWater || IsBesideWater(tile))
            {
                mHasFoundWater = true;
                (Refresh(tile) ?? Light(tile))?.ForceTriedToCreateDone();
                return left - 1;
            }
            if (left-- <= 0 || (Refresh(tile) ?? LightAndGoOn(tile, direction)) is not { } flame)
                return 0;
            var next = Beside(tile, direction);
            if (IsValidFlameTile(flame, next))
            {
                tile = next;
                continue;
            }
            if (next is null || !next.IsFlooded(true))
                return Share(flame, tile, left, direction);
            mHasFoundWater = true;
            return left;
        }
    }

    private static Tile? Beside(Tile tile, Orientation8 side) => TilemapModule.GetInstance().GetTile(tile, side);

    private static bool IsValidFlameTile(LogicFlame flame, [NotNullWhen(true)] Tile? tile) =>
        tile is not null && CanBurn(tile) && !flame.IsKeptOutOf(tile);

    private static bool IsBesideWater(Tile tile) => GameManager.GetInstance().LevelContainsWater()
        && (LogicFlame.IsWet(Beside(tile, Orientation8.Up)) || LogicFlame.IsWet(Beside(tile, Orientation8.Down))
            || LogicFlame.IsWet(Beside(tile, Orientation8.Left)) || LogicFlame.IsWet(Beside(tile, Orientation8.Right)));

    /// <summary>The first side gets the odd flame; what one side cannot place goes to the other.</summary>
    private int Share(LogicFlame flame, Tile tile, int flames, Orientation8 blocked)
    {
        var (sideA, sideB) = blocked is Orientation8.Right or Orientation8.Left
            ? (Orientation8.Up, Orientation8.Down)
            : (Orientation8.Right, Orientation8.Left);
        var (half, odd) = Math.DivRem(flames, 2);

        if (!TryOpenSide(flame, tile, sideA, out var a))
            return 0;
        var budgetA = a is null ? half : half + odd;
        var leftA = a is null || budgetA == 0 ? half : Lay(a, budgetA, sideA);

        if (!TryOpenSide(flame, tile, sideB, out var b))
            return 0;
        var budgetB = b is not null && a is null ? half + odd : half;
        var leftB = b is null || budgetB == 0 ? half : Lay(b, budgetB, sideB);

        if (leftA >= 1 && b is not null && leftB == 0)
            return Lay(b, budgetB + leftA, sideB);
        if (leftB >= 1 && a is not null && leftA == 0)
            return Lay(a, budgetA + leftB, sideA);
        return leftA + leftB + (a is null && b is null ? odd : 0);
    }

    /// <summary>False when there is water on that side. A side that is blocked has no tile.</summary>
    private bool TryOpenSide(LogicFlame flame, Tile tile, Orientation8 side, out Tile? open)
    {
        var beside = Beside(tile, side);
        open = IsValidFlameTile(flame, beside) ? beside : null;
        var isWet = LogicFlame.IsWet(beside);
        mHasFoundWater |= isWet;
        return !isWet;
    }

    private readonly LogicFlame? Refresh(Tile tile)
    {
        var flame = LogicFlame.sFlameInstances.At(tile);
        flame?.Refresh(thrower);
        return flame;
    }

    private readonly LogicFlame? Light(Tile tile)
    {
        var flame = LogicFlame.Light(tile, true);
        flame?.Join(thrower, isRecalculating: true);
        flame?.SaveFlameParameters();
        return flame;
    }

    /// <summary>None where the arm ends here.</summary>
    private readonly LogicFlame? LightAndGoOn(Tile tile, Orientation8 direction)
    {
        var flame = Light(tile);
        if (stopsAtGap)
        {
            flame?.SpreadOn(direction, thrower);
            return null;
        }
        flame?.ForceTriedToCreateDone();
        return flame;
    }
}
