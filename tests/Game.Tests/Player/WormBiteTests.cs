using NightShift.Engine;

namespace NightShift.Game.Tests;

public class WormBiteTests
{
    private sealed class Worm : LogicInGame
    {
        public bool IsOnGround;

        public override bool HasToSetDieGroundPosition() => IsOnGround;
    }

    [Fact]
    public void The_intern_dwindles_only_once_the_worm_is_on_the_ground()
    {
        using var game = new TestGame();
        game.PlayOnEmptyFloor();
        TestGame.Manager.mResetLevelBlocked = true;
        var intern = TestGame.Manager.mVavove!;
        var worm = new SceneObject("Worm").AddComponent<Worm>();
        worm.mType = InGameType.Vermis;
        worm.InitialOrientation = Orientation8.Down;
        worm.Initialize();

        intern.KillByBabasStart(null!, worm);
        var size = intern.mSprite.GetSize();
        TestGame.RunSeconds(1);
        Assert.Equal(size, intern.mSprite.GetSize());
        Assert.True(intern.mSprite.IsEnabled());

        worm.IsOnGround = true;
        TestGame.RunSeconds(1);
        Assert.True(intern.mSprite.GetSize().Y < size.Y);
        Assert.False(intern.mSprite.IsEnabled());
    }
}
