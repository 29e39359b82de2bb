namespace NightShift.Game;

/// <summary>An insect on the screen.</summary>
public partial class HudParvus : HudElement
{
    public bool IsParvusSplasherStarter;
    public int mHudParvusID;

    public void DisperseSlow() { }

    public void SetHasToKillToFalse() { }
}
