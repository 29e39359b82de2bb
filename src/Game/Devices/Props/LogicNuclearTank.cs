namespace NightShift.Game;

/// <summary>A tank better left alone.</summary>
[Placeholder]
public partial class LogicNuclearTank : LogicConnectable
{
    public Node[] mNodesToCreateFlames = [];
}
