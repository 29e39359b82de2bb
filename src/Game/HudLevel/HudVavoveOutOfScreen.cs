namespace NightShift.Game;

/// <summary>Points at the intern beyond the edge of the screen.</summary>
public partial class HudVavoveOutOfScreen : HudElement
{
    public bool mForceHidden;

    public void ForceHide() => mForceHidden = true;

    public void EndForceHide() => mForceHidden = false;
}
