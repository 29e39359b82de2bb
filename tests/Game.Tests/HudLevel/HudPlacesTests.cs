using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class HudPlacesTests
{
    private const string Grid = """
        ########
        #......#
        ########
        """;

    private const string Intern = "<object template='Characters/Vavove' name='Vavove' tile='3,1'/>";

    [Fact]
    public void A_marker_lies_in_front_of_the_element_that_it_marks()
    {
        using var room = RoomStage.Build(Grid, Intern + "<object template='Markers/GoalMarker' name='Marker' tile='5,1'/>");
        var marker = room.Get<LogicGoalMarker>("Marker");
        marker.MoveToHudElementPosition("HudPause");
        room.Wait(0.5f);
        var button = room.Get<HudPause>("HudPause").Transform.Position;
        var sprite = marker.GetComponentInChildren<AtlasSprite>()!.Transform.Position;
        Assert.Equal(button.ToVector2(), sprite.ToVector2(), Near.By(1));
        Assert.InRange(sprite.Z, button.Z - 1, button.Z - 0.001f);
    }

    [Fact]
    public void The_sign_of_the_intern_has_a_place_also_when_he_stands_right_in_the_middle()
    {
        using var room = RoomStage.Build(Grid, Intern);
        var sign = room.Get<HudVavoveOutOfScreen>("HudVavoveOutOfScreen");
        var camera = CameraManager.GetInstance();
        camera.CameraSetPositionVector(room.Intern.GetGraphicsWorldPosition() + new Vector3(0, 100, 0), ignoreMargins: true);
        sign.GetRenderer()!.Enabled = true;
        sign.SetPosition();
        Assert.True(float.IsFinite(sign.Transform.Position.Length()));
    }

    [Fact]
    public void The_sign_of_the_intern_forgets_the_clone_of_the_level_before()
    {
        using var room = RoomStage.Build(Grid, Intern.Replace("Characters/Vavove", "Characters/Clon"));
        Assert.Equal("hud/away-clone", Face());
        room.Stage.Open("rooms/Detour");
        Assert.Equal("hud/away", Face());

        static string? Face() => HudManager.GetInstance().GetHudElement("HudVavoveOutOfScreen")!.GetComponent<AtlasSprite>()!.Atlas?.ToString();
    }

    [Fact]
    public void The_sign_of_the_intern_leaves_the_corner_to_the_pause_button()
    {
        using var room = RoomStage.Build(Grid, Intern);
        var sign = room.Get<HudVavoveOutOfScreen>("HudVavoveOutOfScreen");
        var button = room.Get<HudPause>("HudPause");
        for (var height = 0; height <= 2000; height += 100)
        {
            CameraManager.GetInstance().CameraSetPositionVector(
                room.Intern.GetGraphicsWorldPosition() - new Vector3(2000, height, 0), ignoreMargins: true);
            sign.GetRenderer()!.Enabled = true;
            sign.SetPosition();
            button.SetPosition();
            var (one, other) = (sign.GetRenderer()!.Bounds, button.GetRenderer()!.Bounds);
            Assert.True(Vector3.Distance(one.Center, other.Center) > (one.Size.X + other.Size.X) / 2, $"They touch when he is {height} up.");
        }
    }

    [Fact]
    public void The_flag_of_a_checkpoint_stands_above_the_skip_button_of_a_scene()
    {
        const float ButtonRadius = 64;
        using var room = RoomStage.Build(Grid, Intern);
        var flag = room.Get<HudCheckpointSign>("HudCheckpointSign");
        flag.Show();
        HudManager.GetInstance().ActivateHudElement("HudSkipCutscene");
        room.Wait(0.1f);
        var button = room.Get<HudSkipCutscene>("HudSkipCutscene").Transform.Position;
        var picture = flag.GetRenderer()!.Bounds;
        Assert.True(picture.Center.Y - picture.Size.Y / 2 > button.Y + ButtonRadius);
    }

    [Fact]
    public void What_a_level_adds_comes_back_after_it_was_hidden()
    {
        using var room = RoomStage.Play("rooms/DebugAids");
        var hud = HudManager.GetInstance();
        Assert.True(hud.IsHudElementActive("HudDebugMode"));
        hud.DeactivateHudElement("HudDebugMode");
        room.Reset();
        Assert.True(hud.IsHudElementActive("HudDebugMode"));
    }
}
