namespace NightShift.Game.Tests;

/// <summary>Mistakes that the running game names in one line before it goes on.</summary>
public class LoggedMistakeTests
{
    [Theory]
    [InlineData("there is no template 'Triggers/Exti'",
        """<object template="Triggers/Exti" tile="5,3"><LogicTriggerLoadLevel LevelToLoad="Menu"/><object path="Above"/></object>""")]
    [InlineData("LogicTriggerLoadLevel has no field 'Level'",
        """<object template="Triggers/Exit" tile="5,3"><LogicTriggerLoadLevel Level="Menu"/></object>""")]
    [InlineData("'Sign': there is no animation 'Sing' in 'props/exit'",
        """<object name="Sign" active="false"><AtlasSprite Atlas="props/exit" Animation="Sing"/></object>""")]
    [InlineData("'Exit/Above/GraphicsScaler': there is no animation 'Bean' in 'props/exit'",
        """<object template="Triggers/Exit" tile="5,3"><object path="Above/GraphicsScaler"><AtlasSprite Animation="Bean"/></object></object>""")]
    [InlineData("'Sign': there is no animation 'Sing' in 'props/exit'",
        """<object name="Sign"><AtlasSprite Atlas="props/exit"/><GraphicsSprite playAnimOnStart="true" defaultAnimation="Sing"/></object>""")]
    [InlineData("'Furax': the creature stands on a wall", """<object template="Characters/Creatures/Furax" tile="0,2"/>""")]
    [InlineData("'Spore': it patrols, but has no mPatrolNodes", """<object template="Characters/Creatures/Spore" tile="5,3"/>""")]
    [InlineData("'Terminal': the colour RED has nothing to work",
        """<object template="Devices/Terminal" tile="5,3"><LogicTerminal mConnectableColor="RED"/></object>""")]
    public void It_is_one_line_with_its_place(string mistake, string objects)
    {
        using var game = new ShippedGame();
        LoadedScene.Small(objects).Play.Play(1);
        Assert.Equal($"scenes/Small.xml(1): {mistake}", Assert.Single(game.TakeFaults()));
    }
}
