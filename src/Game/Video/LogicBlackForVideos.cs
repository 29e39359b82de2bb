namespace NightShift.Game;

/// <summary>Black over the whole screen, right beneath a video. Whoever starts it ends it.</summary>
public class LogicBlackForVideos : LogicScreenEffect
{
    public class LogicBlackForVideosState : LogicState
    {
        public const int Black = 2;
    }

    private static readonly StatePair sBlack = new(LogicBlackForVideosState.Black, LogicBlackForVideosState.Black);

    public override void Initialize()
    {
        base.Initialize();
        mHUDZOrder = GraphicsZ.HUD_0;
    }

    public void StartScreenBlack() => SetNewState(sBlack);

    public void EndScreenBlack() => SetNewState(new StatePair(LogicState.Idle, LogicState.Idle));

    public bool IsActive() => currentState.subState == LogicBlackForVideosState.Black;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(sBlack);
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        myRenderer.Enabled = newState.subState == LogicBlackForVideosState.Black;
        if (myRenderer.Enabled && mHudManager.IsHudElementActive("HudPause"))
            (mHudManager.GetHudElement("HudPause") as HudPause)?.ForceHidePause();
    }
}
