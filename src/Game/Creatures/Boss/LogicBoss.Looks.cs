/*
 * Keeps the boss's surroundings in motion: wreckage, splashes and explosions along his front, the
 * wave behind him and his puppet figure. FindLooks must run first, as it collects the sprites and
 * renderer that the other methods use. From then on LateUpdateComponent restarts finished effects,
 * moves and scrolls the wave, and poses the puppet if there is one. The flames are separate:
 * ShowFlames lights them and HideFlames puts them out.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The flood behind him, his flames, and the wreckage that flies all along his front.
public partial class LogicBoss
{
    private const string SpritesPath = "GraphicsParent/GraphicsScaler";
    private const float FrontWidth = 6000;

    /// <summary>Heights of its picture a second.</summary>
    private const float WaveSpeed = 0.1f;

    private static readonly Vector3 sWaveOffset = new(0, 14750, 0.005f);
    private static readonly Vector3 sWaveScale = new(30000, 30000, 1);

    private static readonly Effect sFloorPiece = new("DestrozoSuelo", new(407, 407), 1.1f, 0, -0.002f, (1, 1.3f));
    private static readonly Effect sCeilingPiece = new("DestrozoTecho", new(472, 568), 1.1f, 0, 0.005f, (1, 1.3f));
    private static readonly Effect sSplash = new("AguaMovida", new(226, 226), 1.3f, 200, -0.001f, (0.6f, 0.9f));
    private static readonly Effect sExplosion = new("Explosion", new(400, 385), 1.3f, 0, -0.001f, (0.8f, 1.4f));

    private Renderer mTileOlaRenderer = null!;
    private GraphicsSprite[] mSpriteDestruccion = [], mSpriteAguaMovida = [], mSpriteExplosion = [];
    private GraphicsSprite mSpriteFlames1 = null!, mSpriteFlames2 = null!;
    private bool mShowFlames;
    private BossPuppet? mPuppet;

    /// <summary>
    /// Recipe for one kind of effect. Restart varies Scale by up to 0.2 either way, adds up to 200
    /// to Height, draws the duration from Seconds and uses Depth unchanged.
    /// </summary>
    private sealed record Effect(
        string Animation, Vector2 Size, float Scale, float Height, float Depth, (float Least, float Most) Seconds);

    /// <summary>They burn until the next reset.</summary>
    public void ShowFlames()
    {
        foreach (var flames in (ReadOnlySpan<GraphicsSprite>)[mSpriteFlames1, mSpriteFlames2])
        {
            flames.Enable();
            flames.SetAnimation("Idle");
        }
        mShowFlames = true;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        // The choice is made at each restart, so one sprite may show a floor piece now and a
        // ceiling piece next time.
        RefreshEffects(mSpriteDestruccion, static () => Dice.Value > 0.5f ? sFloorPiece : sCeilingPiece);
        RefreshEffects(mSpriteAguaMovida, static () => sSplash);
        RefreshEffects(mSpriteExplosion, static () => sExplosion);
        // Set in world space on each update, so the wave follows him and this replaces the local
        // position given in FindLooks.
        mTileOlaRenderer.Transform.Position = GetPosition() + sWaveOffset;
        if (mTileOlaRenderer.SharedMaterial is { } wave)
            wave.MainTextureOffset += new Vector2(0, Time.Delta * WaveSpeed);
        // Called while he stands still too, because the puppet also breathes, blinks and eases out
        // of moving and talking there.
        if (mPuppet != null)
            mPuppet.Pose(isMoving: State == LogicBossState.Move, isTalking: !HasFinishedPhrase(), mGameManager.mVavove);
    }

    private void FindLooks()
    {
        mSpriteDestruccion = FindEffects("GraphicsDestruccion", 20);
        mSpriteAguaMovida = FindEffects("GraphicsAguaMovida", 6);
        mSpriteExplosion = FindEffects("GraphicsExplosion", 6);
        mSpriteFlames1 = Part<GraphicsSprite>($"{SpritesPath}/GraphicsFuego1");
        mSpriteFlames2 = Part<GraphicsSprite>($"{SpritesPath}/GraphicsFuego2");
        mPuppet = OptionalPart<BossPuppet>(SpritesPath);
        mTileOlaRenderer = Part<MeshRenderer>("GraphicsOlaTile");
        mTileOlaRenderer.Enabled = true;
        mTileOlaRenderer.Transform.LocalPosition = sWaveOffset;
        mTileOlaRenderer.Transform.LocalScale = sWaveScale;
    }

    /// <summary>
    /// The names count from 1, so 6 splashes are GraphicsAguaMovida1 to GraphicsAguaMovida6. The
    /// counts in FindLooks must match the objects present.
    /// </summary>
    private GraphicsSprite[] FindEffects(string name, int count) =>
        [.. Enumerable.Range(1, count).Select(number => Part<GraphicsSprite>($"{SpritesPath}/{name}{number}"))];

    private void HideFlames()
    {
        mSpriteFlames1.Disable();
        mSpriteFlames2.Disable();
    }

    /// <summary>
    /// Lasts only until the next LateUpdateComponent, because RefreshEffects restarts whatever is
    /// disabled.
    /// </summary>
    private void HideEffects()
    {
        foreach (var sprite in mSpriteDestruccion.Concat(mSpriteAguaMovida).Concat(mSpriteExplosion))
            sprite.Disable();
    }

    // Each sprite has its own stretch of the front, and starts anew there as soon as it has played.
    private static void RefreshEffects(GraphicsSprite[] sprites, Func<Effect> choose)
    {
        for (var i = 0; i < sprites.Length; i++)
        {
            // A finished sprite is disabled here and restarted by the next check in the same pass,
            // so its stretch does not stay empty for a frame.
            if (sprites[i].IsAnimationDone())
                sprites[i].Disable();
            // The cast avoids integer division, which would put all of them at -3000. Twenty
            // sprites start at -3000 and stand 300 apart up to 2700; six stand 1000 apart up to
            // 2000.
            if (!sprites[i].IsEnabled())
                Restart(sprites[i], choose(), FrontWidth * ((float)i / sprites.Length - 0.5f));
        }
    }

    private static void Restart(GraphicsSprite sprite, Effect effect, float x)
    {
        sprite.Enable();
        // A floor piece of 407 at scale 1.1 comes out between about 366 and 529 wide.
        sprite.SetSize(effect.Size * (effect.Scale + Dice.Range(-0.2f, 0.2f)));
        sprite.Transform.LocalPosition = new Vector3(x + Dice.Range(-50f, 50f), effect.Height + Dice.Range(0f, 200f), effect.Depth);
        // Differing durations let neighbouring sprites drift out of step, so that the front does
        // not pulse as one.
        sprite.SetAnimationTime(effect.Animation, Dice.Range(effect.Seconds.Least, effect.Seconds.Most));
        sprite.SetAnimation(effect.Animation, Dice.Value > 0.5f ? Orientation8.Right : Orientation8.Left);
    }
}
