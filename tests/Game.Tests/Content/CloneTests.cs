using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The clone plays the intern's part, in his own drawings.</summary>
public sealed class CloneTests : IDisposable
{
    private static readonly string[] sFacings = ["Up", "Down", "X", "UR", "DR"];

    private readonly ShippedGame mGame = new();

    public void Dispose() => mGame.Dispose();

    [Fact]
    public void He_has_a_look_for_whatever_the_intern_shows()
    {
        TestGame.Play("rooms/Clone");
        var clone = TestGame.Manager.mVavove!;
        var looks = SpriteAtlas.Load("characters/intern")!.Animations.Select(static look => look.Name)
            .Where(static name => !sFacings.Any(name.EndsWith)).ToList();
        Assert.Contains("Hide", looks);
        Assert.All(looks, look =>
        {
            clone.SetAnimation(look);
            Assert.False(clone.mSprite.animationDone, look);
        });
    }
}
