using System.Numerics;

namespace NightShift.Game;

/// <summary>Drags and zooms the map.</summary>
public partial class HudMapController : HudElement
{
    public bool mMovementBlocked;

    public bool IsDoingMovementByAcceleration() => false;

    public bool IsFarViewModeOn() => false;

    public bool IsDoingBackToFarView() => false;

    public bool IsMovingDrag() => false;

    public bool IsMovingMapBorders(out Orientation8 oDirection)
    {
        oDirection = Orientation8.Default;
        return false;
    }

    public void SetRestrictMoveMapBorders(bool aRestricted, Vector2 aVector) { }
}
