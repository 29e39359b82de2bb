using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Glows, fades and blinks one renderer through its colour. Its owner updates it every frame. Plain white lights
/// share one material; all others draw a copy of their own.
/// </summary>
public class LightController
{
    public delegate void LightControllerDelegate();

    public float mBlinkTime;
    public float mFadeInTime;
    public float mFadeOutTime;
    public float mBlinkMaxAlpha = 1;
    public float mAraneaFadeInTime;

    /// <summary>Share of that time spent on the dark shape.</summary>
    public float mAraneaFadeInPerc;

    private readonly Renderer mRendererToUpdate;
    private readonly Material mInstanceMaterial;
    private readonly Material? mSharedMaterial;
    public LightState mLightstate;
    private Color mCurrentBasicColor = Color.White;
    private float mCurrentTime;
    private bool mBlinkUp;
    private bool mAlwaysInstance;
    private LightControllerDelegate? mFadeInEndDelegate;
    private LightControllerDelegate? mFadeOutEndDelegate;

    public LightController(Renderer aRenderer, GraphicsShaderMode aMode)
    {
        mRendererToUpdate = aRenderer;
        mSharedMaterial = aRenderer.SharedMaterial;
        mInstanceMaterial = mSharedMaterial is null ? aRenderer.Material : new Material(mSharedMaterial);
        if (aMode is GraphicsShaderMode.LightControllerCold or GraphicsShaderMode.LightControllerHot)
        {
            var infrared = GraphicsManager.GetInstance().GetInfraredManager();
            if (aMode == GraphicsShaderMode.LightControllerHot)
            {
                mSharedMaterial = infrared.AddHotInfrared(mSharedMaterial, aRenderer, true, null);
                infrared.AddHotInfrared(mInstanceMaterial, aRenderer, false, null);
            }
            else
            {
                mSharedMaterial = infrared.AddColdInfrared(mSharedMaterial, aRenderer, true);
                infrared.AddColdInfrared(mInstanceMaterial, aRenderer, false);
            }
        }
        var gameManager = GameManager.GetInstance();
        mBlinkTime = gameManager.mDefaultLightsBlinkTime;
        mFadeInTime = gameManager.mDefaultLightsFadeInTime;
        mFadeOutTime = gameManager.mDefaultLightsFadeOutTime;
        SetLightState(LightState.Off, Color.White);
        mRendererToUpdate.SharedMaterial = mSharedMaterial;
    }

    public LightState GetLightState() => mLightstate;

    public Color GetCurrentBasicColor() => mCurrentBasicColor;

    public void SetBlinkTime(float aTime) => mBlinkTime = aTime;

    public void SetFadeInTime(float aTime) => mFadeInTime = aTime;

    public void SetFadeOutTime(float aTime) => mFadeOutTime = aTime;

    public void SetBlinkMaxAlpha(float aAlpha) => mBlinkMaxAlpha = aAlpha;

    public void SetAraneaFadeInTime(float aTime, float aPerc)
    {
        mAraneaFadeInTime = aTime;
        mAraneaFadeInPerc = aPerc;
    }

    public void SetFadeInEndDelegate(LightControllerDelegate? aDelegate) => mFadeInEndDelegate = aDelegate;

    public void SetFadeOutEndDelegate(LightControllerDelegate? aDelegate) => mFadeOutEndDelegate = aDelegate;

    /// <summary>For a material that carries more of its own than a colour.</summary>
    public void ForceAlwaysInstance()
    {
        mAlwaysInstance = true;
        mRendererToUpdate.SharedMaterial = mInstanceMaterial;
    }

    public void SetFloatToInstance(string aName, float aValue) => mInstanceMaterial.SetFloat(aName, aValue);

    public void SetVectorToInstance(string aName, Vector4 aValue) => mInstanceMaterial.SetVector(aName, aValue);

    public void SetSetTextureOffsetToInstance(string aName, Vector2 aOffset) => mInstanceMaterial.SetTextureOffset(aName, aOffset);

    public void SetLightState(LightState aState) => SetLightState(aState, mCurrentBasicColor);

    public void SetLightState(LightState aState, Color aColor)
    {
        mLightstate = aState;
        mCurrentBasicColor = aColor;
        if (aState == LightState.FadePerc)
            return;
        mCurrentTime = 0;
        switch (aState)
        {
            case LightState.Idle:
                ShowAlpha(1);
                mRendererToUpdate.Enabled = true;
                DrawPlainLightShared();
                break;
            case LightState.FadeIn or LightState.Blink:
                mBlinkUp = false;
                DrawInstance(0);
                break;
            case LightState.FadeOut or LightState.FadeOutExponential:
                DrawInstance(1);
                break;
            case LightState.Off:
                mRendererToUpdate.Enabled = false;
                if (!mAlwaysInstance)
                    mRendererToUpdate.SharedMaterial = mSharedMaterial;
                break;
            case LightState.DoAraneaFadeIn:
                mCurrentBasicColor = Color.Clear;
                if (mSharedMaterial is not null)
                    mInstanceMaterial.Shader = mSharedMaterial.Shader;
                DrawInstance(0);
                break;
            case LightState.BasicColorWithAlpha:
                ShowAlpha(aColor.A);
                mRendererToUpdate.Enabled = aColor.A > 0;
                DrawPlainLightShared();
                break;
        }
    }

    public void UpdateLight()
    {
        switch (mLightstate)
        {
            case LightState.FadeIn:
                mCurrentTime += Time.Delta;
                if (mCurrentTime < mFadeInTime)
                    ShowAlpha(mCurrentTime / mFadeInTime);
                else
                    End(LightState.Idle, mFadeInEndDelegate);
                break;
            case LightState.FadeOut or LightState.FadeOutExponential:
                mCurrentTime += Time.Delta;
                if (mCurrentTime >= mFadeOutTime)
                {
                    End(LightState.Off, mFadeOutEndDelegate);
                    break;
                }
                var rest = 1 - mCurrentTime / mFadeOutTime;
                ShowAlpha(mLightstate == LightState.FadeOut ? rest : rest * rest);
                break;
            case LightState.Blink:
                UpdateBlink();
                break;
            case LightState.DoAraneaFadeIn:
                UpdateAraneaFadeIn();
                break;
        }
    }

    /// <summary>Completes a running fade at once.</summary>
    public void ForceEndAnimation()
    {
        if (mLightstate == LightState.FadeIn)
            mCurrentTime = mFadeInTime;
        else if (mLightstate == LightState.FadeOut)
            mCurrentTime = mFadeOutTime;
        UpdateLight();
    }

    private void UpdateBlink()
    {
        mCurrentTime += Time.Delta;
        if (mCurrentTime >= mBlinkTime)
        {
            mCurrentTime = 0;
            mBlinkUp = !mBlinkUp;
        }
        var part = mCurrentTime / mBlinkTime;
        ShowAlpha((mBlinkUp ? part : 1 - part) * mBlinkMaxAlpha);
    }

    private void UpdateAraneaFadeIn()
    {
        mCurrentTime += Time.Delta;
        var part = mCurrentTime / mAraneaFadeInTime;
        var grey = part * mAraneaFadeInPerc * 0.4f;
        var alpha = Math.Clamp(part * mAraneaFadeInPerc * 1.5f, 0, 1);
        if (part >= mAraneaFadeInPerc)
        {
            grey = Math.Clamp((part - mAraneaFadeInPerc) / (1 - mAraneaFadeInPerc) + 0.4f, 0, 1);
            alpha = 1;
        }
        mCurrentBasicColor = new Color(grey, grey, grey, alpha);
        ShowAlpha(alpha);
        if (part >= 1)
            SetLightState(LightState.Idle, Color.White);
    }

    private void End(LightState state, LightControllerDelegate? told)
    {
        SetLightState(state);
        told?.Invoke();
    }

    private void ShowAlpha(float alpha) => mInstanceMaterial.Color = mCurrentBasicColor.WithAlpha(alpha);

    private void DrawInstance(float alpha)
    {
        ShowAlpha(alpha);
        mRendererToUpdate.Enabled = true;
        mRendererToUpdate.SharedMaterial = mInstanceMaterial;
    }

    private void DrawPlainLightShared()
    {
        if (!mAlwaysInstance)
            mRendererToUpdate.SharedMaterial = mCurrentBasicColor == Color.White ? mSharedMaterial : mInstanceMaterial;
    }
}
