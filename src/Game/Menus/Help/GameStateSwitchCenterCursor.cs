/*
 * Runs a looping lesson until the player presses the centre key or changes to a handheld mode.
 * StartState looks up the two sprites and sets the loop to its beginning, UpdateState advances it
 * through Animate and tests for the end, and End decides where the game goes next. Depending on
 * how the screen was reached, that is back to the previous place or on to the language choice or
 * the menu.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Asks the player to point the controller at the middle of the screen, and shows over and over how.</summary>
public class GameStateSwitchCenterCursor : GameStateHelp
{
    private const float SecondsBeforeAiming = 0.5f, SecondsOfButton = 1.8f;
    private const int LastAimingFrame = 3;

    private HudSprite? mSpriteCenter, mSpriteButtonY;
    /// <summary>
    /// Serves both waits in turn, the one before aiming and the one while the button shows.
    /// </summary>
    private float mCurrentTime;
    private bool mHasSetYAnimation, mHasDoneWait;

    public override void StartState()
    {
        base.StartState();
        mGameManager.StartPressCenterJoyconKey();
        mGameManager.mCursor.Hide();
        Write("SwitchCenterCursorText", mGameManager.mIsProController ? "Center Cursor Pro Controller" : "Center Cursor");
        mSpriteCenter = FindActive<HudSprite>("SwitchCenterCursorAnimation");
        mSpriteButtonY = FindActive<HudSprite>("SwitchPressY");
        mSpriteButtonY?.positionOffset = new Vector2(175, 225);
        ResetAnimation();
    }

    /// <summary>However the screen ends, the pointer is back.</summary>
    public override void FinishState()
    {
        base.FinishState();
        mGameManager.mCursor.Show();
    }

    public override void UpdateState()
    {
        // With a sprite missing nothing plays, but the press is still noticed.
        if (mSpriteCenter != null && mSpriteButtonY != null)
            Animate(mSpriteCenter.GetSprite(), mSpriteButtonY);
        if (mGameManager.mHasPressedCenterJoyconKey ||
            mGameManager.GetInputDeviceMode() is InputDeviceMode.HandheldOnlyTouch or InputDeviceMode.Handheld)
            End();
    }

    private void ResetAnimation()
    {
        mHasSetYAnimation = mHasDoneWait = false;
        // Played and paused at once, so that frame 0 stands still until the wait is over.
        mSpriteCenter?.GetSprite().PlayFrom("CenterJoyCon", 0, isReversed: false);
        mSpriteCenter?.GetSprite().PauseAnim();
        mSpriteButtonY?.GetSprite().Disable();
        mCurrentTime = SecondsBeforeAiming;
    }

    /// <summary>
    /// One branch per update: 0.5 seconds of stillness, then aiming until frame 4, then the button
    /// for 1.8 seconds, then again from the start.
    /// </summary>
    private void Animate(GraphicsSprite aiming, HudSprite button)
    {
        if (!mHasDoneWait)
        {
            mHasDoneWait = (mCurrentTime -= Time.Delta) <= 0;
            if (mHasDoneWait)
                aiming.ResumeAnim();
        }
        else if (!mHasSetYAnimation && aiming.GetCurrentFrame() > LastAimingFrame)
        {
            mHasSetYAnimation = true;
            button.GetSprite().Enable();
            mCurrentTime = SecondsOfButton;
        }
        else if (mHasSetYAnimation && (mCurrentTime -= Time.Delta) <= 0)
        {
            ResetAnimation();
        }
        // The sine runs from -1 to 1, so the size swings between 190 and 200.
        if (mHasSetYAnimation)
            button.SetSpriteSize(new Vector2(190 + 5 * ((float)Math.Sin(5 * Time.SinceStart) + 1)));
    }

    private void End()
    {
        mGameManager.MinusOneYMessage();
        Graphics.CancelSetCenterJoystick();
        mGameManager.SetHasDoneCenterCursorFirstTime();
        mGameManager.mCursor.Show();
        // Only an unstacked screen in the level Init goes on to load a level.
        if (IsStacked() || mGameManager.mCurrentLevelName != "Init")
        {
            Return();
            return;
        }
        var hasLanguage = DataSaveManager.GetInstance().GetHasLanguage();
        if (!hasLanguage)
            TextModule.GetInstance().SetSelectedLanguage(TextModule.GetInstance().GetSelectedLanguage());
        mGameManager.LoadLevel(hasLanguage ? "Menu" : "InitLanguage", LevelMode.REGULAR, 0);
    }
}
