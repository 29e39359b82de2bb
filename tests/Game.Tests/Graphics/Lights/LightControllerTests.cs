using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class LightControllerTests : IDisposable
{
    private readonly HudFixture mHud = new();
    private readonly MeshRenderer mLamp = new SceneObject("Lamp").AddComponent<MeshRenderer>();
    private readonly Material mShared = new(Texture.White);
    private readonly LightController mLight;

    public LightControllerTests()
    {
        mLamp.SharedMaterial = mShared;
        mLight = new LightController(mLamp, GraphicsShaderMode.None);
    }

    public void Dispose() => mHud.Dispose();

    private void Run(float seconds)
    {
        for (var i = 0; i < 10; i++)
        {
            GameLoop.RunFrame(seconds / 10);
            mLight.UpdateLight();
        }
    }

    [Fact]
    public void Fades_in_tells_it_and_then_shares_its_material_again()
    {
        var ends = 0;
        mLight.SetFadeInTime(1);
        mLight.SetFadeInEndDelegate(() => ends++);
        mLight.SetLightState(LightState.FadeIn);
        Assert.Equal(0, mLamp.SharedMaterial!.Color.A);
        Run(0.5f);
        Assert.Equal(0.5f, mLamp.SharedMaterial!.Color.A, 0.01f);
        Assert.Equal(1, mShared.Color.A);
        Run(0.6f);
        Assert.Equal((LightState.Idle, 1), (mLight.GetLightState(), ends));
        Assert.Same(mShared, mLamp.SharedMaterial);
    }

    [Fact]
    public void A_fade_out_ends_dark_also_when_a_reset_cuts_it_short()
    {
        mLight.SetFadeOutTime(10);
        mLight.SetLightState(LightState.FadeOut, new Color(1, 0.5f, 0));
        Assert.True(mLamp.Enabled);
        mLight.ForceEndAnimation();
        Assert.False(mLamp.Enabled);
        Assert.Equal(LightState.Off, mLight.GetLightState());
    }

    [Fact]
    public void Blinks_between_dark_and_its_brightest()
    {
        mLight.SetBlinkTime(1);
        mLight.SetBlinkMaxAlpha(0.8f);
        mLight.SetLightState(LightState.Blink);
        Run(0.5f);
        Assert.Equal(0.4f, mLamp.SharedMaterial!.Color.A, 0.01f);
        Run(1);
        Assert.Equal(0.4f, mLamp.SharedMaterial!.Color.A, 0.05f);
        Run(0.4f);
        Assert.InRange(mLamp.SharedMaterial!.Color.A, 0.65f, 0.8f);
    }
}
