using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Tells for a moment that the level restarts from here on.</summary>
public class HudCheckpointSign : HudSprite
{
    /// <summary>From the edge of the screen to the upper end of the skip button.</summary>
    private const float RoomOfSkip = 165;

    /// <summary>Seconds.</summary>
    public float mShowTime = 1;

    private float mCurrentTime;
    private HudCantControl? mHudCantControl;

    public override void Initialize()
    {
        base.Initialize();
        Hide();
    }

    // In a scene the skip button has the corner.
    public override void SetPosition()
    {
        base.SetPosition();
        if (mHudManager.IsHudElementActive("HudSkipCutscene"))
            Transform.Position += new Vector3(0, RoomOfSkip * mCameraManager.mZoom, 0);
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
