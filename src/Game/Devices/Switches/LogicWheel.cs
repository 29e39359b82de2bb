namespace NightShift.Game;

/// <summary>A dial.</summary>
[Placeholder]
public partial class LogicWheel : LogicConnectable
{
    public int mMaxValue;
}
