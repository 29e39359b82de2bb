using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

public class PuzzleTests
{
    /// <summary>On the small board, which has its hole in the middle: the blue piece below that.</summary>
    private const int BelowHole = 1;

    [Theory]
    [InlineData(4, false)]
    [InlineData(3, false)]
    [InlineData(5, false)]
    [InlineData(5, true)]
    public void Every_random_board_is_unsolved_has_no_yellow_to_spare_and_can_be_solved(int size, bool isAlwaysLong)
    {
        using var room = RoomStage.Build("#####\n#...#\n#####", $"""
            <object template="Characters/Vavove" tile="1,1"/>
            <object template="Devices/PuzzleTerminal" name="T" tile="3,2">
              <LogicTerminal mPuzzleSize="{size}" mForceMaximumNumberOfYellowPieces="{(isAlwaysLong ? "true" : "false")}"/>
            </object>
            """);
        var puzzle = room.Get<LogicTerminal>("T").GetPuzzle()!;
        var lengths = new SortedSet<int>();
        for (var deal = 0; deal < 100; deal++)
        {
            puzzle.RandomizePuzzle();
            var board = ShownPuzzle.Find()!.Board;
            var yellows = BitOperations.PopCount(board.Yellows);
            lengths.Add(yellows);
            Assert.Equal(size, board.Size);
            Assert.False(board.IsSolved);
            Assert.Equal(board.Distance(board.Start, board.End) + 1, yellows);
            Assert.True(PuzzleSolver.Solve(board)!.Aggregate(board, static (before, cell) => before.Slide(cell)).IsSolved);
        }
        Assert.Equal(isAlwaysLong ? [size + 1] : [size, size + 1], lengths);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(true, 30f)]
    [InlineData(true, 300f)]
    [InlineData(true, -60f)]
    [InlineData(false, 300f, -20f)]
    public void A_piece_slides_in_unless_it_was_all_the_way_there_and_is_pulled_back(bool slides, params float[] heights)
    {
        using var room = OpenSmall();
        var start = Grip(room);
        foreach (var height in heights)
            room.Stage.Hand.MoveToPixel(start + new Vector2(0, height));
        room.Do("release");
        Assert.Equal(slides, ShownPuzzle.Find()!.Board.Hole == BelowHole);
        Assert.Equal(!slides, room.Get<LogicTerminal>("Small").NumberOfMovementsUnderOrEqual(0));
    }

    [Fact]
    public void A_piece_whose_touch_is_taken_away_goes_back_to_its_cell()
    {
        using var room = OpenSmall();
        var piece = ShownPuzzle.Find()!.PieceAt(BelowHole);
        var cell = piece.positionOffset;
        room.Stage.Hand.MoveToPixel(Grip(room) + new Vector2(0, 60));
        Assert.NotEqual(cell, piece.positionOffset);
        var terminal = room.Get<LogicTerminal>("Small");
        terminal.TempDisableHudElements();
        room.Do("release");
        terminal.EndTempDisableHudElements();
        Assert.Equal(cell, piece.positionOffset);
        room.Do("solve the puzzle");
    }

    [Fact]
    public void It_can_be_played_on_after_a_pause_and_after_a_restart_from_there()
    {
        using var room = OpenSmall();
        room.Do("press HudPause; wait 1; press HudPauseButtonContinue; wait 1; slide a piece Up; press HudPause; wait 1");
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        room.Do("expect not the puzzle shows; press Small; solve the puzzle; until SmallDoor is open");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Keys_and_gamepad_leave_it_open_it_again_and_slide_its_pieces(bool byPad)
    {
        using var room = OpenSmall();
        Press(Key.Space, GamepadButton.ActionDown);
        room.Do("expect not the puzzle shows for 1");
        Press(Key.Space, GamepadButton.ActionDown);
        room.Do("until the puzzle shows within 1");
        // A script that keeps him from walking leaves him his hands.
        room.Intern.BlockPath();
        if (byPad)
            Flick();
        else
            room.Frames.Press(Key.Down);
        room.Do("until SmallDoor is open within 2; expect he is at 3,3");

        void Flick()
        {
            Input.Gamepads[0].LeftStick = -Vector2.UnitY;
            room.Wait(0.1f);
            Input.Gamepads[0].LeftStick = default;
        }

        void Press(Key key, GamepadButton button)
        {
            if (byPad)
                room.HoldPad(button, 0.1f);
            else
                room.Frames.Press(key);
        }
    }

    [Fact]
    public void A_key_held_from_right_after_the_last_piece_leads_him_away()
    {
        using var room = OpenSmall();
        room.HoldKey(Key.Down, 0.1f);
        room.Wait(0.1f);
        Input.PressKey(Key.Left);
        room.Do("until not he is at 3,3 within 2");
    }

    private static RoomStage OpenSmall()
    {
        var room = RoomStage.Play("rooms/Puzzle");
        room.Do("press Small; until the puzzle shows; wait 1");
        return room;
    }

    private static Vector2 Grip(RoomStage room)
    {
        room.Stage.Hand.Hold(ShownPuzzle.Find()!.PieceAt(BelowHole));
        return Input.MousePosition;
    }
}
