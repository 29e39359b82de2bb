namespace NightShift.Game;

/// <summary>Dust where something bounced.</summary>
public partial class BounceEffect : LogicInGame
{
    public static ObjectPool? sBounceEffectPool;
}
