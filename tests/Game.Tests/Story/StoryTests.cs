namespace NightShift.Game.Tests;

/// <summary>The table of levels, as it is shipped.</summary>
public sealed class StoryTests
{
    // The percentage and the scripts count on 18, 18 and 4: with other numbers the game is never completed.
    [Fact]
    public void Forty_levels_lead_one_to_the_next_and_each_has_its_title()
    {
        using var stage = new MenuStage();
        var table = GameDataLoaderModule.GetInstance().GetLevelInfoData();
        var story = new[] { 18, 18, 4 }
            .SelectMany(static (count, night) => Enumerable.Range(1, count).Select(level => GameManager.GetLevelName(6 + night, level, -1)))
            .ToArray();

        Assert.Equal(table.Keys, story);
        Assert.Equal(story.Skip(1).Append("Menu"), story.Select(level => table[level].mNextLevel));
        var texts = new TextModule();
        Assert.All(story, level =>
        {
            texts.LoadTextPack(level, "textdata", TextPack.ETextPackType.LEVEL, true);
            Assert.NotNull(texts.GetText(level, "Title"));
        });
    }
}
