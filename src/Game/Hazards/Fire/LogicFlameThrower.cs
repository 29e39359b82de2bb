namespace NightShift.Game;

/// <summary>Throws flames along a line of tiles.</summary>
public partial class LogicFlameThrower : LogicConnectable
{
    public int mInitMaxFlames = 7;
}
