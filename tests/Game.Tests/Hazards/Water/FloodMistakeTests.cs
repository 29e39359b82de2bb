using NightShift.Engine;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class FloodMistakeTests
{
    [Theory]
    [InlineData("3,2", -1, "Gate", "the tile before the sea gate cannot flood")]
    [InlineData("1,2", 1, "Level", "mWaterInstancesNumber is 1, but 2 tiles can flood")]
    public void It_is_said_once_with_file_and_object_and_the_level_goes_on(string gate, int pool, string name, string words)
    {
        using var game = new ShippedGame();
        Resources.Supply("scenes/Wrong.xml", $"""
            <scene>
              <object template="Roots/Level" name="Level"><ManagerController mWaterInstancesNumber="{pool}"/></object>
              <tilemap>
                #####
                #~~.#
                #####
              </tilemap>
              {Intern("2,1")}{Gate(gate, isOpen: true)}
            </scene>
            """);
        new LoadedScene("Wrong").Play.Play(3);
        var line = Assert.Single(game.TakeFaults());
        Assert.Contains("scenes/Wrong.xml", line);
        Assert.Contains(name, line);
        Assert.Contains(words, line);
    }
}
