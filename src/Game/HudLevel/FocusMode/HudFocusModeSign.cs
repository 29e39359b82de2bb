/*
 * Slides a sign between mMinOffset and mMaxOffset, in while it is wanted and out when it is not.
 * Each late update refreshes the cutscene sign, picks the drawing order, moves the sign and then
 * reports whether it shows. The refresh comes first because IsInTheWay asks the cutscene sign
 * whether it is active. Withdraw skips the slide: it hides the sign at once and starts the wait
 * again.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Tells who plays with two controllers at a television that they move the focus; for everybody else it stays hidden.
/// It also is what keeps the cutscene sign up to date.
/// </summary>
public class HudFocusModeSign : HudSprite
{
    private const string LevelWithoutWalking = "NivellPossibilitat3";

    /// <summary>It speaks for the pointer's mode instead.</summary>
    public bool IsOnSign;

    /// <summary>Frames for which it stays away once it had to go.</summary>
    public int mFrames = 30;

    private HudCutsceneSign? mCutsceneSign;
    /// <summary>
    /// The sign comes in only at 0. Slide refills the count in each frame in which the sign is not
    /// wanted, and the late update then takes one off, so with 30 the 30th wanted frame in a row is
    /// the first to move it.
    /// </summary>
    private int mFramesAfterDisabledToEnable;

    private bool IsShown => myRenderer is { Enabled: true };

    public override void Initialize()
    {
        base.Initialize();
        Order = GraphicsZ.HUD_2;
        Withdraw();
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        Withdraw();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCutsceneSign = World.FindFirst<HudCutsceneSign>();
    }

    public override void Disable()
    {
        base.Disable();
        mHudManager.SetFocusModeSignActive(false);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mCutsceneSign != null)
            mCutsceneSign.UpdateRenderer();
        Order = FindOrder();
        Slide();
        // Only a sign whose mode matches the cursor's reports, so two signs with opposite IsOnSign
        // do not overwrite each other's answer.
        if (IsOnSign == mGameManager.mCursor.GetCursorModeActive())
            mHudManager.SetFocusModeSignActive(IsShown);
        mFramesAfterDisabledToEnable = Math.Max(0, mFramesAfterDisabledToEnable - 1);
    }

    private void Withdraw()
    {
        SetRendererEnabled(false);
        mFramesAfterDisabledToEnable = mFrames;
        positionOffset.Y = mMinOffset;
    }

    private GraphicsZ FindOrder()
    {
        var game = mGameManager;
        // Outranks the game states below, whose cases are tried from top to bottom. IsShown is
        // still the result of the last frame, as Slide runs later.
        if ((IsShown && game.IsChromaVideo()) || game.mScreenFade.IsWhite())
            return GraphicsZ.HUD_2;
        return game.GetCurrentGameState() switch
        {
            GameState.SwitchControlHandheld or GameState.SwitchControlTV or GameState.SwitchControlProController =>
                GraphicsZ.MENU_LOADING_SIGN,
            GameState.SwitchCenterCursor or GameState.SwitchRemoveJoycons => GraphicsZ.MENU_10,
            _ when game.IsGamePausedAndInMenu() || game.IsMenuLevel() => GraphicsZ.MENU_13,
            _ => !game.HasFinishedLoadingLevel() && game.mScreenFade.IsActive() ? GraphicsZ.MENU_LOADING_SIGN : GraphicsZ.HUD_2,
        };
    }

    private void Slide()
    {
        var isWanted = mGameManager.GetInputDeviceMode() == InputDeviceMode.TVBothJoycon && PlayerMayAct() && !IsInTheWay();
        if (!isWanted)
            mFramesAfterDisabledToEnable = mFrames;
        var comesIn = isWanted && mFramesAfterDisabledToEnable == 0;
        var step = Time.Delta * mHideShowAppearSpeed * graphicDimensions.Y * 0.04f;
        positionOffset.Y = comesIn ? MathF.Min(positionOffset.Y + step, mMaxOffset) : MathF.Max(positionOffset.Y - step, mMinOffset);
        // Goes off only at the very bottom, so the slide out stays visible.
        SetRendererEnabled(positionOffset.Y > mMinOffset);
    }

    private bool PlayerMayAct() => mGameManager.CanControlConditions() || mGameManager.IsGamePausedAndInMenu()
        || (mGameManager.mVavove != null && mGameManager.mVavove.IsDead())
        || (mGameManager.mCurrentLevelName == LevelWithoutWalking && mGameManager.mCanControlMainPlayer);

    /// <summary>
    /// A video player that shows a chroma video does not count, nor does a cutscene sign that was
    /// not found.
    /// </summary>
    private bool IsInTheWay() => (mHudManager.IsHudElementDrawn("HudVideoPlayer") && !mGameManager.IsChromaVideo())
        || mHudManager.IsHudElementDrawn("HudCutsceneBackgroundImage") || mHudManager.IsHudElementDrawn("HudCantControl")
        || mGameManager.mScreenFade.IsActive() || mGameManager.mHudLoadingSign.IsActive()
        || (mCutsceneSign != null && mCutsceneSign.IsActive());
}
