/*
 * Stores a flag and an ID; its two methods have empty bodies and change nothing.
 */
namespace NightShift.Game;

/// <summary>An insect on the screen.</summary>
[Placeholder]
public partial class HudParvus : HudElement
{
    public bool IsParvusSplasherStarter;
    public int mHudParvusID;

    public void DisperseSlow() { }

    public void SetHasToKillToFalse() { }
}
