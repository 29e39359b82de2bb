/*
 * Plays levels whose objects lack a sprite or other parts, and checks that the game names the gap
 * in its log and keeps running. xUnit builds the class anew for a test case, so mGame and its log
 * start fresh and Dispose ends them. A test adds its level text, plays it, then reads mGame.Lines
 * or waits for a state.
 */
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A template that lacks a part is named, and play goes on.</summary>
public sealed class MissingPartTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    [Fact]
    public void The_message_names_the_template_that_lacks_the_part()
    {
        mGame.Add("templates/Bare.xml", "\n<object><LogicPincho/></object>");
        mGame.AddLevel("Level", """<tilemap>...</tilemap><object template="Bare" name="Trap" tile="1,0"/>""");
        TestGame.Play("Level");
        Assert.Contains("templates/Bare.xml(2): there is no GraphicsSprite at 'GraphicsParent/GraphicsScaler/Sprite'", mGame.Lines);
    }

    [Fact]
    public void Who_waits_for_an_animation_of_a_missing_sprite_does_not_wait_for_ever()
    {
        mGame.AddLevel("Level", """<tilemap>...</tilemap><object name="Trap" tile="1,0"><LogicPincho/></object>""");
        TestGame.Play("Level");
        var spikes = World.FindAll<LogicPincho>()[0];
        // The state is set with no sprite to play its animation, so the wait below ends only if
        // IsBroken comes true without one.
        spikes.SetNewState(new StatePair(LogicPincho.LogicPinchoState.Crash));
        TestGame.RunUntil(spikes.IsBroken);
    }

    [Theory]
    [InlineData(nameof(LogicBabas))]
    [InlineData(nameof(LogicHojas))]
    [InlineData(nameof(LogicGroundCrash))]
    [InlineData(nameof(LogicGoalMarker))]
    [InlineData(nameof(HudChapterTitle))]
    [InlineData(nameof(HudSpriteCombobox))]
    [InlineData(nameof(HudSpriteResizableXTextBox))]
    [InlineData(nameof(HudVavoveOutOfScreen))]
    [InlineData(nameof(HudText))]
    public void An_object_without_any_of_its_parts_lives_through_a_level(string logic)
    {
        mGame.AddLevel("Level", $"""<tilemap>...</tilemap><object name="Bare" tile="1,0"><{logic}/></object>""");
        mGame.AddLevel("Next");
        TestGame.Play("Level");
        TestGame.RunSeconds(1);
        // Leaving for a second level takes the bare object through the end of its own level too.
        TestGame.Play("Next");
        Assert.Contains(mGame.Lines, line => line.StartsWith("scenes/Level.xml(1): ") && line.Contains("there is no "));
    }
}
