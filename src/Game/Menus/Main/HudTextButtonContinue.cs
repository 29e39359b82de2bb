namespace NightShift.Game;

/// <summary>Loads the level played last.</summary>
public class HudTextButtonContinue : HudActingTextButton
{
    protected override bool HasSound => true;

    protected override void Act() => mGameManager.LoadLevel(
        mGameManager.GetLastLevelPlayed(), LevelMode.REGULAR, mGameManager.LoadLevelFadeOutTimeFromMenu);
}
