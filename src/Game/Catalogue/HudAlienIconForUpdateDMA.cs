using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Beside the pause button, for a few seconds: who is new in the catalogue, or has news there. A tap on it pauses.</summary>
public class HudAlienIconForUpdateDMA : HudSprite
{
    private const float SecondGlitchTime = 3.36f;
    private const float ShownTime = 3.6f;

    /// <summary>A narrower screen has no room for it beside a tutorial.</summary>
    private const float LeastAspectBesideTutorial = 1.45f;

    private static readonly string[] sCreatures = ["Vermis", "Sagitta", "Osculum", "Ultor", "Furax", "Aranea", "Parvus"];

    /// <summary>Of its size, by the size of the screen.</summary>
    public float mScaleLARGE = 0.6f, mScaleMEDIUM = 0.8f, mScaleSMALL = 1;

    private float mCurrentTime;
    private bool mNoAnimation;

    /// <summary>How far from its place of rest it shows.</summary>
    private float TotalMove;
    private Vector2 mInitSize;
    private Vector2 mSizeAtInitialize;

    public override void Initialize()
    {
        mGameManager = GameManager.GetInstance();
        InitializeSprite();
        mInitSize = mSprite.GetSize();
        SetSizeDependingOnDeviceSize();
        base.Initialize();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        // Losing the focus of a touch ends here too, and must not pull it away from under the finger.
        if (mHudManager.IsUnselecting())
            return;
        SetSizeDependingOnDeviceSize();
        RecalculateTransforms();
    }

    private void SetSizeDependingOnDeviceSize()
    {
        var device = mGameManager.GetDeviceSize();
        var isSmall = device == DeviceSize.Small;
        var scale = isSmall ? mScaleSMALL : device == DeviceSize.Medium ? mScaleMEDIUM : mScaleLARGE;
        positionOffset = mInitOffset = new Vector2(280, -15) * (isSmall ? scale : 1);
        TotalMove = scale * 80 * (isSmall ? 1 : 1.66f);
        mSizeAtInitialize = mInitSize * scale;
        SetSpriteSize(mSizeAtInitialize);
    }

    /// <param name="colleague">The portrait of somebody who shares the page, or "".</param>
    public void SetAlienIcon(bool aIsExtraPage, int aPage, string colleague = "")
    {
        mCurrentTime = 0;
        mSprite.Enable();
        positionOffset = mInitOffset - new Vector2(TotalMove, 0);
        RecalculateTransforms();
        var isOfChief = aIsExtraPage || aPage == 9 || (aPage == 7 && !mGameManager.HasDMAItems);
        var portrait = isOfChief ? "Ostrak" : colleague != "" ? colleague : sCreatures.ElementAtOrDefault(aPage);
        mNoAnimation = portrait is null;
        if (portrait is null)
            mSprite.Disable();
        else
            mSprite.SetAnimation(portrait);
        mGameManager.ForceHudEffect();
        SetClickQuad();
    }

    public override void Pause()
    {
        base.Pause();
        if (!mGameManager.mUpdateCameraWhenPaused)
            mHudManager.DeactivateHudElement(this);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        var before = mCurrentTime;
        mCurrentTime += Time.Delta;
        if (!mNoAnimation)
        {
            SetSpriteSize(mSizeAtInitialize * (0.975f + 0.025f * (float)Math.Sin(7 * Time.SinceStart)));
            if (before <= SecondGlitchTime && mCurrentTime > SecondGlitchTime)
                mGameManager.ForceHudEffect();
            if (before <= ShownTime && mCurrentTime > ShownTime)
                mSprite.Disable();
        }
        if (mCameraManager.mAspectRatio < LeastAspectBesideTutorial && mHudManager.IsHudElementActive("HudCutsceneTutorialsText"))
            mHudManager.DeactivateHudElement(this);
        if (!mHasTouchUp)
            return;
        var isInMenu = mGameManager.IsGamePausedAndInMenu();
        if (!isInMenu)
            mHudManager.DeactivateHudElement(this);
        mGameManager.DoGameAction(isInMenu ? EGameAction.Unpause : EGameAction.Pause);
    }
}
