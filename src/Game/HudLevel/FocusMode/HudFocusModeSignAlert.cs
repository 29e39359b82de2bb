/*
 * Plays a short animation when Alert is called while the cursor's mode is active. Alert arms it
 * and runs the late update at once, which starts the sprite, watches its frames and calls End when
 * they are through.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Flashes over the focus-mode sign to remind a player at a television of it. Nobody else ever sees it.</summary>
public class HudFocusModeSignAlert : HudSprite
{
    /// <summary>It keeps quiet for so long after a scene.</summary>
    private const float SecondsOfQuiet = 1.33f;
    private const int LastFrame = 5;

    /// <summary>
    /// Held at 1.33 while the player has no control, then runs down to 0. Above 0, Alert does
    /// nothing outside the menus.
    /// </summary>
    private float mTimeSinceCanControl;
    private bool mHasAlerted;
    private bool mIsActive;

    public override void Initialize()
    {
        base.Initialize();
        Order = GraphicsZ.HUD_3;
        End();
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        End();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mTimeSinceCanControl = 0;
        End();
    }

    public void Alert()
    {
        var isInMenu = mGameManager.IsGamePausedAndInMenu() || mGameManager.IsMenuLevel();
        if ((mGameManager.mHudVideoPlayer != null && mGameManager.mHudVideoPlayer.ISDMAFullScreen())
            || mGameManager.GetCurrentGameState() == GameState.ParvusSplasherMinigame || (mTimeSinceCanControl > 0 && !isInMenu))
        {
            return;
        }
        mHasAlerted = true;
        // Rewinds, so that an alert during a running one starts over and is not cut off at
        // LastFrame.
        mSprite.SetCurrentFrame(1);
        LateUpdateComponent();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mTimeSinceCanControl = mGameManager.mCanControlMainPlayer ? MathF.Max(0, mTimeSinceCanControl - Time.Delta) : SecondsOfQuiet;
        // The frame counts only once the animation was started here. Without the cursor's mode an
        // alert is dropped, not kept for later.
        if (!mHasAlerted || !mGameManager.mCursor.GetCursorModeActive() || (mIsActive && mSprite.GetCurrentFrame() > LastFrame))
        {
            End();
        }
        else if (!mIsActive)
        {
            mIsActive = true;
            SetRendererEnabled(true);
            mSprite.SetAnimation("Alert");
        }
    }

    private void End()
    {
        mHasAlerted = mIsActive = false;
        mSprite.ForceEndAnimation();
        SetRendererEnabled(false);
    }
}
