using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Fingers on a large level.</summary>
public sealed class MapControllerTests : IDisposable
{
    private readonly TestGame mGame = new();

    public MapControllerTests() => mGame.PlayOnEmptyFloor();

    public void Dispose() => mGame.Dispose();

    private static CameraManager Camera => CameraManager.GetInstance();

    private static Vector2 Place => Camera.GetCameraPosition().ToVector2();

    private static void Drag(Vector2 by, int frames)
    {
        Input.PressFinger(0, new Vector2(900, 500));
        TestGame.Run(2);
        for (var i = 1; i <= frames; i++)
        {
            Input.MoveFinger(0, new Vector2(900, 500) + by * i / frames);
            TestGame.Run(1);
        }
        Input.ReleaseFinger(0, new Vector2(900, 500) + by);
        TestGame.Run(2);
    }

    /// <summary>Two fingers that start so many pixels apart and end so many apart.</summary>
    private static void Pinch(float from, float to)
    {
        var middle = new Vector2(640, 360);
        Input.PressFinger(1, middle - new Vector2(from / 2, 0));
        Input.PressFinger(2, middle + new Vector2(from / 2, 0));
        TestGame.Run(3);
        for (var i = 1; i <= 20; i++)
        {
            var reach = new Vector2(from + (to - from) * i / 20, 0) / 2;
            Input.MoveFinger(1, middle - reach);
            Input.MoveFinger(2, middle + reach);
            TestGame.Run(1);
        }
        Input.ReleaseFinger(1, middle);
        Input.ReleaseFinger(2, middle);
        TestGame.Run(2);
    }

    private static void WaitForCamera() => TestGame.RunUntil(static () => Camera.CameraHasFinishedTransition());

    [Fact]
    public void The_level_goes_with_the_finger_and_glides_on_for_a_moment()
    {
        var before = Place;
        Drag(new Vector2(-300, 0), 20);
        var letGo = Place;
        // One pixel of this window is so many units.
        var perPixel = Camera.GetAdaptedViewPortSize().X / Screen.Width;
        Assert.InRange(letGo.X - before.X, 200 * perPixel, 330 * perPixel);
        Assert.Equal(before.Y, letGo.Y, 1f);
        TestGame.RunSeconds(1);
        var rest = Place;
        TestGame.RunSeconds(1);
        Assert.Equal(rest, Place);
        Assert.False(TestGame.Manager.mVavove!.HasPathfind());
    }

    [Fact]
    public void A_blocked_camera_stays()
    {
        var before = Place;
        Camera.mHudMapController!.BlockCameraController();
        Drag(new Vector2(-300, 0), 20);
        Assert.Equal(before, Place);
    }

    [Fact]
    public void A_pinch_shows_the_whole_level_and_another_goes_back()
    {
        var before = Place;
        Pinch(600, 200);
        Assert.True(TestGame.Manager.IsFarview());
        WaitForCamera();
        Assert.True(Camera.ZoomFactorIsMax());
        Assert.Equal(new Vector2(2490, 1660), Place);

        Pinch(200, 600);
        Assert.False(TestGame.Manager.IsFarview());
        WaitForCamera();
        TestGame.Run(3);
        Assert.False(Camera.IsFarViewActive());
        Assert.Equal(before.X, Place.X, 1f);
        Assert.Equal(Camera.Default(), Camera.GetCameraZoom(), 0.001f);
    }

    [Theory]
    [InlineData(1680, 720)]
    [InlineData(960, 720)]
    public void A_window_of_another_shape_lets_the_view_come_back_from_the_whole_level(int width, int height)
    {
        Pinch(600, 200);
        WaitForCamera();
        Camera.ReturnToZoomBeforeFarView();
        TestGame.Run(5);
        Screen.SetResolution(width, height, fullScreen: false);
        WaitForCamera();
        TestGame.Run(3);
        Assert.False(Camera.IsFarViewActive());
        Assert.Equal(Camera.Default(), Camera.GetCameraZoom(), 0.001f);
    }

    // The second slip locks the fingers to the camera in the frame in which they lift.
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_tap_walks_in_the_far_view_also_after_two_fingers_have_touched(float slip)
    {
        Pinch(600, 200);
        WaitForCamera();
        var (left, right) = (new Vector2(500, 360), new Vector2(800, 360));
        Input.PressFinger(0, left);
        Input.PressFinger(1, right);
        TestGame.Run(5);
        Input.ReleaseFinger(0, left + new Vector2(slip, 0));
        Input.ReleaseFinger(1, right - new Vector2(slip, 0));
        TestGame.Run(10);
        Assert.True(Camera.IsFarViewActive());
        Assert.False(TestGame.Manager.mVavove!.HasPathfind());
        Input.PressFinger(0, right);
        TestGame.Run(5);
        Input.ReleaseFinger(0, right);
        TestGame.Run(3);
        Assert.True(TestGame.Manager.mVavove!.HasPathfind());
    }

    [Fact]
    public void A_script_can_keep_the_far_view_shut()
    {
        Camera.BlockFarView();
        Pinch(600, 200);
        Camera.CameraSetFarView();
        Assert.False(Camera.IsFarViewActive());
        Camera.UnBlockFarView();
        Camera.CameraSetFarView();
        Assert.True(Camera.IsFarViewActive());
    }
}
