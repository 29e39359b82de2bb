using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What a finger on the level does.</summary>
public sealed class TapTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Play("rooms/Detour");

    public void Dispose() => mRoom.Dispose();

    [Fact]
    public void A_tap_is_answered_in_the_frame_that_ends_it()
    {
        Input.PressFinger(0, mRoom.PixelOf(7, 8));
        mRoom.Frames.Step(2);
        Assert.False(mRoom.Shows("WalkHere"));
        Input.ReleaseFinger(0, mRoom.PixelOf(7, 7));
        mRoom.Frames.Step();
        Assert.True(mRoom.Shows("WalkHere"));
        mRoom.Until(() => mRoom.Intern.GetCurrentTile() == mRoom.Tile(7, 7) && !mRoom.Shows("WalkHere"), "the intern where the finger left");
    }

    [Theory]
    [InlineData(0.1f, 6)]
    [InlineData(0.5f, 8)]
    public void While_the_camera_moves_a_click_means_what_lay_below_at_first_and_a_long_press_what_lies_below_at_last(float seconds, int column)
    {
        var camera = CameraManager.GetInstance();
        var (pixel, view) = (mRoom.PixelOf(6, 8), camera.GetCameraPosition());
        Input.PressFinger(0, pixel);
        mRoom.Wait(seconds);
        camera.CameraSetPositionVector(view + mRoom.PlaceOf(8, 8) - mRoom.PlaceOf(6, 8), ignoreMargins: true);
        Input.ReleaseFinger(0, pixel);
        mRoom.Until(() => mRoom.Intern.GetCurrentTile() == mRoom.Tile(column, 8) && mRoom.Intern.HasFinishedPathfind(), "the intern where the click was aimed", 5);
    }

    [Fact]
    public void Drags_and_pinches_move_the_view_and_not_the_intern()
    {
        var view = Camera.Main!.Transform.Position;
        mRoom.Frames.Drag(mRoom.PixelOf(9, 8), mRoom.PixelOf(5, 8));
        Assert.NotEqual(view, Camera.Main!.Transform.Position);

        Input.PressFinger(0, mRoom.PixelOf(7, 8));
        mRoom.Frames.Step();
        Input.PressFinger(1, mRoom.PixelOf(8, 8));
        mRoom.Frames.Step(2);
        Input.ReleaseFinger(0, mRoom.PixelOf(7, 8));
        Input.ReleaseFinger(1, mRoom.PixelOf(8, 8));
        for (var i = 0; i < 60; i++)
        {
            mRoom.Frames.Step();
            Assert.False(mRoom.Shows("WalkHere"));
        }
        Assert.Equal(new TilePos(4, 8), mRoom.Intern.GetCurrentTile()!.GetPos());
    }

    [Fact]
    public void A_drag_in_the_view_of_the_whole_level_sends_nobody_anywhere()
    {
        mRoom.Do("turn the wheel -2; until the whole level shows; wait 1");
        mRoom.Frames.Drag(mRoom.PixelOf(9, 8), mRoom.PixelOf(5, 8));
        mRoom.Do("expect he is at 4,8 for 1; tap 6,8; until he is at 6,8 within 3");
    }

    [Fact]
    public void A_tap_beside_the_floor_means_the_nearest_floor_and_one_on_thick_walls_is_refused()
    {
        // The upper part of the wall below the corridor.
        mRoom.Frames.Tap(mRoom.PixelOf(6, 6) + new Vector2(0, 20));
        mRoom.Until(() => mRoom.Intern.GetCurrentTile() == mRoom.Tile(6, 7), "the intern beside the wall");
        mRoom.Frames.Tap(mRoom.PixelOf(1, 5));
        Assert.True(mRoom.Shows("CantWalk"));
        mRoom.Until(() => !mRoom.Shows("CantWalk"), "the cross is gone", seconds: 2);
    }

    [Fact]
    public void Whoever_may_not_walk_now_is_told_so()
    {
        HudManager.GetInstance().HudTempDisableElement("HudVavoveController");
        mRoom.Frames.Tap(mRoom.PixelOf(7, 8));
        Assert.True(mRoom.Shows("CannotControl"));
        Assert.False(mRoom.Shows("WalkHere"));
        mRoom.Until(() => !mRoom.Shows("CannotControl"), "the sign is gone", seconds: 3);
    }

    [Fact]
    public void A_walk_may_be_allowed_to_one_place_only()
    {
        var goal = new SceneObject("Goal").AddComponent<Node>();
        goal.Transform.Position = mRoom.PlaceOf(7, 8);
        goal.Initialize();
        mRoom.Manager.BlockWalkUnlessThisTile(goal);
        mRoom.Frames.Tap(mRoom.PixelOf(4, 7));
        Assert.True(mRoom.Shows("CannotControl"));
        mRoom.Frames.Tap(mRoom.PixelOf(8, 7));
        mRoom.Until(() => mRoom.Intern.GetCurrentTile() == mRoom.Tile(7, 8), "the intern on the allowed tile");
    }
}
