using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Play.Tests;

/// <summary>What the player sees of the HUD's faulty screen.</summary>
public sealed class GlitchTests : IDisposable
{
    private readonly GameWindow mWindow;
    private readonly Rehearsal mPlay;

    public GlitchTests()
    {
        GameSetup.Forget();
        mWindow = new GameWindow("Glitches");
        // By even frames: on a busy machine the flicker may be over before the next picture.
        mPlay = Rehearsal.Show(mWindow, isHurried: true);
        mPlay.Load("rooms/Doors");
        // By then it is no longer dark.
        mPlay.Play(4);
    }

    public void Dispose()
    {
        mWindow.Dispose();
        GameSetup.Forget();
    }

    [Fact]
    public void The_pause_button_flickers_only_when_something_violent_happens()
    {
        var calm = SeeButton();
        for (var i = 0; i < 12; i++)
        {
            mPlay.Play(0.4f);
            Assert.Equal(calm, SeeButton());
        }
        GameManager.GetInstance().ForceHudEffect();
        mPlay.Play(0.1f);
        Assert.NotEqual(calm, SeeButton());
        mPlay.Play(0.5f);
        Assert.Equal(calm, SeeButton());
    }

    private Color[] SeeButton()
    {
        var button = World.Find("HudPause")!.GetComponent<Renderer>()!.Bounds;
        var (middle, picture) = (Camera.Main!.WorldToScreen(button.Center), mWindow.TakeSnapshot());
        return [.. from y in Enumerable.Range(-10, 20) from x in Enumerable.Range(-18, 36) select picture[(int)middle.X + x, (int)middle.Y + y]];
    }
}
