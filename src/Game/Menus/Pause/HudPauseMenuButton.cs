namespace NightShift.Game;

/// <summary>Leaves the level for the main menu.</summary>
public class HudPauseMenuButton : HudButtonWithOwnCaption
{
    public override void DoButtonAction() =>
        mGameManager.LoadLevel("Menu", LevelMode.REGULAR, mGameManager.LoadLevelFadeOutTimeFromMenu);
}
