namespace NightShift.Game;

/// <summary>Something that covers the whole screen.</summary>
public partial class LogicScreenEffect : LogicComponent
{
    public virtual void UpdateSizeAndPosition() { }
}
