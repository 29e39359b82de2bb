using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

public class TerminalTests
{
    private const string Fixed = "mForcePuzzlePositions='true' mPuzzlePositions";

    private static readonly Dictionary<string, Action<LogicTerminal>> sEnds = new()
    {
        ["crash"] = static terminal => terminal.Crash(),
        ["forced crash"] = static terminal => terminal.ForceCrash(),
        ["spoil"] = static terminal => terminal.SetSpoiled(),
        ["disable"] = static terminal => terminal.Disable(),
        ["shock"] = static terminal => terminal.ShockTerminal(true),
        ["switch off"] = static terminal => terminal.SetNotActive(),
        ["solve by script"] = static terminal => terminal.ForcePuzzleSolved(),
    };

    public static IEnumerable<object[]> Interruptions => sEnds.Keys.SelectMany(static end => new object[][] { [end, false], [end, true] });

    [Theory]
    [MemberData(nameof(Interruptions))]
    public void Whatever_ends_a_puzzle_takes_the_board_away_and_frees_intern_and_view(string end, bool isSolved)
    {
        using var room = RoomStage.Play("rooms/Puzzle");
        room.Do("press Small; until the puzzle shows");
        if (isSolved)
            room.Do("solve the puzzle");
        sEnds[end](room.Get<LogicTerminal>("Small"));
        room.Do("expect not the puzzle shows for 1; expect he shows Idle; walk 5,3; turn the wheel -2; until the whole level shows within 3");
    }

    [Fact]
    public void A_puzzle_that_is_begun_in_the_far_view_brings_the_camera_back()
    {
        using var room = RoomStage.Play("NivellWindows");
        room.Do("until he has control within 60; press Yellow; until Yellow is open; wait 1");
        var zoom = CameraManager.GetInstance().GetCameraZoom();
        room.Do("turn the wheel -2; until the whole level shows; wait 1; press Puzzle; until the puzzle shows; wait 1; leave the puzzle; wait 1");
        Assert.Equal(zoom, CameraManager.GetInstance().GetCameraZoom(), 0.01f);
    }

    [Fact]
    public void A_terminal_that_has_lost_its_floor_answers_a_press_with_the_cross()
    {
        using var room = RoomStage.Play("NivellWindows");
        room.Do("until he has control within 60; press Red; until 5,6 is torn out; wait 1; press Key; until FxCantWalk sounds within 0.2");
    }

    [Fact]
    public void Who_holds_its_button_from_afar_sends_him_there_and_it_is_held()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Do("press Timed; until TimedDoor is open; hold Held; until HeldDoor is open within 8; expect HeldDoor is open for 1; release; until HeldDoor is shut");
    }

    [Fact]
    public void A_second_finger_sends_him_away_from_the_one_he_holds()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Do("press Timed; until TimedDoor is open; walk 10,1; wait 1");
        Input.PressFinger(0, HudManager.GetInstance().WorldToScreen(Hand.AreaOf(room.Get<LogicTerminal>("Held").GetHudElement()!).center));
        room.Wait(1);
        Input.PressFinger(1, room.PixelOf(7, 1));
        room.Wait(0.1f);
        Input.ReleaseFinger(1, room.PixelOf(7, 1));
        room.Do("until he is at 7,1 within 3");
        Input.ReleaseFinger(0, Vector2.One);
    }

    [Theory]
    [InlineData("crash")]
    [InlineData("forced crash")]
    [InlineData("spoil")]
    public void Charged_water_does_not_mend_a_wreck(string end)
    {
        using var room = RoomStage.Play("rooms/Terminals");
        var terminal = room.Get<LogicTerminal>("Red");
        sEnds[end](terminal);
        terminal.ShockTerminal(true);
        terminal.UnShockTerminal();
        Assert.True(terminal.IsCrashedOrNotAvailable());
        room.Do("expect RedDoor is shut for 0.5");
    }

    [Fact]
    public void The_end_of_a_shock_signals_the_group_once_although_it_has_two_terminals()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        var terminal = room.Get<LogicTerminal>("Red");
        terminal.ShockTerminal(true);
        room.Do("press Red; expect Red shows Electrocuted and RedDoor is shut and he is at 3,2 for 1");
        terminal.UnShockTerminal();
        room.Do("until RedDoor is open within 1; expect RedDoor is open and not RedDoor has power for 2");
        room.Do("expect RedBehind is in state Idle");
    }

    [Fact]
    public void A_forced_crash_leaves_its_doors_shut()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Get<LogicTerminal>("Red").ForceCrash();
        room.Do("expect RedDoor is shut and not script RedDoor:IsCrashed() for 4");
    }

    [Fact]
    public void A_crash_while_it_is_held_takes_his_hands_off_the_keys()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Do("press Timed; until TimedDoor is open; walk 10,1; until HeldDoor has power; hold Held; wait 1");
        room.Get<LogicTerminal>("Held").Crash();
        room.Do("release; until he shows Idle within 2");
    }

    [Fact]
    public void It_crashes_with_its_last_door()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Get<LogicDoor>("RedDoor").Crash();
        room.Do("until Red shows Destroy within 3; expect script RedBehind:IsDestroyed() and not script Timed:IsDestroyed()");
    }

    [Fact]
    public void A_hunter_works_it_and_the_intern_has_his_turn_afterwards()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        var terminal = room.Get<LogicTerminal>("Red");
        terminal.EnableFuraxControl();
        terminal.UseTerminal();
        room.Do("until RedDoor is open within 1");
        Assert.False(room.Get<LogicDoor>("RedDoor").WasLastNotActivatedByFurax());
        room.Do("wait 1; press Red");
        terminal.DisableFuraxControl();
        room.Do("expect Red shows Waiting and not RedDoor has power; until RedDoor is shut; expect he is at 4,4");
    }

    [Fact]
    public void A_script_holds_it_pressed()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        var terminal = room.Get<LogicTerminal>("Held");
        room.Do("press Timed; until TimedDoor is open; walk 10,1; until HeldDoor has power");
        terminal.UseTerminalAndHold();
        room.Do("until HeldDoor is open within 1; expect HeldDoor is open for 4");
        terminal.EndUseTerminalAndHold();
        room.Do("until HeldDoor is shut within 3");
    }

    [Fact]
    public void Doors_with_different_times_keep_their_own_buttons()
    {
        using var room = RoomStage.Build("#######\n#..#..#\n#.....#\n##.####\n#..####\n#######", """
            <object template="Characters/Vavove" tile="1,3"/>
            <object template="Devices/Terminal" tile="1,5"><LogicTerminal mConnectableColor="RED"/></object>
            <object template="Devices/TimerDoor" name="Quick" tile="2,2"><LogicDoor mConnectableColor="RED" mTimeToOpenOrClose="1"/></object>
            <object template="Devices/TimerDoor" tile="3,3"><LogicDoor mConnectableColor="RED" InitialOrientation="Right"/></object>
            """);
        room.Do("walk 1,4; until Quick counts 1 within 1");
    }

    [Theory]
    [InlineData("Terminals", "press Red; wait 0.3", "press Red; until RedDoor is open")]
    [InlineData("Terminals", "press Timed; until Timed counts 2", "press Timed; until TimedDoor is open")]
    [InlineData("TerminalWrecks", "tap 5,2; until North shows DestroyIdle", "expect not North shows Smoke; press North; until Door is open")]
    [InlineData("Puzzle", "press Small; slide a piece Up", "press Small; slide a piece Down; until SmallDoor is open")]
    [InlineData("Puzzle", "press Small; solve the puzzle", "press Small; wait 2; expect SmallDoor is shut; solve the puzzle")]
    [InlineData("Switches", "pull Switch to C", "release; expect Switch stands at A and Red is open for 1; drag Switch to B")]
    [InlineData("Switches", "press Terminal; until Wheel has power; pull Wheel to 6", "release; expect Wheel stands at 2 for 1")]
    [InlineData("Rotation", "until Third is open", "expect First is open and Third is shut for 1")]
    public void A_reset_in_the_middle_leaves_all_as_at_the_start(string scene, string before, string after)
    {
        foreach (var action in (EGameAction[])[EGameAction.ResetLevel, EGameAction.ResetLevelToInitialPosition])
        {
            using var room = RoomStage.Play($"rooms/{scene}");
            room.Do(before);
            room.AssertResetRestoresAll(action);
            room.Do($"expect not the puzzle shows; {after}");
        }
    }

    [Fact]
    public void A_terminal_that_a_script_held_is_whole_after_a_reset_though_its_door_was_gone()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Get<LogicTerminal>("Red").EnableRemote();
        room.Get<LogicDoor>("RedDoor").Disable();
        room.Reset();
        room.Do("press Red; until RedDoor is open");
    }

    [Fact]
    public void The_confirm_key_works_the_terminal_at_which_he_stands()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Do("walk 4,4; until Red shows Connected");
        room.Frames.Press(Key.Space);
        room.Do("until RedDoor is open within 1; wait 1");
        room.Frames.Press(Key.Space);
        room.Do("until RedDoor is shut within 1");
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(250, false)]
    public void A_press_from_afar_calls_him_as_it_ends_and_not_if_it_has_slid_off(float slip, bool comes)
    {
        using var room = RoomStage.Play("rooms/Terminals");
        var button = Camera.Main!.WorldToScreen(room.Get<LogicTerminal>("Red").GetHudElement().Transform.Position);
        Input.PressFinger(0, button);
        room.Do("wait 0.6; expect he has control");
        Assert.False(room.Intern.HasPathfind());
        Input.MoveFinger(0, button + new Vector2(slip, 0));
        room.Wait(0.1f);
        Input.ReleaseFinger(0, button + new Vector2(slip, 0));
        room.Wait(0.1f);
        Assert.Equal(comes, room.Intern.HasPathfind());
    }

    [Theory]
    [InlineData("switched off")]
    [InlineData("worked from afar")]
    public void The_confirm_key_before_a_terminal_that_is_of_no_use_leaves_him_free_to_walk(string state)
    {
        using var room = RoomStage.Play("rooms/Terminals");
        var terminal = room.Get<LogicTerminal>("Red");
        if (state == "switched off")
            terminal.SetNotActive();
        else
            terminal.EnableRemote();
        room.Do("walk 4,4");
        room.Frames.Press(Key.Space);
        room.Wait(0.5f);
        room.HoldKey(Key.Down, 0.5f);
        room.Do("expect not he is at 4,4");
    }

    [Fact]
    public void Turned_away_he_is_turned_back_by_a_press_which_also_works_it()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Do("press Red; until RedDoor is open; walk 8,3; walk 11,3; until RedBehind shows Connected; wait 1");
        room.Frames.Press(Key.Down);
        room.Do("wait 0.5; expect he is at 11,3 and he faces Down");
        Assert.False(room.Get<LogicTerminal>("RedBehind").IsCopyingConnectable());
        room.Do("press RedBehind; wait 1; expect RedDoor is shut and he faces Right");
    }

    [Theory]
    [InlineData("Terminal", true)]
    [InlineData("PuzzleTerminal", false)]
    public void Adrift_before_it_he_can_still_work_it_but_not_a_puzzle(string template, bool works)
    {
        using var room = RoomStage.Build("#########***\n#########***\n#????????***\n#########***\n#########***", $"""
            <object template="Characters/Vavove" name="Vavove" tile="2,2"/>
            <object template="Devices/{template}" name="Desk" tile="1,3"><LogicTerminal mConnectableColor="YELLOW"/></object>
            <object template="Devices/Door" name="Lock" tile="8,2"><LogicDoor InitialOrientation="Right"/></object>
            <object template="Devices/Door" name="Inner" tile="5,2">
              <LogicDoor mConnectableColor="YELLOW" InitialOrientation="Right" mDefaultNotActivated="false"/>
            </object>
            """);
        room.Do("walk 1,2; wait 1");
        room.Get<LogicDoor>("Lock").ActivateFunction();
        room.Do("until he is adrift; wait 0.1; expect not the puzzle shows; press Desk; wait 0.1");
        Assert.Equal(works, room.Get<LogicDoor>("Inner").IsClosed());
    }

    [Fact]
    public void A_gamepad_holds_it_pressed()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Do("press Timed; until TimedDoor is open; walk 10,1; until HeldDoor has power; wait 1");
        room.HoldPad(GamepadButton.ActionDown, 3);
        room.Do("expect HeldDoor is open for 1; until HeldDoor is shut within 1.5; until he shows Idle within 1");
    }

    [Fact]
    public void A_restart_while_a_held_door_runs_out_does_not_take_that_for_a_timer()
    {
        using var room = RoomStage.Play("rooms/Terminals");
        room.Do("press Timed; until TimedDoor is open; walk 10,1; until HeldDoor has power; hold Held; wait 1; release; wait 0.3");
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        Assert.Equal("TerminalMemory", room.Get<LogicTerminal>("Held").GetHudElement().GetCurrentAnimation());
    }

    [Theory]
    [InlineData("Terminals", "walk 4,4")]
    [InlineData("Puzzle", "press Middle; until the puzzle shows")]
    [InlineData("Switches", "press Terminal; until Wheel has power")]
    public void Nothing_is_allocated_while_nothing_changes(string scene, string before)
    {
        using var room = RoomStage.Play($"rooms/{scene}");
        room.Do($"{before}; wait 3");
        Allocations.AssertNone(static () => GameLoop.RunFrame(Rehearsal.FrameTime), warmUps: 300);
    }

    [Theory]
    [InlineData("InitialOrientation='Up'", "the terminal faces no floor")]
    [InlineData("InitialOrientation='Left'", "the terminal faces no floor")]
    [InlineData("mPuzzleSize='0'", "the puzzle needs at least 2 cells along a side")]
    [InlineData($"{Fixed}='Yellow; Blue'", "the puzzle's layout needs exactly one hole")]
    [InlineData($"{Fixed}='Hole; Yellow' mPuzzleEndX='4'", "the puzzle's layout starts or ends off the board")]
    [InlineData($"{Fixed}='Hole; Yellow' mPuzzleEndX='3'", "the puzzle's layout needs 4 yellow pieces")]
    [InlineData($"{Fixed}='Hole; Yellow; Blue; Blue; Blue' mPuzzleSize='2'", "the puzzle's layout has 5 pieces for 4 cells")]
    public void A_mistake_is_one_line_and_the_game_goes_on(string fields, string mistake)
    {
        using var game = new ShippedGame();
        LoadedScene.Small($"<object template='Devices/PuzzleTerminal' name='T' tile='3,4'><LogicTerminal {fields}/></object>").Play.Play(1);
        Assert.Equal($"scenes/Small.xml(1): 'T': {mistake}", Assert.Single(game.TakeFaults()));
    }
}
