using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Black over the whole screen, right beneath a video. Whoever starts it ends it.</summary>
public class LogicBlackForVideos : LogicScreenEffect
{
    public class LogicBlackForVideosState : LogicState
    {
        public const int Black = 2;
    }

    public override void Initialize()
    {
        base.Initialize();
        mHUDZOrder = GraphicsZ.HUD_0;
        myRenderer.Color = Color.Black;
    }

    public void StartScreenBlack() => SetNewState(To(LogicBlackForVideosState.Black));

    public void EndScreenBlack() => SetNewState(To(LogicState.Idle));

    public bool IsActive() => SubState == LogicBlackForVideosState.Black;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicBlackForVideosState.Black);
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        myRenderer.Enabled = newState.subState == LogicBlackForVideosState.Black;
        if (myRenderer.Enabled && mHudManager.IsHudElementActive("HudPause"))
            (mHudManager.GetHudElement("HudPause") as HudPause)?.ForceHidePause();
    }
}
