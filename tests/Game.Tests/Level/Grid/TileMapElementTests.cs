using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class TileMapElementTests : GridFixture
{
    [Fact]
    public void Text_becomes_a_grid_with_the_first_line_on_top()
    {
        Draw("  ###", "###.#", "#~.");

        Assert.Equal((5, 3), (Map.tileMapSizeX, Map.tileMapSizeY));
        Assert.Equal(WaterTileOptions.CanBeFlooded, TileAt(1, 0).mWaterTileOptions);
        Assert.Equal(ETileInformation.WALKABLE, TileAt(3, 1).mTileInformation);
        Assert.Equal(new Vector2(1.5f * Size, 0.5f * Size), CenterOf(1, 0));
    }

    [Fact]
    public void Signs_can_bring_objects_and_objects_can_name_their_tile()
    {
        Game.Add("templates/Lamp.xml", "<object/>");
        Game.Add("legends/lit.xml", """<legend><tile sign="."/><tile sign="L" template="Lamp"/></legend>""");
        Game.Add("scenes/Lit.xml", """
            <scene>
              <object name="Chair" tile="0,1"/>
              <tilemap legend="lit">
                ..
                .L
              </tilemap>
            </scene>
            """);
        Scenes.Load("Lit");
        GameLoop.RunFrame(TestGame.Frame);

        Assert.Equal(new Vector3(1.5f * Size, 0.5f * Size, 0), World.Find("Lamp")!.Transform.Position);
        Assert.Equal(new Vector3(0.5f * Size, 1.5f * Size, 0), World.Find("Chair")!.Transform.Position);
    }

    [Theory]
    [InlineData("<tilemap>\n..\n.!\n</tilemap>", "scenes/Bad.xml(4): the legend has no sign '!'")]
    [InlineData("<tilemap legend=\"none\">.</tilemap>", "scenes/Bad.xml(2): there is no legend 'none'")]
    [InlineData("<tilemap>.</tilemap><object tile=\"0,7\"/>", "scenes/Bad.xml(2): the tile 0,7 is off the grid of 1 by 1")]
    [InlineData("<tilemap>.</tilemap><object tile=\"here\"/>", "scenes/Bad.xml(2): 'here' is no tile: write column,row")]
    [InlineData("<object tile=\"0,0\"/>", "scenes/Bad.xml(2): the scene has no tilemap")]
    public void A_mistake_is_one_line_that_says_where(string content, string problem)
    {
        Game.Add("scenes/Bad.xml", $"<scene>\n{content}</scene>");
        Scenes.Load("Bad");
        GameLoop.RunFrame(TestGame.Frame);
        Assert.Equal([problem], ContentProblems.All);
    }
}
