using System.Numerics;

namespace NightShift.Engine.Tests;

public class InputTests : IDisposable
{
    private static readonly Vector2 sHere = new(100, 100);
    private static readonly Vector2 sThere = new(150, 100);

    public InputTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void A_finger_goes_through_its_phases_and_ends_for_one_frame()
    {
        Input.PressFinger(2, sHere);
        Assert.Equal("2 Began", Frame());
        Assert.Equal("2 Stationary", Frame());
        Input.MoveFinger(2, sThere);
        Assert.Equal("2 Moved", Frame());
        Assert.Equal(sThere - sHere, Input.Touches[0].Change);
        Input.ReleaseFinger(2, sThere);
        Assert.Equal("2 Ended", Frame());
        Assert.Equal("", Frame());
    }

    [Fact]
    public void Taps_shorter_than_a_frame_arrive_in_full()
    {
        for (var i = 0; i < 2; i++)
        {
            Input.PressFinger(0, sHere);
            Input.ReleaseFinger(0, sHere);
        }
        Assert.Equal(["0 Began", "0 Ended", "0 Began", "0 Ended", ""], Enumerable.Range(0, 5).Select(_ => Frame()));
    }

    [Fact]
    public void Losing_the_focus_ends_what_was_held()
    {
        Input.MoveMouse(sHere);
        Input.PressMouse(0);
        Input.PressKey(Key.A);
        Frame();
        Input.ReleaseAll();
        Assert.Equal("0 Cancelled", Frame());
        Assert.True(Input.WasReleased(Key.A));
        // The button comes up only now, outside the window.
        Input.ReleaseMouse(0);
        Assert.Equal("", Frame());
    }

    [Fact]
    public void A_resting_mouse_does_not_pull_a_finger_away()
    {
        Input.PressFinger(0, sHere);
        Input.MoveMouse(sThere);
        Frame();
        Frame();
        Assert.Equal(sHere, Input.Touches[0].Position);
    }

    [Fact]
    public void A_key_tapped_between_two_frames_counts_as_pressed_then_released()
    {
        Input.PressKey(Key.Escape);
        Input.ReleaseKey(Key.Escape);
        Frame();
        Assert.True(Input.WasPressed(Key.Escape));
        Frame();
        Assert.True(Input.WasReleased(Key.Escape));
        Frame();
        Assert.False(Input.IsDown(Key.Escape) || Input.WasReleased(Key.Escape));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void The_wheel_opens_or_closes_two_fingers(int notches)
    {
        Input.MoveMouse(new Vector2(500, 300));
        Input.TurnWheel(notches);
        Frame();
        var start = Spread();
        var last = start;
        for (var i = 0; i < 60 && Frame() != ""; i++)
        {
            if (Input.Touches.Count == 2)
                last = Spread();
        }
        Assert.Empty(Input.Touches);
        Assert.Equal(Math.Sign(notches), Math.Sign(last - start));
        Assert.True(Math.Abs(last - start) > 0.4f * Screen.Dpi);
    }

    private static float Spread() => (Input.Touches[1].Position - Input.Touches[0].Position).Length();

    private static string Frame()
    {
        GameLoop.RunFrame(1 / 60f);
        return string.Join(", ", Input.Touches.Select(t => $"{t.FingerId} {t.Phase}"));
    }
}
