using NightShift.Engine;

namespace NightShift.Bench;

/// <summary>Is called in every frame and does nothing.</summary>
public sealed class BenchPart : Component
{
    protected override void OnFrame() { }
}
