namespace NightShift.Game;

/// <summary>The puff of a closing door.</summary>
[Placeholder]
public partial class DoorCloseEffect : LogicInGame
{
    public static ObjectPool? sDoorCloseEffectPool;
}
