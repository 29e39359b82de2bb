using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Size, place and colours of the picture.
public partial class HudVideoPlayer
{
    // Only pixels between the two key colours are seen. Without a key the lower one is the brighter, and all are.
    private static readonly Vector4 sNoKey = new(0, 0, 0, 1), sNoKeyMin = Vector4.One;

    private Material mMaterial = null!;
    private Vector4 mChromaColor = sNoKey, mChromaColorMin = sNoKeyMin;
    private float mCurrentFadeOutTime = -1;
    private float mTotalFadeOutTime;

    /// <summary>Lets the game show through the green of an overlay video.</summary>
    public void SetChromaColor(string aVideoName)
    {
        mIsChroma = true;
        switch (aVideoName)
        {
            case "BabasReset":
                (mChromaColor, mChromaColorMin) = (new(5, 120 / 255f, 5, 1), new(50 / 255f, -5 / 255f, 50 / 255f, 1));
                break;
            case "InterferenceReset":
                (mChromaColor, mChromaColorMin) = (new(30, 240 / 255f, 30, 1), new(40 / 255f, -30 / 255f, 40 / 255f, 1));
                break;
        }
        mCameraManager.SetCullingMaskForGame();
    }

    /// <summary>The picture fades away and shows the game; the video plays on.</summary>
    public void FadeOutVideo(float aTime)
    {
        mCurrentFadeOutTime = mTotalFadeOutTime = aTime;
        mCameraManager.SetCullingMaskForGame();
        mIsChroma = false;
    }

    public void ForceVideoCenterAlignment()
    {
        alignment = HudAlignment.Center;
        RecalculateTransforms();
    }

    public void ForceVideoLeftAlignment() => AlignTo(HudAlignment.TopLeft);

    public void ForceVideoRightAlignment() => AlignTo(HudAlignment.TopRight);

    public void SetOverAllGraphicsZ()
    {
        Order = GraphicsZ.MENU_LOADING_SCREEN;
        SetPosition();
    }

    public void EnableRenderer()
    {
        Note(" enable renderer ");
        if (myRenderer is not null)
            myRenderer.Enabled = true;
    }

    public void DisableRenderer()
    {
        Note(" disable renderer ");
        if (myRenderer is not null)
            myRenderer.Enabled = false;
    }

    public void SetHidden(bool aHidden)
    {
        mHidden = aHidden;
        if (aHidden)
            DisableRenderer();
        else if (mVideoIsPlaying)
            EnableRenderer();
    }

    public override void RecalculateGraphicDimensions() => graphicDimensions = GetCorrectSize();

    public override void SetScale()
    {
        if (!mIsInDMA || mDMAFullscreen)
            Transform.LocalScale = new Vector3(GetCorrectSize(), 1);
        else
            base.SetScale();
    }

    public override void SetPosition()
    {
        if (!isMapElement)
            Place(graphicDimensions / 2);
    }

    /// <summary>Covers the whole view and keeps the shape of the film.</summary>
    private Vector2 GetCorrectSize()
    {
        var view = mHudManager.GetHudSize();
        var size = view.X / view.Y >= 1.75f ? new Vector2(view.X, view.X * 0.5626f) : new Vector2(view.Y * 1.77778f, view.Y);
        size += Vector2.One;
        var isLarger = mVideoName is "FIN_Y_CREDITOS.mp4" or "Atlas-NivellLaboratori5-Parvus.mp4"
            or "FIN_Y_CREDITOS.avi" or "Atlas-NivellLaboratori5-Parvus.avi";
        return isLarger ? size + new Vector2(mCameraManager.mZoom * 3 - 1) : size;
    }

    private void AlignTo(HudAlignment aAlignment)
    {
        alignment = aAlignment;
        RecalculateTransforms();
        SetPosition();
    }

    private void CreateMaterial()
    {
        mMaterial = new Material(new LiveTexture(mVideoPlayer), Shader.Find("Kellmoor/VideoChroma"));
        if (myRenderer is not null)
            myRenderer.SharedMaterial = mMaterial;
    }

    private void ResetChromaColor() => (mChromaColor, mChromaColorMin) = (sNoKey, sNoKeyMin);

    private void UpdateFadeOut()
    {
        if (mCurrentFadeOutTime >= 0 && !mGameManager.mGamePaused)
            mCurrentFadeOutTime = Math.Max(0, mCurrentFadeOutTime - Time.Delta);
    }

    private void UpdateMaterialColor()
    {
        var alpha = mCurrentFadeOutTime < 0 ? 1 : mTotalFadeOutTime > 0 ? mCurrentFadeOutTime / mTotalFadeOutTime : 0;
        mMaterial.SetVector("_ChromaColor", mChromaColor);
        mMaterial.SetVector("_ChromaColorMin", mChromaColorMin);
        mMaterial.SetVector("_Color", new Vector4(1, 1, 1, alpha));
    }
}
