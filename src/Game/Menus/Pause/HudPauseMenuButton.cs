namespace NightShift.Game;

/// <summary>Leaves the level for the main menu.</summary>
public class HudPauseMenuButton : HudSpriteButton
{
    public override void Initialize()
    {
        manipulateButtonName = false;
        base.Initialize();
    }

    public override void DoButtonAction() =>
        mGameManager.LoadLevel("Menu", LevelMode.REGULAR, mGameManager.LoadLevelFadeOutTimeFromMenu);
}
