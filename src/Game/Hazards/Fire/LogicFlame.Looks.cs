using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// No two flames have the same size or keep the same time.
public partial class LogicFlame
{
    private readonly record struct Look(string Animation, int Frame, Orientation8 Facing, float Seconds, Vector2 Size, Vector3 Offset);

    /// <summary>It stands before whoever is in the middle of its tile.</summary>
    private const float BaseCorrection = -35;

    private GraphicsSprite mSprite = null!;

    /// <summary>Follows the main sprite, and shows the tip of a victim's flame above everything.</summary>
    private GraphicsSprite mSpriteOver = null!;

    private GraphicsTileSync? mGraphicsTileSyncInterfaceOver;
    private FlameEmbers? mEmbers;
    private Orientation8 mAnimationOrientation;
    private Look? mSavedLook;

    public void RandomizeSize() => RandomizeSize(new Vector2(171, 229), new Vector2(36, 50), 84);

    /// <summary>For the last flame of a line.</summary>
    public void SetRandomSizeSmall()
    {
        if (mFlameThrowers.Count <= 1)
            RandomizeSize(new Vector2(145.35f, 194.65f), new Vector2(30.6f, 42.5f), 54.6f);
    }

    /// <summary>Before its line is laid anew, which would else show as a flicker.</summary>
    public void SaveFlameParameters() => mSavedLook = mSprite.GetCurrentAnimation() is { Length: > 0 } animation
        ? new Look(animation, mSprite.GetCurrentFrame(), mAnimationOrientation, mSprite.GetAnimationDuration(),
            mSprite.GetSize(), mSprite.GetOffset())
        : null;

    public void RestoreFlameParameters()
    {
        if (mSavedLook is not { } look)
            return;
        mSprite.SetAnimation(look.Animation, look.Facing);
        mSprite.SetAnimationTime(look.Animation, look.Seconds);
        // Under a shell this comes in every frame, and the flame must stay down.
        mSprite.SetCurrentFrame(look.Animation == "End" ? Math.Min(look.Frame + 1, mSprite.GetNumberOfFrames() - 1) : look.Frame + 1);
        mSprite.SetSize(look.Size);
        mSprite.SetOffset(look.Offset);
    }

    public void SetStartAnimation(bool aSlow) => Play("Start", Around(aSlow ? 0.3f : 0.1f, 0.1f));

    public void SetIdleAnimation()
    {
        Play(Dice.Value > 0.3f ? "Idle" : "Idle2", Around(0.44f, 0.2f));
        mSprite.SetRandomFrame();
    }

    public void SetEndAnimation(bool aFast) => Play("End", aFast ? 0.12f : Around(0.61f, 0.3f));

    private static float Around(float seconds, float spread) => seconds + (Dice.Value - 0.5f) * spread;

    private void InitializeLooks()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteOver = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Sprite");
        mGraphicsTileSyncInterfaceOver = OptionalPart<GraphicsTileSync>("GraphicsParentOver");
        mEmbers = GetComponentInChildren<FlameEmbers>(includeInactive: true);
    }

    private void ResetLooks()
    {
        mSprite.SetOffset(Vector3.Zero);
        mSprite.UnTruncate();
        mSpriteOver.UnTruncate();
    }

    private void StandUpright()
    {
        mSprite.Transform.LocalAngles = Vector3.Zero;
        mSpriteOver.Disable();
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES);
    }

    /// <param name="foot">How far below the flame's place its picture ends.</param>
    private void RandomizeSize(Vector2 least, Vector2 spread, float foot)
    {
        mAnimationOrientation = Dice.Value > 0.5f ? Orientation8.Right : Orientation8.Left;
        var size = least + spread * new Vector2(Dice.Value, Dice.Value);
        mSprite.SetSize(size);
        SetTileSyncOffsets(new Vector2(0, foot - size.Y / 2));
        UpdateTileSyncComponents();
    }

    private void SetTileSyncOffsets(Vector2 offset)
    {
        if (mGraphicsTileSyncInterface != null)
            mGraphicsTileSyncInterface.Offset = offset;
        if (mGraphicsTileSyncInterfaceOver != null)
            mGraphicsTileSyncInterfaceOver.Offset = offset;
    }

    private void Play(string animation, float seconds)
    {
        mSprite.SetAnimationTime(animation, seconds);
        mSprite.SetAnimation(animation, mAnimationOrientation);
    }
}
