using NightShift.Engine;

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
