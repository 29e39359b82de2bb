/*
 * Checks how drawings and their animations become atlases: the wording of mistakes, light, twins,
 * and how frames are laid out on pages. Most tests put a small drawing into the fixture, build it,
 * and read the atlas lines or the pixels. In an "f" line the kind is followed by page, x, y,
 * width, height and the offsets. One test reads a rig directly and one paints contact sheets.
 */
using SkiaSharp;

namespace NightShift.Content.Tests;

public sealed class DrawingTests : IDisposable
{
    private readonly ContentFixture mContent = new();

    public void Dispose() => mContent.Dispose();

    [Theory]
    [InlineData("<g id='a'>\n<path d='M0,0 Lx' ink='2'/></g>", "figure.svg(3): cannot read the path")]
    [InlineData("<g id='a'>\n<text ink='2'>x</text></g>", "figure.svg(3): <text> cannot have ink")]
    [InlineData("<g id='a'><text font-family='Comic'>x</text></g>", "figure.svg(2): font 'Comic' is not installed")]
    [InlineData("<g id='a'/>\n<g id='a'/>", "figure.svg(3): id 'a' is used twice")]
    [InlineData("<g id='a'><use href='#b'/></g>", "figure.svg(2): '#b' is not there")]
    [InlineData("<g id='a'>", "figure.svg(2):")]
    public void Mistakes_in_a_drawing_name_file_and_line(string drawing, string expected)
    {
        mContent.Put("sprites/figure.svg", $"<svg xmlns='http://www.w3.org/2000/svg'>\n{drawing}</svg>");
        // Single also demands that one mistake does not bring others after it.
        Assert.StartsWith("sprites/" + expected, Assert.Single(mContent.Build()));
    }

    [Fact]
    public void All_mistakes_of_a_rig_are_reported_at_once()
    {
        mContent.Put("sprites/figure.svg", "<svg xmlns='http://www.w3.org/2000/svg'><g id='front'><g id='front.arm'><rect width='9' height='9'/></g></g></svg>");
        mContent.Put("sprites/figure.anim", "pivot * arm x 0\nanim A front 4 10\n  arm up 3\n  leg y 3\nanim B back 4 10\nanim C front 4 10 wide\nanim C front 4 10");
        Assert.Equal(
            [
                "sprites/figure.anim(1): 'x' is no number",
                "sprites/figure.anim(3): 'up' is no channel: x, y, r, sx, sy, a, show are",
                "sprites/figure.anim(4): no part 'leg' in the drawing",
                "sprites/figure.anim(5): no picture 'back' in the drawing",
                "sprites/figure.anim(6): no cell 'wide'",
                "sprites/figure.anim(7): animation 'C' is here twice",
            ],
            mContent.Build());
    }

    /// <summary>
    /// The copy of speak12 becomes speak_sad12, not speak12_sad, so that the number stays last.
    /// </summary>
    [Fact]
    public void A_copy_takes_a_pose_and_keeps_its_number_at_the_end()
    {
        string rig = mContent.Put("sprites/sad.anim", "include talk.moves\npose sad\n  jaw y 5\ncopy speak* as *_sad with sad");
        mContent.Put("sprites/talk.moves", "anim rest face 1 9\nanim speak12 face 2 9\n  jaw y 0:0 1:2");
        // Single shows that the included animations are not listed themselves, and that "rest",
        // which does not match speak*, is not copied.
        RigAnimation copy = Assert.Single(new RigFile(rig, error => Assert.Fail(error.Message)).Animations);
        // At frame 1 the jaw is at 2, and the pose adds 5, which makes 7.
        Assert.Equal(("speak_sad12", 7f), (copy.Name, copy.Value("jaw", "y", 1)));
    }

    /// <summary>
    /// Unmoved, turned by half and mirrored, the ball must be lit from the same side, so the light
    /// cannot simply turn along with the part.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("all r 180")]
    [InlineData("all sx -1")]
    public void The_light_comes_from_the_upper_left_however_a_part_is_turned(string move)
    {
        mContent.Put("sprites/ball.svg", "<svg xmlns='http://www.w3.org/2000/svg'><g id='ball'><circle r='50' fill='#888888' ink='1' lit='12'/></g></svg>");
        mContent.Put("sprites/ball.anim", $"anim A ball 1 10\n  {(move.Length > 0 ? move : "all x 0")}");
        Assert.Empty(mContent.Build());
        using SKBitmap picture = mContent.Page("sprites/ball", 0);
        // On a ball 100 wide the edge is 31 each way, about 44 from the middle along the diagonal
        // and so still inside the radius of 50.
        int middle = picture.Width / 2, edge = (int)(picture.Width * .31f);
        byte upperLeft = picture.GetPixel(middle - edge, middle - edge).Red, centre = picture.GetPixel(middle, middle).Red, lowerRight = picture.GetPixel(middle + edge, middle + edge).Red;
        Assert.True(upperLeft > centre && centre > lowerRight, $"{upperLeft} {centre} {lowerRight}");
    }

    [Fact]
    public void A_figure_that_is_mirrored_has_a_twin_with_its_light_on_the_other_side()
    {
        mContent.Put("sprites/balls.svg", """
            <svg xmlns="http://www.w3.org/2000/svg"><g id="ball"><circle r="50" fill="#888888" ink="1" lit="12"/></g>
            <g id="flat"><circle r="50" fill="#888888" ink="1" lit="0"/></g>
            <g id="glint"><circle r="50" fill="#888888"/><circle cx="-20" r="9" fill="#ffffff" light="0"/></g></svg>
            """);
        // WalkX, GlintX and FlatX are declared mirrored and the Roll animations symmetric; WalkUp
        // is neither, and serves as the counterexample.
        mContent.Put("sprites/balls.anim", """
            mirrored WalkX GlintX FlatX
            symmetric Roll*
            anim WalkX ball 1 10
            anim WalkUp ball 1 10
            anim GlintX glint 1 10
            anim FlatX flat 1 10
            anim RollX ball 1 10
              all x 30
            """);
        Assert.Empty(mContent.Build());
        using SKBitmap page = mContent.Page("sprites/balls", 0);
        string[] lines = File.ReadAllLines(mContent.Output("sprites/balls.atlas"));

        Assert.True(Brightness("WalkX", "f", -.31f) > Brightness("WalkX", "f", .31f));
        // For the twin the places run from lower left to upper right. It is brighter at the upper
        // right, which comes out at the upper left once the picture is mirrored.
        Assert.True(Brightness("WalkX", "twin", -.31f) < Brightness("WalkX", "twin", .31f));
        // The glint lies 20 left of the middle of a ball 100 wide, hence -.2, and on the other
        // side in the twin.
        Assert.Equal(255, Brightness("GlintX", "f", -.2f));
        Assert.Equal(255, Brightness("GlintX", "twin", .2f));

        // Without light or in no need of it, no picture is kept twice.
        Assert.Null(Find("WalkUp", "twin"));
        // Declared mirrored, but its ball has lit="0", so a twin would look no different.
        Assert.Null(Find("FlatX", "twin"));
        string[] roll = Find("RollX", "f")!, turned = Find("RollX", "twin")!;
        // Fields 1 to 5 are page, corner and size: the twin of a symmetric picture points to the
        // same pixels.
        Assert.Equal(roll[1..6], turned[1..6]);
        Assert.Equal("turned", turned[^1]);
        float[] cell = [.. lines.Single(l => l.StartsWith("anim RollX", StringComparison.Ordinal)).Split(' ')[4..].Select(float.Parse)];
        // The twin's offset is the first one mirrored about cell[2]. With cell[2] at 50, an offset
        // of 60 and a width of 20, the right edge is at 80 and the twin starts at 20.
        Assert.Equal(2 * cell[2], int.Parse(roll[6]) + int.Parse(roll[4]) + int.Parse(turned[6]));

        // Looks only at the lines between this animation and the next, and gives null if none is
        // of that kind. The blank after the name keeps longer names from matching.
        string[]? Find(string animation, string kind) => lines.SkipWhile(l => !l.StartsWith($"anim {animation} ", StringComparison.Ordinal)).Skip(1)
            .TakeWhile(l => !l.StartsWith("anim", StringComparison.Ordinal)).FirstOrDefault(l => l.StartsWith(kind + " ", StringComparison.Ordinal))?.Split(' ');

        // At a place along the diagonal, or on the middle line for a glint, measured from the middle in widths.
        byte Brightness(string animation, string kind, float place)
        {
            // Without the kind, 0 is the page, 1 and 2 the corner, 3 and 4 the size. A line that
            // ends in "turned" would not parse, so this suits WalkX and GlintX but not the twin of
            // RollX.
            int[] frame = [.. Find(animation, kind)![1..].Select(int.Parse)];
            int shift = (int)(place * frame[3]);
            // A glint stays on the middle line. Otherwise y moves along with x, or against it for
            // a twin.
            return page.GetPixel(frame[1] + frame[3] / 2 + shift, frame[2] + frame[4] / 2 + (animation == "GlintX" ? 0 : shift * (kind == "twin" ? -1 : 1))).Red;
        }
    }

    /// <summary>
    /// Blink has two frames and Sky is 600 wide, so they get pages of their own, while Crate and
    /// Barrel lie together on page 0.
    /// </summary>
    [Fact]
    public void Only_small_pictures_that_stand_still_share_a_page()
    {
        mContent.Put("sprites/mixed.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" unit="1" scale="1">
            <g id="Blink.1"><rect width="10" height="10" fill="#f00"/></g>
            <g id="Blink.2"><rect width="10" height="10" fill="#0f0"/></g>
            <g id="Crate"><rect width="10" height="10" fill="#00f"/></g>
            <g id="Sky"><rect width="600" height="600" fill="#00f"/></g>
            <g id="Barrel"><rect width="10" height="20" fill="#00f"/></g>
            </svg>
            """);
        Assert.Empty(mContent.Build());
        var frames = File.ReadLines(mContent.Output("sprites/mixed.atlas")).Select(l => l.Split(' ')).Where(l => l[0] == "f");
        // In the order of the drawing: Blink.1, Blink.2, Crate, Sky, Barrel.
        Assert.Equal(["1", "2", "0", "3", "0"], frames.Select(frame => frame[1]));
    }

    /// <summary>
    /// Blink.1 and Blink.3 are the same red square, so their lines must be equal down to the place
    /// on the page.
    /// </summary>
    [Fact]
    public void Equal_frames_share_their_place_and_tiles_repeat_their_edge()
    {
        mContent.Put("sprites/tiles.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" unit="1" scale="1">
            <g id="Blink.1"><rect width="10" height="10" fill="#f00"/></g>
            <g id="Blink.2"><rect width="10" height="10" fill="#0f0"/></g>
            <g id="Blink.3"><rect width="10" height="10" fill="#f00"/></g>
            <g id="Floor" cell="0 0 20 20" edge="repeat"><rect x="-5" y="-5" width="40" height="40" fill="#00f"/></g>
            </svg>
            """);
        Assert.Empty(mContent.Build());
        string[] lines = File.ReadAllLines(mContent.Output("sprites/tiles.atlas"));
        string[] frames = [.. lines.Where(l => l.StartsWith("f ", StringComparison.Ordinal))];
        Assert.Equal(frames[0], frames[2]);
        Assert.NotEqual(frames[0], frames[1]);

        int[] floor = [.. frames[3].Split(' ').Skip(1).Select(int.Parse)];
        // The floor is painted from -5 to 35 but cut to its cell: 20 by 20, with no offset.
        Assert.Equal([20, 20, 0, 0], floor[3..]);
        using SKBitmap page = mContent.Page("sprites/tiles", floor[0]);
        // One pixel outside the corner is still blue, as a repeated edge demands. The tile covers
        // 0 to 19, so + 20 is the first pixel beyond the opposite corner.
        Assert.Equal(new SKColor(0, 0, 255), page.GetPixel(floor[1] - 1, floor[2] - 1));
        Assert.Equal(new SKColor(0, 0, 255), page.GetPixel(floor[1] + 20, floor[2] + 20));
    }

    [Theory]
    [InlineData("barrel", "no drawing 'barrel'")]
    [InlineData("crate:Walk", "no animation 'Walk'")]
    public void A_sheet_of_nothing_is_a_mistake(string wanted, string expected)
    {
        mContent.Put("sprites/crate.svg", "<svg xmlns='http://www.w3.org/2000/svg'><g id='Open'><rect width='10' height='10'/></g></svg>");
        // A sheet that does work comes first, so the mistake below is due to the name asked for
        // and not to the drawing.
        Assert.True(File.Exists(mContent.Sheet("crate:Open")));
        Assert.Equal(expected, Assert.Throws<ContentError>(() => mContent.Sheet(wanted)).Message);
    }
}
