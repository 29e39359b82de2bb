using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Turns while a level loads, and a moment longer.</summary>
public class HudLoadingSign : HudSprite
{
    /// <summary>Calls of <see cref="UpdateRenderer"/>, two a frame, from the end of the loading until it goes.</summary>
    private const int Afterglow = 60;

    /// <summary>Below this frame time it turns every other frame only.</summary>
    private const float FastFrame = 0.03f;
    private const float LongestStep = 0.12f;

    /// <summary>Degrees a second.</summary>
    public float mRotationSpeed = 0.1f;

    private float mCurrentZ;
    private int mFramesToDisable;
    private HudCutsceneSign? mCutsceneSign;
    private HudCantControl? mCantControl;

    public override void Initialize()
    {
        base.Initialize();
        mCurrentZ = 0;
        mFramesToDisable = 0;
        SetRendererEnabled(false);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mHudManager.AddHudElement(this);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mHudManager.ActivateHudElement(this);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        if (mCutsceneSign == null)
            mCutsceneSign = mHudManager.GetHudElement<HudCutsceneSign>("HudCutsceneSign");
        if (mCantControl == null)
            mCantControl = mHudManager.GetHudElement<HudCantControl>("HudCantControl");
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        SetRendererEnabled(false);
        mFramesToDisable = 0;
    }

    public override void Pause()
    {
        base.Pause();
        Order = GraphicsZ.HUD_2;
    }

    public override void Unpause()
    {
        base.Unpause();
        Order = GraphicsZ.MENU_LOADING_SIGN;
    }

    public bool IsActive() => myRenderer is { Enabled: true };

    public void SetLoadingHudOrder() => Order = GraphicsZ.MENU_LOADING_SIGN;

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        UpdateRenderer();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateRenderer();
        if (!IsActive())
            return;
        if (Time.Delta >= FastFrame)
            mCurrentZ += mRotationSpeed * MathF.Min(Time.Delta, LongestStep);
        else if (Time.FrameCount % 2 == 0)
            mCurrentZ += mRotationSpeed * 0.032f;
        RecalculateHudQuad();
    }

    public override void SetRotation() => Transform.LocalAngles = mHudManager.GetHudRotation() + new Vector3(0, 0, mCurrentZ);

    private void UpdateRenderer()
    {
        var isReleased = IsReleased();
        if (isReleased)
            StartAfterglow();
        else
        {
            SetRendererEnabled(true);
            mFramesToDisable = 0;
        }
        if (!mGameManager.GetManagerController().IsLogosScene && IsAnotherSignMoreImportant())
            StartAfterglow();
        if (mGameManager.mScreenFade.IsWhite() || IsVideoShown())
        {
            SetRendererEnabled(false);
            mFramesToDisable = 0;
        }
        if (!isReleased || !IsActive() || mFramesToDisable == 0 || mGameManager.IsResetLevelCutsceneFrames())
            return;
        if (--mFramesToDisable == 0)
            SetRendererEnabled(false);
    }

    /// <summary>What it waits for is done, or there is nothing to wait for.</summary>
    private bool IsReleased()
    {
        var root = mGameManager.GetManagerController();
        var isPlainScene = !root.IsLogosScene;
        if (mGameManager.mDoingChangeLevelFadeOut && isPlainScene)
            return true;
        return mGameManager.IsLevelLoaded() && (isPlainScene || root.IsInitLanguage)
            && (mGameManager.mIsDoingFadeToGame || !mGameManager.mIsLoadingLevel);
    }

    private bool IsAnotherSignMoreImportant()
    {
        if (mCantControl == null || mCutsceneSign == null)
            return false;
        var isOtherShown = (mCantControl.IsActive() || mCutsceneSign.IsActive()) && !mGameManager.IsGamePausedAndInMenu();
        return isOtherShown || mGameManager.mHasToResetLevelToInitialPosition;
    }

    private bool IsVideoShown() => mGameManager.IsLevelLoaded() && mGameManager.GetCurrentGameState() == GameState.Playing
        && mHudManager.IsHudElementDrawn("HudVideoPlayer");

    private void StartAfterglow()
    {
        if (mFramesToDisable == 0)
            mFramesToDisable = Afterglow;
    }
}
