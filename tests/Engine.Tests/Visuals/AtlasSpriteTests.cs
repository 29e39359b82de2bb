using System.Numerics;

namespace NightShift.Engine.Tests;

public class AtlasSpriteTests : IDisposable
{
    // Two pixels of the picture make one unit of the world. A frame lies trimmed in its cell.
    private const string Text = """
        atlas 1
        scale 2
        page cat.png 64 64
        anim Walk 10 loop 20 40 10 40
        f 0 0 0 20 40 0 0
        f 0 20 0 20 40 0 0
        f 0 40 0 10 20 5 10
        anim WalkEnd 10 once 20 40 10 40   # its cell is as large
        f 0 0 0 20 40 0 0
        f 0 20 0 20 40 0 0
        anim Jump 5 once 40 40 20 40
        f 0 0 0 40 40 0 0
        """;

    private readonly AtlasSprite mSprite;
    private readonly List<string> mCalls = [];

    public AtlasSpriteTests()
    {
        GameLoop.Reset();
        new SceneObject("Pump").AddComponent<SpritePump>();
        mSprite = new SceneObject("Cat").AddComponent<AtlasSprite>();
        mSprite.Atlas = SpriteAtlas.FromText("cat", Text, _ => new Texture("cat.png", 64, 64, null));
        mSprite.FrameShown = (_, frame) => mCalls.Add($"{mSprite.Current!.Name}{frame}");
        mSprite.Completed = _ => mCalls.Add("done");
    }

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void A_run_shows_every_frame_and_tells_its_end_once()
    {
        mSprite.Play("WalkEnd");
        Run(seconds: 1);
        Assert.Equal(["WalkEnd0", "WalkEnd1", "done"], mCalls);
        Assert.False(mSprite.IsPlaying);
        Assert.Equal("WalkEnd", mSprite.Current!.Name);
        Assert.Equal(1, mSprite.Current.Frame);
    }

    [Fact]
    public void Sprites_take_turns_by_age_also_when_a_call_starts_or_wakes_others()
    {
        var (second, third, fourth) = (Add("second"), Add("third"), Add("fourth"));
        third.Play("Walk");
        third.Owner.SetActive(false);
        second.Play("Walk");
        second.FrameShown += (_, _) =>
        {
            Add("newborn").Play("Walk");
            fourth.Play("Walk");
            third.Owner.SetActive(true);
            mSprite.Play("Walk");
            second.Owner.Destroy();
        };
        GameLoop.RunFrame(0.01f);
        Assert.Equal(["second", "third", "fourth"], mCalls);
        GameLoop.RunFrame(0.01f);
        Assert.Equal(["second", "third", "fourth", "Walk0", "newborn"], mCalls);

        AtlasSprite Add(string name)
        {
            var sprite = new SceneObject(name).AddComponent<AtlasSprite>();
            sprite.Atlas = mSprite.Atlas;
            sprite.FrameShown = (_, _) => mCalls.Add(name);
            return sprite;
        }
    }

    [Fact]
    public void A_reversed_run_goes_from_the_last_frame_to_the_first_and_always_starts_anew()
    {
        mSprite.PlayReversed("Walk");
        mSprite.Step(0.15f);
        Assert.Equal(1, mSprite.Current!.Frame);
        mSprite.PlayReversed("Walk");
        Assert.Equal(2, mSprite.Current.Frame);
        mSprite.PlayReversed("WalkEnd");
        Run(seconds: 1);
        Assert.Equal("done", mCalls[^1]);
        Assert.Equal(0, mSprite.Current!.Frame);
    }

    [Fact]
    public void Asking_for_the_running_animation_only_mirrors_it()
    {
        mSprite.Play("Walk");
        mSprite.Step(0.1f);
        mSprite.Play("Walk", mirrorX: true);
        Assert.Equal(1, mSprite.Current!.Frame);
        Assert.True(mSprite.IsMirroredX);
        mSprite.Stop();
        mSprite.Play("Walk");
        Assert.Equal(0, mSprite.Current!.Frame);
    }

    [Fact]
    public void The_speed_belongs_to_one_sprite()
    {
        var twin = new SceneObject("Twin").AddComponent<AtlasSprite>();
        twin.Atlas = mSprite.Atlas;
        mSprite.Find("Walk")!.FramesPerSecond = 20;
        mSprite.Play("Walk");
        twin.Play("Walk");
        Run(seconds: 0.1f);
        Assert.Equal(2, mSprite.Current!.Frame);
        Assert.Equal(1, twin.Current!.Frame);
    }

    [Fact]
    public void A_callback_may_start_another_animation()
    {
        mSprite.FrameShown = (sprite, frame) =>
        {
            if (sprite.Current!.Name == "Walk" && frame == 1)
                sprite.Play("Jump");
        };
        mSprite.Play("Walk");
        mSprite.Step(0.25f);
        Assert.Equal("Jump", mSprite.Current!.Name);
        Assert.Equal(0, mSprite.Current.Frame);
    }

    [Fact]
    public void A_paused_sprite_stands_still_until_told_otherwise()
    {
        mSprite.Play("Walk");
        mSprite.Pause();
        Run(seconds: 1);
        Assert.Equal(0, mSprite.Current!.Frame);
        mSprite.SetFrame(2);
        Assert.Equal(2, mSprite.Current.Frame);
        mSprite.SetFrame(3);
        Assert.Equal(2, mSprite.Current.Frame);
        mSprite.Unpause();
        Run(seconds: 0.1f);
        Assert.Equal(0, mSprite.Current.Frame);
    }

    [Fact]
    public void Animations_are_found_by_name_or_by_how_it_starts()
    {
        Assert.Equal(1, mSprite.Find("WalkEnd")!.Index);
        Assert.Equal("Walk", mSprite.FindByPrefix("Wa")!.Name);
        Assert.Null(mSprite.Find("Wa"));
        Assert.False(mSprite.Play("Swim"));
        Assert.Null(mSprite.Current);
    }

    [Fact]
    public void A_size_stretches_all_animations_alike()
    {
        Assert.Equal(new Vector2(10, 20), mSprite.Size);
        mSprite.Size = new Vector2(20, 20);
        mSprite.Play("Jump");
        Assert.Equal(new Vector3(40, 20, 0), mSprite.Bounds.Size);
    }

    [Fact]
    public void Truncation_cuts_without_moving_what_is_kept()
    {
        mSprite.Play("Walk");
        mSprite.TruncateTop(0.75f);
        mSprite.TruncateLeft(0.5f);
        var corners = Draw();
        Assert.Equal(new Vector3(0, 15, 0), corners[0].Position);
        Assert.Equal(new Vector3(5, 0, 0), corners[2].Position);
        Assert.Equal(new Vector2(10 / 64f, 10 / 64f), corners[0].Uv);
        Assert.Equal(new Vector2(20 / 64f, 40 / 64f), corners[2].Uv);
        mSprite.RemoveTruncation();
        Assert.Equal(new Vector3(-5, 20, 0), Draw()[0].Position);
    }

    [Fact]
    public void A_trimmed_frame_keeps_its_place_in_the_cell()
    {
        mSprite.Play("Walk");
        mSprite.SetFrame(2);
        var corners = Draw();
        Assert.Equal(new Vector3(-2.5f, 15, 0), corners[0].Position);
        Assert.Equal(new Vector3(2.5f, 5, 0), corners[2].Position);
        Assert.Equal(new Vector2(40 / 64f, 0), corners[0].Uv);
    }

    [Fact]
    public void A_mirrored_sprite_shows_the_twin_of_its_frame_in_the_same_place()
    {
        mSprite.Atlas = SpriteAtlas.FromText("cat", """
            atlas 1
            scale 2
            page cat.png 64 64
            anim Walk 10 loop 20 40 10 40
            f 0 0 0 10 20 2 10
            twin 0 40 0 10 20 2 10
            f 0 20 0 10 20 2 10
            f 0 20 0 10 20 2 10
            twin 0 20 0 10 20 8 10 turned
            """, _ => new Texture("cat.png", 64, 64, null));
        mSprite.Play("Walk");
        var straight = Draw();
        mSprite.Play("Walk", mirrorX: true);
        var mirrored = Draw();
        Assert.Equal(straight.Select(c => c.Position * new Vector3(-1, 1, 1)), mirrored.Select(c => c.Position));
        Assert.Equal(straight.Select(c => c.Uv + new Vector2(40 / 64f, 0)), mirrored.Select(c => c.Uv));

        mSprite.SetFrame(1);
        Assert.Equal(20 / 64f, Draw()[0].Uv.X);

        // One that looks the same from both sides lies there as if it were not mirrored.
        mSprite.SetFrame(2);
        var alike = Draw().Select(c => (c.Position, c.Uv)).ToHashSet();
        mSprite.IsMirroredX = false;
        Assert.Equal(Draw().Select(c => (c.Position, c.Uv)).ToHashSet(), alike);
    }

    [Fact]
    public void A_sprite_on_a_turned_object_still_reads_the_right_way_round()
    {
        mSprite.Offset = new Vector3(3, 0, 0);
        mSprite.Play("Walk");
        var straight = Draw()[0];
        mSprite.Transform.LocalAngles = new Vector3(0, 180, 0);
        Assert.Equal(straight.Position.X, Draw()[0].Position.X, 0.001f);
        Assert.Equal(straight.Uv, Draw()[0].Uv);
    }

    [Theory]
    [InlineData("atlas 2")]
    [InlineData("f 0 0 0 1 1 0 0")]
    [InlineData("anim Walk fast loop 1 1 0 0")]
    [InlineData("page cat.png 1 1\nanim Walk 1 loop 1 1 0 0\nf 0 0 0")]
    public void A_damaged_atlas_names_the_line(string text)
    {
        var error = Assert.Throws<FormatException>(() => SpriteAtlas.FromText("cat", text, _ => null));
        Assert.Contains($"cat.atlas, line {text.Split('\n').Length}", error.Message);
    }

    private static void Run(float seconds)
    {
        for (var left = seconds; left > 0.001f; left -= 0.05f)
            GameLoop.RunFrame(0.0501f);
    }

    private Vertex[] Draw()
    {
        var list = new DrawList();
        mSprite.Draw(list);
        return list.Vertices.ToArray();
    }
}
