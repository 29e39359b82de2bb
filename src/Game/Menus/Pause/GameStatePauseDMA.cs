namespace NightShift.Game;

/// <summary>The page of the pause window that holds the catalogue.</summary>
public class GameStatePauseDMA : GameStateClass
{
    private readonly DMAController mDMAController = DMAController.GetInstance();
    private HudDMASwitch? mArrowRight;
    private HudDMASwitch? mArrowLeft;

    public override void OnLoadState()
    {
        mArrowRight = mHudManager.GetHudElement<HudDMASwitch>(DMAController.SwitchRight);
        mArrowLeft = mHudManager.GetHudElement<HudDMASwitch>(DMAController.SwitchLeft);
    }

    public override void StartState()
    {
        base.StartState();
        mDMAController.ActivateDMA();
        mArrowRight?.InitData();
        mArrowLeft?.InitData();
    }

    public override void SuspendState()
    {
        base.SuspendState();
        mDMAController.SuspendState();
    }

    public override void HideState()
    {
        base.HideState();
        mDMAController.HideState();
    }

    public override void FinishState()
    {
        base.FinishState();
        mDMAController.DeactivateDMA();
    }
}
