/*
 * Holds the hit state's number, a hit time and the sniff's stop flag.
 */
namespace NightShift.Game;

public partial class LogicUltor
{
    public sealed class LogicUltorState : LogicState
    {
        public const int HitVermis = 22;
    }

    public static float VermisHitTime = 0.2f;

    public bool mEndSmell;
}
