using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class WaterEffectTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Play("rooms/Flood");

    public WaterEffectTests() => mRoom.Do("until he has control");

    public void Dispose() => mRoom.Dispose();

    [Fact]
    public void A_puddle_dries_up_and_its_tile_stays_dry_when_it_is_used_elsewhere()
    {
        var puddle = LogicCharco.CreateNewCharco(mRoom.Tile(2, 3))!;
        puddle.StartCharco();
        mRoom.Wait(19);
        Assert.True(LogicCharco.CharcoInTile(mRoom.Tile(2, 3)));
        mRoom.Until(() => !puddle.IsEnabled(), "it has dried", 22);
        Assert.Same(puddle, LogicCharco.CreateNewCharco(mRoom.Tile(8, 3)));
        Assert.False(LogicCharco.CharcoInTile(mRoom.Tile(2, 3)));
    }

    [Fact]
    public void A_flood_takes_puddles_away_and_puts_rings_round_him_until_it_goes()
    {
        LogicCharco.CreateNewCharco(mRoom.Tile(2, 3))!.StartCharco();
        var gate = mRoom.Get<LogicSeaGate>("Gate");
        gate.ForceOpen();
        mRoom.Do("until 2,3 is flooded; walk 5,2");
        Assert.False(LogicCharco.CharcoInTile(mRoom.Tile(2, 3)));
        var rings = Assert.Single(LogicWaterBubble.sWaterBubbleInstances).GetComponentInChildren<AtlasSprite>()!;
        Assert.Equal(mRoom.Intern.GetPosition().X, rings.Transform.Position.X, 0.1f);
        gate.ForceClose();
        mRoom.Wait(0.2f);
        Assert.Empty(LogicWaterBubble.sWaterBubbleInstances);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_deadly_splash_kills_when_it_ends_and_a_harmless_one_never_ends(bool isHarmless)
    {
        var victim = mRoom.Get<LogicInGame>("Duck");
        var splash = LogicWaterSplash.CreateWaterSplashDie(null, victim, isHarmless)!;
        mRoom.Wait(0.5f);
        Assert.True(victim.IsEnabled());
        mRoom.Wait(2);
        Assert.Equal((isHarmless, isHarmless), (victim.IsEnabled(), splash.IsEnabled()));
    }

    [Theory]
    [InlineData(Orientation8.Up, true, "OlaUp", 0, 90)]
    [InlineData(Orientation8.Right, true, "OlaRight", 80, 0)]
    [InlineData(Orientation8.Down, true, "OlaDown", 0, -20)]
    [InlineData(Orientation8.Left, false, "OlaOutLeft", -10, 0)]
    public void A_wave_looks_and_travels_the_way_it_faces(Orientation8 way, bool runsIn, string animation, float x, float y)
    {
        var start = mRoom.PlaceOf(9, 3);
        var wave = LogicWaterSplash.CreateNewWaterSplashOla(start, way, runsIn, 80)!;
        mRoom.Wait(0.1f);
        Assert.True(mRoom.Shows(animation));
        mRoom.Until(() => !wave.IsEnabled(), "it is over", 1);
        var expected = new Vector2(x, y);
        Assert.InRange(Vector2.Distance(expected, (wave.Transform.Position - start).ToVector2()), 0, 0.2f * expected.Length());
    }

    [Fact]
    public void The_pond_is_heard() => mRoom.Do("until FxPond sounds within 3");
}
