namespace NightShift.Game.Tests;

/// <summary>An element that no level's HUD has.</summary>
public class ScriptHudTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """ActivateHudElement("HudNothing")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "ActivateHudElement" or "DeactivateHudElement" or "HUD_ClickElement" or "HudTempDisableElement" or "HudEndTempDisableElement" &&
        call.Text(0) is { } element && !Levels.HudElements.Contains(element);
}
