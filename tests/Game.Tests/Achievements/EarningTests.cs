using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What a death, a checkpoint and a creature do to an achievement.</summary>
public class EarningTests
{
    [Fact]
    public void A_death_takes_back_what_came_after_the_checkpoint_and_the_icons_close_up()
    {
        using var room = Review.Play();
        Review.Module.SetLogro("C");
        room.Do("walk Letter");
        Assert.Equal([140, 244], Heights("C", "B"));
        Review.Module.UnsetLogro("C");
        Assert.Equal([140], Heights("B"));

        room.Do("walk 8,2");
        Review.Module.SetLogro("A");
        room.Do("until not FxSetLogro sounds; tap FarTrap; until he dies; expect not FxSetLogro sounds for 4; until the level restarts");
        room.Do("expect achievement B is earned and HudLogroB is on the screen and the screen shows ItemBookUnlocked");
        room.Do($"expect not achievement A is earned and not HudLogroA is on the screen and not {Review.Room}_A has happened");
        Assert.Equal([140], Heights("B"));

        static IEnumerable<float> Heights(params string[] ids) =>
            ids.Select(static id => HudManager.GetInstance().GetHudElement($"HudLogro{id}")!.positionOffset.Y);
    }

    [Fact]
    public void A_medal_takes_no_touch()
    {
        using var room = Review.Play();
        room.Do("walk Letter; until HudLogroB is on the screen; refused press HudLogroB; expect not HudPauseButtonContinue is on the screen for 0.5");
    }

    [Fact]
    public void Medals_hang_from_the_pause_button_or_without_it_from_the_edge()
    {
        using var room = Review.Play();
        room.Do("walk Letter; wait 1");
        Assert.InRange(RoomAbove(), 80, 100);
        room.HoldPad(GamepadButton.ActionUp, 0.1f);
        Assert.InRange(RoomAbove(), -5, 5);

        float RoomAbove() => Screen.Height - Camera.Main!.WorldToScreen(room.Get<HudLogroSprite>("HudLogroB").GetRenderer()!.Bounds.Max).Y;
    }

    [Fact]
    public void A_letter_that_the_list_of_achievements_lacks_is_there_all_the_same()
    {
        using var room = RoomStage.Play(Review.Room, static () => Review.Supply(Review.Entry("A", ELogroIcon.Special)));
        room.ExpectFault("has no achievement 'B'");
        room.Do($"walk Letter; expect {Review.Room}_B has happened");
    }

    [Fact]
    public void A_death_while_the_letter_grows_puts_everything_back()
    {
        using var room = Review.Play();
        room.Do("tap Letter; until achievement B is earned; wait 0.2");
        room.AssertResetRestoresAll();
        room.Do("until Letter shows Libro; expect not achievement B is earned and not HudLogroB is on the screen");
    }

    [Fact]
    public void From_the_very_start_the_checkpoint_no_longer_keeps_the_letter()
    {
        using var room = Review.Play();
        room.Do("walk Letter; walk 8,2");
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        room.Do("until Letter shows Libro; expect not achievement B is earned; walk Letter");
        Review.Module.SetLogro("A");
        room.Reset();
        room.Do("expect not achievement B is earned and not achievement A is earned");
    }

    [Fact]
    public void What_was_secured_before_a_fresh_start_is_pending_again()
    {
        using var room = Review.Play();
        Review.Module.SetLogro("A");
        room.Do("walk 8,2");
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        Review.Module.SetLogro("A");
        room.Reset();
        room.Do("expect not achievement A is earned");
    }

    [Fact]
    public void A_creature_only_makes_the_letter_flicker()
    {
        using var room = RoomStage.Build(LoadedScene.SmallGrid, """
            <object template="Characters/Vavove" name="Vavove" tile="1,1"/>
            <object template="Items/Item" name="Letter" tile="5,3"><LogicItem mItemType="Survivor"/></object>
            <object template="Utils/Node" name="Post" tile="5,3"/>
            <object template="Characters/Creatures/Spore" tile="5,3"><LogicSpore mPatrolNodes="Post"/></object>
            """);
        var letter = room.Get<LogicItem>("Letter");
        var picture = letter.GetComponentInChildren<AtlasSprite>()!;
        room.Until(() => picture.SharedMaterial!.Color.A < 0.5f, "it dims", 2);
        room.Until(() => picture.SharedMaterial!.Color.A > 0.5f, "it comes back", 2);
        Assert.Equal("Libro", picture.CurrentName);
        Assert.False(letter.HasGotItem());
    }

    [Fact]
    public void Zones_count_after_a_second_and_only_while_all_are_filled()
    {
        using var room = Review.Play(Review.Zones);
        room.Do("until RightZone shows On; expect not achievement A is earned for 0.8; until achievement A is earned within 0.4");
        room.Do("expect FxSetLogro sounds");
        Allocations.AssertNone(AlienZoneModule.GetInstance().Update);
        Review.Module.SecureLogros();
        room.Do("until not RightZone shows On; wait 0.1; expect not achievement A is earned and not HudLogroA is on the screen");
    }

    [Fact]
    public void At_the_exit_zones_count_at_once()
    {
        using var room = Review.Play(Review.Zones);
        room.Do("until RightZone shows On");
        room.Manager.mLogroCutscene.Activate();
        room.Do("expect achievement A is saved");
    }

    [Fact]
    public void Started_over_from_within_the_exit_the_zones_count_again()
    {
        using var room = Review.Play(Review.Zones);
        room.Manager.WinLevel();
        room.Reset(EGameAction.ResetLevelFromPause);
        room.Do("until RightZone shows On; until achievement A is earned within 2");
    }

    [Theory]
    [InlineData(6, false, false)]
    [InlineData(7, true, false)]
    [InlineData(30, true, true)]
    public void Tiers_count_the_levels_that_have_all_their_achievements(int done, bool first, bool second)
    {
        var levels = Enumerable.Range(1, 32).ToArray();
        using var room = RoomStage.Play("rooms/Triggers", () =>
        {
            Resources.Supply("XML/levelinfo.xml", Wrap(levels.Select(static n =>
                $"<Level><levelname>L{n}</levelname><chapter>{(n == 32 ? 5 : 6)}</chapter><levelnumber>{n}</levelnumber></Level>")));
            Resources.Supply(LogrosModule.File, Wrap(levels.Select(static n =>
                $"<LevelLogros level_name='L{n}'>{Review.Entry("A", ELogroIcon.Hard)}{Review.Entry("B", ELogroIcon.Special)}</LevelLogros>")));
            Review.SupplyTexts(levels.SelectMany(static n => new[] { $"L{n}_A", $"L{n}_B" }));
        });
        foreach (var key in levels.Select(static n => $"L{n}_A").Concat(levels[..done].Select(static n => $"L{n}_B")))
            DataSaveManager.GetInstance().UnlockLogro(key);
        Review.Module.LoadLogrosSaveStatus();

        // The last level is none of the story.
        Assert.Equal(62, Review.Module.GetNumLogros());
        Assert.Equal([false, first, second, false, false, false], Enumerable.Range(0, 6).Select(Review.Module.TotalLogros));
        Assert.True(Review.Module.AllHardLevelsAreUnlocked());
        room.Do($"expect {(first ? "" : "not ")}script TotalLogros(1)");

        static string Wrap(IEnumerable<string> rows) => $"<all>{string.Concat(rows)}</all>";
    }
}
