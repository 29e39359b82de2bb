/*
 * Sends a wave sprite from the head towards the prey and marks the prey with a second sprite.
 * StartWave checks whether the wave should show, remembers where it begins and lights both through
 * Flash. UpdateWave then moves it by the frame's time until one of its end conditions calls
 * HideWave. The wave sprite being enabled is what tells UpdateWave that a wave is running.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// When it notices prey, a wave runs from the head to a mark on the prey.
public partial class LogicVermis
{
    /// <summary>The wave ends this near to the prey.</summary>
    private const float WaveReach = 88;

    public float mMaxWaveDistance = 900;
    /// <summary>
    /// Distance per second: a frame of 0.02 seconds moves the wave by 10. With still prey 588 away
    /// it covers about 500, one second, before it is within WaveReach.
    /// </summary>
    public float mWaveSpeed = 500;

    private GraphicsSprite mWaveGraphics = null!;
    private GraphicsSprite mWaveTargetGraphics = null!;
    private GraphicsTileSync mWaveTileSync = null!;
    private GraphicsTileSync mWaveTargetTileSync = null!;
    private LightController mLightControllerWave = null!;
    private LightController mLightControllerWaveTarget = null!;
    private Vector2 mWaveStart;

    public void StartWave()
    {
        // No wave starts for the final boss, without a target, or when the head is off the screen.
        if (mIsFinalBoss || mNullTarget || mVermisTarget == null
            || !mHudManager.IsWorldAreaInScreenQuad(GetPosition(), mSprite.GetSize(), true, Vector2.One))
        {
            return;
        }
        mFxBuscarPresa?.Play();
        mWaveStart = GetPosition().ToVector2();
        Flash(mWaveGraphics, mWaveTileSync, mLightControllerWave, mWaveStart, 1.2f);
        // Prey that is itself a worm or a worm's segment gets no mark, though the wave still runs.
        if (mVermisTarget.mType is not (InGameType.Vermis or InGameType.VermisTail))
            Flash(mWaveTargetGraphics, mWaveTargetTileSync, mLightControllerWaveTarget, mVermisTarget.GetPosition().ToVector2(), 0.9f);
    }

    private static void Flash(GraphicsSprite sprite, GraphicsTileSync sync, LightController light, Vector2 position, float fadeOutTime)
    {
        sprite.Enable();
        sprite.SetAnimation("Idle");
        sync.UpdateGraphicsSync();
        WormPiece.MoveKeepingDepth(sprite.Transform, position);
        (light.mFadeInTime, light.mFadeOutTime) = (0.1f, fadeOutTime);
        light.SetLightState(LightState.FadeIn);
    }

    public void UpdateWave()
    {
        if (!mWaveGraphics.IsEnabled() || mVermisTarget == null)
            return;
        // A light that has finished fading in goes Idle, and its fading out is started from here.
        foreach (var light in (ReadOnlySpan<LightController>)[mLightControllerWave, mLightControllerWaveTarget])
        {
            if (light.GetLightState() == LightState.Idle)
                light.SetLightState(LightState.FadeOut);
        }
        var end = mVermisTarget.GetPosition().ToVector2();
        // The direction runs from the start to where the prey is now, and is zero if both are the
        // same point. For the angle below, straight up gives 0 degrees and right gives -90.
        var direction = (end - mWaveStart).NormalizedOrZero();
        var position = mWaveGraphics.Transform.Position.ToVector2() + direction * Time.Delta * mWaveSpeed;
        WormPiece.MoveKeepingDepth(mWaveTargetGraphics.Transform, end);
        WormPiece.MoveKeepingDepth(mWaveGraphics.Transform, position);
        // It is drawn running upwards.
        mWaveGraphics.Transform.LocalAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(-direction.X, direction.Y)));
        // The wave ends at its greatest distance from the start, close to the prey, or when the
        // head enters a void or dies.
        if (Vector2.Distance(position, mWaveStart) >= mMaxWaveDistance || Vector2.Distance(position, end) < WaveReach
            || IsInsideVoid() || IsDead())
        {
            HideWave();
        }
    }

    private void HideWave()
    {
        // A glow that is still fading in would switch its picture on again.
        mLightControllerWave.SetLightState(LightState.Off);
        mLightControllerWaveTarget.SetLightState(LightState.Off);
        mWaveGraphics.Disable();
        mWaveTargetGraphics.Disable();
    }
}
