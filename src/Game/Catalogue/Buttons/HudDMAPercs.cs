namespace NightShift.Game;

/// <summary>A figure in the catalogue: it lights up under a finger, but takes no focus.</summary>
public class HudDMAPercs : HudTextButton
{
    protected override void ChangeState(StatePair newState) => ForceUpdateTextColor(newState);
}
