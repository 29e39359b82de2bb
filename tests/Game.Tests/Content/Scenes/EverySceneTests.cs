using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>No scene has a mistake that the game logs or a <see cref="SceneCheck"/> finds.</summary>
public sealed class EverySceneTests : IDisposable
{
    private readonly ShippedGame mGame = new();

    public static TheoryData<string> SceneNames => [.. LoadedScene.Names];

    private static GameManager Manager => GameManager.GetInstance();

    public void Dispose() => mGame.Dispose();

    [Theory]
    [MemberData(nameof(SceneNames))]
    public void A_scene_loads_plays_resets_and_ends(string name)
    {
        var scene = new LoadedScene(name);
        Mistakes.AssertNone(mGame.TakeFaults());
        Mistakes.AssertNone(SceneCheck.RunAll(scene));

        scene.Play.Play(5);
        if (LoadedScene.Root is null)
            Assert.True(name.Contains('/'), $"scenes/{name}.xml: only a room may do without a root");
        else
            ResetAndEnd(scene.Play);
        Mistakes.AssertNone(mGame.TakeFaults());
    }

    [Fact]
    public void The_level_table_leads_to_its_own_rows_or_to_scenes()
    {
        var loader = GameDataLoaderModule.GetInstance();
        loader.LoadData();
        var rows = loader.GetLevelInfoData();
        Mistakes.AssertNone(
            from row in rows
            from next in new[] { row.Value.mNextLevel, row.Value.mNextLevelAlternative }
            where next.Length > 0 && !rows.ContainsKey(next) && !Scenes.Exists(next)
            select $"XML/levelinfo.xml: '{row.Key}': there is no level '{next}' to lead to");
    }

    private static void ResetAndEnd(Rehearsal play)
    {
        WaitForPicture(play);
        if (LoadedScene.IsPlayable)
        {
            Manager.DoGameAction(EGameAction.ResetLevelToInitialPosition);
            play.WaitUntil(static () => Manager.IsResetingLevel(), "the reset begins");
            WaitForPicture(play);
        }

        Resources.Supply("scenes/Nothing.xml", "<scene/>");
        Manager.LoadLevel("Nothing", LevelMode.REGULAR, 0);
        play.WaitUntil(static () => Scenes.ActiveName == "Nothing", "the scene ends");
    }

    private static void WaitForPicture(Rehearsal play) =>
        play.WaitUntil(static () => ManagerController.LevelIsLoaded && Manager.IsNotResetingOrLoadingNextLevel(), "the picture is there");
}
