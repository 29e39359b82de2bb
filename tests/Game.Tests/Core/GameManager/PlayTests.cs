/*
 * Checks the manager's work during play: telling actors of door changes, counting who stands on
 * which tile, stacking pauses and menus, and scaling buttons to the screen. Play loads one small
 * walled level with two actors, One and Five, and hands over the running game, which the test
 * disposes. The tests then call the manager directly and run frames only where time matters. Actor
 * is a test component that records its frames and what it hears.
 */
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What the game manager does while a level is played.</summary>
public class PlayTests
{
    /// <summary>
    /// The open tiles are x 1 to 4 in row 1; One starts on the first of them and Five on the
    /// second.
    /// </summary>
    private const string Level = """
        <tilemap>
        ######
        #....#
        ######
        </tilemap>
        <object name="One" tile="1,1"><Actor Priority="1"/></object>
        <object name="Five" tile="2,1"><Actor/></object>
        """;

    /// <summary>
    /// Looked up in the world at each use, so the level must be playing when it is read.
    /// </summary>
    private static Actor One => World.Find("One")!.GetComponent<Actor>()!;
    private static Actor Five => World.Find("Five")!.GetComponent<Actor>()!;

    [Fact]
    public void A_door_is_told_of_one_priority_a_frame()
    {
        using var game = Play();
        var manager = TestGame.Manager;
        // Five subscribes first although One is to be told first, so the result cannot come from
        // the order of subscription.
        manager.SubscribeToDoorChanges(Five);
        manager.SubscribeToDoorChanges(One);

        manager.NotifyDoorChange(manager.mTilemapModule.GetTile(new TilePos(1, 1))!, true, InGameType.Door, false);
        manager.UpdateDoorChangesNotification();
        Assert.Equal((1, 0), (One.Heard.Count, Five.Heard.Count));

        // A newcomer takes the first one along once more.
        manager.NotifyDoorChange(manager.mTilemapModule.GetTile(new TilePos(2, 1))!, false, InGameType.Door, false);
        manager.UpdateDoorChangesNotification();
        // One hears the new change and, again, the first one, whose round was not over because
        // Five had yet to be told.
        Assert.Equal(["1open", "2shut", "1open"], One.Heard);
        manager.UpdateDoorChangesNotification();
        manager.UpdateDoorChangesNotification();
        // Sorted before comparing: Five must hear both changes once, in whichever order.
        Assert.Equal(["1open", "2shut"], Five.Heard.Order());
        Assert.Equal(3, One.Heard.Count);
    }

    [Fact]
    public void Tiles_are_taken_while_something_stands_on_them()
    {
        using var game = Play();
        var manager = TestGame.Manager;
        var tiles = Enumerable.Range(1, 4).Select(x => manager.mTilemapModule.GetTile(new TilePos(x, 1))!).ToArray();
        manager.mManagerController.Pause(BasicComponent.ELayer.GAME);
        Assert.Equal([1, 1, 0, 0], Counts());

        // No frame runs between these steps, so the move has to count at once: tile 1 drops to 0
        // and tile 2 holds both actors.
        One.MoveToPosition(tiles[1], true, true);
        Assert.Equal([0, 2, 0, 0], Counts());
        Five.Disable();
        Assert.Equal([0, 1, 0, 0], Counts());
        One.Disable();
        Assert.Equal([0, 0, 0, 0], Counts());

        int[] Counts()
        {
            manager.UpdateCheckSphereTilesDictionary();
            // A tile with no entry in the dictionary counts as 0.
            return [.. tiles.Select(t => manager.mTilesOccupied.GetValueOrDefault(t))];
        }
    }

    [Fact]
    public void The_menu_over_a_short_pause_gives_it_back_once()
    {
        using var game = Play();
        var manager = TestGame.Manager;
        manager.PauseWithoutMenu(aSetTimeToUnpause: true);
        manager.SetGamePaused(true);
        // Longer than the timed pause lasts by itself, which is about two seconds; the menu must
        // still be open.
        TestGame.RunSeconds(3);
        Assert.True(manager.IsGamePausedAndInMenu());

        manager.SetGamePaused(false);
        // Closing the menu uncovers the short pause beneath it, which has not run out in the
        // meantime.
        Assert.True(manager.IsGamePaused() && manager.HasToUpdateCameraWhenPaused());
        manager.UnPauseWithoutMenu();

        // The next menu of the level closes into play.
        manager.SetGamePaused(true);
        // The pause below was ended by hand, so this menu has nothing to give back and closing it
        // resumes play.
        manager.SetGamePaused(false);
        Assert.False(manager.IsGamePaused());
    }

    [Fact]
    public void The_level_stands_still_behind_the_menu_also_when_the_pause_below_it_ends()
    {
        using var game = Play();
        var manager = TestGame.Manager;
        manager.PauseWithoutMenu(aSetTimeToUnpause: false);
        manager.SetGamePaused(true);
        var frames = Five.Frames;
        // Ends the lower pause while the menu is open; Five's frame count must not move until the
        // menu closes too.
        manager.UnPauseWithoutMenu();
        TestGame.Run(10);
        Assert.Equal(frames, Five.Frames);

        manager.SetGamePaused(false);
        TestGame.Run(2);
        Assert.True(Five.Frames > frames);
    }

    [Fact]
    public void A_timed_pause_ends_by_itself_and_the_game_stands_still_meanwhile()
    {
        using var game = Play();
        var frames = Five.Frames;

        TestGame.Manager.PauseWithoutMenu(aSetTimeToUnpause: true);
        // 1.9 seconds are still inside the pause and 2.1 are past it, which pins its length to
        // about two seconds.
        TestGame.RunSeconds(1.9f);
        Assert.Equal(frames, Five.Frames);
        TestGame.RunSeconds(0.2f);

        Assert.True(Five.Frames > frames);
    }

    /// <summary>
    /// The rows fit 1 + 1.6 / inches for buttons and 1 + 0.8 / inches for the HUD: at 4 inches 1.4
    /// and 1.2, at 13 inches 1.123 and 1.062.
    /// </summary>
    [Theory]
    [InlineData(4, 1.4f, 1.2f, DeviceSize.Small)]
    [InlineData(7, 1.229f, 1.114f, DeviceSize.Small)]
    [InlineData(11, 1.145f, 1.073f, DeviceSize.Medium)]
    [InlineData(13, 1.123f, 1.062f, DeviceSize.Large)]
    public void Buttons_fit_the_finger(int inches, float button, float hud, DeviceSize size)
    {
        using var game = Play();
        // The width in pixels is worked out from the screen's own dots per inch, so the inches
        // hold at any density.
        Screen.SetResolution((int)(inches * Screen.Dpi), 720, fullScreen: false);
        TestGame.Manager.InitializeButtonsSize();

        Assert.Equal(button, TestGame.Manager.GetButtonScaleForDeviceSize(), 0.001f);
        Assert.Equal(hud, TestGame.Manager.GetHudScaleForDeviceSize(), 0.001f);
        Assert.Equal(size, TestGame.Manager.GetDeviceSize());
    }

    private static TestGame Play()
    {
        var game = new TestGame();
        game.AddLevel("Level", Level);
        TestGame.Play("Level");
        return game;
    }
}
