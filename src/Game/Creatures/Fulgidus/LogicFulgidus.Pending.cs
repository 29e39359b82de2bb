/*
 * Compares the state with 4, the value of LogicFulgidusState.Shock.
 */
namespace NightShift.Game;

public partial class LogicFulgidus
{
    public bool IsShocked() => State == 4;

    public void ResetShockTime() { }
}
