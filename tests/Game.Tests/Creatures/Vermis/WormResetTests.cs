using NightShift.Engine;
using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

/// <summary>What a reset does to a worm, and what outlives it.</summary>
public sealed class WormResetTests
{
    [Theory]
    [InlineData("rooms/WormTurns", "")]
    [InlineData("rooms/Worm", "press Door")]
    [InlineData("rooms/WormLove", "hold Pulsar; until Romeo is in love; release; press Door")]
    [InlineData("rooms/WormEnds", "press Thrower")]
    [InlineData("rooms/WormEnds", "press Lock; press Pen")]
    public void Fifty_resets_at_random_moments_give_the_same_room(string scene, string deeds)
    {
        using var room = RoomStage.Play(scene);
        var chance = new Random(5);
        for (var i = 0; i < 50; i++)
        {
            room.Do(deeds);
            if (i % 5 == 4)
                World.FindFirst<LogicVermis>()?.GetTail(1).StartKillByMultiExplosion();
            room.Wait(chance.NextSingle() * 5);
            room.AssertResetRestoresAll(i % 4 == 3 ? EGameAction.ResetLevelToInitialPosition : EGameAction.ResetLevelFromPause);
            var worms = World.FindAll<LogicVermis>(includeInactive: true);
            Assert.All(worms.SelectMany(WormRoom.Pieces), static piece => Assert.True(piece.IsShown()));
        }
    }

    [Fact]
    public void A_saved_worm_comes_back_as_it_lay_until_the_level_starts_from_its_beginning()
    {
        using var room = RoomStage.Build(Ring, Intern("4,3") + Worm("4,5", "Right Right Right"));
        var worm = room.Worm();
        List<Tile?> Tiles() => worm.Pieces().ConvertAll(static piece => piece.GetCurrentTile());
        worm.ForceTransform();
        room.Do("until Worm is at 7,3");
        worm.SaveVermis();
        var (saved, atReset) = (Tiles(), new List<Tile?>());
        room.Stage.WasReset += () => atReset = Tiles();
        room.Reset();
        Assert.Equal(saved, atReset);
        room.Do("expect Worm is angry");
        room.AssertResetRestoresAll(EGameAction.ResetLevelToInitialPosition);
        room.Do("expect Worm is calm");
    }

    [Fact]
    public void A_worm_that_ignores_resets_goes_on_as_it_was_until_the_level_starts_from_its_beginning()
    {
        using var room = RoomStage.Build(Ring, Intern("4,3") + Worm("4,1", "Left Left Left"));
        var worm = room.Worm();
        worm.SetIgnoreReset();
        room.Do("until Worm is at 1,5");
        var facings = new List<Orientation8>();
        room.Stage.WasReset += () => facings = worm.Pieces().ConvertAll(static piece => piece.GetOrientation8());
        room.Reset(EGameAction.ResetLevelFromPause);
        Assert.Equal([Orientation8.Right, Orientation8.Up, Orientation8.Up, Orientation8.Up], facings);
        room.Do("until Worm is at 7,5 within 4");
        room.AssertResetRestoresAll(EGameAction.ResetLevelToInitialPosition);
    }

    [Fact]
    public void A_couple_that_ignores_resets_lies_round_its_corner_as_before()
    {
        const string love = "mDefaultInLove='true' mPulsarEffectTime='0'";
        using var room = RoomStage.Build(Ring, Intern("4,3") + Worm("3,1", "Right Right", love) + Worm("7,4", "Down Right", love, "Other"));
        List<LogicVermis> couple = [room.Worm(), room.Get<LogicVermis>("Other")];
        List<string> Looks() => couple.SelectMany(static worm => worm.Pieces())
            .Select(static piece => $"{piece.Sprite().Owner.GetComponent<GraphicsSprite>()!.GetCurrentAnimation()} at {piece.GetPosition()}").ToList();
        room.Until(() => couple.TrueForAll(static worm => worm.IsDoingFusion()), "they have met");
        room.Wait(2);
        couple.ForEach(static worm => worm.SetIgnoreReset());
        var looks = Looks();
        Assert.Contains(looks, static look => look.StartsWith("RightToUp"));
        room.Reset();
        Assert.Equal(looks, Looks());
        room.Manager.SetGamePaused(true);
        room.Reset(EGameAction.ResetLevelFromPause);
        Assert.All(couple.SelectMany(static worm => worm.GetComponentsInChildren<GraphicsSprite>()), static sprite => Assert.False(sprite.IsPaused()));
    }

    [Fact]
    public void A_worm_that_an_event_or_a_script_wakes_brings_its_body()
    {
        using var room = RoomStage.Build(Ring, Intern("4,3") + Worm("4,5", "Right Right", "OnlyActivateIfGameEvent='ALARM'")
            + Worm("4,1", "Left Left", "mStartsDeactivated='true'", "Other"));
        var other = room.Get<LogicVermis>("Other");
        room.Do("expect Worm is gone and Other is gone for 1");
        room.Manager.SetGameEventHappened("ALARM");
        other.Enable();
        room.Do("until Worm is at 7,3 and Other is at 1,3");
        Assert.All(room.Worm().Pieces().Concat(other.Pieces()), static piece => Assert.True(piece.IsShown() && !piece.IsDead()));
    }
}
