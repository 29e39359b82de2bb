using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What the fingers do, as elements of the HUD hear it.</summary>
public sealed class TouchTests : IDisposable
{
    private static readonly Vector2 sMiddle = new(Screen.Width / 2f, Screen.Height / 2f);

    private readonly TestGame mGame = new();
    private readonly Listener mListener;

    public TouchTests()
    {
        mGame.AddLevel("Night", "<tilemap>\n####\n#..#\n####\n</tilemap>");
        TestGame.Play("Night");
        mListener = new SceneObject("Listener").AddComponent<Listener>();
        mListener.Initialize();
        HudManager.GetInstance().AddHudElement(mListener);
        HudManager.GetInstance().ActivateHudElement(mListener);
    }

    public void Dispose() => mGame.Dispose();

    private string Frame()
    {
        mListener.Heard.Clear();
        TestGame.Run(1);
        return string.Join(" ", mListener.Heard);
    }

    [Fact]
    public void A_held_finger_goes_down_stays_and_comes_up_once()
    {
        Input.PressFinger(0, sMiddle);
        Assert.Equal("Touch_1:DOWN", Frame());
        Assert.True(InputManager.GetInstance().HasTouchedKey());
        Assert.Equal("Touch_1:STAY", Frame());
        Assert.False(InputManager.GetInstance().HasTouchedKey());
        Input.ReleaseFinger(0, sMiddle);
        Assert.Equal("Touch_1:UP", Frame());
        Assert.Equal("", Frame());
    }

    [Fact]
    public void Fingers_keep_their_names_when_the_first_is_lifted()
    {
        Input.PressFinger(0, sMiddle);
        Input.PressFinger(3, sMiddle);
        Assert.Equal("Touch_1:DOWN Touch_4:DOWN", Frame());
        Input.ReleaseFinger(0, sMiddle);
        Assert.Equal("Touch_1:UP Touch_4:STAY", Frame());
        Assert.EndsWith("Touch_4:STAY", Frame());
        Input.ReleaseFinger(3, sMiddle);
        Assert.Contains("Touch_4:UP", Frame());
        Assert.Equal("", Frame());
    }

    [Fact]
    public void A_finger_held_while_the_window_loses_the_focus_clicks_nothing()
    {
        Input.PressFinger(0, sMiddle);
        Frame();
        HudManager.GetInstance().LockTouchId(ETouchId.Touch_1, mListener);
        Input.ReleaseAll();
        Assert.Equal(("", false), (Frame(), HudManager.GetInstance().IsTouchIDLocked(ETouchId.Touch_1)));
        Assert.Equal("", Frame());
        Input.PressFinger(0, sMiddle);
        Assert.Equal("Touch_1:DOWN", Frame());
    }

    [Fact]
    public void A_finger_held_while_the_level_starts_again_clicks_nothing_in_the_new_try()
    {
        Input.PressFinger(0, sMiddle);
        Assert.Equal("Touch_1:DOWN", Frame());
        TestGame.Manager.DoGameAction(EGameAction.ResetLevelFromPause);
        TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        HudManager.GetInstance().ActivateHudElement(mListener);
        Assert.Equal("", Frame());
        Input.ReleaseFinger(0, sMiddle);
        Assert.Equal("", Frame());
        Input.PressFinger(0, sMiddle);
        Assert.Equal("Touch_1:DOWN", Frame());
    }

    public sealed class Listener : HudElement
    {
        public readonly List<string> Heard = [];

        public override bool DoClick(ETouchId touchId, EClickPhase phase, Vector2 position)
        {
            Heard.Add($"{touchId}:{phase}");
            return true;
        }
    }
}
