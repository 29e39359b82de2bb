namespace NightShift.Game;

public partial class LogicTerminal
{
    public void SetIfHasToCrash(LogicConnectable aConnectable) { }
}
