using NightShift.Engine;
using NightShift.Proofs;
using static NightShift.Game.Tests.FuraxRoom;

namespace NightShift.Game.Tests;

public sealed class MisplacedCreatureTests
{
    [Theory]
    [InlineData("Furax")]
    [InlineData("BlackFurax")]
    [InlineData("Ultor")]
    [InlineData("Sagitta")]
    [InlineData("Bestiola")]
    [InlineData("Fulgidus")]
    [InlineData("Orbis")]
    public void On_a_wall_it_stands_still(string kind)
    {
        using var game = new ShippedGame();
        Resources.Supply("scenes/Walled.xml", $"<scene><object template='Roots/Level'/><tilemap>\n{Hall}\n</tilemap>" +
            Intern("3,4") + Creature(kind, "Lost", "0,4") + "</scene>");
        var stage = new Stage(new Rehearsal(1, 1280));
        stage.Open("Walled");
        stage.Play.Play(6);
        Assert.EndsWith("'Lost': the creature stands on a wall", Assert.Single(game.TakeFaults()));
        var lost = World.FindAll<LogicCreature>().Single();
        Assert.Equal(0, lost.GetCurrentTile()!.mPosX);
        Assert.False(Stage.Intern.IsDead());
    }
}
