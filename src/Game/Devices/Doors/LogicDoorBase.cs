namespace NightShift.Game;

/// <summary>What all doors share.</summary>
[Placeholder]
public partial class LogicDoorBase : LogicConnectable
{
    public bool mStartsDisconnected;

    public virtual bool IsClosedOrClosing() => !mIsFunctionActivated;

    public virtual bool IsClosedBase() => !mIsFunctionActivated;

    public virtual bool IsClosedOrClosingBase() => !mIsFunctionActivated;

    public virtual bool IsCrashedOrDestroyed() => false;

    public bool IsSameLayerMask(int aLayerMask) =>
        GetPhysicsComponent() is { } physics && (aLayerMask & 1 << physics.Owner.Layer) != 0;
}
