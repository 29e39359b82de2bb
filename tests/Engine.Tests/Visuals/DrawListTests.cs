using System.Numerics;

namespace NightShift.Engine.Tests;

public class DrawListTests
{
    private readonly Material mRed = new(new Texture("red", 1, 1, null));
    private readonly Material mBlue = new(new Texture("blue", 1, 1, null));
    private readonly DrawList mList = new();

    [Fact]
    public void Surfaces_that_do_not_touch_are_drawn_together()
    {
        Add(mRed, 0);
        Add(mBlue, 10);
        Add(mRed, 20);
        Add(mBlue, 30);
        Assert.Equal(["red 2", "blue 2"], Calls());
    }

    [Fact]
    public void What_lies_over_another_is_drawn_after_it()
    {
        Add(mRed, 0);
        Add(mBlue, 0.5f);
        Add(mRed, 0.5f);
        Assert.Equal(["red 1", "blue 1", "red 1"], Calls());
    }

    [Fact]
    public void A_material_with_parameters_of_its_own_is_drawn_alone()
    {
        var special = new Material(mRed);
        special.SetFloat("_Amount", 1);
        Add(mRed, 0);
        Add(special, 10);
        Add(new Material(mRed) { Color = Color.Green }, 20);
        Assert.Equal(["red 2", "red 1"], Calls());
    }

    [Fact]
    public void More_corners_than_can_be_numbered_go_to_another_page()
    {
        for (var i = 0; i < 20; i++)
            mList.AddQuads(mRed, mRed.MainTexture, 1000);
        mList.Finish();
        Assert.Equal([0, 1], mList.Calls.Select(c => c.Page));
        Assert.Equal(20 * 6000, mList.Calls.Sum(c => c.IndexCount));
    }

    private void Add(Material material, float x)
    {
        var corners = mList.AddQuads(material, material.MainTexture, 1);
        corners[0].Position = new Vector3(x, 1, 0);
        corners[1].Position = new Vector3(x + 1, 1, 0);
        corners[2].Position = new Vector3(x + 1, 0, 0);
        corners[3].Position = new Vector3(x, 0, 0);
    }

    private string[] Calls()
    {
        mList.Finish();
        return mList.Calls.Select(c => $"{c.Texture.Name} {c.IndexCount / 6}").ToArray();
    }
}
