namespace NightShift.Game;

/// <summary>A device that others of its colour switch.</summary>
[Placeholder]
public partial class LogicConnectable : LogicInGame
{
    public bool mDefaultNotActivated;
    public bool mIsFunctionActivated;
    public bool mIsPowered;

    public static void ClearConnectables() { }

    public static void RecalculateAllConnectables() { }

    public virtual void PowerOff() => mIsPowered = false;

    public virtual void TryActivateLConnectableDown(bool aMoveUp) { }

    public virtual void TryActivateLConnectableStay(bool aMoveUp) { }

    public virtual void TryActivateLConnectableUp(bool aMoveUp) { }

    public bool mDeactivateSignalRecieved;

    /// <summary>Its button on the screen.</summary>
    public virtual HudElement? GetHudElement() => null;
}
