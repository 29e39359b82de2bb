using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class CursorTests : FirstLevels
{
    private bool ShowsCursor => Play.Visible.Any(static shown => shown.GetComponentInParent<LogicCursor>() != null);

    private bool ShowsFace => Play.Visible.Any(static shown => shown.GetComponentInParent<HudSpriteFace>() != null);

    [Fact]
    public void It_waits_three_frames_when_the_pointer_comes_back_into_the_window()
    {
        Start("Menu");
        Input.MoveMouse(new Vector2(-50, 300));
        Play.Step();
        Input.MoveMouse(new Vector2(50, 300));
        Play.Step(3);
        Assert.False(ShowsCursor);
        Play.Step();
        Assert.True(ShowsCursor);
    }

    [Theory]
    [InlineData(Key.F6, Key.F5)]
    [InlineData(Key.Digit6, Key.Digit5)]
    public void The_keys_for_filming_work_only_once_cheats_are_switched_on(Key texts, Key chroma)
    {
        Start("NivellAigua7Simple");
        Play.WaitUntil(() => ShowsFace, "somebody speaks");
        Play.Press(texts);
        Assert.True(ShowsFace);

        Array.ForEach([Key.J, Key.K], Input.PressKey);
        Play.Press(Key.L);
        Play.Press(Key.L);
        Input.ReleaseAll();
        Play.Press(texts);
        Assert.False(ShowsFace);
        Play.Press(texts);
        Assert.True(ShowsFace);
        Play.Press(chroma);
        Assert.True(CameraManager.GetInstance().HasSetMaskForChroma());
    }
}
