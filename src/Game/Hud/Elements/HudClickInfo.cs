using System.Numerics;

namespace NightShift.Game;

/// <summary>What one touch does to an element in this frame.</summary>
public struct HudClickInfo
{
    public bool mHasClickInfo;

    /// <summary>False for a touch that started on the element and has left it.</summary>
    public bool mHasClickedOverQuad;

    /// <summary>On the HUD; in the world for an element that lives there.</summary>
    public Vector2 mClickPosition;

    /// <summary>From (0, 0) in the lower left corner of the element to (1, 1) in the upper right one.</summary>
    public Vector2 mRelativeClickPosition;

    public EClickPhase mClickPhase;
    public ETouchId mTouchId;
}
