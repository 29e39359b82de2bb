using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Something that follows the zoom of a <see cref="PixelPerfectCamera"/>.</summary>
public abstract class PixelPerfectObject : Component
{
    public abstract void Refresh();

    protected override void OnCreated() => Refresh();

    protected override void OnFrame() => Refresh();
}
