using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What a finger on the level does.</summary>
public sealed class TapTests : FirstLevels
{
    public TapTests() => Start("NivellNegre3");

    [Fact]
    public void A_tap_is_answered_in_the_frame_that_ends_it()
    {
        Input.PressFinger(0, PixelOf(7, 8));
        Play.Step(2);
        Assert.False(Shows("WalkHere"));
        Input.ReleaseFinger(0, PixelOf(7, 7));
        Play.Step();
        Assert.True(Shows("WalkHere"));
        Play.WaitUntil(() => Intern.GetCurrentTile()!.GetPos() == new TilePos(7, 7) && !Shows("WalkHere"), "the intern where the finger left");
    }

    [Fact]
    public void Drags_and_pinches_move_the_view_and_not_the_intern()
    {
        var view = Camera.Main!.Transform.Position;
        Play.Drag(PixelOf(9, 8), PixelOf(5, 8));
        Assert.NotEqual(view, Camera.Main!.Transform.Position);

        Input.PressFinger(0, PixelOf(7, 8));
        Play.Step();
        Input.PressFinger(1, PixelOf(8, 8));
        Play.Step(2);
        Input.ReleaseFinger(0, PixelOf(7, 8));
        Input.ReleaseFinger(1, PixelOf(8, 8));
        for (var i = 0; i < 60; i++)
        {
            Play.Step();
            Assert.False(Shows("WalkHere"));
        }
        Assert.Equal(new TilePos(4, 8), Intern.GetCurrentTile()!.GetPos());
    }

    [Fact]
    public void A_tap_beside_the_floor_means_the_nearest_floor_and_one_on_thick_walls_is_refused()
    {
        // The upper part of the wall below the corridor.
        Play.Tap(PixelOf(6, 6) + new Vector2(0, 20));
        Play.WaitUntil(() => Intern.GetCurrentTile()!.GetPos() == new TilePos(6, 7), "the intern beside the wall");
        Play.Tap(PixelOf(1, 5));
        Assert.True(Shows("CantWalk"));
        Play.WaitUntil(() => !Shows("CantWalk"), "the cross is gone", seconds: 2);
    }

    [Fact]
    public void Whoever_may_not_walk_now_is_told_so()
    {
        HudManager.GetInstance().HudTempDisableElement("HudVavoveController");
        Play.Tap(PixelOf(7, 8));
        Assert.True(Shows("CannotControl"));
        Assert.False(Shows("WalkHere"));
        Play.WaitUntil(() => !Shows("CannotControl"), "the sign is gone", seconds: 3);
    }

    [Fact]
    public void A_walk_may_be_allowed_to_one_place_only()
    {
        var goal = new SceneObject("Goal").AddComponent<Node>();
        goal.Transform.Position = PlaceOf(new TilePos(7, 8));
        goal.Initialize();
        Manager.BlockWalkUnlessThisTile(goal);
        Play.Tap(PixelOf(4, 7));
        Assert.True(Shows("CannotControl"));
        Play.Tap(PixelOf(8, 7));
        Play.WaitUntil(() => Intern.GetCurrentTile()!.GetPos() == new TilePos(7, 8), "the intern on the allowed tile");
    }
}
