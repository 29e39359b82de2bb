using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Lets a drawn thing glow, fade, blink or go out.</summary>
public partial class LightController
{
    public LightState mLightstate = LightState.Off;

    /// <summary>Seconds of a fade-out.</summary>
    public float mFadeOutTime = 0.2f;

    private readonly Renderer mRendererToUpdate;
    private float mCurrentTime;

    public LightController(Renderer aRenderer, GraphicsShaderMode aMode) => mRendererToUpdate = aRenderer;

    public void SetLightState(LightState aState)
    {
        mLightstate = aState;
        mCurrentTime = 0;
    }

    public void UpdateLight()
    {
        if (mLightstate != LightState.FadeOut)
            return;
        mCurrentTime += Time.Delta;
        if (mCurrentTime >= mFadeOutTime)
            mLightstate = LightState.Off;
        mRendererToUpdate.Color = mRendererToUpdate.Color with { A = 1 - Math.Min(mCurrentTime / mFadeOutTime, 1) };
    }

    public void ForceEndAnimation()
    {
        mCurrentTime = mFadeOutTime;
        UpdateLight();
    }
}
