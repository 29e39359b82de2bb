using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Ends the program at once.</summary>
public class HudTextButtonQuit : HudActingTextButton
{
    protected override bool HasSound => true;

    protected override void Act() => App.Quit();
}
