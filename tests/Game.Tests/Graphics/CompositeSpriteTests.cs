using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A jump whose three frames of rising lie in one atlas, and its two frames of falling in another.</summary>
public sealed class CompositeSpriteTests : IDisposable
{
    private readonly HudFixture mHud = new();
    private readonly AtlasSprite[] mParts;
    private readonly GraphicsSprite mSprite;

    public CompositeSpriteTests()
    {
        var holder = new SceneObject("Frog");
        holder.AddComponent<SpritePump>();
        mParts = [AddPart("Rise", 3), AddPart("Fall", 2)];
        holder.AddComponent<CompositeSprite>().Sequences = "Jump=Rise,Fall; Drop=Fall";
        mSprite = holder.AddComponent<GraphicsSprite>();
        mSprite.Initialize();

        AtlasSprite AddPart(string name, int frames)
        {
            var atlas = $"atlas 1\nscale 1\npage a.png 64 64\nanim {name} 10 once 20 40 10 40\n" +
                string.Concat(Enumerable.Repeat("f 0 0 0 20 40 0 0\n", frames));
            var child = new SceneObject(name);
            child.SetParent(holder);
            var part = child.AddComponent<AtlasSprite>();
            part.Atlas = SpriteAtlas.FromText(name, atlas, _ => new Texture("a.png", 64, 64, null));
            child.AddComponent<GraphicsSprite>().Initialize();
            return part;
        }
    }

    public void Dispose() => mHud.Dispose();

    private string Shown => string.Join(' ', mParts.Where(static part => part.Owner.ActiveInHierarchy)
        .Select(static part => $"{part.CurrentName}{part.Frame}{(part.IsMirroredX ? "m" : "")}"));

    private static void NextFrame() => GameLoop.RunFrame(0.101f);

    [Theory]
    [InlineData(Orientation8.Right, false, "0:Rise0 1:Rise1 2:Rise2 3:Fall0 4:Fall1")]
    [InlineData(Orientation8.Left, true, "4:Fall1m 3:Fall0m 2:Rise2m 1:Rise1m 0:Rise0m")]
    public void Plays_its_parts_one_after_the_other(Orientation8 facing, bool backwards, string expected)
    {
        mSprite.SetAnimation("Jump", facing, backwards, SpriteNamesOrientationMode.NoInfixButOrientate);
        var seen = new List<string>();
        for (; !mSprite.IsAnimationDone() && seen.Count < 10; NextFrame())
            seen.Add($"{mSprite.GetCurrentFrame()}:{Shown}");
        Assert.Equal(expected, string.Join(' ', seen));
    }

    [Fact]
    public void Frames_and_time_are_counted_over_the_whole_sequence()
    {
        mSprite.SetAnimationTime("Jump", 2);
        mSprite.SetAnimation("Jump", 3);
        Assert.Equal("Fall0", Shown);
        Assert.Equal(5, mSprite.GetNumberOfFrames());
        Assert.Equal(2, mSprite.GetAnimationDuration(), 0.001f);
        mSprite.SetCurrentFrame(0);
        mSprite.SkipTime(1.7f);
        Assert.Equal("Fall1", Shown);
        mSprite.SetNextAnimation();
        Assert.Equal("Drop", mSprite.GetCurrentAnimation());
    }

    [Fact]
    public void Size_offset_and_cut_reach_every_part()
    {
        mSprite.Truncate(0.25f, OrientationBasic.Up);
        mSprite.SetSize(new Vector2(100, 200));
        mSprite.SetWidth(60);
        mSprite.SetOffset(new Vector3(5, 7, 0));
        mSprite.ForceUpdateOffset();
        Assert.All(mParts, static part =>
            Assert.Equal((new Vector2(60, 150), new Vector3(5, 7, 0)), (part.Bounds.Size.ToVector2(), part.Offset)));
    }

    [Fact]
    public void Frozen_it_stands_still_and_disabled_no_part_comes_back()
    {
        mSprite.SetAnimation("Jump");
        mSprite.SetCurrentFrameAndDontMove(2);
        mSprite.Unpause();
        NextFrame();
        Assert.Equal("Rise2", Shown);
        mSprite.ResumeAnim();
        mSprite.Disable();
        NextFrame();
        Assert.Equal("", Shown);
        mSprite.Enable();
        Assert.Equal("Fall0", Shown);
    }

    [Fact]
    public void A_missing_animation_is_logged_and_counts_as_done()
    {
        using var faults = new FaultWatch();
        faults.Expect("Frog - animation : Swim does not exist");
        mSprite.SetAnimation("Swim");
        Assert.True(mSprite.IsAnimationDone());
    }
}
