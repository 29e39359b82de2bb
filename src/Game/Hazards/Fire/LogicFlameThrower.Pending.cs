/*
 * Adds one method with an empty body to the thrower.
 */
namespace NightShift.Game;

public partial class LogicFlameThrower
{
    public void SetIsConnectedToWheel() { }
}
