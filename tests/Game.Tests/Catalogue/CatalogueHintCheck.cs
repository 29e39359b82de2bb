namespace NightShift.Game.Tests;

/// <summary>A level's hint is no entry of the catalogue.</summary>
public class CatalogueHintCheck : SceneCheck<ManagerController>
{
    protected override string WrongObjects =>
        """<object name="Second" active="false"><ManagerController mLevelDMAHintsIds="VERMIS_NOTHING"/></object>""";

    protected override string? FindMistake(ManagerController root) =>
        root.mLevelDMAHintsIds.FirstOrDefault(static id => !Staff.Catalogue.Main.Elements.ContainsKey(id)) is { } hint
            ? $"the catalogue has no entry '{hint}' for a hint"
            : null;
}
