using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What shows on a piece: the cloud of a change of mood, teeth and eyes between changes, and goo.
internal sealed partial class WormPiece
{
    /// <summary>The first serves every worm, the other two only giants.</summary>
    public readonly GraphicsSprite[] mTransformSprites;

    /// <summary>Seconds until each of them shows a tooth or an eye.</summary>
    public readonly float[] mTimeSinceLastDiente = new float[3];

    /// <summary>The cloud is over, and the first sprite is free for teeth and eyes.</summary>
    public bool mDoingDienteAnimation;

    private readonly GraphicsTileSync mGraphicsTileSyncInterfaceTransform;

    public GraphicsSprite Cloud => mTransformSprites[0];

    public bool IsCloudHalfOver => Cloud.GetCurrentFrame() > Cloud.GetNumberOfFrames() / 2;

    public static bool HasEnded(GraphicsSprite effect) => effect.IsEnabled() && effect.IsAnimationDone();

    public void HideEffects()
    {
        Cloud.Disable();
        HideGiantEffects();
    }

    private void HideGiantEffects()
    {
        mTransformSprites[1].Disable();
        mTransformSprites[2].Disable();
    }

    public void RestartTeethTimers()
    {
        for (var i = 0; i < mTimeSinceLastDiente.Length; i++)
            LogicVermis.InitTime(ref mTimeSinceLastDiente[i]);
    }

    /// <summary>Hides a tooth or an eye that has played; true when the wait for the next is over.</summary>
    public bool IsToothDue(GraphicsSprite effect, ref float wait)
    {
        if (mDoingDienteAnimation && HasEnded(effect))
            effect.Disable();
        if (wait > 0)
            return false;
        LogicVermis.InitTime(ref wait);
        return true;
    }

    /// <summary>False when the worm's mood is not changing.</summary>
    public bool ShowCloud(LogicVermis head)
    {
        var (name, time) = head.GetTransformState() switch
        {
            TransformState.Transform => ("Transform", head.GetTransformAnimationTime()),
            TransformState.UnTransform => ("UnTransform", head.GetUnTransformAnimationTime()),
            _ => (null, 0),
        };
        if (name is null)
            return false;
        mDoingDienteAnimation = false;
        ShowEffect(Cloud, name, time, LogicVermis.GetTransformSpriteRandomSize(), Vector2.Zero);
        HideGiantEffects();
        return true;
    }

    /// <summary>Without a side it faces one by chance.</summary>
    public static void ShowEffect(
        GraphicsSprite effect, string name, float time, Vector2 size, Vector2 place, Orientation8? side = null)
    {
        effect.Enable();
        effect.SetSize(size);
        effect.SetAnimationTime(name, time);
        effect.SetAnimation(name, side ?? LogicVermis.GetRandomOrientationForTransformSprite());
        effect.Transform.LocalPosition = place.ToVector3(effect.Transform.LocalPosition.Z);
    }

    public void PlaceEffects(float shift, float z, float correction)
    {
        var sync = mGraphicsTileSyncInterfaceTransform;
        var position = mSprite.Transform.Position.ToVector2() + new Vector2(0, shift);
        // Whoever is drifting out has no row to be sorted by.
        if (!TilemapModule.GetInstance().CheckPosition(position))
            return;
        sync.Transform.Position = position.ToVector3(z);
        sync.BasePositionCorrectionGraphics = correction;
        sync.UpdateGraphicsSync();
    }

    /// <summary>A blob over its back.</summary>
    public void Drool(float size)
    {
        if (CreateBaba(new Vector2(0, 65)) is not { } blob)
            return;
        blob.SetBigBabas(size, Dice.Range(0, 0.2f));
        blob.SetGraphicsPositionParams(0, GraphicsZ.EFECTOS_INTERIOR_0);
    }

    /// <summary>A blob over everything, of that size or up to one more.</summary>
    public void Gush(Vector2 offset, float size) =>
        CreateBaba(offset)?.SetBigBabas(size + Dice.Value, 0, GraphicsZ.EFECTOS_OVER_THE_TOP_1);

    private LogicBabas? CreateBaba(Vector2 offset)
    {
        var position = Logic.GetPosition().ToVector2() + offset;
        return TilemapModule.GetInstance().CheckPosition(position) ? LogicBabas.CreateNewBaba(position.ToVector3()) : null;
    }
}
