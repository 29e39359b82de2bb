namespace NightShift.Game;

/// <summary>Measures the parts of a frame.</summary>
[Placeholder]
public partial class PerformanceProfiler : BasicManager
{
}
