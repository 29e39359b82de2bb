namespace NightShift.Game;

/// <summary>Opens another screen.</summary>
public class HudTextButtonOpenScreen : HudActingTextButton
{
    public GameState NewState;

    /// <summary>For a screen that would close at once at a desk.</summary>
    public bool AsOnTelevision;

    protected override bool HasSound => true;

    protected override void Act()
    {
        if (AsOnTelevision)
            mGameManager.SetInputDeviceMode(InputDeviceMode.TVBothJoycon, false);
        mGameManager.SetGameState(NewState);
    }
}
