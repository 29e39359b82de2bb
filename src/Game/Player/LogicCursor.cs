namespace NightShift.Game;

/// <summary>The cursor in the world.</summary>
public partial class LogicCursor : LogicComponent
{
    public bool GetCursorModeActive() => false;

    /// <summary>Hides the HUD, for pictures.</summary>
    public bool mHideHud;

    /// <summary>Shows for a moment that the click was refused.</summary>
    public void ForceCantClick() { }

    public void ActivateCursorMode() { }

    public void DeactivateCursorMode() { }

    public bool IsCursorVisible() => false;

    public void ForceHideCursorWhenPlaying() { }

    public void IgnorePauseHiddenForCursor() { }

    public void CancelIgnorePauseHiddenForCursor() { }

    public bool IsMovingDrag() => false;

    public void InitRenderersForHidingHud() { }

    public void UpdateHideHud() { }

    /// <summary>It pushes the map.</summary>
    public bool IsOnBorders() => false;

    public HudElement? UpdateMouseOver() => null;
}
