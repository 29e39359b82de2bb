using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class GridPainterTests : IDisposable
{
    private const string Source =
        "<!-- Café -->\r\n<scene>\r\n  <tilemap>\r\n    #####\r\n    #...#\r\n    #..\r\n  </tilemap>\r\n  <object  tile='1,1'/>\r\n</scene>";

    private readonly ShippedGame mGame = new();
    private readonly Rehearsal mPlay = new();
    private readonly string mFolder = Directory.CreateTempSubdirectory().FullName;

    private string Scene => Path.Combine(mFolder, "Room.xml");

    public void Dispose()
    {
        mGame.Dispose();
        Directory.Delete(mFolder, true);
    }

    [Fact]
    public void A_wall_is_drawn_undone_redone_and_saved_in_its_line_alone()
    {
        Open(Source);
        Drag(GridPainter.PixelOf(3, 1), GridPainter.PixelOf(2, 1));
        Control(Key.Z);
        Control(Key.S);
        Assert.Equal(Source, File.ReadAllText(Scene));

        // A stroke that changes nothing is no step.
        Drag(GridPainter.PixelOf(0, 0), GridPainter.PixelOf(0, 2));
        Control(Key.Y);
        Assert.Contains("Room  (not saved)", mPlay.Texts);
        Control(Key.S);
        Assert.Equal(Source.Replace("#...#", "#.###"), File.ReadAllText(Scene));
        Assert.Equal([Scene], Directory.GetFiles(mFolder));
    }

    [Fact]
    public void Space_painted_over_the_left_edge_does_not_move_the_grid()
    {
        Open(Source);
        // The list opens over its button; open space is its fifth line.
        Drag(new(20, Screen.Height - 70), new(20, Screen.Height - 150));
        Drag(GridPainter.PixelOf(0, 0), GridPainter.PixelOf(0, 2));
        Control(Key.S);
        Assert.Contains("    -####\r\n    -...#\r\n    -.. -\r\n", File.ReadAllText(Scene));
        Assert.Contains("Room", mPlay.Texts);
    }

    [Fact]
    public void A_save_that_fails_says_so_and_leaves_the_file()
    {
        Open(Source);
        Directory.CreateDirectory(Scene + ".new");
        Drag(GridPainter.PixelOf(1, 1), GridPainter.PixelOf(1, 1));
        Control(Key.S);
        Assert.Contains(mPlay.Texts, text => text.StartsWith("Not saved"));
        Assert.Equal(Source, File.ReadAllText(Scene));
    }

    [Fact]
    public void What_was_written_into_the_file_meanwhile_stays()
    {
        Open(Source);
        var edited = Source.Replace("'1,1'/>", "'1,1'/>\r\n  <object tile='2,1'/>");
        File.WriteAllText(Scene, edited);
        Drag(GridPainter.PixelOf(1, 1), GridPainter.PixelOf(1, 1));
        Control(Key.S);
        var saved = edited.Replace("#...#", "##..#");
        Assert.Equal(saved, File.ReadAllText(Scene));

        var regridded = saved.Replace("#####", "##.##");
        File.WriteAllText(Scene, regridded);
        Control(Key.Z);
        Control(Key.S);
        Assert.Contains(mPlay.Texts, text => text.StartsWith("Not saved"));
        Assert.Equal(regridded, File.ReadAllText(Scene));
    }

    [Theory]
    [InlineData("<scene/>")]
    [InlineData("<scene><tilemap>##\n##\n</tilemap></scene>")]
    [InlineData("<scene><tilemap>\n##\n<!-- -->\n##\n</tilemap></scene>")]
    [InlineData("<scene><tilemap>\n#Q\n</tilemap></scene>")]
    public void What_could_not_be_written_back_is_not_opened(string scene) => Assert.Throws<FormatException>(() => Open(scene));

    private void Open(string source)
    {
        File.WriteAllText(Scene, source);
        GridPainter.Open(Scene);
        mPlay.Step(3);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        Input.MoveMouse(from);
        Input.PressMouse(0);
        mPlay.Step(2);
        Input.MoveMouse(to);
        mPlay.Step(2);
        Input.ReleaseMouse(0);
        mPlay.Step(2);
    }

    private void Control(Key key)
    {
        Input.PressKey(Key.LeftControl);
        mPlay.Press(key);
        Input.ReleaseKey(Key.LeftControl);
        mPlay.Step(2);
    }
}
