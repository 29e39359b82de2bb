using System.Numerics;
using System.Text;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A sprite drawn facing right that is asked for "Walk" every frame, as characters do.</summary>
public sealed class SpriteTests : IDisposable
{
    private const int Frames = 4;

    private readonly HudFixture mHud = new();
    private readonly AtlasSprite mAtlasSprite;
    private readonly GraphicsSprite mSprite;

    public SpriteTests()
    {
        var atlas = new StringBuilder("atlas 1\nscale 1\npage a.png 64 64\n");
        foreach (var name in (string[])["WalkUp", "WalkDown", "WalkX", "WalkY", "WalkRight", "WalkLeft", "Walk", "IdleUp", "IdleX"])
            AddAnimation(name, "loop");
        foreach (var name in (string[])["WalkTurnUR", "WalkTurnDR", "WalkTurnRU", "WalkTurnRD", "WalkTurnX", "WalkTurnDown", "IdleTurnUR", "Die"])
            AddAnimation(name, "once");
        var holder = new SceneObject("Intern");
        mAtlasSprite = holder.AddComponent<AtlasSprite>();
        mAtlasSprite.Atlas = SpriteAtlas.FromText("intern", atlas.ToString(), _ => new Texture("a.png", 64, 64, null));
        mSprite = holder.AddComponent<GraphicsSprite>();
        mSprite.Initialize();

        void AddAnimation(string name, string plays)
        {
            atlas.Append($"anim {name} 10 {plays} 20 40 10 40\n");
            for (var i = 0; i < Frames; i++)
                atlas.Append("f 0 0 0 20 40 0 0\n");
        }
    }

    public void Dispose() => mHud.Dispose();

    private void Ask(Orientation8 facing, SpriteNamesOrientationMode mode, string animation = "Walk") =>
        mSprite.SetAnimation(animation, facing, mode);

    /// <summary>What shows, mirrored or not, and the frames it went through until it changed.</summary>
    private string Watch(Orientation8 facing, SpriteNamesOrientationMode mode)
    {
        var shown = mSprite.GetCurrentAnimation();
        var text = new StringBuilder($"{shown}{(mAtlasSprite.IsMirroredX ? " mirrored" : "")}");
        for (var i = 0; i < 2 * Frames && mSprite.GetCurrentAnimation() == shown && !mSprite.IsAnimationDone(); i++)
        {
            text.Append(' ').Append(mSprite.GetCurrentFrame());
            mAtlasSprite.Step(0.1f);
            if (!mSprite.IsAnimationDone())
                Ask(facing, mode);
        }
        Ask(facing, mode);
        return text.ToString();
    }

    [Theory]
    [InlineData(SpriteNamesOrientationMode.None, Orientation8.Left, "Walk")]
    [InlineData(SpriteNamesOrientationMode.UpDownLeftRight, Orientation8.Right, "WalkLeft")]
    [InlineData(SpriteNamesOrientationMode.UpDownLeftRight, Orientation8.DownLeft, "WalkRight")]
    [InlineData(SpriteNamesOrientationMode.UpDownLeftRight, Orientation8.Default, "Walk")]
    [InlineData(SpriteNamesOrientationMode.XY, Orientation8.Up, "WalkY")]
    [InlineData(SpriteNamesOrientationMode.XY, Orientation8.Down, "WalkY upside down")]
    [InlineData(SpriteNamesOrientationMode.XUpDown, Orientation8.UpLeft, "WalkX mirrored")]
    [InlineData(SpriteNamesOrientationMode.XUpDown, Orientation8.Default, "WalkRight")]
    [InlineData(SpriteNamesOrientationMode.NoInfixButOrientate, Orientation8.Left, "Walk mirrored")]
    [InlineData(SpriteNamesOrientationMode.XUpDownAndTurns90, Orientation8.Up, "WalkUp")]
    public void Finds_the_drawn_animation_of_a_facing(SpriteNamesOrientationMode mode, Orientation8 facing, string expected)
    {
        Ask(facing, mode);
        Assert.Equal(expected, mSprite.GetCurrentAnimation() + (mAtlasSprite.IsMirroredX ? " mirrored" : "")
            + (mAtlasSprite.IsMirroredY ? " upside down" : ""));
    }

    [Fact]
    public void From_side_to_side_it_turns_down_first_and_then_up_to_the_other_side()
    {
        const SpriteNamesOrientationMode mode = SpriteNamesOrientationMode.XUpDownAndTurns90;
        mSprite.SetTurnDownAnimationHasMiddleFrame();
        Ask(Orientation8.Right, mode);
        Ask(Orientation8.Left, mode);
        Assert.Equal("WalkTurnDown 3 2 1 0", Watch(Orientation8.Left, mode));
        Assert.Equal("WalkTurnDown mirrored 1 2 3", Watch(Orientation8.Left, mode));
        Assert.Equal("WalkX mirrored", mSprite.GetCurrentAnimation() + (mAtlasSprite.IsMirroredX ? " mirrored" : ""));
        Assert.False(mSprite.IsDoingTurnAnimation());
    }

    [Theory]
    [InlineData(SpriteNamesOrientationMode.XUpDownAndTurns90, Orientation8.Up, Orientation8.Left, "WalkTurnUR mirrored 0 1 2 3")]
    [InlineData(SpriteNamesOrientationMode.XUpDownAndTurns90, Orientation8.Right, Orientation8.Down, "WalkTurnDR 3 2 1 0")]
    [InlineData(SpriteNamesOrientationMode.XUpDownAndTurns90R, Orientation8.Left, Orientation8.Up, "WalkTurnRU mirrored 0 1 2 3")]
    [InlineData(SpriteNamesOrientationMode.XUpDownAndTurns180, Orientation8.Right, Orientation8.Left, "WalkTurnDown 3 2 1 0")]
    public void Turns_by_the_shortest_drawn_way(SpriteNamesOrientationMode mode, Orientation8 from, Orientation8 to, string expected)
    {
        Ask(from, mode);
        Ask(to, mode);
        Assert.Equal(expected, Watch(to, mode));
    }

    [Fact]
    public void A_turn_that_changes_its_mind_ends_first_and_starts_from_where_it_led()
    {
        const SpriteNamesOrientationMode mode = SpriteNamesOrientationMode.XUpDownAndTurns90;
        Ask(Orientation8.Up, mode);
        Ask(Orientation8.Right, mode);
        mAtlasSprite.Step(0.2f);
        Ask(Orientation8.Down, mode);
        Assert.Equal("WalkTurnUR", mSprite.GetCurrentAnimation());
        mAtlasSprite.Step(0.2f);
        Ask(Orientation8.Down, mode);
        Assert.Equal("WalkTurnDR 3 2 1 0", Watch(Orientation8.Down, mode));
        Assert.Equal("WalkDown", mSprite.GetCurrentAnimation());
    }

    [Fact]
    public void After_a_reset_the_first_facing_is_taken_without_a_turn()
    {
        const SpriteNamesOrientationMode mode = SpriteNamesOrientationMode.XUpDownAndTurns90;
        Ask(Orientation8.Up, mode);
        mSprite.PreResetLevel();
        Ask(Orientation8.Right, mode);
        Assert.Equal("WalkX", mSprite.GetCurrentAnimation());
    }

    [Fact]
    public void A_request_repeated_every_frame_runs_on_and_starts_anew_only_after_its_end()
    {
        mSprite.SetAnimation("Die");
        mAtlasSprite.Step(0.2f);
        mSprite.SetAnimation("Die");
        Assert.Equal(2, mSprite.GetCurrentFrame());
        mAtlasSprite.Step(0.2f);
        Assert.True(mSprite.IsAnimationDone());
        mSprite.SetAnimation("Die");
        Assert.Equal(0, mSprite.GetCurrentFrame());
    }

    [Fact]
    public void What_its_owner_froze_stays_frozen_when_the_layer_goes_on()
    {
        mSprite.SetAnimation("Walk");
        mSprite.Pause();
        mSprite.Unpause();
        Assert.False(mAtlasSprite.IsPaused);
        mSprite.SetCurrentFrameAndDontMove(3);
        mSprite.Unpause();
        Assert.True(mAtlasSprite.IsPaused);
        Assert.Equal(3, mSprite.GetCurrentFrame());
        mSprite.ResumeAnim();
        Assert.False(mAtlasSprite.IsPaused);
    }

    [Fact]
    public void A_cut_stays_through_a_new_size_and_gives_way_to_a_cut_the_other_way()
    {
        mSprite.Truncate(0.25f, OrientationBasic.Up);
        mSprite.SetSize(new Vector2(100, 200));
        Assert.Equal(150, mAtlasSprite.Bounds.Size.Y, 0.01f);
        mSprite.Truncate(0.5f, OrientationBasic.Left);
        Assert.Equal(new Vector2(50, 200), mAtlasSprite.Bounds.Size.ToVector2());
    }
}
