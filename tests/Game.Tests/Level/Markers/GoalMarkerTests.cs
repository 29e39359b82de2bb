using NightShift.Engine;

namespace NightShift.Game.Tests;

public class GoalMarkerTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    private (LogicGoalMarker Marker, Visitor Intern) Play(string values = "", string more = "")
    {
        mGame.AddLevel("Level", """
            <tilemap>
            ########
            #......#
            ########
            </tilemap>
            """ + LevelParts.Character("Intern", "1,1", """<Visitor mType="Vavove"/>""")
            + LevelParts.Trigger("Marker", "4,1", $"<LogicGoalMarker {values}/>") + more);
        TestGame.Play("Level");
        TestGame.Run(1);
        return (World.FindFirst<LogicGoalMarker>()!, World.FindFirst<Visitor>()!);
    }

    private static void Put(LogicInGame what, int x)
    {
        what.MoveToPosition(TilemapModule.GetInstance().GetTile(new TilePos(x, 1))!, true, true);
        TestGame.Run(8);
    }

    private static bool IsShown(LogicGoalMarker marker) =>
        marker.GetCurrentState().mainState == LogicGoalMarker.LogicWalkPositionMarkerState.MarkGoal;

    [Theory]
    [InlineData("", true, false)]
    [InlineData("mDeactivateWhenReached=\"false\"", true, true)]
    [InlineData("mDefaultShow=\"false\"", false, false)]
    public void A_marker_shows_until_the_intern_is_there(string values, bool before, bool after)
    {
        var (marker, intern) = Play(values);
        Assert.Equal(before, IsShown(marker));
        Put(intern, 4);
        Assert.Equal(after, IsShown(marker));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_rides_on_whom_it_marks(bool wasAwake)
    {
        var (marker, intern) = Play("mDeactivateWhenReached=\"false\"");
        if (!wasAwake)
            marker.Disable();
        marker.ShowAtPosition(intern);
        Put(intern, 6);
        Assert.Equal(intern.GetPosition().ToVector2(), marker.GetPosition().ToVector2());

        marker.Hide();
        Put(intern, 2);
        Assert.Equal("6 1", marker.GetCurrentTile()!.Print());
    }

    [Fact]
    public void A_travelling_marker_glides_waits_as_long_and_starts_again()
    {
        var (marker, _) = Play("""mDoPingPong="true" PingPongSpeed="2" PingPongStart="From" PingPongEnd="To" """, """
            <object name="From" tile="3,1"><Node/></object><object name="To" tile="6,1"><Node/></object>
            """);
        marker.Show();
        TestGame.RunSeconds(0.1f);
        var columns = "";
        for (var i = 0; i < 6; i++)
        {
            columns += marker.GetCurrentTile()!.mPosX;
            TestGame.RunSeconds(0.2f);
        }
        Assert.Equal("456664", columns);
    }
}
