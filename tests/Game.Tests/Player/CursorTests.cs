using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class CursorTests
{
    private static bool IsSeen<T>(RoomStage room) where T : Component =>
        room.Frames.Visible.Any(static shown => shown.GetComponentInParent<T>() != null);

    [Fact]
    public void It_waits_three_frames_when_the_pointer_comes_back_into_the_window()
    {
        using var room = RoomStage.Play("Menu");
        Input.MoveMouse(new Vector2(-50, 300));
        room.Frames.Step();
        Input.MoveMouse(new Vector2(50, 300));
        room.Frames.Step(3);
        Assert.False(IsSeen<LogicCursor>(room));
        room.Frames.Step();
        Assert.True(IsSeen<LogicCursor>(room));
    }

    [Fact]
    public void It_stays_off_the_logos()
    {
        using var room = RoomStage.Play("Init");
        Input.MoveMouse(new Vector2(640, 340));
        room.Frames.Step(20);
        Assert.False(IsSeen<LogicCursor>(room));
    }

    [Fact]
    public void It_turns_into_a_hand_over_a_button_of_the_pause_too()
    {
        using var room = Review.Play();
        room.Do("press HudPause; wait 0.5");
        Assert.Equal("Hover", LookOver("HudPauseButtonRestart"));
        Assert.Equal("Idle", LookOver("PauseTitle"));

        string LookOver(string element)
        {
            Input.MoveMouse(Camera.Main!.WorldToScreen(HudManager.GetInstance().GetHudElement(element)!.Transform.Position));
            room.Frames.Step(10);
            return room.Frames.Visible.OfType<AtlasSprite>().Single(static shown => shown.GetComponentInParent<LogicCursor>() != null).Current!.Name;
        }
    }

    [Theory]
    [InlineData(Key.F6, Key.F5)]
    [InlineData(Key.Digit6, Key.Digit5)]
    public void The_keys_for_filming_work_only_once_cheats_are_switched_on(Key texts, Key chroma)
    {
        using var room = RoomStage.Play("NivellAigua7Simple");
        room.Until(() => IsSeen<HudSpriteFace>(room), "somebody speaks");
        room.Frames.Press(texts);
        Assert.True(IsSeen<HudSpriteFace>(room));

        Array.ForEach([Key.J, Key.K], Input.PressKey);
        room.Frames.Press(Key.L);
        room.Frames.Press(Key.L);
        Input.ReleaseAll();
        room.Frames.Press(texts);
        Assert.False(IsSeen<HudSpriteFace>(room));
        room.Frames.Press(texts);
        Assert.True(IsSeen<HudSpriteFace>(room));
        room.Frames.Press(chroma);
        Assert.True(CameraManager.GetInstance().HasSetMaskForChroma());
    }
}
