using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The second level: spikes on every short way.</summary>
public sealed class SpikesTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Play("rooms/Detour");

    private LogicPincho FirstSpikes => World.FindAll<LogicPincho>().Find(spikes => spikes.GetCurrentTile() == mRoom.Tile(10, 8))!;

    public void Dispose() => mRoom.Dispose();

    [Fact]
    public void The_short_way_ends_on_them_and_all_begins_anew()
    {
        for (var life = 0; life < 3; life++)
        {
            Assert.Equal(SpecialTileOptions.Spikes, mRoom.Tile(10, 8).GetSpecialTileOptions());
            mRoom.Do("look at 12,8; tap 12,8; until he dies");
            mRoom.Until(FirstSpikes.IsBroken, "they have done their work");
            Assert.True(mRoom.Shows("ClonDie"));
            mRoom.Do("until the level restarts; expect he is at 4,8");
            Assert.False(FirstSpikes.IsBroken());
        }
    }

    [Fact]
    public void Who_is_led_round_lives_and_comes_back_to_the_checkpoint() => mRoom.Do("""
        walk 4,10; walk 4,12; look at 13,12; walk 13,12; walk 13,8
        look at 24,8; tap 24,8; until he dies
        until the level restarts; expect he is at 13,8
        """);

    [Fact]
    public void Broken_ones_can_be_walked_on_until_the_next_reset()
    {
        FirstSpikes.ForceCrash();
        Assert.True(FirstSpikes.IsBroken());
        mRoom.Do("look at 11,8; walk 11,8");
        mRoom.AssertResetRestoresAll();
    }
}
