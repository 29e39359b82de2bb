/*
 * Swaps the object's material on entering and leaving water, through a fade material that
 * UpdateWaterFade drives by mTimeUnderwater. OnInsideWater and OnOutsideWater start a fade, and
 * EndFadeIn and EndFadeOut put on the final material. The two fade flags exclude each other, since
 * starting one clears the other. The Force methods skip the fade, and objects that cannot be under
 * water are left alone.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The look under water: other materials, faded in and out as the object enters and leaves it.
public abstract partial class GraphicsComponent
{
    private bool mDoingWaterFadeIn;
    private bool mDoingWaterFadeOut;

    /// <summary>From 0, dry, to the full fade time.</summary>
    private float mTimeUnderwater;

    public void OnInsideWater()
    {
        if (!CanBeUnderwater)
            return;
        Wear(static (looks, worn) => looks.GetWaterFadeMaterial(worn));
        // A running fade keeps its time, so turning back halfway through fading out continues from
        // half instead of jumping to dry.
        if (!mDoingWaterFadeIn && !mDoingWaterFadeOut)
            mTimeUnderwater = 0;
        mDoingWaterFadeIn = true;
        mDoingWaterFadeOut = false;
    }

    public void OnOutsideWater()
    {
        if (!CanBeUnderwater)
            return;
        Wear(static (looks, worn) => looks.GetWaterFadeMaterial(worn));
        // The mirror case: only a fresh fade starts from fully wet and counts down.
        if (!mDoingWaterFadeIn && !mDoingWaterFadeOut)
            mTimeUnderwater = LogicWater.WaterTimeToFade;
        mDoingWaterFadeIn = false;
        mDoingWaterFadeOut = true;
    }

    /// <summary>At once, without the fade.</summary>
    public void ForceOnInsideWater() => ForceWater(static (looks, worn) => looks.GetWaterMaterial(worn));

    public void ForceOnOutsideWater() => ForceWater(static (looks, worn) => looks.GetRegularMaterial(worn));

    public void ForceWaterAnimationEnd()
    {
        if (!CanBeUnderwater)
            return;
        if (mDoingWaterFadeIn)
            EndFadeIn();
        else if (mDoingWaterFadeOut)
            EndFadeOut();
    }

    /// <summary>To be done again by whoever gives it another material.</summary>
    public void AddWaterShader()
    {
        if (CanBeUnderwater && myRenderer != null)
            WaterMaterials.AddWaterMaterial(myRenderer.SharedMaterial, myRenderer, out _, out _);
    }

    private UnderWaterShaderManager WaterMaterials => mGraphicsManager.GetUnderWaterShaderManager();

    private void ForceWater(Func<UnderWaterShaderManager, Material, Material> look)
    {
        if (!CanBeUnderwater)
            return;
        Wear(look);
        // Zero even when forced wet, which does no harm: with both flags off, the next fade sets
        // its own starting time.
        mTimeUnderwater = 0;
        mDoingWaterFadeIn = false;
        mDoingWaterFadeOut = false;
    }

    private void ResetWater()
    {
        mDoingWaterFadeIn = false;
        mDoingWaterFadeOut = false;
        if (CanBeUnderwater && mGraphicsManager.HasCreatedWaterMaterials())
            Wear(static (looks, worn) => looks.GetRegularMaterial(worn));
    }

    private void UpdateWaterFade()
    {
        if (mDoingWaterFadeIn)
        {
            ShowWaterFade(Time.Delta);
            // The frames of the reset cutscene end a fade at once, whatever time is left.
            if (mTimeUnderwater >= LogicWater.WaterTimeToFade || mGameManager.IsResetLevelCutsceneFrames())
                EndFadeIn();
        }
        if (mDoingWaterFadeOut)
        {
            ShowWaterFade(-Time.Delta);
            if (mTimeUnderwater <= 0 || mGameManager.IsResetLevelCutsceneFrames())
                EndFadeOut();
        }
    }

    private void ShowWaterFade(float elapsed)
    {
        // May pass either end by part of a frame; the caller then ends the fade and replaces the
        // material.
        mTimeUnderwater += elapsed;
        if (myRenderer != null)
            myRenderer.SharedMaterial?.SetFloat("_WaterFadeColor", mTimeUnderwater / LogicWater.WaterTimeToFade);
    }

    private void EndFadeIn()
    {
        mDoingWaterFadeIn = false;
        Wear(static (looks, worn) => looks.GetWaterMaterial(worn));
    }

    private void EndFadeOut()
    {
        mDoingWaterFadeOut = false;
        Wear(static (looks, worn) => looks.GetRegularMaterial(worn));
    }

    /// <summary>
    /// Hands the worn material to the lookup and puts on what it returns. Without a renderer or
    /// material nothing is swapped, though the callers still change their flags and time.
    /// </summary>
    private void Wear(Func<UnderWaterShaderManager, Material, Material> look)
    {
        if (myRenderer != null && myRenderer.SharedMaterial is { } current)
            myRenderer.SharedMaterial = look(WaterMaterials, current);
    }
}
