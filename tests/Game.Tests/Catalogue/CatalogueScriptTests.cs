namespace NightShift.Game.Tests;

/// <summary>A script announces what the catalogue does not have.</summary>
public class CatalogueScriptTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """RegisterHability("VERMIS_NOTHING")""";

    protected override bool IsWrong(ScriptCall call) => call.Name == "RegisterHability" && call.Text(0) is { } id &&
        DMAController.GetPageOfCreature(id) is null && Staff.Catalogue.Main.FindNamed(id) is null;
}
