namespace NightShift.Game.Tests;

/// <summary>A creature that notes when the infrared view goes on and off.</summary>
public class InfraredWatcher : LogicInGame
{
    public string Seen = "";

    public override void OnInfraredEnabled()
    {
        base.OnInfraredEnabled();
        Seen += "+";
    }

    public override void OnInfraredDisabled()
    {
        base.OnInfraredDisabled();
        Seen += "-";
    }
}
