using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class LogicBabasTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    private Victim Play(bool hasGoo = true)
    {
        static string Part(string name) => $"""
            <object name="{name}"><GraphicsTileSync/><object name="GraphicsScaler"><object name="Sprite">
              <AtlasSprite/><GraphicsSprite/></object></object></object>
            """;
        if (hasGoo)
        {
            mGame.Add("templates/GameElements/Babas.xml", $"""
                <object><LogicBabas DoesNotNeedPhysics="true" DoesNotNeedTables="true"/>
                {Part("GraphicsParent")}{Part("GraphicsParentFloor")}{Part("GraphicsParentCasco")}</object>
                """);
        }
        mGame.AddLevel("Level", """
            <tilemap>
            #####
            #...#
            #...#
            #####
            </tilemap>
            """ + LevelParts.Character("Victim", "2,1", "<Victim/>"));
        TestGame.Play("Level");
        return World.FindFirst<Victim>()!;
    }

    [Fact]
    public void A_victim_hears_of_its_death_when_it_is_struck_and_once_when_it_is_gone()
    {
        var victim = Play();
        var goo = LogicBabas.CreateDieBaba(null, victim, Vector3.UnitX, 100, 1, aDelay: 0.5f)!;
        Assert.Equal(["start"], victim.Told);
        TestGame.RunSeconds(0.4f);
        Assert.Equal(["start"], victim.Told);

        FinishSplash(goo);
        Assert.Equal(["start", "end Right"], victim.Told);
        Assert.True(victim.GetPosition().X > victim.GetInitialPosition().X);

        TestGame.RunSeconds(goo.mTimeToDisappear + 2);
        Assert.False(goo.IsEnabled());
        Assert.Same(goo, LogicBabas.CreateNewBaba(Vector3.Zero with { X = 300, Y = 300 }));
        Assert.Equal(2, victim.Told.Count);
    }

    [Fact]
    public void Without_goo_the_victim_dies_all_the_same()
    {
        var victim = Play(hasGoo: false);
        Assert.Null(LogicBabas.CreateDieBaba(null, victim));
        Assert.True(victim.IsDead());
    }

    [Theory]
    [InlineData(Orientation8.Up)]
    [InlineData(Orientation8.Right)]
    [InlineData(Orientation8.Down)]
    [InlineData(Orientation8.Left)]
    public void A_shot_from_any_side_hits_the_body_and_not_the_floor_beside_it(Orientation8 flight)
    {
        var feet = Play().GetPosition();
        var shot = LogicBabas.CreateShootBaba(World.FindFirst<Victim>()!, 1, 0, flight, true)!;
        var sprite = shot.Owner.FindChild("GraphicsParent/GraphicsScaler/Sprite")!.GetComponent<GraphicsSprite>()!;
        var splash = Vector3.Transform(sprite.GetOffset(), sprite.Transform.World);
        Assert.Equal(feet.X, splash.X, 1f);
        Assert.InRange(splash.Y - feet.Y, 30, 80);
    }

    /// <summary>It is as near as the floor below it, and on the lowest row there may be none.</summary>
    [Theory]
    [InlineData(GraphicsZ.PERSONAJES)]
    [InlineData(GraphicsZ.EFECTOS_INTERIOR_0)]
    public void Goo_comes_nearer_in_step_with_its_size(GraphicsZ layer)
    {
        var place = Play().GetPosition();
        Assert.Equal(DepthOf(1) - DepthOf(2), DepthOf(2) - DepthOf(3), 1);

        float DepthOf(float size)
        {
            var goo = LogicBabas.CreateNewBaba(place)!;
            goo.SetBigBabas(size, 0, layer);
            return goo.Owner.FindChild("GraphicsParent/GraphicsScaler")!.Transform.Position.Z;
        }
    }

    /// <summary>The test has no pictures, so it says itself when they have been shown.</summary>
    private static void FinishSplash(LogicBabas goo)
    {
        TestGame.RunSeconds(0.2f);
        goo.Owner.FindChild("GraphicsParent/GraphicsScaler/Sprite")!.GetComponent<GraphicsSprite>()!.animationDone = true;
        TestGame.Run(2);
    }

    public class Victim : LogicInGame
    {
        public readonly List<string> Told = [];

        public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) => Told.Add("start");

        public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation) =>
            Told.Add($"end {aOrientation}");
    }
}
