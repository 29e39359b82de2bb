namespace NightShift.Game;

public partial class LogicParvus
{
    public static float mAttackTimeStatic = 5;
    public static float mAttackTimeSagittaStatic = 15;
}
