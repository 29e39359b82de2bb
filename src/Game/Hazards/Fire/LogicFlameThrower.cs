namespace NightShift.Game;

/// <summary>Throws flames along a line of tiles.</summary>
[Placeholder]
public partial class LogicFlameThrower : LogicConnectable
{
    public int mInitMaxFlames = 7;
}
