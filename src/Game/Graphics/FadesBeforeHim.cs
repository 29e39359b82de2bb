/*
 * Fades a group of sprites together while any of them covers the intern. Each late frame HidesHim
 * picks the wanted alpha, and OnLateFrame moves Alpha towards it and writes it to all the sprites.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What floats over the level, and lets the intern show through while he stands behind it.</summary>
public class FadesBeforeHim : Component
{
    private const float Faint = 0.4f;
    /// <summary>
    /// A full fade from 1 to 0.4 takes 0.6 / 4 = 0.15 seconds.
    /// </summary>
    private const float ChangePerSecond = 4;

    // Pictures have empty edges.
    private static readonly Vector2 sHisCore = new(0.36f, 0.75f);
    private static readonly Vector2 sOwnCore = new(0.5f);

    /// <summary>Somebody points at it: it stays as it is.</summary>
    public bool IsPointedAt;

    /// <summary>
    /// Gathered once on creation; sprites added later do not fade.
    /// </summary>
    private AtlasSprite[] mSprites = [];

    public float Alpha { get; private set; } = 1;

    protected override void OnCreated() => mSprites = [.. GetComponentsInChildren<AtlasSprite>()];

    protected override void OnLateFrame()
    {
        var wanted = !IsPointedAt && HidesHim() ? Faint : 1;
        if (Alpha == wanted)
            return;
        var step = Time.Delta * ChangePerSecond;
        // Clamping lands exactly on the wanted value, which is why the equality test above can end
        // the fade.
        Alpha = Alpha < wanted ? MathF.Min(Alpha + step, wanted) : MathF.Max(Alpha - step, wanted);
        foreach (var sprite in mSprites)
            sprite.Color = sprite.Color.WithAlpha(Alpha);
    }

    private bool HidesHim()
    {
        if (GameManager.GetInstance()?.mVavove?.mSprite.GetComponent<AtlasSprite>() is not { } him)
            return false;
        foreach (var sprite in mSprites)
        {
            if (sprite.Enabled && Hides(sprite, him))
                return true;
        }
        return false;
    }

    private static bool Hides(AtlasSprite own, AtlasSprite him)
    {
        var (his, mine) = (him.Bounds, own.Bounds);
        // Half the sum of both cores: widths of 100 for him and 200 for it give (36 + 100) / 2 =
        // 68, so centres less than 68 apart overlap across.
        var reach = (his.Size.ToVector2() * sHisCore + mine.Size.ToVector2() * sOwnCore) / 2;
        var way = Vector2.Abs((mine.Center - his.Center).ToVector2());
        return way.X < reach.X && way.Y < reach.Y && own.Transform.Position.Z < him.Transform.Position.Z;
    }
}
