using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Tells for a moment that the level restarts from here on.</summary>
public class HudCheckpointSign : HudSprite
{
    /// <summary>Seconds.</summary>
    public float mShowTime = 1;

    private float mCurrentTime;
    private HudCantControl? mHudCantControl;

    public override void Initialize()
    {
        base.Initialize();
        Hide();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCurrentTime = mShowTime;
        mHudCantControl = World.FindFirst<HudCantControl>();
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        Hide();
    }

    public override void Pause()
    {
        base.Pause();
        Hide();
    }

    /// <summary>Nothing happens while a refused touch is explained.</summary>
    public void Show()
    {
        if (mHudCantControl == null)
            mHudCantControl = World.FindFirst<HudCantControl>();
        if (mHudCantControl != null && mHudCantControl.IsActive())
            return;
        mCurrentTime = 0;
        SetRendererEnabled(true);
        AudioManager.GetInstance().PlayFx("FxCheckpoint");
    }

    public void Hide()
    {
        mCurrentTime = mShowTime;
        SetRendererEnabled(false);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mCurrentTime += Time.Delta;
        if (mCurrentTime >= mShowTime)
            Hide();
        return currentState;
    }
}
