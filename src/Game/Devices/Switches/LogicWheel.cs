namespace NightShift.Game;

/// <summary>A dial.</summary>
public partial class LogicWheel : LogicConnectable
{
    public int mMaxValue;
}
