using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A level that the menus and the saved game know nothing of.</summary>
public class LevelRowCheck : SceneCheck<ManagerController>
{
    protected override string WrongObjects => "";

    protected override string? FindMistake(ManagerController root) =>
        LoadedScene.IsStoryLevel && !GameDataLoaderModule.GetInstance().GetLevelInfoData().ContainsKey(Scenes.ActiveName)
            ? "the level has no row in XML/levelinfo.xml"
            : null;
}
