namespace NightShift.Game;

/// <summary>A text of the catalogue that lights up and takes the focus, but leads nowhere.</summary>
public class HudDMASettings : HudActingTextButton
{
    protected override void Act() { }
}
