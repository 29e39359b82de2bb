using System.Numerics;
using NightShift.Engine;

namespace NightShift.Play.Tests;

/// <summary>Pictures are there when they are drawn, and gone when they are not needed.</summary>
public sealed class TextureMemoryTests : IDisposable
{
    private readonly GameWindow mWindow;
    private readonly AtlasSprite mSprite;

    public TextureMemoryTests()
    {
        GameLoop.Reset();
        mWindow = new GameWindow("Tests", 640, 360);
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.OrthographicSize = 180;
        camera.Transform.Position = new Vector3(0, 60, -100);
        mSprite = new SceneObject("Intern").AddComponent<AtlasSprite>();
        mSprite.Atlas = SpriteAtlas.Load("characters/intern");
    }

    public void Dispose()
    {
        mWindow.Dispose();
        GameLoop.Reset();
    }

    [Theory]
    [InlineData("IdleDown", false)]
    [InlineData("WalkX", true)]
    [InlineData("DieGas", false)]
    public void An_animation_shows_in_the_very_first_picture_and_brings_only_a_few_frames_along(string animation, bool mirrored)
    {
        Assert.True(mSprite.Play(animation, mirrored));
        Assert.True(ShowsSomething());
        Assert.InRange(mWindow.Textures.Bytes, 1, 8 << 20);
    }

    [Fact]
    public void Beyond_the_budget_old_frames_make_room_and_come_again()
    {
        mWindow.Textures.Budget = 8 << 20;
        ShowEveryAnimation();
        new Rehearsal(mWindow).WaitUntil(() => mWindow.Textures.Bytes <= mWindow.Textures.Budget, "the budget is kept");
        mSprite.Play("IdleDown");
        Assert.True(ShowsSomething());
    }

    [Fact]
    public void A_new_scene_keeps_nothing_of_what_only_the_last_one_showed()
    {
        ShowEveryAnimation();
        Assert.InRange(mWindow.Textures.Bytes, 10 << 20, long.MaxValue);
        Resources.Supply("scenes/Empty.xml", "<scene/>");
        new Rehearsal(mWindow).Load("Empty");
        Assert.Equal(0, mWindow.Textures.Bytes);
    }

    [Fact]
    public void A_large_picture_is_there_before_its_sprite_is_switched_on_however_many_share_another()
    {
        mSprite.Owner.SetActive(false);
        var sets = SpriteAtlas.Load("menu/buttons")!.Animations.Where(a => a.Name.Contains('/')).Select(a => a.Name.Split('/')[0]);
        foreach (var set in sets.Distinct())
            mSprite.Owner.AddComponent<AtlasSprite>().Atlas = SpriteAtlas.Load($"menu/buttons#{set}");
        var sky = new SceneObject("Sky");
        sky.SetActive(false);
        sky.AddComponent<AtlasSprite>().Atlas = SpriteAtlas.Load("space/space");
        mWindow.Textures.Budget = 100 << 20;
        Assert.True(SpinWait.SpinUntil(() => !TextureFiles.AreComing(), TimeSpan.FromMinutes(1)));
        sky.SetActive(true);
        sky.GetComponent<AtlasSprite>()!.Play("Sky");
        Assert.True(ShowsSomething());
        Assert.Equal(0, mWindow.Textures.TimesLate);
    }

    [Fact]
    public void A_large_picture_holds_up_no_loading_and_shows_in_the_first_picture_after_it()
    {
        mSprite.Atlas = SpriteAtlas.Load("space/space");
        mSprite.Play("Sky");
        App.IsBusy = static () => true;
        Assert.False(ShowsSomething());
        App.IsBusy = null;
        Assert.True(ShowsSomething());
        Assert.Equal(0, mWindow.Textures.TimesMissing);
    }

    [Theory]
    [InlineData("intern.pages 200 200 7 0")]
    [InlineData("intern.pages 200 200 0 9000000")]
    [InlineData("nobody.pages 200 200 0 0")]
    public void A_damaged_page_is_left_out_and_the_game_goes_on(string page)
    {
        mSprite.Atlas = SpriteAtlas.FromText("characters/damaged", $"page {page}\nanim A 1 loop 200 200 100 100\nf 0 0 0 200 200 0 0");
        Assert.False(ShowsSomething());
        Assert.Equal(1, mWindow.Textures.TimesMissing);
    }

    private void ShowEveryAnimation()
    {
        foreach (var animation in mSprite.Animations)
        {
            mSprite.Play(animation.Name);
            mWindow.RunOnce();
        }
    }

    private bool ShowsSomething()
    {
        var picture = mWindow.TakeSnapshot();
        return Enumerable.Range(100, 160).Any(y => picture[320, y] is var pixel && pixel.R + pixel.G + pixel.B > 0.1f);
    }
}
