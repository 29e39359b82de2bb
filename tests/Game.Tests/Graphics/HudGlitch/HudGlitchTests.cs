using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class HudGlitchTests : IDisposable
{
    private readonly HudFixture mHud = new();
    private readonly HudEffectManager mGlitches = new();

    public void Dispose() => mHud.Dispose();

    private MeshRenderer AddPicture(string material, int sizeFactor = 15)
    {
        var holder = new SceneObject("Sign");
        var renderer = holder.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material(Texture.White) { Name = material };
        var picture = holder.AddComponent<GraphicsTexture>();
        picture.mHudDistortionSizeFactor = sizeFactor;
        picture.InitializeRenderer();
        mGlitches.AddMaterialWithHudDistortion(picture);
        return renderer;
    }

    /// <summary>The greatest shift of lines and of colours while that time passes.</summary>
    private (float Lines, float Colours) Watch(Material material, float seconds)
    {
        var most = (Lines: 0f, Colours: 0f);
        for (var time = 0f; time < seconds; time += 1 / 60f)
        {
            GameLoop.RunFrame(1 / 60f);
            mGlitches.UpdateMaterialsEffect();
            var effect = material.GetVector("_DistortionOffsetAndAmount");
            most = (MathF.Max(most.Lines, effect.Z), MathF.Max(most.Colours, effect.W));
        }
        return most;
    }

    [Fact]
    public void Pictures_of_one_kind_and_size_share_a_material()
    {
        mGlitches.Initialize();
        var (first, second, large) = (AddPicture("Sign"), AddPicture("Sign (Instance)"), AddPicture("Sign", sizeFactor: 100));
        mGlitches.AddHudDistorsionMaterialsOnStartLevel();
        Assert.Same(first.SharedMaterial, second.SharedMaterial);
        Assert.NotSame(first.SharedMaterial, large.SharedMaterial);
    }

    [Fact]
    public void A_big_glitch_comes_at_once_and_leaves_some_seconds_of_peace()
    {
        mGlitches.Initialize();
        var material = AddPicture("Sign", sizeFactor: 100);
        mGlitches.AddHudDistorsionMaterialsOnStartLevel();
        mGlitches.ResetLevel();
        Assert.Equal(0, Watch(material.SharedMaterial!, 2.9f).Lines);

        mGlitches.ForceBigEffect();
        var big = Watch(material.SharedMaterial!, 0.5f);
        Assert.Equal(1.5f * 0.028f, big.Lines, 0.001f);
        Assert.InRange(big.Colours, 0.01f, 0.016f);
        Assert.Equal(0, Watch(material.SharedMaterial!, 2.4f).Lines);

        // A reset in the middle of the next one leaves nothing of it.
        Assert.Equal(0.028f, Watch(material.SharedMaterial!, 5).Lines, 0.001f);
        mGlitches.ResetLevel();
        Assert.Equal(0, Watch(material.SharedMaterial!, 2.9f).Lines);

        mGlitches.ForceBigEffect();
        Watch(material.SharedMaterial!, 0.1f);
        mGlitches.ResetLevel();
        Assert.Equal(0.028f, Watch(material.SharedMaterial!, 7).Lines, 0.001f);
    }
}
