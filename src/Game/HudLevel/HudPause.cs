namespace NightShift.Game;

/// <summary>The pause button.</summary>
public partial class HudPause : HudElement
{
    public bool isHidden;
    public bool mLastUnlockedIsExtraPages;

    public void DoUnlockDMAStuffAnimation(string id) { }

    public void ForceHidePause() { }

    public void HidePause() { }

    public void EndHidePause() { }
}
