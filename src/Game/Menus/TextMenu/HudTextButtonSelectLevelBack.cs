namespace NightShift.Game;

/// <summary>Closes the screen on top.</summary>
public class HudTextButtonSelectLevelBack : HudActingTextButton
{
    protected override bool HasSound => true;

    protected override bool TakesFocus => false;

    protected override void Act() => mGameManager.UnstackGameState();
}
