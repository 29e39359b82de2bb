namespace NightShift.Game;

public partial class LogicSoldier
{
    public sealed class LogicSoldierState : LogicState
    {
        public const int ContinueVermisKillShot = 24;
    }
}
