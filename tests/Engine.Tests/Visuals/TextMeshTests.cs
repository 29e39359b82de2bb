using System.Numerics;

namespace NightShift.Engine.Tests;

public class TextMeshTests : IDisposable
{
    private readonly TextMesh mText;

    public TextMeshTests()
    {
        GameLoop.Reset();
        mText = new SceneObject("Sign").AddComponent<TextMesh>();
        mText.Owner.SetActive(false);
    }

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void Bounds_follow_each_change_at_once_although_nothing_shows()
    {
        Assert.Equal(Vector3.Zero, mText.Bounds.Size);
        mText.Text = "abc";
        var small = mText.Bounds.Size;
        Assert.True(small.X > 0);
        Assert.Equal(TextMesh.LineHeight, small.Y, 0.01f);
        mText.CharacterSize = 2;
        Assert.Equal(small.X * 2, mText.Bounds.Size.X, 0.01f);
        mText.Transform.LocalScale = new Vector3(3, 1, 1);
        Assert.Equal(small.X * 6, mText.Bounds.Size.X, 0.01f);
        mText.Text += "\nabcabc";
        Assert.Equal(small.X * 12, mText.Bounds.Size.X, 0.01f);
        Assert.Equal(TextMesh.LineHeight * 4, mText.Bounds.Size.Y, 0.01f);
    }

    [Theory]
    [InlineData(TextAnchor.UpperLeft, 0, 1)]
    [InlineData(TextAnchor.UpperRight, 1, 1)]
    [InlineData(TextAnchor.MiddleCenter, 0.5f, 0.5f)]
    [InlineData(TextAnchor.LowerLeft, 0, 0)]
    [InlineData(TextAnchor.LowerCenter, 0.5f, 0)]
    public void The_anchor_lies_on_the_place_of_the_object(TextAnchor anchor, float x, float y)
    {
        mText.Text = "Over here";
        mText.Anchor = anchor;
        mText.Transform.Position = new Vector3(100, 50, 0);
        var bounds = mText.Bounds;
        Assert.Equal(100, bounds.Min.X + bounds.Size.X * x, 0.01f);
        Assert.Equal(50, bounds.Min.Y + bounds.Size.Y * y, 0.01f);
    }

    [Fact]
    public void Colour_tags_colour_and_take_no_room()
    {
        mText.Text = "ab";
        var width = mText.Bounds.Size.X;
        mText.Text = "a<color=#ff000080>b</color>";
        Assert.Equal(width, mText.Bounds.Size.X, 0.01f);
        var corners = Draw();
        Assert.Equal(8, corners.Length);
        Assert.Equal(0xffffffffu, corners[0].Color);
        Assert.Equal(0x80000080u, corners[4].Color);
        mText.HasTags = false;
        Assert.True(mText.Bounds.Size.X > width * 5);
    }

    [Theory]
    [InlineData("a < b")]
    [InlineData("<color=nonsense>")]
    [InlineData("</colour>")]
    [InlineData("<")]
    public void What_only_looks_like_a_tag_shows_as_written(string text)
    {
        mText.Text = text;
        Assert.Equal(text.Count(c => c != ' ') * 4, Draw().Length);
    }

    [Fact]
    public void Trailing_spaces_count()
    {
        mText.Text = "Jump";
        var width = mText.Bounds.Size.X;
        mText.Text = "Jump  ";
        Assert.True(mText.Bounds.Size.X > width);
    }

    [Fact]
    public void An_outline_lies_behind_the_letters()
    {
        mText.Text = "ab";
        mText.OutlineWidth = 0.1f;
        var corners = Draw();
        Assert.Equal(16, corners.Length);
        Assert.True(corners[0].Reach > 0);
        Assert.Equal(0, corners[8].Reach);
    }

    private Vertex[] Draw()
    {
        var list = new DrawList();
        mText.Draw(list);
        return list.Vertices.ToArray();
    }
}
