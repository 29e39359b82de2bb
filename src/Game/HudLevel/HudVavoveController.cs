namespace NightShift.Game;

/// <summary>Turns taps into walks.</summary>
public partial class HudVavoveController : HudElement
{
    public void BlockWalkUnlessThisTile(LogicInGame aLogic) { }

    public void EndBlockWalkUnlessThisTile() { }
}
