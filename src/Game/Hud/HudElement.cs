using System.Numerics;

namespace NightShift.Game;

/// <summary>Something on the HUD that can be shown, pressed and focused.</summary>
public partial class HudElement : LogicComponent
{
    public int clickPriority;
    public Vector2 positionOffset;
    public bool mTemporariliyDisabled;

    /// <summary>Pressed and let go at its own place; false when it takes no click now.</summary>
    public virtual bool ForceDoClick() => false;

    public bool HasLockedTouch() => false;

    public virtual bool IsDMAElement() => false;

    public virtual void RecalculateTransforms() { }
}
