using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

public sealed class FarViewTests
{
    public static TheoryData<string> Levels => [.. Campaign.Levels];

    [Fact]
    public void The_wheel_presses_no_button_beside_the_pointer()
    {
        using var room = RoomStage.Play("rooms/BestiolaPrey");
        var button = room.Get<LogicDoor>("Blue").GetHudElement()!;
        Input.MoveMouse(HudManager.GetInstance().WorldToScreen(Hand.AreaOf(button).center) + new Vector2(Screen.Dpi * 0.75f, 0));
        Input.TurnWheel(-2);
        room.Do("until the whole level shows within 2; expect Blue is shut for 1");
    }

    [Fact]
    public void The_wheel_shows_all_towards_the_player_and_comes_closer_away_from_him_however_often_it_clicks()
    {
        using var room = RoomStage.Play("rooms/BestiolaPrey");
        foreach (var (notches, shows) in new[] { (1, false), (-1, true), (-1, true), (-3, true), (1, false), (2, false) })
        {
            for (var i = 0; i < Math.Abs(notches); i++)
            {
                Input.TurnWheel(Math.Sign(notches));
                room.Wait(0.05f);
            }
            room.Wait(2);
            Assert.Equal(shows, ScreenWords.IsFarView(room.Stage));
        }
        // Changed his mind halfway.
        Input.TurnWheel(-1);
        room.Wait(0.2f);
        Input.TurnWheel(1);
        room.Wait(3);
        Assert.False(ScreenWords.IsFarView(room.Stage));
    }

    [Fact]
    public void A_wheel_that_runs_on_after_the_directory_has_closed_shows_nothing()
    {
        using var room = RoomStage.Play("rooms/BestiolaPrey");
        room.Do("press HudPause; press HudPauseDMAButton; wait 1");
        for (var notch = 0; notch < 20; notch++)
        {
            if (notch == 5)
                room.HoldKey(Key.Escape, 0.05f);
            Input.TurnWheel(-1);
            room.Wait(0.1f);
        }
        room.Do("expect he has control");
        Assert.False(ScreenWords.IsFarView(room.Stage));
        room.Wait(0.5f);
        Input.TurnWheel(-1);
        room.Do("until the whole level shows within 2");
    }

    [Fact]
    public void The_wheel_leaves_no_sign_when_a_scene_has_the_view()
    {
        using var room = RoomStage.Play("rooms/BestiolaPrey");
        room.Manager.DoGameAction(EGameAction.ControlDisable);
        room.Wait(1);
        Input.TurnWheel(-1);
        room.Wait(0.2f);
        Assert.False(room.Shows("CannotControl"));
        Assert.False(ScreenWords.IsFarView(room.Stage));
    }

    [Fact]
    public void Where_the_level_has_no_far_view_the_key_is_answered_with_the_sign()
    {
        using var room = RoomStage.Play("rooms/BestiolaPrey");
        CameraManager.GetInstance().BlockFarView();
        room.HoldKey(Key.Z, 0.1f);
        Assert.True(room.Shows("CannotControl"));
        Assert.False(ScreenWords.IsFarView(room.Stage));
    }

    [Fact]
    public void It_stays_when_the_dog_is_called_to_heel()
    {
        using var room = RoomStage.Play("rooms/Ro", static () =>
            Resources.Supply("scripts/Rooms-Ro_LUA.txt", "WaitTimeNow(4)\nRo:Follow(Clon)\nEnd()"));
        room.Do("turn the wheel -2; until the whole level shows within 2; expect the whole level shows for 4; expect Ro is in state Follow");
    }

    [Theory]
    [InlineData("turn the wheel -2; tap 13,2; turn the wheel 2")]
    [InlineData("tap 13,2; turn the wheel 2")]
    public void The_first_tap_after_the_wheel_counts(string before)
    {
        using var room = RoomStage.Play("rooms/BestiolaPrey");
        room.Do($"{before}; wait 2; walk 14,2");
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void The_far_view_shows_all_floor_of_a_level_near_its_middle(string level) => AssertFarView(level, Variation.AsWritten);

    [Theory]
    [MemberData(nameof(Levels))]
    public void So_it_does_in_a_narrow_window(string level) =>
        AssertFarView(level, Variation.Others.Single(static other => other.Name == "4:3"));

    private static void AssertFarView(string level, Variation window)
    {
        using var game = new ShippedGame();
        var stage = window.NewStage();
        stage.Open(level, isCompleted: true);
        stage.Play.Play(1);
        stage.AwaitControl();
        // The chief fills the sky: his levels have no far view.
        if (World.FindFirst<LogicBoss>() is not null)
            return;
        ScreenWords.TurnWheel(stage, -2);
        stage.Play.Play(2);
        var floor = World.FindFirst<TileMapGame>()!.TileList.Where(static tile => tile.IsWalkable() && !tile.IsVoid(false)).ToList();
        var hidden = floor.FindAll(static tile => !Eyes.CanSee(tile));
        Assert.True(hidden.Count == 0,
            $"scenes/{level}.xml: the view of the whole level leaves out the floor at {string.Join(' ', hidden.Select(Report.Of).Take(5))}");
        var pixels = floor.ConvertAll(static tile => Camera.Main!.WorldToScreen(tile.GetTileCenterWorldPosition().ToVector3()));
        var (low, high) = (pixels.Aggregate(Vector2.Min), pixels.Aggregate(Vector2.Max));
        var middle = (low + high) / 2 / new Vector2(Screen.Width, Screen.Height);
        Assert.True(middle is { X: >= 0.4f and <= 0.6f, Y: >= 0.3f and <= 0.7f },
            $"scenes/{level}.xml: the floor lies {middle.X:P0} across the view of the whole level and {middle.Y:P0} up: it belongs near the middle");
        var share = (high - low) / new Vector2(Screen.Width, Screen.Height);
        Assert.True(share.X > 0.75f || share.Y > 0.65f,
            $"scenes/{level}.xml: the floor fills {share.X:P0} of the window's width and {share.Y:P0} of its height: it needs 75 % of the one or 65 % of the other");
    }
}
