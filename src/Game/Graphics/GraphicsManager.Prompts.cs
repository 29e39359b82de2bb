namespace NightShift.Game;

// Requests for the help screens about controllers; the screens take them back when they are done.
public partial class GraphicsManager
{
    private const int FramesOfRequest = 3;

    public bool mHasToSetCenterJoystick;
    public bool mHasToShowRemoveJoycons;

    /// <summary>Frames within which the screen that was asked for is to come up.</summary>
    public int mFrames;

    public void ForceSetCenterJoystick() => Request(GameState.SwitchCenterCursor, ref mHasToSetCenterJoystick);

    public void ForceSetRemoveJoyCons() => Request(GameState.SwitchRemoveJoycons, ref mHasToShowRemoveJoycons);

    public void CancelSetCenterJoystick() => mHasToSetCenterJoystick = false;

    public void CancelSetRemoveJoyCons() => mHasToShowRemoveJoycons = false;

    public void SetFramesToZero() => mFrames = 0;

    public bool HasToShowCenterCursor() => mHasToSetCenterJoystick;

    public bool IsSwitchState() => mGameManager.IsSwitchState();

    /// <summary>Clears the way for a help screen: a large film of the catalogue goes small, another help screen ends.</summary>
    public void EndStuffIfNeeded()
    {
        const string name = "HudVideoPlayerDMA";
        var hud = HudManager.GetInstance();
        if (hud.IsHudElementActive(name) && hud.GetHudElement<HudVideoPlayerDMA>(name) is { } film && film.IsFullScreen())
        {
            film.ForceDoClick();
            film.UpdateComponent();
        }
        ForceEndSwitchState();
    }

    public void ForceEndSwitchState()
    {
        if (IsSwitchState())
            mGameManager.mGameStateModule.LeaveSwitchState();
    }

    private void Request(GameState screen, ref bool rIsRequested)
    {
        if (mGameManager.GetCurrentGameState() == screen)
            return;
        rIsRequested = true;
        mFrames = FramesOfRequest;
    }
}
