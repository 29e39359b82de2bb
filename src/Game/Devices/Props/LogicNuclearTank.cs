namespace NightShift.Game;

/// <summary>A tank better left alone.</summary>
public partial class LogicNuclearTank : LogicConnectable
{
    public Node[] mNodesToCreateFlames = [];
}
