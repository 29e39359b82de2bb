using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A level of 4980 x 3320 units on a 16:9 screen; at zoom 1 the view is 1920 x 1080.</summary>
public sealed class CameraTests : IDisposable
{
    private const string Root = """
        DefaultLevelCamera="Closest" LARGEFarView="UseTileMap" MEDIUMFarView="UseTileMap" SMALLFarView="UseTileMap"
        DefaultFarView="UseTileMap" MinResolutionWideCamera="Res_16_10"
        """;

    private readonly TestGame mGame = new();

    public CameraTests()
    {
        var rows = string.Concat(Enumerable.Repeat(new string('.', 30) + "\n", 20));
        mGame.AddLevel("Night", $"""
            <tilemap>
            {rows}
            </tilemap>
            <object name="Middle" tile="15,10"><Actor/></object>
            <object name="Corner" tile="29,19"><Actor/></object>
            """, Root);
        Actor.IsPlaying = false;
        TestGame.Play("Night");
        Camera.CameraSetZoom(0);
        Camera.CameraSetPosition(Middle);
        TestGame.Run(2);
    }

    public void Dispose()
    {
        Actor.IsPlaying = true;
        mGame.Dispose();
    }

    private static CameraManager Camera => CameraManager.GetInstance();

    private static LogicInGame Middle => World.Find("Middle")!.GetComponent<LogicInGame>()!;

    private static LogicInGame Corner => World.Find("Corner")!.GetComponent<LogicInGame>()!;

    private static Vector2 Place => Camera.GetCameraPosition().ToVector2();

    private static void WaitForCamera() => TestGame.RunUntil(static () => Camera.CameraHasFinishedTransition());

    private static void AssertInside()
    {
        var half = Camera.GetAdaptedViewPortSize() / 2;
        Assert.InRange(Place.X, half.X - 0.1f, 4980 - half.X + 0.1f);
        Assert.InRange(Place.Y, half.Y - 0.1f, 3320 - half.Y + 0.1f);
    }

    [Fact]
    public void Glides_to_a_place_slowly_at_the_end_and_stops_at_the_edge_of_the_level()
    {
        Camera.CameraSetPositionTransition(Corner, Camera.Fast());
        var steps = new List<float>();
        for (var last = Place; !Camera.CameraHasFinishedTransition(); last = Place)
        {
            TestGame.Run(1);
            steps.Add(Vector2.Distance(Place, last));
        }
        Assert.Equal(2000 / 60f, steps[5], 0.1f);
        Assert.True(steps[^2] < steps[5] / 4);
        Assert.Equal(new Vector2(4980 - 960, 3320 - 540), Place);
    }

    [Fact]
    public void A_view_that_widens_on_the_way_to_a_corner_still_arrives()
    {
        Camera.CameraSetPositionTransition(Corner, Camera.Medium());
        TestGame.Run(10);
        Camera.CameraSetZoomTransition(1, Camera.VeryFast());
        WaitForCamera();
        AssertInside();
        Assert.True(Camera.ZoomFactorIsMax());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_a_level_narrower_than_the_view_it_glides_only_up_and_down(bool isFollowing)
    {
        mGame.AddLevel("Shaft", $"""
            <tilemap>
            {string.Concat(Enumerable.Repeat("........\n", 20))}
            </tilemap>
            <object name="Middle" tile="0,2"><Actor/></object>
            <object name="Corner" tile="7,17"><Actor/></object>
            """, Root);
        TestGame.Play("Shaft");
        Camera.CameraSetPosition(Middle);
        TestGame.Run(2);
        var before = Place;
        if (isFollowing)
            Camera.CameraFollowTarget(Corner, Camera.GetCameraZoom(), Camera.Fast());
        else
            Camera.CameraSetPositionTransition(Corner, Camera.Fast());
        WaitForCamera();
        TestGame.Run(2);
        Assert.Equal(before.X, Place.X);
        Assert.True(Place.Y > before.Y + 500);
    }

    [Fact]
    public void Place_and_zoom_arrive_together()
    {
        Camera.CameraSetTransition(Corner, Camera.Furthest(), Camera.Medium());
        while (!Camera.CameraHasFinishedTransition())
        {
            Assert.Equal(Camera.IsDoingZoomTransition(), Camera.IsDoingPositionTransition());
            TestGame.Run(1);
        }
        Assert.Equal(Camera.Furthest(), Camera.GetCameraZoom(), 0.0001f);
        AssertInside();
    }

    [Fact]
    public void Follows_until_it_is_reached_and_then_stays_tied_to_it()
    {
        Camera.CameraFollowTarget(Middle, Camera.GetCameraZoom(), Camera.Fast());
        Middle.MoveToPosition(new Vector2(2000, 1500), true, true);
        WaitForCamera();
        Middle.MoveToPosition(new Vector2(2400, 1600), true, true);
        TestGame.Run(1);
        Assert.Equal(Middle.GetPosition().ToVector2(), Place);

        Camera.CameraStopFollowTargetOnceReached();
        TestGame.Run(1);
        Middle.MoveToPosition(new Vector2(2000, 1500), true, true);
        TestGame.Run(1);
        Assert.Equal(new Vector2(2400, 1600), Place);
    }

    [Fact]
    public void Following_by_zoom_alone_keeps_the_place_and_shows_more()
    {
        Camera.CameraSetZoom(0.02f);
        var before = Place;
        Camera.CameraFollowTargetOnlyZoom(Middle, Camera.VeryFast(), 0.1f);
        Middle.MoveToPosition(Place + new Vector2(1050, 0), true, true);
        TestGame.RunSeconds(3);
        Assert.Equal(before, Place);
        Assert.True(Camera.IsInsideCameraZone(Middle.GetPosition().ToVector2(), 0, 0));
    }

    [Fact]
    public void A_shake_ends_where_it_began_or_where_the_camera_has_gone_meanwhile()
    {
        var before = Place;
        Camera.CameraQuake(10, 0.5f);
        TestGame.Run(10);
        Assert.InRange(Vector2.Distance(before, Place), 0.01f, 15);
        TestGame.RunSeconds(0.5f);
        Assert.Equal(before, Place);

        Camera.CameraQuake(10, 0.5f);
        Camera.CameraSetPositionTransition(Corner, Camera.VeryFast());
        WaitForCamera();
        TestGame.RunSeconds(0.6f);
        Assert.Equal(new Vector2(4980 - 960, 3320 - 540), Place);
    }

    [Fact]
    public void A_skipped_glide_hurries()
    {
        Camera.CameraSetPositionTransition(Corner, Camera.VerySlow());
        Camera.SkipCameraMovement();
        Assert.False(Camera.CameraHasFinishedPositionTransition());
        TestGame.RunSeconds(1.5f);
        Assert.True(Camera.CameraHasFinishedPositionTransition());
    }

    [Fact]
    public void A_window_that_turns_from_tall_to_wide_shows_no_more_than_the_level()
    {
        Screen.SetResolution(700, 900, fullScreen: false);
        TestGame.Run(2);
        Camera.CameraSetZoom(1);
        TestGame.Run(2);
        Screen.SetResolution(1600, 500, fullScreen: false);
        TestGame.Run(2);
        AssertInside();
    }

    [Fact]
    public void A_new_window_keeps_the_preset_and_stays_inside()
    {
        Camera.CameraSetZoom(Camera.Furthest());
        Camera.CameraSetPosition(Corner);
        TestGame.Run(2);
        var calls = new List<int>();
        Camera.SubscribeDelegateOnChangeResolution(() => calls.Add(2), 2);
        Camera.SubscribeDelegateOnChangeResolution(() => calls.Add(1), 1);
        Screen.SetResolution(1024, 768, fullScreen: false);
        TestGame.Run(2);
        Assert.Equal([1, 2], calls.Take(2));
        Assert.Equal(Camera.Furthest(), Camera.GetCameraZoom(), 0.0001f);
        Assert.Equal(4f / 3, Camera.GetAspectRatio(), 0.001f);
        AssertInside();
    }

    [Fact]
    public void A_place_set_as_the_window_widens_is_kept()
    {
        Camera.CameraSetZoom(Camera.Default());
        Screen.SetResolution(1200, 900, fullScreen: false);
        TestGame.Run(2);
        Middle.MoveToPosition(new Vector2(1600, 1500), true, true);
        Screen.SetResolution(1280, 720, fullScreen: false);
        Camera.CameraSetPosition(Middle);
        TestGame.Run(2);
        Assert.Equal(new Vector2(1600, 1500), Place);
    }

    [Theory]
    [InlineData(ResolutionModes.Res_16_9, 2f, 0.8889f)]
    [InlineData(ResolutionModes.Res_16_10, 1.65f, 1.0774f)]
    [InlineData(ResolutionModes.Res_16_10, 1.66f, 1f)]
    [InlineData(ResolutionModes.Res_3_2, 4f / 3, 1.2f)]
    [InlineData(ResolutionModes.Res_4_3, 4f / 3, 1.125f)]
    public void Narrow_screens_see_more(ResolutionModes mode, float aspect, float factor) =>
        Assert.Equal(factor, CameraManager.GetOrthoFactor(mode, aspect), 0.0001f);
}
