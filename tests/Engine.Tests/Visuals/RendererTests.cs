namespace NightShift.Engine.Tests;

public class RendererTests : IDisposable
{
    private readonly Material mShared = new(Texture.White) { Name = "wall" };
    private readonly MeshRenderer mFirst = new SceneObject("First").AddComponent<MeshRenderer>();
    private readonly MeshRenderer mSecond = new SceneObject("Second").AddComponent<MeshRenderer>();

    public RendererTests()
    {
        mFirst.SharedMaterial = mSecond.SharedMaterial = mShared;
        mFirst.SharedMesh = mSecond.SharedMesh = Mesh.CreateQuad(10, 10);
    }

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void A_renderer_copies_its_material_once_and_keeps_the_copy()
    {
        mShared.SetFloat("_Amount", 0.5f);
        var own = mFirst.Material;
        own.SetFloat("_Amount", 1);
        Assert.Same(own, mFirst.Material);
        Assert.Same(own, mFirst.SharedMaterial);
        Assert.Equal("wall (Instance)", own.Name);
        Assert.Equal(0.5f, mSecond.SharedMaterial!.GetFloat("_Amount"));
    }

    [Fact]
    public void A_mesh_edited_on_one_object_stays_as_it_was_on_the_others()
    {
        var mesh = mFirst.Mesh;
        for (var i = 0; i < mesh.Vertices.Length; i++)
            mesh.Vertices[i] *= 2;
        mesh.RecalculateBounds();
        Assert.Equal(20, mFirst.Bounds.Size.X);
        Assert.Equal(10, mSecond.Bounds.Size.X);
    }
}
