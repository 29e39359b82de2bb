namespace NightShift.Game;

/// <summary>Measures the parts of a frame.</summary>
public partial class PerformanceProfiler : BasicManager
{
}
