namespace NightShift.Game;

/// <summary>A logo that grows with very wide screens.</summary>
public class HudImageLogo : HudSprite
{
    public bool ResizeIfWideScreen;

    private float mRealInitialWidth;

    public override void Initialize()
    {
        base.Initialize();
        mRealInitialWidth = mSpriteInitialSize.X;
        CheckAspectRatio();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        CheckAspectRatio();
    }

    private void CheckAspectRatio()
    {
        if (!ResizeIfWideScreen)
            return;
        mSpriteInitialSize.X = mRealInitialWidth * mCameraManager.mCamera.Aspect switch
        {
            > 2.12f => 1.22f,
            > 2.02f => 1.16f,
            > 1.85f => 1.126f,
            _ => 1,
        };
        RecalculateTransforms();
    }
}
