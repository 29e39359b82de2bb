using System.Numerics;
using static NightShift.Game.Tests.Gasworks;

namespace NightShift.Game.Tests;

public sealed class DeathFlameTests : IDisposable
{
    private readonly RoomStage mRoom = Build(
        "#~~~~#", Thrower("0,3", flames: 2) + "<object template='Characters/Fire' name='Fire' tile='2,3'/>");

    private LogicFire Victim => mRoom.Get<LogicFire>("Fire");

    private static int Lit => LogicFlame.sFlamePool!.GetAllObjects().Count(static flame => flame.IsEnabled());

    public void Dispose() => mRoom.Dispose();

    [Fact]
    public void The_victims_flame_goes_and_leaves_that_of_the_tile()
    {
        mRoom.Signal("Thrower", true);
        mRoom.Until(() => Lit == 3, "a flame of its own", 1);
        var (own, ofTile) = (Assert.Single(LogicFlame.sFlamePool!.GetAllObjects(), IsDeathFlame), mRoom.Flame(2, 3));
        own.Disable();
        Assert.Same(ofTile, mRoom.Flame(2, 3));

        static bool IsDeathFlame(LogicComponent flame) =>
            flame.IsEnabled() && !LogicFlame.sFlameInstances.ContainsValue((LogicFlame)flame);
    }

    [Theory]
    [InlineData(0, false, 0.8f)]
    [InlineData(0.5f, false, 1.3f)]
    [InlineData(0, true, 0.2f)]
    public void The_victim_hears_of_the_end_also_when_water_brings_it(float delay, bool isDoused, float seconds)
    {
        var victim = mRoom.Get<LogicFlameThrower>("Thrower").Owner.FindChild("Outlet")!.AddComponent<Witness>();
        victim.Initialize();
        LogicFlame.CreateDieFlame(Victim, victim, Vector3.Zero, 0, 1, delay, Vector3.Zero);
        mRoom.Wait(seconds - 0.1f);
        Assert.Equal((1, 0), (victim.Starts, victim.Ends));
        mRoom.Tile(1, 3).SetHaveWaterTongue(isDoused);
        mRoom.Wait(0.2f);
        Assert.InRange(victim.Ends, 1, isDoused ? 1 : 10);
        mRoom.Until(static () => Lit == 0, "it has gone out", 1);
    }

    [Fact]
    public void A_scorch_flame_harms_nobody_and_goes_by_itself()
    {
        LogicFlame.CreateAraneaChamuscadaFlame(mRoom.PlaceOf(2, 3), 0.5f, Orientation8.Left);
        Assert.Equal(1, Lit);
        mRoom.Until(static () => Lit == 0, "it has gone out", 0.6f);
        Assert.False(Victim.IsInsideFlame() || Victim.IsDead());
    }

    private sealed class Witness : LogicInGame
    {
        public int Starts, Ends;

        public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => Starts++;

        public override void KillByFlameEnd(LogicFlame aFlame, LogicInGame? aKiller, Orientation8 aOrientation) => Ends++;
    }
}
