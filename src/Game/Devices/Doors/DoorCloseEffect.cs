namespace NightShift.Game;

/// <summary>The puff of a closing door.</summary>
public partial class DoorCloseEffect : LogicInGame
{
    public static ObjectPool? sDoorCloseEffectPool;
}
